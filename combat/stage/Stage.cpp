/*
 * Turns what the battle rules report into pictures, sound and camera movement. A move arrives in
 * PlayMove and either starts at once as a MoveAction or waits in behindBanner until ShowNextBanner
 * releases it. BeginMove and EndMove set and clear onTurn, EndSkill clears the slot's isCasting,
 * and OnFrame reads this state anew to light the stage, aim the camera and turn heads. Steps that
 * the rules want run later go through the timeline, which OnFrame advances.
 */
#include "combat/stage/Stage.h"

#include "combat/hud/SkillEffectUI.h"
#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"
#include "combat/stage/DropLand.h"
#include "combat/stage/FighterView.h"
#include "combat/stage/Ground.h"
#include "combat/stage/MoveAction.h"
#include "combat/stage/Nature.h"
#include "combat/stage/Slot.h"
#include "combat/stage/Sparks.h"
#include "combat/stage/StageCamera.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/ComponentKind.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "resources/AssetBundleManager.h"

REGISTER_KIND(Stage);

namespace {

// How strongly the stage reacts to a blow.
struct Impact {
  float hold;   // seconds that both stand still
  float shake;  // of the whole stage, in units
  int dust;
};
// ShowHit adds 5 units of shake while the attacker casts, so a plain blow of a skill asks for 9
// units and a critical one for 16.
constexpr Impact kBlow{0.05f, 4, 2}, kCriticalBlow{0.12f, 11, 6};

constexpr float kTenfold = 10;

}  // namespace

void Stage::BindShared(Binder& b) {
  b.Offer("OnX10BtnClicked", &Stage::OnX10BtnClicked);
  for (size_t place = 0; place < kPlaces; ++place) {
    for (Slot* slot : {Team1[place].Get(), Team2[place].Get()}) slot->MoveHudTo(*HPPanel, *DamPanel);
  }
}

void Stage::OnCreate() { EveryFrame(); }

void Stage::ShowBackground() {
  const AssetBundleManager& bundles = AssetBundleManager::Instance();
  background->Show(bundles.combatBackground, bundles.combatBackgroundName);
}

// The index is used unchecked, so it must lie between 0 and kPlaces - 1.
Slot& Stage::SlotOf(const SlotItem& fighter) const { return *Side(fighter.isLeft)[static_cast<size_t>(fighter.index)]; }

// The timeline goes first: steps that fall due in this frame have done their work before the
// banner and the light look at the slots.
void Stage::OnFrame(float seconds) {
  timeline.Advance(seconds);
  ShowNextBanner();
  Spotlight();
  if (speedBtn) ShowSpeed();
  for (const BaseTeam* side : {&Team1, &Team2}) {
    for (Slot* slot : *side) {
      // An attacking fighter keeps its own direction. The others look at the one whose move began
      // last, or get no target when nobody is on turn.
      if (!slot->IsAttacking()) slot->LookAt(onTurn ? std::optional(onTurn->Feet()) : std::nullopt);
    }
  }
}

// While a skill plays, the ground and those who only watch go dark.
void Stage::Spotlight() {
  const Slot* caster = nullptr;
  bool isAimedAt[2] = {};  // the right side, the left side
  for (const bool isLeft : {true, false}) {
    for (const Slot* slot : Side(isLeft)) {
      if (!slot->isCasting) continue;
      caster = slot;
      // The index is the side the skill is meant for. A left caster that helps its own side gives
      // true == true, so the left is lit; a left caster that strikes gives false == true, so the
      // right is lit. For a right caster that strikes, false == false lights the left.
      isAimedAt[slot->helpsOwnSide == isLeft] = true;
    }
  }
  for (const bool isLeft : {true, false}) {
    // Written for each slot in each frame, so the shade lifts by itself once nobody casts.
    for (Slot* slot : Side(isLeft)) slot->heroAni->isInShade = caster && !isAimedAt[isLeft] && !slot->IsAttacking();
  }
  background->isDimmed = caster != nullptr;
  // Only the height of the caster counts. With x at 0 the view does not swing sideways when
  // casters on both sides take turns.
  camera->LookAt(caster ? Vec2{0, caster->Chest().y} : Vec2(), caster ? 1.04f : 1);
}

