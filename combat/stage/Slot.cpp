/*
 * Keeps one fighter's figure, bars, icon, button and numbers in step with its state. LoadHero
 * clears the slot and fits it to the new fighter; then OnFrame chooses a resting animation, ends
 * steps forward, fades texts and turns the figure, and Follow lays out the rest from the result.
 * The body's position is an offset from the slot, so zero means home. Between BeginAttack and
 * EndAttack the frame loop leaves the animation and the icon alone, and the caller moves the body.
 */
#include "combat/stage/Slot.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/stage/BattleAssets.h"
#include "combat/stage/EffectIcon.h"
#include "combat/stage/FighterView.h"
#include "combat/stage/HeroAniConfig.h"
#include "combat/stage/SHUDText.h"
#include "combat/stage/VirtualHealthBar.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/AssetBundleManager.h"
#include "resources/ResourceFiles.h"

REGISTER_LAYOUT(Slot);

namespace {

constexpr float effectIconUpdateRate = 2;  // seconds
constexpr Vec2 kUsualSize{100, 160};
constexpr float kTallestBeast = 160, kTallestBoss = 330, kCasterSwell = 1.2f;
constexpr float kStepSeconds = 0.18f;
constexpr float kLyingSeconds = 60;   // longer than anybody lies before it disappears or rises
constexpr float kSparkPause = 0.16f;  // real seconds
constexpr float kBossTexts = 1.5f;    // the scale of a boss's numbers

}  // namespace

void Slot::OnCreate() {
  EveryFrame();
  ResetSlot();
}

void Slot::MoveHudTo(Object& HPPanel, Object& DamPanel) {
  overhead->MoveTo(HPPanel);
  damHub->GetObject().MoveTo(DamPanel);
}

void Slot::ResetSlot() {
  slotItem = nullptr;
  isAttacking = isStriking = isCasting = isReady = cheers = false;
  forward = forwardSeconds = 0;
  // Tweens must stop before the values are reset, or one still running would overwrite them on a
  // later frame.
  StopTweens(*body);
  StopTweens(*figure);
  body->position = {};
  figure->scale = {1, 1};
  figure->alpha = 1;
  heroAni->Show(nullptr);
  phulinhPS->Show(nullptr);
  effectIcon->ShowIcon(nullptr);
  // Follow shows the bar, ring and button again frame by frame, but not while the slot is empty,
  // because OnFrame then returns early.
  for (Object* part : {body.Get(), overhead.Get(), readyRing.Get(), &SelectBtn->GetObject()}) part->SetActive(false);
}

void Slot::LoadHero(std::shared_ptr<SlotItem> item) {
  ResetSlot();
  slotItem = std::move(item);
  heroAni->size = {};
  heroAni->Show(ModelOf(*slotItem));
  if (Puppet* puppet = HeroAni()) puppet->Advance(Random::ForShow().Range(0.0f, 2.0f));  // they don't breathe in step
  else heroAni->size = kUsualSize;
  heroAni->GetObject().scale.x = Facing();
  // A tail or a claw may lie far to one side of the feet.
  const bool isLopsided = IsCreature() && HeroAni();
  // The view is mirrored by its facing, so the shift is too. With a centre 40 to the right of the
  // feet, a creature facing left has it at -40, and a shift of +40 brings it back to the middle.
  figure->position.x = isLopsided ? -Facing() * HeroAni()->Model().Bounds().Centre().x : 0;
  Object& icon = effectIcon->GetObject();
  // The absolute value makes this repeatable: the icon lands on the proper side whichever side the
  // last fighter was on.
  icon.position.x = std::abs(icon.position.x) * Facing();  // towards the middle, where there is room
  SelectBtn->size = {2 * Reach() + 20, heroAni->size.y * ScaleAt(Pos().y)};
  SelectBtn->GetObject().position.y = SelectBtn->size.y / 2 - 6;
  body->SetActive(!slotItem->removed);
  ShowTalisman();
  Follow();
}

void Slot::ShowTalisman() {
  if (!slotItem->info || slotItem->info->amulets_id <= 0) return;
  AssetBundleManager::Instance().LoadGameObjectByLoader(
      {.filelPath = ResourceFiles::Path(fmt::format("p/{}", slotItem->info->amulets_id)),
       .callback = [self = Ref(this), bearer = slotItem.get()](AssetBundleManager::Model model) {
         // The model may arrive after the slot has gone or taken another fighter, and is then
         // dropped. The bearer's pointer is compared but not dereferenced, so it may outlive its
         // fighter.
         if (self && self->slotItem.get() == bearer) self->phulinhPS->Show(std::move(model));
       }});
}

