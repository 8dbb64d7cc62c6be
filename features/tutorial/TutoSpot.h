#pragma once
// The bright place in the overlay's dark. It draws the dark around itself, and hands presses on to one widget below:
// to no other that lies there, and never as a drag.

#include "engine/widgets/Widget.h"

class TutoSpot : public Widget {
 public:
  TutoSpot() { isTouchable = true; }

  Ref<Widget> target;  // Without a target, nothing below gets the press.
  void ClickTarget();

  void Draw(Painter& painter) override;
  void OnPress(Vec2 world) override;
  void OnRelease(bool clicked) override;
};
