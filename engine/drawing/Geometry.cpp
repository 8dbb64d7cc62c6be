/*
 * Reads colours from hex text and does the arithmetic of transforms: building them, chaining one
 * into its parent's, undoing them and bounding a transformed rectangle.
 */
#include "engine/drawing/Geometry.h"

#include <charconv>
#include <numbers>

Color Color::FromHex(std::string_view text) {
  if (text.starts_with('#')) text.remove_prefix(1);
  uint32_t value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
  // from_chars stops at the first character that is no hex digit, so the end is compared too:
  // "12345g" gives white.
  if ((text.size() != 6 && text.size() != 8) || error != std::errc() || end != text.data() + text.size()) return {};
  if (text.size() == 6) value = value << 8 | 0xff;
  const auto part = [&](int shift) { return static_cast<float>(value >> shift & 0xff) / 255.0f; };
  return {part(24), part(16), part(8), part(0)};
}

Transform Transform::Make(Vec2 position, Vec2 scale, float degrees) {
  // Keeps the cross terms exactly zero, which Painter tests for to take its shorter way with
  // upright rectangles.
  if (degrees == 0) return {scale.x, 0, 0, scale.y, position};
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  const float c = std::cos(angle), s = std::sin(angle);
  return {c * scale.x, s * scale.x, -s * scale.y, c * scale.y, position};
}

Transform Transform::Then(const Transform& o) const {
  return {xx * o.xx + xy * o.yx, xx * o.xy + xy * o.yy, yx * o.xx + yy * o.yx, yx * o.xy + yy * o.yy, o.Apply(origin)};
}

Transform Transform::Inverse() const {
  const float area = xx * yy - xy * yx;
  if (area == 0) return {0, 0, 0, 0, {}};
  Transform t{yy / area, -xy / area, -yx / area, xx / area, {}};
  // The origin is still zero while Apply runs, so this only scales and turns: with scale 2 and
  // origin (10, 0) it becomes (-5, 0).
  t.origin = t.Apply(origin) * -1;
  return t;
}

Rect Transform::Bounds(const Rect& rect) const {
  const Vec2 corners[] = {Apply({rect.left, rect.bottom}), Apply({rect.right, rect.bottom}),
                          Apply({rect.right, rect.top}), Apply({rect.left, rect.top})};
  Rect bounds{corners[0].x, corners[0].y, corners[0].x, corners[0].y};
  for (const Vec2 c : corners) bounds.Include({c.x, c.y, c.x, c.y});
  return bounds;
}
