/*
 * Draws a ship from a few values that others set. OnFrame() works out the body's position and
 * angle anew from `push`, `sunk` and the clock, so a change made to the body directly lasts only
 * until the next frame. Read() must come before Reset() and MakeDie(), which build sprite names
 * from `look`.
 */
#include "features/activities/hub/pages/WarShip.h"

#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(WarShip);

void WarShip::Bind(Binder& b) {
  b.Handle("Bet", [this](Widget&) { pressed(); });
}

void WarShip::Read(const Element& element) {
  look = element.Text("look");
  heading = element.Number("heading", 1);
  body->scale.x *= heading;
}

void WarShip::Reset(bool isWreck) {
  hull->SetSprite(isWreck ? look + "_wreck" : look);
  fire->SetActive(isWreck);
  chosen->SetActive(false);
  sunk = isWreck ? 1 : 0;
}

// Leaves `sunk` alone, so the wreck burns at its old height until a show lowers it.
void WarShip::MakeDie() {
  hull->SetSprite(look + "_wreck");
  fire->SetActive(true);
}

void WarShip::Offer(bool canBet) {
  plate->SetStyle(canBet ? "green" : "night");
  SetShining(plate->GetObject(), canBet);
}

void WarShip::MarkChosen() {
  chosen->SetActive(true);
  PopIn(*chosen);
}

Vec2 WarShip::Point(Vec2 onShip) const { return GetObject().Parent()->LocalPoint(body->WorldPoint(onShip)); }

void WarShip::OnFrame(float seconds) {
  // Exponential decay doesn't depend on the frame rate: after 0.1 s about 55% of the push is left.
  push *= std::exp(-6 * seconds);
  // The remainder is taken before the cast, as a large time would lose its fractions in a float.
  // Adding `heading` puts ships of different headings out of step.
  const auto time = static_cast<float>(std::fmod(Clock::Game(), 3600)) + heading;
  body->position = {-heading * push, 4 * std::sin(time * 1.7f) - 26 * sunk};
  body->angle = 2 * std::sin(time * 1.2f) + heading * (0.4f * push + 13 * sunk);
}
