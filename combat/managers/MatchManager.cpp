/*
 * Runs a match that the player fights: it turns clicks and swipes into orders for the Battle, and
 * shows what the Battle reports on panels, clock and curtains. Bind connects the input, OnStart
 * makes the battle, and OnFrame keeps the marks and hints in step with it. Settings for automatic
 * play and speed live in RecModel, so they carry over between battles, and each change must go
 * through UpdateStateForAutoCombat or ShowBanners to reach the buttons. EndBattle stops input and
 * asks the server to finish, which leads to the result, a retry or the way out.
 */
#include "combat/managers/MatchManager.h"

#include "combat/hud/Curtain.h"
#include "combat/hud/DropInfo.h"
#include "combat/hud/HeroControl.h"
#include "combat/hud/SkillEffectUI.h"
#include "combat/hud/SkillSelectUI.h"
#include "combat/hud/TouchGuide.h"
#include "combat/rules/Battle.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/rules/records/ResultItem.h"
#include "combat/stage/DropLand.h"
#include "combat/stage/Slot.h"
#include "combat/stage/StageCamera.h"
#include "core/ConfirmPopupSceneData.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/story/GateItem.h"
#include "model/story/GateMission.h"
#include "net/Ask.h"
#include "ui/widgets/SwipeManager.h"

REGISTER_LAYOUT(MatchManager);

namespace {

constexpr float x2Speed = 1.8f;
constexpr int kAutoLevel = 10, kAutoVip = 3;  // either opens automatic play
constexpr int kLeaveLevel = 4;
constexpr float kHurrySeconds = 30, kHurryRealSeconds = 12;  // the clock warns when either is left
constexpr float kTimeOutSeconds = 1.2f;                      // The time-out is announced for so long before the result.
constexpr float kSwipeFrom = 0.140625f, kSwipeTo = 1.0f / 3;  // of the window's height: where a swipe may begin
constexpr float kFivePanels = 1.13f;                          // the scale of the panels of a team without a beast

bool CanAutoAttack() { return BaseUser::Instance().level >= kAutoLevel || BaseUser::Instance().vip >= kAutoVip; }

void AddMissionScore(const GateItem& gate) {
  const MissionType mission = MissionOfGate(gate);
  if (mission != MissionType::None) MissionService::Instance().AddScore(mission);
}

}  // namespace

MatchManager::MatchManager() = default;
MatchManager::~MatchManager() = default;

void MatchManager::Bind(Binder& b) {
  b.Click("OnAutoBtnClicked", &MatchManager::OnAutoBtnClicked)
      .Click("OnHuBtnClicked", &MatchManager::OnHuBtnClicked)
      .Click("OnSettingClicked", &MatchManager::OnSettingClicked);
  for (int place = 0; place < kPlaces; ++place) {
    Ref<HeroControl>& control = controls[static_cast<size_t>(place)];
    // The reference points into the controls member, not at the loop's variable, so it stays valid
    // after the loop. The fighter is looked up at the press, because each wave may put another one
    // in the panel.
    control->pressed.Add(this, [this, &control](bool isSkill) { MakeAttack(*control, isSkill); });
    // Clicks on Team1 choose a target; the player's own fighters are in Team2.
    Team1[static_cast<size_t>(place)]->SelectBtn->clicked.Add(this, [this, place] { SelectHeroTarget(place); });
    // The hit points of the player's fighters are on their panels.
    Team2[static_cast<size_t>(place)]->hasOwnBar = false;
  }
  swipes->OnSwipeDetected.Add(this, [this](Swipe direction) { OnSwipeDetected(direction); });
}

Battlefield* MatchManager::Field() const { return battle.get(); }

// The same id and creation time give the same seed. The standard promises equal hashes only within
// one run of the program, so the seed must not be stored or compared with one made elsewhere.
uint64_t MatchManager::SeedOf(const MatchItem& match) {
  return std::hash<std::string>()(match.ucombat_id + match.create_at);
}

std::unique_ptr<Battle> MatchManager::MakeBattle() {
  const auto match = RecModel::Instance().Match();
  return Battle::Make(RecModel::Instance(), *this, match ? SeedOf(*match) : 0);
}

