/*
 * Plays the rise, the wounds and the sinking of a boss with tweens, particles and sounds. Raise
 * and Sink both go by shownBoss, where 0 means that no boss is up, and either may interrupt the
 * other's movement. Raise starts the repeating "threat" timer and Sink cancels it. Strike only
 * gathers damage, while ShowBlow shows the sum and paces itself with the "blow" timer.
 */
#include "features/bosses/world/BossStage.h"

#include "core/DisplayTables.h"
#include "engine/Random.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ParticleView.h"
#include "ui/UIBossSlot.h"

REGISTER_LAYOUT(BossStage);

namespace {
constexpr float kAfloat = -300, kSunk = -800;  // heights of the boss's feet in the water that hides it
constexpr float kBetweenBlows = 0.35f, kBetweenThreats = 9;
}  // namespace

void BossStage::Bind(Binder&) {
  whirlpool->scale = {1.9f, 0.36f};  // drawn from above, seen from the side
}

void BossStage::Raise(int bossId) {
  if (std::exchange(shownBoss, bossId) == bossId) return;
  bossPreview->ShowBoss(bossId);
  // A Sink may still be under way. Its tweens would pull against the new ones, and its last step
  // would empty the slot that now holds the new boss.
  for (Object* moving : {diver.Get(), buoy.Get(), surf.Get()}) StopTweens(*moving);
  diver->position.y = kSunk;
  MoveYTo(*diver, kAfloat, 0.9f).By(Ease::OutBack);
  FadeTo(*buoy, 0, 0.2f);
  FadeTo(*surf, 1, 0.3f);
  splash->Play();
  Lightning();
  Audio::Play("thunder");
  Every(
      kBetweenThreats, kBetweenThreats, [this] { Threaten(); }, "threat");
}

void BossStage::Sink(bool isBeaten) {
  if (std::exchange(shownBoss, 0) == 0) return;
  Cancel("threat");
  if (isBeaten) bossPreview->Play("Die");
  for (Object* moving : {diver.Get(), buoy.Get(), surf.Get()}) StopTweens(*moving);
  // The boss goes under from 0.5 to 1.9 seconds and only then leaves its slot. The surf starts to
  // fade at 1.6 and the buoy returns from 1.8, when the boss is nearly down.
  MoveYTo(*diver, kSunk, 1.4f).By(Ease::InQuad).Wait(0.5f).Then([this] { bossPreview->ClearSlot(); });
  FadeTo(*surf, 0, 0.6f).Wait(1.6f);
  FadeTo(*buoy, 1, 0.6f).Wait(1.8f);
  splash->Play();
  Audio::Play(isBeaten ? "Victory" : "sfx_water1");
}

// The first blow shows at once. If 200 and 300 follow within 0.35 seconds, they show together as
// 500 when the timer ends.
void BossStage::Strike(int damage) {
  unshownDamage += damage;
  if (!IsWaiting("blow")) ShowBlow();
}

void BossStage::ShowBlow() {
  const auto damage = static_cast<int>(std::min<int64_t>(std::exchange(unshownDamage, 0), INT32_MAX));
  // With nothing gathered no new timer starts, so the next Strike shows without delay.
  if (damage <= 0) return;
  After(
      kBetweenBlows, [this] { ShowBlow(); }, "blow");
  if (bossPreview->IsStanding()) bossPreview->Play("Hurt");
  Audio::Play(blows % 2 ? "hit1" : "hit2");

  Random& chance = Random::ForShow();
  const Vec2 place{chance.Range(-150.0f, 150.0f), chance.Range(90.0f, 210.0f)};
  spark->position = place;
  spark->GetBelow<ParticleView>()->Play();
  // The four labels take turns. One comes round again after at least 4 × 0.35 = 1.4 seconds, when
  // its flight of 1.1 seconds is over.
  Label& number = *numbers[blows++ % numbers.size()];
  Object& floating = number.GetObject();
  number.SetText("-" + Grouped(damage));
  StopTweens(floating);
  floating.SetActive(true);
  floating.position = place;
  floating.alpha = 1;
  MoveBy(floating, {0, 90}, 1.1f);
  // 0.8 seconds of waiting and 0.3 of fading end together with the rise of 1.1 seconds.
  FadeTo(floating, 0, 0.3f).Wait(0.8f).Then([&floating] { floating.SetActive(false); });
}

// The timer runs on while the stage is hidden, so each threat checks first that it can be seen and
// that the boss is standing.
void BossStage::Threaten() {
  if (!IsActive() || !bossPreview->IsStanding()) return;
  bossPreview->Play("Attack2");
  Lightning();
}

void BossStage::Lightning() {
  // A fade from an earlier flash would otherwise go on dimming the new one.
  StopTweens(*flash);
  flash->alpha = 0.7f;
  FadeTo(*flash, 0, 0.6f);
}
