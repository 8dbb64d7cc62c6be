/*
 * Plays short words that are built from child pieces: each piece starts at scale zero, the
 * subclass grows them in turn, and the whole object then fades and destroys itself.
 */
#include "combat/stage/BaseUIText.h"

#include "engine/Random.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"

REGISTER_LAYOUT(BaoKichUIText);
REGISTER_LAYOUT(TruotUIText);

void BaseUIText::OnCreate() {
  GetObject().position = {Random::ForShow().Range(-20.0f, 20.0f), Random::ForShow().Range(-20.0f, 20.0f)};
  for (const auto& piece : GetObject().Children()) piece->scale = {0, 0};
}

// The layout must hold a child for each index used, as at() throws beyond the last.
Object& BaseUIText::Piece(size_t index) const { return *GetObject().Children().at(index); }

void BaseUIText::Hide(float delay) {
  // The fade comes on top of the delay: 1.7 gives a life of 2.2 seconds.
  FadeTo(GetObject(), 0, 0.5f).Wait(delay).Then([this] { GetObject().Destroy(); });
}

void BaoKichUIText::OnStart() {
  ScaleTo(Piece(0), 1, 0.5f).By(Ease::OutElastic);
  ScaleTo(Piece(1), 1, 0.5f).By(Ease::OutElastic).Wait(0.2f);
  Hide(1.7f);
}

void TruotUIText::OnStart() {
  ScaleTo(Piece(0), 1, 0.3f).By(Ease::OutBounce);
  MoveYTo(GetObject(), 30, 1).Wait(0.3f);
  Hide(1.3f);
}