void MatchManager::OnStart() {
  RecModel& record = RecModel::Instance();
  // The setting may come from an earlier battle, so it is checked again for this player.
  if (!CanAutoAttack()) record.automatch = false;
  autoLevelLb->SetText(std::to_string(kAutoLevel));
  battle = MakeBattle();
  // Nothing but the flag ends a battle without a limit in which neither side can win.
  settingBtn->SetActive(BaseUser::Instance().level >= kLeaveLevel || battle->matchTime <= 0);
  // Nothing after this may run for a battle that could not start.
  if (!battle->Start()) return LeaveAndSay("msg_tran_dau_loi_bao_voi_admin");
  SetX10(record.speedmatch);
  // mSpeed may still be 2 from before, but counts only with automatic play and in a match that has
  // the fast step.
  if (record.automatch && record.mSpeed == 2 && HasFastStep()) camera->SetGameSpeed(x2Speed);
  // Comes after the speeds are set, because ShowBanners asks the camera whether it is hurried.
  UpdateStateForAutoCombat();
  Announce(Text("battle_begins"));
}

void MatchManager::HideOptions() {
  options->SetActive(false);
  matchTimeLb->GetObject().SetActive(false);
}

void MatchManager::ShowTeams() {
  Stage::ShowTeams();
  for (size_t place = 0; place < kPlaces; ++place) controls[place]->SetData(Team2[place]->slotItem);
  // The last place may be empty. Its panel is then hidden, and the five others grow to 1.13 to
  // fill the row; the grid is laid out after that.
  const bool hasSixth = controls.back()->item != nullptr;
  controls.back()->GetObject().SetActive(hasSixth);
  HeroControlGrid->GetObject().scale = Vec2{1, 1} * (hasSixth ? 1 : kFivePanels);
  HeroControlGrid->Reposition();
  roundLb->SetText(fmt::format("{}/{}", battle->roundIndex + 1, battle->Waves()));
}

void MatchManager::CloseCurtain(Step closed) {
  // roundIndex counts from 0 and still names the wave that has ended: after the first wave it is
  // 0, and the curtain announces wave 2.
  const int next = battle->roundIndex + 2;
  wipeUI->Close(next == battle->Waves() ? Text("battle_last_wave") : Text("battle_wave_number", next), kCurtainSeconds);
  After(kCurtainSeconds, std::move(closed));
}

void MatchManager::OpenCurtain(Step opened) {
  // By now roundIndex names the new wave, so of three waves the last has index 2 and changes the
  // music.
  if (battle->roundIndex + 1 == battle->Waves()) ChangeMusic("Combat2");
  wipeUI->Open(kCurtainSeconds);
  After(kCurtainSeconds, std::move(opened));
}

void MatchManager::ShowPlayersTurn(bool begins) {
  for (Slot* slot : Team2) slot->isReady = begins;
  // A choice of whom to revive ends with the turn; its callback is dropped, so no attack follows
  // from it.
  if (!begins) skillSelectUI->Hide();
}

void MatchManager::ShowCollected(const DropItem& drop) {
  const bool isSilver = drop.type == DropItemType::Silver;
  // Only silver and food have a counter to fly to; other drops just vanish.
  if (!isSilver && drop.type != DropItemType::Food) return dropLand->Remove(drop);
  DropInfo& counter = isSilver ? *SilverDropInfo : *FoodDropInfo;
  dropLand->Collect(drop, GetObject().LocalPoint(counter.Icon().WorldPoint()), kPickUpSeconds);
  // The total is read when the drop arrives, so with several in flight the counter shows what the
  // battle holds at that moment.
  After(kPickUpSeconds,
        [this, isSilver, &counter] { counter.SetValue(isSilver ? battle->silverCollect : battle->foodCollect); });
}

void MatchManager::ShowClock(int secondsLeft) {
  matchTimeLb->SetText(fmt::format("{}:{:02}", secondsLeft / 60, secondsLeft % 60));
  // secondsLeft is in game time, which runs faster than real time when the match is sped up. At
  // speed 1 the warning starts at 30 seconds; at speed 4 it starts at 48, which are 12 real
  // seconds.
  const bool hurries = static_cast<float>(secondsLeft) < std::max(kHurrySeconds, kHurryRealSeconds * Clock::Speed());
  matchTimeLb->color = Theme::GetColor(hurries ? "fire" : "pale_gold");
  if (!hurries || IsWaiting("tick")) return;
  // The empty wait only serves as a lock: for 0.8 real seconds IsWaiting holds back the next tick,
  // or at high speed the sounds and the pulses would pile up.
  AfterReal(
      0.8f, [] {}, "tick");
  Object& clock = matchTimeLb->GetObject();
  clock.scale = {1.3f, 1.3f};
  ScaleTo(clock, 1, 0.4f).InRealTime();
  Audio::Play("tab");
  // The clock ticks again and again, but the words come once in a battle.
  if (!std::exchange(hasWarned, true)) Announce(Text("battle_hurry"));
}

