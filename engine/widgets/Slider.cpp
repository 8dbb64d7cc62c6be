/*
 * Draws a value from 0 to 1 as a filled bar, and lets the player move it. A press or drag goes
 * through Follow, which turns the point into a part of the knob's way, then to Set, which snaps it
 * and raises `changed` if the value is new.
 */
#include "engine/widgets/Slider.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Object.h"

void ProgressBar::Draw(Painter& painter) {
  const Rect place = Place();
  if (!back.empty()) painter.Draw(Sprites::Get(back), place, color);
  const float part = std::clamp(value, 0.0f, 1.0f);
  if (part <= 0 || filled.empty()) return;
  Rect inner = place.Grown(-inset);
  const float whole = inner.Width();
  // At 5% of 100 by 20 the fill is 20 wide, not 5.
  inner.right = inner.left + std::max(whole * part, std::min(whole, inner.Height()));  // round ends need their room
  painter.Draw(Sprites::Get(filled), inner, color);
}

float Slider::Snapped(float wanted) const {
  wanted = std::clamp(wanted, 0.0f, 1.0f);
  // Five steps lie 0.25 apart: 0.6 becomes round(2.4) / 4 = 0.5.
  return steps > 1 ? std::round(wanted * static_cast<float>(steps - 1)) / static_cast<float>(steps - 1) : wanted;
}

void Slider::SetQuietly(float newValue) { value = Snapped(newValue); }

void Slider::Set(float newValue) {
  newValue = Snapped(newValue);
  if (newValue == value) return;
  value = newValue;
  const SourceScope scope(*this);
  changed(value);
}

void Slider::Follow(Vec2 world) {
  const Vec2 local = GetObject().LocalPoint(world);
  const Rect place = Place();
  // The knob's centre stays half a knob inside either end: 238 wide with a knob of 38 leaves 200,
  // so 119 from the left is 0.5. A vertical slider counts from the top.
  const float room = isVertical ? place.Height() - knobSize.y : place.Width() - knobSize.x;
  const float at = isVertical ? place.top - knobSize.y / 2 - local.y : local.x - place.left - knobSize.x / 2;
  Set(room > 0 ? at / room : 0);
}

void Slider::OnPress(Vec2 world) { Follow(world); }
void Slider::OnDrag(Vec2 world, Vec2) { Follow(world); }

void Slider::Draw(Painter& painter) {
  const Rect place = Place();
  Vec2 at = place.Centre();
  if (isVertical) {
    if (!back.empty()) painter.Draw(Sprites::Get(back), place, color);
    at.y = place.top - knobSize.y / 2 - value * (place.Height() - knobSize.y);
  } else {
    ProgressBar::Draw(painter);
    at.x = place.left + knobSize.x / 2 + value * (place.Width() - knobSize.x);
  }
  if (!knob.empty()) painter.Draw(Sprites::Get(knob), Rect::Around(at, knobSize), color);
}
