/*
 * Shows a battle that runs by itself from a stored match and then brings up its result. The match
 * is taken from RecModel and given to a Replay, which uses this object as its stage and calls it
 * for cues, blows, heals and the end. The stage draws each event on the field, while numbers are
 * repeated on the panel of the fighter concerned. At the end, replays and duels show their result
 * directly; other battles first ask the server, and which answer is read depends on the kind of
 * arena.
 */
#include "combat/managers/PKManager.h"

#include "combat/hud/PKHeroControl.h"
#include "combat/hud/PKTeamInfo.h"
#include "combat/hud/SkillEffectUI.h"
#include "combat/rules/Replay.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/PKMatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/screens/CombatPKResultData.h"
#include "combat/stage/Nature.h"
#include "combat/stage/Slot.h"
#include "combat/stage/Sparks.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "model/tables/BaseConfig.h"
#include "net/Ask.h"

REGISTER_LAYOUT(PKManager);

namespace {
constexpr int kCommandsBeforeAuto = 2;
constexpr const char* kCannotFinish = "msg_chua_the_ket_thuc_tran_thu_lai";
}  // namespace

PKManager::PKManager() = default;
PKManager::~PKManager() = default;

void PKManager::Bind(Binder& b) {
  b.Offer("OnAutoBtnClicked", &PKManager::OnAutoBtnClicked).Offer("OnPassClicked", &PKManager::OnPassClicked);
  for (size_t place = 0; place < kPlaces; ++place) {
    // A fighter of the first team carries its own health bar only where the layout has no panel
    // for it. The second team must have a panel in every place: ShowTeams uses those without
    // checking.
    Team1[place]->hasOwnBar = !Team1Controls[place];
    Team2[place]->hasOwnBar = false;
  }
}

// Null until LoadData has made the replay.
Battlefield* PKManager::Field() const { return replay.get(); }

void PKManager::OnStart() {
  if (!LoadData(RecModel::Instance().PKMatch())) return LeaveAndSay("msg_tran_dau_loi_bao_voi_admin");
  Announce(Text("battle_begins"));
  replay->Later(1, [this] { replay->RunPKTurn(); });
}

bool PKManager::LoadData(std::shared_ptr<PKMatchItem> played) {
  match = std::move(played);
  // The replay exists even if Start then fails, but the team names are filled in only after a
  // successful start, and OnStart leaves the scene otherwise.
  replay = std::make_unique<Replay>(match, *this);
  if (!replay->Start()) return false;
  // The enemy is Team1 and the player Team2, here and in the panels; ControlOf finds Team1 by
  // isLeft.
  Team1Info->SetInfo(match->teamEnemy.team_name, match->teamEnemy.team_force);
  Team2Info->SetInfo(match->teamUser.team_name, match->teamUser.team_force);
  return true;
}

void PKManager::ShowTeams() {
  Stage::ShowTeams();
  for (size_t place = 0; place < kPlaces; ++place) {
    if (Team1Controls[place]) Team1Controls[place]->SetData(Team1[place]->slotItem);
    Team2Controls[place]->SetData(Team2[place]->slotItem);
  }
  turnLb->SetText(std::to_string(replay->attackTurn));
}

// May return null for a fighter of the first team, so callers have to check.
PKHeroControl* PKManager::ControlOf(const SlotItem& fighter) const {
  return (fighter.isLeft ? Team1Controls : Team2Controls)[static_cast<size_t>(fighter.index)];
}

// Passes shown on to the panel's animation or, where there is no panel, calls it at once. One of
// the two must happen, or whoever waits for the cue would never hear that it is over.
void PKManager::PlayCue(SlotItem& fighter, Step shown) {
  turnLb->SetText(std::to_string(replay->attackTurn));
  sparks->Ring(SlotOf(fighter).Feet(), Nature::Of(fighter).Tint());
  if (PKHeroControl* control = ControlOf(fighter)) control->AniAttack(cueRise, std::move(shown));
  else shown();
}

void PKManager::ShowNumber(const SlotItem& fighter, int number, bool isHeal) {
  if (PKHeroControl* control = ControlOf(fighter)) control->ShowNumber(number, isHeal);
}

void PKManager::ShowHit(const SlotItem& attacker, const SlotItem& target, const HitItem& hit) {
  Stage::ShowHit(attacker, target, hit);
  // A dodged blow is still drawn by the base stage but puts no number on the panel.
  if (!hit.dodge) ShowNumber(target, hit.damage, false);
}

void PKManager::ShowReflected(const SlotItem& attacker, int damage) {
  Stage::ShowReflected(attacker, damage);
  ShowNumber(attacker, damage, false);
}

void PKManager::ShowHeal(const SlotItem& fighter, int amount) {
  Stage::ShowHeal(fighter, amount);
  ShowNumber(fighter, amount, true);
}

void PKManager::ShowChange(const SlotItem& fighter, int amount) {
  Stage::ShowChange(fighter, amount);
  // Only losses are repeated on the panel.
  if (amount < 0) ShowNumber(fighter, amount, false);
}

