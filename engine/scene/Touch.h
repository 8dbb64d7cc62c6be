#pragma once
// Sends what the player's fingers, wheel and keys do to the widgets.
//
// What has just appeared or been uncovered under the finger takes no press for a moment, so that the second tap of a
// hasty player buys nothing. The same button, tapped again and again, takes every press.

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

  // Something that took taps anywhere has gone, perhaps by itself: a tap that was meant for it reaches nothing.
  static void Uncovered();
  // For a button whose repeat would throw away what was just bought: it takes no press until that has been seen.
  static void Rest(const Widget& widget, double seconds = 0.8);
  static void TakeAim();  // the next press is deliberate, as those are that a robot makes by name
};