void Slot::RunIn() {
  // Puts the feet 100 beyond the window's edge. In a window 640 wide, a left fighter at -200 gets
  // an offset of -220 and starts at -420, where the edge is -320.
  body->position.x = -Facing() * (World::Size().x / 2 + 100 - std::abs(Pos().x));
  Play("M", true);
  // Rest doesn't interrupt "M" for a living fighter, so the run has to end by playing something
  // else. Differing times keep the fighters from arriving together.
  MoveTo(*body, {}, Random::ForShow().Range(0.35f, 0.48f)).Then([this] { Play("EM"); });
}

bool Slot::IsCreature() const {
  return slotItem && (slotItem->IsBoss() || (slotItem->info && slotItem->info->isGodPet));
}

// Those who stand nearer are larger, and so is everybody where the window has room. A beast or a boss is as large as
// its place allows.
float Slot::ScaleAt(float y) const {
  const float room = std::min(0.16f, std::max(World::Size().x - 640, World::Size().y - 960) / 4000);
  // A lower y is nearer. In a window of 640 by 960, room is 0: a fighter at y = -300 gets 0.8 +
  // 0.09 = 0.89, one at y = 160 gets 0.752.
  const float nearness = room - std::clamp(y, -300.0f, 160.0f) * 0.0003f;
  if (!IsCreature()) return 0.8f + nearness;
  const float widest = World::Size().x - 2 * std::abs(Pos().x) - 28;
  const float tallest = slotItem->IsBoss() ? kTallestBoss : kTallestBeast;
  // Dividing the width limit by 1 + nearness cancels the factor below, so the final width keeps
  // within its place. The height limit and the fixed cap do grow with nearness: a boss 330 high
  // gets 1 before that factor.
  return std::min({tallest / heroAni->size.y, slotItem->IsBoss() ? 1.2f : 0.82f,
                   widest / heroAni->size.x / (1 + nearness)}) *
         (1 + nearness);
}

float Slot::Facing() const { return slotItem && slotItem->isLeft ? 1 : -1; }
Vec2 Slot::Pos() const { return GetObject().position; }
Vec2 Slot::Feet() const { return Pos() + body->position; }
Vec2 Slot::Chest() const { return Feet() + Vec2{0, heroAni->size.y * 0.45f * body->scale.y}; }
float Slot::Reach() const { return std::max(heroAni->size.x * 0.34f, kUsualSize.x / 2) * ScaleAt(Pos().y); }
void Slot::SetFeet(Vec2 place) { body->position = place - Pos(); }

void Slot::StepForward(float way, float seconds) {
  // The timer includes the way back. StepForward(40, 1) sets 1.18 s: the return starts after 1 s
  // and takes the last 0.18 s. Overlapping calls keep the longer time and the greater distance.
  forwardSeconds = std::max(forwardSeconds, seconds + kStepSeconds);
  if (way <= forward) return;
  forward = way;
  MoveTo(*body, {Facing() * way, 0}, kStepSeconds);
}

void Slot::StandForward(float seconds) {
  forwardSeconds -= seconds;
  // The exchange clears the distance, so the return is started once and not anew on each remaining
  // frame.
  if (forwardSeconds <= kStepSeconds && std::exchange(forward, 0.0f) > 0) MoveTo(*body, {}, kStepSeconds);
  // The numbers go along with a step, whereas they stay behind on a run.
  damHub->GetObject().position = TextPlace();
}

void Slot::BeginAttack(bool isSkill, bool isForOwnSide) {
  // A step or run still in progress would pull the body against the attack, and a leftover timer
  // would make StandForward send it home halfway.
  StopTweens(*body);
  forward = forwardSeconds = 0;
  isAttacking = isStriking = true;
  isCasting = isSkill;
  helpsOwnSide = isForOwnSide;
}

void Slot::EndAttack() {
  isAttacking = heroAni->isDashing = false;
  body->position = {};
  Play("Stand", true);
  ShowEffectInfo();
}

Puppet* Slot::HeroAni() const { return heroAni->GetPuppet(); }
bool Slot::Play(std::string_view animation, bool loop) { return HeroAni() && HeroAni()->Play(animation, loop); }