void PKManager::ShowCommandPlayed() {
  const int played = replay->turnCount, turnSkip = BaseConfig::Instance().configFeatureGame.turnSkip;
  // Passing is offered in normal battles only, and not if turnSkip is 0 or equals the threshold of
  // the other button. With a turnSkip of 5, autoBtn appears after 2 commands and passBtn after 5;
  // with a turnSkip of 2, passBtn never appears.
  const bool mayPass = match->combatType == PKCombatType::Normal && turnSkip > 0 && turnSkip != kCommandsBeforeAuto;
  if (autoBtn) autoBtn->SetActive(played >= kCommandsBeforeAuto && skillEffectUI->canShow);
  if (passBtn) passBtn->SetActive(mayPass && played >= turnSkip);
}

void PKManager::OnAutoBtnClicked() {
  // Besides stopping the skill effects, this flag keeps ShowCommandPlayed from bringing the button
  // back after the next command.
  skillEffectUI->canShow = false;
  autoBtn->SetActive(false);
}

void PKManager::OnPassClicked() {
  if (!replay) return;  // It is being loaded anew.
  const int vipSkip = BaseConfig::Instance().configFeatureGame.vipSkip;
  // Below the required level the player gets a notice and the battle simply goes on.
  if (BaseUser::Instance().vip < vipSkip) return ShowNoticePopup(Text("msg_vip_de_ket_thuc_ngay", vipSkip));
  ClearStage();
  replay->Skip();
}

void PKManager::EndBattle() {
  EndShow();
  for (Object* button : {autoBtn.Get(), passBtn.Get()}) {
    if (button) button->SetActive(false);
  }
  FinishAutoCombat();
}

void PKManager::ShowAndLeave(const char* popup, ScreenData data) {
  constexpr Color kShade{0.03f, 0.05f, 0.1f, 0.88f};  // deep enough that the stage's words don't mix with the result's
  // The popup may be closed after this stage is gone, so the callback holds a Ref and checks it
  // before leaving.
  ScreenManager::Instance()->PopUp(popup, kShade, std::move(data), {}, [self = Ref(this)](ScreenController&) {
    if (self) self->Leave();
  });
}

void PKManager::FinishAutoCombat() {
  // The match stays usable after the reset, as this object holds its own shared pointer to it.
  RecModel::Instance().Reset();
  if (match->combatType == PKCombatType::Replay) return ShowAndLeave("FinishComBatInfoScene", match);
  if (match->combatType == PKCombatType::Friend) return ShowAndLeave("DuelResultScene", match);
  // A refusal is explained to the player before leaving, while an unknown outcome leaves without a
  // word. Both arenas send the same id but differ in the handler called and in the shape of the
  // reply.
  Ask(this,
      match->isLienServer ? "arenaleague.arenaleagueHandler.finishCombat"
                          : "area.pagePKHandler.finishedAutoPlayCombatPK",
      {{"ucombat_id", match->ucombat_id}},
      {.isQuiet = true,
       .refused = [this](const JsonNode&) { SayAndLeave(kCannotFinish); },
       .unknown = [this] { Leave(); }},
      [this](const JsonNode& reply) { match->isLienServer ? HandleLienServerPK(reply) : HandleInServerPK(reply); });
}

void PKManager::HandleInServerPK(const JsonNode& reply) {
  const JsonNode& fame = reply["userfame"];
  ShowAndLeave("CombatPKResultScene", CombatPKResultData{.match = match,
                                                         .fame_point = fame["fame_point"].Int(),
                                                         .fame_point_by_hours = fame["fame_point_by_hours"].Int(),
                                                         .remain_time = fame["remain_time"].Int(),
                                                         .turn_pk = reply["arena_count"].Count(),
                                                         .rank = reply["rank_pk"].Int(),
                                                         .add_fame_point = reply["add_fame_point"].Int()});
}

void PKManager::HandleLienServerPK(const JsonNode& reply) {
  using Phase = DauTruongLienServerManager::Phase;
  constexpr int kSeasonIsOver = 2;
  static constexpr const char* kRefusals[] = {"msg_da_het_time_giai_dau", "msg_ket_qua_tran_da_ton_tai",
                                              "msg_sai_thong_tin_tran_dau"};
  DauTruongLienServerManager& standing = DauTruongLienServerManager::Instance();
  const int finish = reply["finish"].Int();
  // The arena's screen says so, whether the season is over, gone, or the next one has begun.
  if (finish == kSeasonIsOver && standing.GetPhase() != Phase::Registered) return Leave();
  // Codes 2 to 4 pick the refusals at 0 to 2, so a finish of 3 gives the second text. Anything
  // else but 1, including a reply without the field if it reads as 0, gives the general message.
  if (finish != 1) return SayAndLeave(finish >= 2 && finish <= 4 ? kRefusals[finish - 2] : kCannotFinish);

  const JsonNode& user = reply["user"];
  standing.freeTurns = user["free_turn"].Count();
  // The wait comes in seconds and is turned into a moment in milliseconds. Multiplying in 64 bits
  // matters, since a 32-bit product would overflow after some 2147483 seconds, about 25 days.
  standing.nextMatchTime =
      ServerTime::NowMs() + int64_t{1000} * user["next_combat_time"].Int(reply["next_combat_time"].Int());
  ShowAndLeave(
      "CombatPKResultScene",
      CombatPKResultData{
          .match = match, .fame_point = user["arena_point"].Int(), .rank = user["rank"].Int(), .isLienServer = true});
}
