#pragma once
// A part of a screen that grows with the window, for what code has to arrange on it.   <Sheet id="sheet" grow="xy"/>

#include "engine/widgets/Widget.h"

class Sheet : public Widget {
 public:
  void Read(const Element&) override {}
  bool IsWide() const { return size.x >= 1240; }

  Signal<> resized;

  void OnResize() override { resized(); }
  bool TakesDrag(Vec2) const override { return isTouchable; }  // So a swipe doesn't press a button.
};