int Stage::Casters() const {
  const auto casts = [](const Ref<Slot>& slot) { return slot->isCasting; };
  return static_cast<int>(std::ranges::count_if(Team1, casts) + std::ranges::count_if(Team2, casts));
}

void Stage::LoadTeam(const BaseTeam& side, const TeamItem& team) {
  for (Slot* slot : side) {
    slot->cheers = false;
    // Slots whose fighter is not in the team are emptied before the loading below, so nobody from
    // an earlier line-up stays on the stage.
    if (std::ranges::find(team.slots, slot->slotItem) == team.slots.end()) slot->ResetSlot();
  }
  for (const auto& fighter : team.slots) {
    Slot& slot = SlotOf(*fighter);
    slot.LoadHero(fighter);
    // Fighters run in only before the first turn; teams that are shown again later in the battle
    // simply stand there.
    if (Field()->turnCount == 0) slot.RunIn();
  }
}

// Needs a running battle, because Field() is null without one.
void Stage::ShowTeams() {
  LoadTeam(Team1, *Field()->Team1);
  LoadTeam(Team2, *Field()->Team2);
}

void Stage::ClearStage() {
  timeline.Clear();
  behindBanner.clear();
  onTurn = nullptr;
  for (const BaseTeam* side : {&Team1, &Team2}) {
    for (Slot* slot : *side) slot->ResetSlot();
  }
}

// Nobody would see the blows that land behind a banner.
void Stage::PlayMove(std::shared_ptr<BattleMove> move) {
  if (skillEffectUI->isRun()) behindBanner.push_back(std::move(move));
  else MoveAction::Play(*this, move);
}

void Stage::BeginMove(Slot& slot, bool isSkill, bool isForOwnSide) {
  slot.BeginAttack(isSkill, isForOwnSide);
  onTurn = &slot;
}

void Stage::EndSkill(Slot& slot) {
  slot.isCasting = false;
  // The icons are refreshed only after the skill, together with the end of its light.
  ShowEffectIconIfNeed();
}

void Stage::EndMove(Slot& slot) {
  slot.EndAttack();
  // Moves may overlap. If A begins, then B, and A ends first, onTurn is already B and must stay
  // so.
  if (onTurn == &slot) onTurn = nullptr;
}

void Stage::AddEffect(std::string_view name, Slot& slot) {
  AssetBundleManager::Model model = AssetBundleManager::Instance().GetGameObject(name);
  if (!model) return;
  // The sound comes before the check for an animation, so a model without one can still be heard.
  Audio::Play(model->Config()["sound"].Text());
  if (!model->Has("animation")) return;
  Object& effect = EffectPanel->NewChild(std::string(name));
  slot.KeepEffect(effect);
  effect.position = slot.Feet();
  // One caster gives size 0.8 and alpha 0.6, two give 0.68 and 0.45, so that overlapping effects
  // hide less. Without a caster it is 0.68 and 0.6.
  const float size = Casters() == 1 ? 0.8f : 0.68f;  // a skill that plays alone has the room
  effect.alpha = Casters() > 1 ? 0.45f : 0.6f;       // the fighter shows through it
  // A negative width mirrors the picture for slots at or left of the middle.
  effect.scale = {slot.Pos().x > 0 ? size : -size, size};
  auto& view = effect.Add<PuppetView>();
  view.Show(std::move(model), "animation", false);
  view.GetPuppet()->completed.Add(&effect, [&effect](const std::string&) { effect.Destroy(); });
}

