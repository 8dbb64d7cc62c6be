#pragma once
// Sends what the player's fingers, wheel and keys do to the widgets.
//
// What has come under the finger takes no press for a moment, so that the second tap of a hasty player buys nothing. A
// button also waits until a finger that drums has paused, but never longer than two seconds, or one if it only closes.
// A press that is refused prolongs nothing, and what has been there all the time takes every press. While a list runs
// on, a press only stops it. All else is the layout's part: what closes or hurries something doesn't lie over what
// spends.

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
  static Widget* Hovered();  // what the mouse was last moved onto, without a press
  static Vec2 Point();       // of the last touch
  // Raised at every press with the widget that was hit, or none, before that widget hears of it.
  static Signal<Widget*> pressed;
  static void EndFrame();

  // Call this when the screen has changed by itself, as at the end of a show: all of it is new then, wherever the
  // finger goes.
  static void Uncovered();
  // Call this when a press on the widget would do something else than before, as sell the next thing in a list.
  static void Rest(const Widget& widget);
  // The next press counts even on what has just appeared. Robots that tap by name use it.
  static void TakeAim();
};