float Slot::GetAniDuration() const {
  // Without a model there is no attack animation to time, so the default run out and back is all
  // that counts.
  if (!HeroAni()) return 2 * HeroAniConfig().MTime;
  return HeroAni()->Duration("Attack") +
         2 * HeroAniConfig::Read(HeroAni()->Model().Config(), HeroAniConfig::kAttack).MTime;
}

void Slot::KeepEffect(Object& newest) {
  if (effect) effect->Destroy();
  effect = &newest;
}

bool Slot::ShowHit(const HitItem& hit) {
  if (hit.dodge) {
    heroAni->Shake(-34);
    Texts().AddMiss();
    return false;
  }
  ShowDam(hit.damage, hit.crit);
  heroAni->Shake(hit.crit ? -30 : -20);
  // An attacker keeps the animation of its attack, and a dead fighter doesn't flinch. Rest returns
  // the others to standing once "Hurt" is over.
  if (!isAttacking && !slotItem->IsDie()) Play("Hurt");
  // The number and the shake have been shown by now; a quick follow-up loses just its sparks. A
  // dodge leaves this timer untouched.
  if (sinceSparks < kSparkPause) return false;
  sinceSparks = 0;
  return true;
}

// Texts lie on the fighter's body, whole at the edges of the window. They stay behind when it runs off.
Vec2 Slot::TextPlace() const {
  const float edge = World::Size().x / 2 - 78 * damHub->GetObject().scale.x;
  return {std::clamp(Feet().x, -edge, edge), Feet().y + heroAni->size.y * ScaleAt(Feet().y) * 0.42f};
}

SHUDText& Slot::Texts() {
  Object& hub = damHub->GetObject();
  const float scale = slotItem->IsBoss() ? kBossTexts : 1;
  hub.scale = {scale, scale};
  const Vec2 place = TextPlace();
  // The lines share one hub, so moving it would drag old numbers to the new place. They are
  // cleared first, except during a step, when they have moved along.
  if (forwardSeconds <= 0 && (place - hub.position).Length() > 1) damHub->Clear();
  hub.position = place;
  hub.alpha = 1;
  return *damHub;
}

// Texts keep real time, and at tenfold speed would hang over bare ground for a whole round. While their fighter is away
// they fade in game time.
void Slot::FadeTexts(float seconds) {
  constexpr float kAway = 40, kFadeSeconds = 0.8f, kReturnSeconds = 0.08f;
  Object& hub = damHub->GetObject();
  const bool isThere = body->IsActive() && (TextPlace() - hub.position).Length() < kAway;
  // At tenfold speed the 0.8 game seconds of fading last 0.08 real seconds. The return always
  // takes 0.08 real seconds.
  const float step = isThere ? Clock::RealFrameTime() / kReturnSeconds : -seconds / kFadeSeconds;
  hub.alpha = std::clamp(hub.alpha + step, 0.0f, 1.0f);
}

void Slot::ShowDam(int damage, bool isCrit) {
  heroAni->Flash();
  if (isCrit) Texts().AddCritical(damage);
  else Texts().Add(damage, Color(), 0.2f);
}

void Slot::ShowHPText(int amount) { Texts().Add(amount, amount < 0 ? Color() : Theme::GetColor("healing"), 0.05f); }

void Slot::ClearTexts() { damHub->Clear(); }

void Slot::ShowDeath() {
  StopTweens(*figure);
  Animate(*figure, 0, 1, 0.5f, [this](float part) {
    figure->scale = Mix(Vec2{1, 1}, Vec2{0, 2}, part);
    figure->alpha = 1 - part;
  }).Then([this] { body->SetActive(false); });
}

void Slot::ShowRevive(float seconds) {
  StopTweens(*figure);  // its death may still be playing
  body->SetActive(true);
  // During an attack the body and puppet belong to it, so just the figure is restored. Otherwise
  // the step made by FallInView, whose timer may have most of a minute left, is cancelled here.
  if (!isAttacking) {
    StopTweens(*body);
    forward = forwardSeconds = 0;
    body->position = {};
    Play("Stand", true);
  }
  Animate(*figure, 0, 1, seconds, [this](float part) {
    figure->scale = Mix(Vec2{0, 2}, Vec2{1, 1}, part);
    figure->alpha = part;
  });
}

void Slot::ShowEffectInfo() {
  // Restarting the timer gives the icon its full two seconds, also when it is shown out of turn
  // after an attack.
  timerIcon = 0;
  if (slotItem) effectIcon->ShowIcon(slotItem->GetNextEffectIcon());
}