void Stage::ShowHit(const SlotItem& attacker, const SlotItem& target, const HitItem& hit) {
  Slot& struck = SlotOf(target);
  const bool hasSparks = struck.ShowHit(hit);
  // The slot has already shown the miss; a dodged blow brings no hold, shake or sparks.
  if (hit.dodge) return Audio::Play("miss");

  const Nature& nature = Nature::Of(attacker);
  const Impact& impact = hit.crit ? kCriticalBlow : kBlow;
  struck.heroAni->Hold(impact.hold);
  SlotOf(attacker).heroAni->Hold(impact.hold);
  // The camera keeps the stronger of the old and the new shake, so blows that land together do not
  // add up.
  camera->Shake(impact.shake + (SlotOf(attacker).isCasting ? 5 : 0));
  if (hasSparks) {
    sparks->Blow(struck.Chest(), nature, attacker.isLeft, hit.crit);
    sparks->Dust(struck.Feet(), impact.dust);
  }
  for (const char* sound : nature.sounds) Audio::Play(sound);
  if (hit.crit) Audio::Play("crit");

  // Here hp is what is left after the blow. If a hit of 50 leaves -20, the fighter had 30 and this
  // blow felled it. If another 10 then leaves -30, -30 + 10 is still below 1: it was down already,
  // and the slow moment is not started again.
  const bool fells = target.hp < 1 && target.hp + hit.damage >= 1;
  if (fells && Field()->OwnTeam(target).NumOfLiveHero() == 0) camera->SlowMoment(struck.Chest());
}

void Stage::ShowReflected(const SlotItem& attacker, int damage) { SlotOf(attacker).ShowDam(damage, false); }

void Stage::ShowHeal(const SlotItem& fighter, int amount) {
  SlotOf(fighter).ShowHPText(amount);
  sparks->Twinkle(SlotOf(fighter).Chest(), Theme::GetColor("healing"));
  Audio::Play("heal");
}

// The sign chooses the show: a gain is a heal, 0 shows nothing, and a loss flashes the fighter.
void Stage::ShowChange(const SlotItem& fighter, int amount) {
  if (amount > 0) return ShowHeal(fighter, amount);
  if (amount == 0) return;
  SlotOf(fighter).ShowHPText(amount);
  SlotOf(fighter).heroAni->Flash();
  Audio::Play("hit1");
}

void Stage::ShowDeath(const SlotItem& fighter) {
  SlotOf(fighter).ShowDeath();
  sparks->Ghost(SlotOf(fighter).Feet());
  Audio::Play("hit2");
}

void Stage::PlayRevive(SlotItem& fighter, Step revived) {
  SlotOf(fighter).ShowRevive(kReviveSeconds);
  sparks->Beam(SlotOf(fighter).Feet());
  Audio::Play("heal");
  // The rules go on after the same time that the slot was given for its revival.
  After(kReviveSeconds, std::move(revived));
}

void Stage::ShowDrop(const SlotItem& from, const DropItem& drop) { dropLand->DoDrop(drop, SlotOf(from).Feet()); }

void Stage::PlayPickUp(const DropItem& drop, SlotItem& fighter, Step pickedUp) {
  // The drop flies to a point 60 percent of the way from feet to chest. It is worked out once, so
  // the twinkle appears where the drop arrived.
  const Vec2 place = Mix(SlotOf(fighter).Feet(), SlotOf(fighter).Chest(), 0.6f);
  dropLand->Collect(drop, place, kPickUpSeconds);
  After(kPickUpSeconds, [this, place] { sparks->Twinkle(place, Theme::GetColor("water")); });
  After(kPickUpSeconds, std::move(pickedUp));
}

// A banner keeps real time: at tenfold speed each would cost a quarter of a minute of the battle.
bool Stage::HasBanners() const { return skillEffectUI->canShow && !camera->IsHurried(); }

bool Stage::ShowsBanner() const { return skillEffectUI->isRun(); }

void Stage::PlayBanner(SlotItem& fighter, Step shown) {
  skillEffectUI->ShowEffectUI(SlotOf(fighter).slotItem, std::move(shown));
}

