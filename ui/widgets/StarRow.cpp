/*
 * Draws a centred row of sprites. Show fills the list from two counts, and Draw works out size and
 * spacing anew each time, so a changed place or starSize needs no further call.
 */
#include "ui/widgets/StarRow.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Object.h"

void StarRow::UpdateDepth(int d) const { GetObject().depth = d; }

void StarRow::Show(int upper, const std::string& upperSprite, int lower, const std::string& lowerSprite) {
  // A count below zero is taken as none.
  stars.assign(static_cast<size_t>(std::max(0, upper)), upperSprite);
  stars.insert(stars.end(), static_cast<size_t>(std::max(0, lower)), lowerSprite);
}

void StarRow::Draw(Painter& painter) {
  if (stars.empty()) return;
  const auto count = static_cast<float>(stars.size());
  const float side = starSize > 0 ? starSize : Sprites::Get(stars.front()).size.x;
  // Five stars of 40 in a width of 160 stand min(36.8, 120 / 4) = 30 apart and overlap. A single
  // star would divide by zero, so it takes its own side.
  const float step = count > 1 && size.x > 0 ? std::min(side * 0.92f, (size.x - side) / (count - 1)) : side;
  Vec2 at = Place().Centre() + Vec2{shift - step * (count - 1) / 2, 0};
  for (const std::string& star : stars) {
    painter.Draw(Sprites::Get(star), Rect::Around(at, {side, side}), color);
    at.x += step;
  }
}
