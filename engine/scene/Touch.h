#pragma once
// Sends what the player's fingers, wheel and keys do to the widgets.

#include "engine/Signal.h"
#include "engine/drawing/Geometry.h"

class Object;
class Widget;
struct InputEvent;

class Touch {
 public:
  static void Handle(const InputEvent& event);

  static Widget* At(Vec2 world);   // the topmost that a touch there would reach; none behind a shield
  static bool WasBackPressed();    // in this frame
  static bool WasReturnPressed();  // in this frame, outside of a text field
  static bool IsDown();
  static Widget* Hovered();        // what the mouse was last moved onto, without a press
  static Vec2 Point();             // of the last touch
  static Signal<Widget*> pressed;  // every press, with what it hit or none; before that hears of it
  static void EndFrame();
};