// A banner waits for the blows that are still to land, and the moves that began behind it follow it.
void Stage::ShowNextBanner() {
  const auto strikes = [](const Ref<Slot>& slot) { return slot->isStriking; };
  const Battlefield* field = Field();
  const bool isDecided =
      !field || field->isOver || field->Team1->NumOfLiveHero() == 0 || field->Team2->NumOfLiveHero() == 0;
  // This stands before the test for a running banner, so that moves held back can start in this
  // same frame if skipping ends it.
  if (!HasBanners() || isDecided) skillEffectUI->SkipAll();
  if (skillEffectUI->isRun()) return;
  // The list is emptied before the loop. A move that PlayMove puts behind a banner meanwhile lands
  // in the new list and does not disturb the one being walked. Moves that are over by now are
  // dropped.
  for (const auto& move : std::exchange(behindBanner, {})) {
    if (!move->IsOver()) MoveAction::Play(*this, move);
  }
  if (std::ranges::none_of(Team1, strikes) && std::ranges::none_of(Team2, strikes)) skillEffectUI->ShowNext();
}

void Stage::ShowEffectIconIfNeed() {
  for (const BaseTeam* side : {&Team1, &Team2}) {
    for (Slot* slot : *side) slot->ShowEffectInfo();
  }
}

void Stage::ShowVictors(const TeamItem& team) {
  for (const auto& fighter : team.slots) SlotOf(*fighter).cheers = true;
}

void Stage::SetX10(bool isOn) {
  enableX10 = isOn;
  camera->SetGameSpeed(isOn ? kTenfold : 1);
  // The text names what the next press brings, not the present speed.
  if (speedBtn) speedBtn->SetText(isOn ? "X1" : "X10");
}

// The button for automatic play also sets the speed, so the light follows the camera and not the last press.
void Stage::ShowSpeed() {
  speedBtn->SetInteractable(Field() && !Field()->isOver);
  const bool isTenfold = camera->GameSpeed() == kTenfold;
  // The light doubles as the memory of what was last shown, so the style is set only when the
  // speed has changed.
  if (isTenfold == speedLight->IsActive()) return;
  speedBtn->SetStyle(isTenfold ? "small_red" : "small_blue");
  speedLight->SetActive(isTenfold);
}

void Stage::OnX10BtnClicked() { SetX10(!enableX10); }

void Stage::EndShow() {
  speedBtn->SetInteractable(false);
  SetX10(false);
  for (const BaseTeam* side : {&Team1, &Team2}) {
    for (Slot* slot : *side) slot->ClearTexts();
  }
}

void Stage::Announce(std::string_view text) {
  announcementLb->SetText(text);
  // Otherwise the fade of an earlier announcement would go on and hide this one too soon.
  StopTweens(*announcement);
  announcement->alpha = 1;
  announcement->SetActive(true);
  Object& letters = announcementLb->GetObject();
  letters.scale = {2.4f, 2.4f};
  ScaleTo(letters, 1, 0.3f).By(Ease::OutBack).InRealTime();
  // It stands for 1.1 seconds and fades for 0.3, in real time, so tenfold speed does not make it
  // unreadable.
  FadeTo(*announcement, 0, 0.3f).Wait(1.1f).InRealTime().Then([this] { announcement->SetActive(false); });
}

void Stage::ChangeMusic(std::string name) {
  ScreenController& screen = *GetObject().GetAbove<ScreenController>();
  screen.CurrentBgm = std::move(name);
  ScreenManager::Instance()->PlayBGM(screen.CurrentBgm);
}

void Stage::Leave(bool immediate, std::function<void()> left) {
  // Marked as over first, so frames that still run until the screen closes treat the battle as
  // decided and start no more banners.
  if (Battlefield* field = Field()) field->isOver = true;
  camera->SetGameSpeed(1);
  ScreenManager::Instance()->CloseScene(GetObject().GetAbove<ScreenController>()->SceneName(), immediate,
                                        std::move(left));
}

void Stage::LeaveAndSay(std::string_view textKey) {
  // The text is looked up now and kept by value: textKey is only a view and may be gone when the
  // screen has closed.
  Leave(false, [text = Text(textKey)] { ShowAlertPopup("", text); });
}

void Stage::SayAndLeave(std::string_view textKey) {
  // The stage may have gone while the alert stood, so it is held by a Ref that is tested before
  // use.
  ShowAlertPopup("", Text(textKey), [self = Ref(this)] {
    if (self) self->Leave();
  });
}