void MatchManager::OnFrame(float seconds) {
  Stage::OnFrame(seconds);
  const SlotItem* target = battle->SelectedTarget();
  selectSprite->SetActive(target != nullptr);
  // The fighter's chest is a point in the camera's object, which moves and scales with the stage,
  // so it is converted through the world on every frame.
  if (target) selectSprite->position = GetObject().LocalPoint(camera->GetObject().WorldPoint(SlotOf(*target).Chest()));
  autoBtn->GetObject().SetActive(!skillSelectUI->IsShown());
  // Called on each frame; TouchGuide ignores a value that hasn't changed.
  touchGuide->SetActiveGuide(WantsHint());
}

// The hint is for a player who could act and doesn't: it is his turn, he plays by hand, none of
// his fighters is hitting, and no choice of revives is open.
bool MatchManager::WantsHint() const {
  return battle->IsPlayersTurn() && !battle->autoMatch && !battle->Team2->HaveHitting() && !skillSelectUI->IsShown();
}

void MatchManager::MakeAttack(const HeroControl& control, bool isSkill) {
  // An open choice of revives blocks both buttons, while a running banner blocks only skills.
  if (skillSelectUI->IsShown() || (isSkill && skillEffectUI->isRun())) return;
  SlotItem& fighter = *control.item;
  // This only tells the player why; the press still goes on to the battle.
  if (isSkill && fighter.isSlient && battle->IsPlayersTurn()) Announce(Text("battle_silenced", fighter.info->name));
  // A skill that revives doesn't start here. The choice opens first, and its callback makes the
  // attack.
  if (isSkill && !battle->CastingOf(fighter).revives.empty()) return ChooseRevives(fighter);
  battle->MakeAttack(fighter, isSkill);
}

// The choice is laid over the panels of the fallen, found by their index in the team. The caster
// is held by reference until the choice is finished or hidden, so he must live that long.
void MatchManager::ChooseRevives(SlotItem& caster) {
  skillSelectUI->Show(
      battle->CastingOf(caster),
      [this](const SlotItem& fallen) -> const Object& {
        return controls[static_cast<size_t>(fallen.index)]->GetObject();
      },
      [this, &caster](SkillSelectUI::Choice chosen) { battle->MakeAttack(caster, true, std::move(chosen)); });
}

bool MatchManager::IsAttackSwipe(Swipe direction) const {
  if (!battle->IsPlayersTurn() || skillSelectUI->IsShown()) return false;
  // Half is added to turn a height measured from the middle into a share of the window: -0.3 gives
  // 0.2, which lies between the limits, and the middle gives 0.5, which doesn't.
  const float height = swipes->FirstTouchPoint().y / World::Size().y + 0.5f;
  return (direction == Swipe::Left || direction == Swipe::Right) && height > kSwipeFrom && height < kSwipeTo;
}

void MatchManager::OnSwipeDetected(Swipe direction) {
  if (!IsAttackSwipe(direction)) return;
  // The sound plays only if someone can attack, and is asked for before AttackAll changes that.
  if (battle->Team2->CanAttack()) Audio::Play("swipe");
  battle->AttackAll();
}

void MatchManager::SelectHeroTarget(int place) {
  battle->SelectTarget(place);
  Audio::Play("select");
  // A quick second choice would otherwise leave two tweens pulling at the same scale.
  StopTweens(*selectSprite);
  selectSprite->scale = {1.8f, 1.8f};
  ScaleTo(*selectSprite, 1, 0.2f).By(Ease::OutBack);
}

// Each press goes one step further: from playing by hand to automatic play, to faster automatic play, and back to hand.
void MatchManager::OnAutoBtnClicked() {
  if (battle->isOver) return;
  if (!CanAutoAttack()) return ShowNoticePopup(Text("msg_cap_cap_hoac_vip_mo", kAutoLevel, kAutoVip));
  RecModel& record = RecModel::Instance();
  // With the fast step, mSpeed tells the two automatic states apart. By hand, a press goes to the
  // other branch and gives automatic play at 1; the next gives 2 and the faster camera; the third
  // gives 1 again, ends automatic play and resets the camera.
  if (record.automatch && HasFastStep()) {
    record.mSpeed = record.mSpeed == 1 ? 2 : 1;
    record.automatch = record.mSpeed == 2;
    camera->SetGameSpeed(record.automatch ? x2Speed : 1);
  } else {
    record.automatch = !record.automatch;
    // Starts the cycle at its slow step, even if mSpeed was left at 2.
    if (HasFastStep()) record.mSpeed = 1;
  }
  UpdateStateForAutoCombat();
}

