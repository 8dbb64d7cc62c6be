/*
 * Computes points on a winding line through places and draws dots along it as far as `reach`. Draw
 * walks each leg in units, turns every step into legs and asks At for the point.
 */
#include "features/story/Course.h"

#include <numbers>

#include "engine/Clock.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"

REGISTER_WIDGET(Course);

namespace {

constexpr float kFullTurn = 2 * std::numbers::pi_v<float>;
constexpr float kBend = 0.1f;                // of a leg's length, to each side
constexpr float kGap = 21, kDot = 14;        // units
constexpr float kShore = 78;                 // around each place, free of dots
constexpr float kRipple = 0.16f, kPace = 4;  // a swell runs along the dots, and shows the way

}  // namespace

// The line swings once to each side per leg: a quarter of the way along it is off by a tenth of
// the leg's length, at the middle and at both places by nothing.
Vec2 Course::At(float legs) const {
  if (places.size() < 2) return places.empty() ? Vec2{} : places.front();
  // Keeps leg + 1 a valid index. The last place is thus the end of the last leg, with a part of 1.
  const size_t leg = std::min(static_cast<size_t>(std::max(0.0f, legs)), places.size() - 2);
  const float part = legs - static_cast<float>(leg);
  const Vec2 way = places[leg + 1] - places[leg];
  return places[leg] + way * part + Vec2{-way.y, way.x} * (kBend * std::sin(part * kFullTurn));
}

void Course::Draw(Painter& painter) {
  const Sprite& dot = Sprites::Get("chart_dot");
  auto phase = static_cast<float>(std::fmod(Clock::Real() * kPace, kFullTurn));
  for (size_t leg = 0; leg + 1 < places.size(); ++leg) {
    const float length = (places[leg + 1] - places[leg]).Length();
    // A later leg of 200 units has dots at 78, 99 and 120, as they must stay below 122. The phase
    // runs on from leg to leg, so the swell doesn't jump at a place.
    for (float along = leg == 0 ? 0 : kShore; along < length - kShore; along += kGap, phase -= 0.7f) {
      const float legs = static_cast<float>(leg) + along / length, side = kDot * (1 + kRipple * std::sin(phase));
      // `legs` grows with every dot, so nothing after this one can be within reach.
      if (legs > reach) return;
      painter.Draw(dot, Rect::Around(At(legs), {side, side}));
    }
  }
}
