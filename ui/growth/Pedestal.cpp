#include "ui/growth/Pedestal.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Image.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/UIHeroSlot.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(Pedestal);

void Pedestal::Bind(Binder& b) {
  b("figure", model)("beam", beam)("halo", halo)("rays", rays)("heart", heart).Click("Tap", &Pedestal::Tap);
}

void Pedestal::ShowHero(int heroId, int star) { model->ShowHero(heroId, star); }

void Pedestal::ShowHero(const BaseCharacter& hero) {
  ShowHero(hero.charID, hero.star);
  SetLight(hero.bgColor());
}

void Pedestal::ShowBeast(int beastId, int star) { model->ShowHero(beastId, star, false, true); }
void Pedestal::Clear() { model->ClearSlot(); }

void Pedestal::SetLight(Color color) { beam->color = halo->color = Mix(color, Color(), 0.25f); }
void Pedestal::SetShadowed(bool isShadowed) { tint = isShadowed ? Color{0.06f, 0.08f, 0.16f, 1} : Color(); }

void Pedestal::Play(std::string_view animation) {
  if (Puppet* puppet = model->GetPuppet()) puppet->Play(animation, false);
}

void Pedestal::Glow(Color color) {
  Burst(*heart, color, 150);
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

// The model arrives when it has been read, at any time.
void Pedestal::OnFrame(float) {
  Puppet* puppet = model->GetPuppet();
  if (!puppet) return;
  model->color = tint;
  if (puppet->IsOver()) puppet->Play("Stand", true);
}