// Brings banners, button and battle in line with the record, at the start and after each press.
// Automatic play turns the banners off, and playing by hand turns them on again, whatever the
// player chose before.
void MatchManager::UpdateStateForAutoCombat() {
  const RecModel& record = RecModel::Instance();
  ShowBanners(!record.automatch);
  // The button offers what the next press does: faster play if there is a faster step left,
  // otherwise stopping, and while playing by hand the start of automatic play.
  const bool mayHurry = record.automatch && record.mSpeed < 2 && HasFastStep();
  autoBtn->SetStyle(mayHurry           ? "small_green"
                    : record.automatch ? "small_red"
                    : CanAutoAttack()  ? "small_gold"
                                       : "small_night");
  autoLock->SetActive(!CanAutoAttack());
  autoBtn->SetText(mayHurry ? "[FFFFBF]X2" : Text(record.automatch ? "stop" : "ui_treo"));
  battle->SetAutoMatch(record.automatch);
}

// The next battle begins as fast as this one. The speed of a replay isn't kept, because a player who then fights by
// hand would run out of time.
void MatchManager::OnX10BtnClicked() {
  Stage::OnX10BtnClicked();
  RecModel::Instance().speedmatch = enableX10;
  // The choice itself stays as it is; the call only refreshes the button, which depends on the
  // camera's speed.
  ShowBanners(skillEffectUI->canShow);
}

void MatchManager::OnHuBtnClicked() { ShowBanners(!skillEffectUI->canShow); }

void MatchManager::ShowBanners(bool canShow) {
  skillEffectUI->canShow = canShow;
  // The text comes from HasBanners and not from canShow alone, and the button can't be pressed
  // while the camera is hurried.
  huBtn->SetText(HasBanners() ? "On" : "Off");
  huBtn->SetInteractable(!camera->IsHurried());
}

void MatchManager::OnSettingClicked() {
  if (battle->isOver) return;
  const auto answered = [self = Ref(this)](bool leaves) {
    // The popup may be answered after the stage is gone or the battle has ended, and then the
    // answer must not leave or reset anything.
    if (!leaves || !self || self->battle->isOver) return;
    self->Leave();
    RecModel::Instance().Reset();
  };
  ScreenManager::Instance()->PopUp("ConfirmPopupScene",
                                   ConfirmPopupSceneData{Text("msg_roi_tran_ko_nhan_thuong"), answered});
}

void MatchManager::EndBattle() {
  // Ends the readiness of the player's slots and closes an open choice of revives, so that no
  // attack is ordered after the end.
  ShowPlayersTurn(false);
  EndShow();
  if (battle->IsOutOfTime()) Announce(Text("msg_het_time"));
  // The player may still be asked whether to leave the battle, which is over now.
  ScreenManager& screens = *ScreenManager::Instance();
  if (screens.TopScene() == "ConfirmPopupScene") screens.CloseScene("ConfirmPopupScene", true);
  DoFinishMatch();
}

void MatchManager::DoFinishMatch() {
  // May run more than once for a battle, since each refusal can lead back here through OfferRetry.
  // An unknown outcome offers no retry: the record is reset and the stage is left.
  Ask(this, battle->FinishRoute(), battle->FinishBody(),
      {.isQuiet = true,
       .compress = true,
       .refused = [this](const JsonNode&) { OfferRetry(); },
       .unknown =
           [this] {
             RecModel::Instance().Reset();
             Leave(true);
           }},
      [this](const JsonNode& reply) { ShowResult(reply); });
}

void MatchManager::ShowResult(const JsonNode& reply) {
  const ResultItem result = battle->ResultOf(reply);
  const std::shared_ptr<GateItem> gate = RecModel::Instance().gateItem;
  // A mission is scored only for a win at a gate, and only if that gate belongs to one.
  if (gate && result.isWin) AddMissionScore(*gate);
  // The result is captured by value, because show may run 1.2 seconds after this method has
  // returned.
  const auto show = [result] { ScreenManager::Instance()->AddScreen("FinishCombatScene", result); };
  if (result.isOutOfTime) After(kTimeOutSeconds, show);
  else show();
}

void MatchManager::OfferRetry() {
  // Only the player's answer repeats the request, so there is no limit to the tries. The record is
  // kept until he declines, as a new try still belongs to the same match.
  const auto answered = [self = Ref(this)](bool again) {
    if (!self) return;
    if (again) return self->DoFinishMatch();
    RecModel::Instance().Reset();
    self->Leave(true);
  };
  ScreenManager::Instance()->PopUp("ConfirmPopupScene",
                                   ConfirmPopupSceneData{Text("msg_chua_the_ket_thuc_tran_ban_co_thu_lai"), answered});
}
