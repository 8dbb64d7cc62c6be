#pragma once
// Sends what the player's fingers, wheel and keys do to the widgets.
//
// What has just appeared or been uncovered under the finger takes no press for a moment, so that the second tap of a
// hasty player buys nothing. What spends something also refuses a finger that taps on in one spot (Spends.h). The same
// button, tapped again and again, takes every press.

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

  // Call this when something that took taps anywhere has gone, so that a tap which was meant for it reaches nothing.
  static void Uncovered();
  // The widget takes no press for a moment. This is for a button whose second press would throw away what the first has
  // bought.
  static void Rest(const Widget& widget, double seconds = 0.8);
  // How dim a widget is that has just refused a press because it rests, or because the finger taps on (Spends.h): from
  // 1 down to 0, at which it takes presses again.
  static float PauseLeft(const Widget& widget);
  // The next press counts even on what has just appeared. Robots that tap by name use it.
  static void TakeAim();
};
