/*
 * Frames the target with shade and splits a tap in two: the press goes through at once, the click
 * waits for ClickTarget.
 */
#include "features/tutorial/TutoSpot.h"

#include "engine/Guarded.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/World.h"

REGISTER_WIDGET(TutoSpot);

void TutoSpot::Draw(Painter& painter) {
  if (color.a <= 0) return;
  const Rect bright = Place(), all = Rect::Around({}, World::Size() * 2);
  painter.Draw(Sprites::Get("tuto_spot"), bright, color);
  // Upper and lower bars take the full width, side bars only the spot's height, so the translucent
  // shade never doubles.
  painter.Fill({all.left, bright.top, all.right, all.top}, color);
  painter.Fill({all.left, all.bottom, all.right, bright.bottom}, color);
  painter.Fill({all.left, bright.bottom, bright.left, bright.top}, color);
  painter.Fill({bright.right, bright.bottom, all.right, bright.top}, color);
}

void TutoSpot::OnPress(Vec2 world) {
  if (target) target->OnPress(world);
}

// A toggle is switched by the end of its press, which belongs to ClickTarget.
void TutoSpot::OnRelease(bool clicked) {
  if (target && !clicked) target->OnRelease(false);
}

void TutoSpot::ClickTarget() {
  // The release may destroy the target or this spot, so a local Ref is tested again before the
  // click.
  const Ref<Widget> clickedOne = target;
  if (!clickedOne) return;
  const SourceScope scope(*clickedOne);
  clickedOne->OnRelease(true);
  if (clickedOne) Guarded(*clickedOne, clickedOne->clicked);
}
