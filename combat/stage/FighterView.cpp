/*
 * Shows blows by changing how the puppet's time runs and how it is painted. Hold, Flash and Shake
 * set values, OnFrame runs them down, and Draw turns them into offsets and extra light. All
 * painting is undone in the painter's transform before Draw returns.
 */
#include "combat/stage/FighterView.h"

#include "engine/Clock.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"

REGISTER_WIDGET(FighterView);

namespace {
constexpr float kShakeSeconds = 0.5f, kFlashSeconds = 0.16f;
constexpr Color kShade{0.46f, 0.48f, 0.64f, 1};
}  // namespace

void FighterView::Shake(float units) {
  shake = units;
  shakeLeft = kShakeSeconds;
}

void FighterView::OnFrame(float seconds) {
  // The step is capped at 1, so a long frame reaches the goal without passing it.
  shade = Mix(shade, isInShade ? 1.0f : 0, std::min(1.0f, seconds * 9));
  color = Mix(Color(), kShade, shade);
  const float stood = std::min(held, seconds);
  held -= stood;
  seconds -= stood;
  // After a blow the animation stands still for a moment, but the rules go on. So it then runs faster until it has
  // caught up.
  const float gained = std::min(behind, seconds);
  // Catching up runs at double speed: after a hold of 0.1 seconds, the next 0.1 seconds move the
  // animation on by 0.2.
  behind += stood - gained;
  // The flash and the shake use only the time left after the hold, so they stand still with the
  // puppet.
  flash = std::max(0.0f, flash - seconds / kFlashSeconds);
  shakeLeft = std::max(0.0f, shakeLeft - seconds);
  PuppetView::OnFrame(seconds + gained);
}

// Paints the puppet once more as light. It needs a puppet, and sets its alpha back to 1 for the
// next normal drawing.
void FighterView::DrawLight(Painter& painter, float x, float strength) const {
  const Transform outer = painter.transform;
  painter.transform = Transform::Make({x, 0}, {1, 1}, 0).Then(outer);
  painter.isGlowing = true;
  GetPuppet()->alpha = strength;
  GetPuppet()->Draw(painter);
  GetPuppet()->alpha = 1;
  painter.isGlowing = false;
  painter.transform = outer;
}

void FighterView::DrawStars(Painter& painter) const {
  for (int star = 0; star < 3; ++star) {
    // The stars are a third of a turn apart on a flat ellipse. Those at its upper side are
    // smaller, which makes them seem further away.
    const auto turn = static_cast<float>(std::fmod(Clock::Game() * 5, 6.283) + star * 2.094);
    const Vec2 place{std::cos(turn) * 38, size.y - 12 + std::sin(turn) * 9};
    painter.Draw(Sprites::Get("fx_star"), Rect::Around(place, Vec2{24, 24} * (1 - 0.2f * std::sin(turn))));
  }
}

void FighterView::Draw(Painter& painter) {
  const Transform outer = painter.transform;
  const float left = shakeLeft / kShakeSeconds;
  // The swing fades with the square of the time left: halfway through, a quarter of its width
  // remains.
  painter.transform = Transform::Make({shake * left * left * std::cos((1 - left) * 20), 0}, {1, 1}, 0).Then(outer);
  if (!GetPuppet()) {
    const Sprite& dummy = Sprites::Get("stage_dummy");
    painter.Draw(dummy, Rect::Around({0, dummy.size.y / 2}, dummy.size));
  } else {
    // These images are painted before the puppet so that they lie behind it; the flash comes after
    // and lies on top.
    if (isDashing) {
      DrawLight(painter, -56, 0.08f);
      DrawLight(painter, -28, 0.16f);
    }
    PuppetView::Draw(painter);
    if (flash > 0) DrawLight(painter, 0, flash * 0.45f);
  }
  if (isDizzy) DrawStars(painter);
  painter.transform = outer;
}
