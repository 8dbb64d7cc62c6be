#pragma once
// Widgets that show a part of a whole, from 0 to 1.

#include <string>

#include "engine/widgets/Widget.h"

struct Sprite;

class ProgressBar : public Widget {
 public:
  void Set(float newValue) { value = newValue; }  // may lie above 1; drawn within 0 to 1
  void SetShare(int part, int whole) { value = whole > 0 ? static_cast<float>(part) / static_cast<float>(whole) : 1; }
  float Get() const { return value; }
  std::string back = "progress_back", filled = "progress_green";
  float inset = 2;  // between the two

  void Draw(Painter& painter) override;

 protected:
  float value = 0;
};

// Moved by the player, in steps if it has any.
class Slider : public ProgressBar {
 public:
  Slider() { isTouchable = true; }
  void Set(float newValue);  // tells `changed` when it is another value
  void SetQuietly(float newValue);
  Signal<float> changed;
  int steps = 0;  // values it can take; 0 for any
  bool isVertical = false;
  std::string knob = "slider_knob";
  Vec2 knobSize{38, 38};

  void Draw(Painter& painter) override;
  void OnPress(Vec2 world) override;
  bool TakesDrag(Vec2) const override { return true; }
  void OnDrag(Vec2 world, Vec2 way) override;

 private:
  float Snapped(float wanted) const;
  void Follow(Vec2 world);
};
