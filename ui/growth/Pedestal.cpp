/*
 * Puts a hero or beast into the slot and dresses the stage around it with light, a wheel of stars
 * and effects. Both forms of ShowHero set model and wheel, and the one that takes a BaseCharacter
 * also sets the light; ShowBeast and Clear hide the wheel. Play starts an animation once, and
 * OnFrame returns the figure to "Stand" when it is over.
 */
#include "ui/growth/Pedestal.h"

#include <cmath>
#include <numbers>

#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Image.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/UIHeroSlot.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(Pedestal);

void Pedestal::Bind(Binder& b) { b.Click("Tap", &Pedestal::Tap); }

void Pedestal::ShowHero(int heroId, int star) {
  model->ShowHero(heroId, star);
  ShowAura(star);
}

void Pedestal::ShowHero(const BaseCharacter& hero) {
  ShowHero(hero.charID, hero.star);
  SetLight(hero.bgColor());
}

void Pedestal::ShowBeast(int beastId, int star) {
  model->ShowHero(beastId, star, false, true);
  ShowAura(0);
}

void Pedestal::Clear() {
  model->ClearSlot();
  ShowAura(0);
}

// Each star has a colour of its own, so that the next one can be told from the present one at a glance.
void Pedestal::ShowAura(int star) {
  static constexpr const char* kColors[] = {"bff3d0", "5fe08a", "4fd8e8", "5f9dff", "c77dff", "ff9d3c", "ff5546"};
  constexpr int kFirstStar = 2, kMostStars = 12;
  constexpr float kRadius = 100;
  aura->SetActive(star >= kFirstStar);
  const int count = std::min(star, kMostStars);
  // An equal count needs no rebuilding: below 12 it means the same star, and from 12 on colour and
  // strength have reached their limits too.
  if (star < kFirstStar || count == std::ssize(auraStars->Children())) return;

  // Star 2 takes the first colour and star 8 the last, which higher stars keep.
  const Color color = Color::FromHex(kColors[std::min<ptrdiff_t>(star - kFirstStar, std::ssize(kColors) - 1)]);
  auraRing->color = color;
  auraLight->color = color.WithAlpha(std::min(1.0f, 0.12f * static_cast<float>(star)));
  auraStars->DestroyChildren();
  for (int i = 0; i < count; ++i) {
    // The half step keeps the top of the wheel free: two stars stand at 90 and 270 degrees, right
    // and left.
    const float turn = (static_cast<float>(i) + 0.5f) / static_cast<float>(count) * 2 * std::numbers::pi_v<float>;
    Layout::Create("AuraStar", *auraStars).position = Vec2{std::sin(turn), std::cos(turn)} * kRadius;
  }
}

void Pedestal::SetLight(Color color) { beam->color = halo->color = Mix(color, Color(), 0.25f); }
void Pedestal::SetShadowed(bool isShadowed) { tint = isShadowed ? Color{0.06f, 0.08f, 0.16f, 1} : Color(); }

void Pedestal::Play(std::string_view animation) {
  // Until the model has loaded there is no puppet, and the animation is dropped rather than kept
  // for later.
  if (Puppet* puppet = model->GetPuppet()) puppet->Play(animation, false);
}

void Pedestal::Glow(Color color) {
  Burst(*heart, color, 150);
  // Ends the fade of an earlier glow, which would dim the new rays while they should stand at full
  // strength for 0.7 seconds.
  StopTweens(*rays);
  rays->alpha = 1;
  FadeTo(*rays, 0, 0.7f).Wait(0.7f);
  Audio::Play("upgrade");
  Play("Win");
}

void Pedestal::Tap() {
  static constexpr std::string_view tricks[] = {"Attack", "Win", "Attack2"};
  Play(tricks[taps++ % std::size(tricks)]);
  tapped();
}

// The model is loaded in the background and may appear at any time, so it is tinted in each frame.
void Pedestal::OnFrame(float) {
  Puppet* puppet = model->GetPuppet();
  if (!puppet) return;
  model->color = tint;
  if (puppet->IsOver()) puppet->Play("Stand", true);
}