// Chooses the animation of a fighter who isn't attacking: it stands, cheers or lies on the ground.
void Slot::Rest() {
  Puppet* puppet = HeroAni();
  if (!puppet) return;
  // A fighter that is being raised may stand up while it still counts as dead.
  const bool isDown = slotItem->IsDie() && !slotItem->isRising;
  const std::string_view wanted = isDown ? "Die" : cheers ? "Win" : "Stand", now = puppet->Current();
  // "M" loops and never ends by itself, so it passes until something else is played. "Hurt" and
  // "EM" may finish first. Death breaks into all three.
  const bool isPassing = now == "M" || ((now == "Hurt" || now == "EM") && !puppet->IsOver());
  if (now == wanted || (isPassing && !isDown)) return;
  puppet->Play(wanted, !isDown);
  if (isDown) FallInView();
}

// Fighters fall backwards. In a narrow window those of the back row would lie beyond its edge.
void Slot::FallInView() {
  const float length = heroAni->size.y * ScaleAt(Pos().y);
  // The height becomes the length on the ground. At x = 250 in a window 640 wide, a fighter 128
  // tall would reach 58 too far and steps that much towards the middle.
  const float outside = std::abs(Pos().x) + length - World::Size().x / 2;
  if (outside > 0 && !IsCreature()) StepForward(outside, kLyingSeconds);
}

// It leans towards whoever is on turn, and turns round for one who has got behind it.
void Slot::Turn(float seconds) {
  if (slotItem->IsBoss()) return;  // A boss has no room to turn.
  Object& view = heroAni->GetObject();
  float facing = Facing(), lean = 0;
  if (heroAni->isDashing && lookedAt) {
    facing = lookedAt->x < Feet().x ? -1 : 1;
  } else if (lookedAt && !isAttacking && !slotItem->IsDie()) {
    const Vec2 way = *lookedAt - Feet();
    // It must be more than 50 behind before the fighter turns, so someone straight above or below
    // doesn't make it flip to and fro.
    if (way.x * facing < -50) facing = -facing;
    // A target 80 higher gives a lean of 2; the limit is 4 either way.
    lean = facing * std::clamp(way.y / 40, -4.0f, 4.0f);
  }
  // The cap keeps a long frame from overshooting the goal.
  const float step = std::min(1.0f, seconds * 22);
  if (view.scale.x * facing < 0) view.scale.x = facing * 0.7f;  // never thin as paper
  view.scale.x = Mix(view.scale.x, facing, step);
  view.angle = Mix(view.angle, lean, step / 3);
}

void Slot::Follow() {
  // The scale goes by the feet, not the slot, so a fighter changes size as it runs up or down the
  // stage.
  const float scale = ScaleAt(Feet().y) * swell, height = heroAni->size.y * scale;
  const bool stands = !slotItem->IsDie();
  body->scale = {scale, scale};
  // A boss would hide those who strike it.
  GetObject().depth = static_cast<int>(-Feet().y) - (slotItem->IsBoss() && !isAttacking ? 90 : 0);
  overhead->position = Feet() + Vec2{0, height + 6};
  overhead->SetActive(!slotItem->removed && !isAttacking && !cheers);
  hpSlider->GetObject().SetActive(hasOwnBar);
  hpSlider->Show(*slotItem);
  effectIcon->GetObject().alpha = stands ? 1 : 0;
  SelectBtn->GetObject().SetActive(stands && slotItem->isLeft);
  readyRing->SetActive(isReady && slotItem->CanAttack() && !heroAni->isInShade);
  heroAni->isDizzy = stands && slotItem->isStun;
}

void Slot::OnFrame(float seconds) {
  // The steps below read the fighter without checking it. StandForward must precede FadeTexts,
  // which measures how far the texts are from the body.
  if (!slotItem) return;
  sinceSparks += Clock::RealFrameTime();
  if (!isAttacking) Rest();
  if (forwardSeconds > 0) StandForward(seconds);
  FadeTexts(seconds);
  Turn(seconds);
  swell = Mix(swell, isCasting && !slotItem->IsBoss() ? kCasterSwell : 1, std::min(1.0f, seconds * 9));
  Follow();
  // The icon's timer stands still during an attack, and EndAttack starts it afresh.
  if (!isAttacking && (timerIcon += seconds) >= effectIconUpdateRate) ShowEffectInfo();
}
