#pragma once
// Turns a touch on its screen into at most one swipe, whatever lies under the finger.
//   <SwipeManager id="swipes" minSwipeLength="100"/>

#include "engine/Signal.h"
#include "engine/drawing/Geometry.h"
#include "engine/scene/Component.h"

enum class Swipe { None, Up, Down, Left, Right };  // None: slanted

class SwipeManager : public Component {
 public:
  void Read(const Element& element) override;
  static Swipe DirectionOf(Vec2 way);
  Vec2 FirstTouchPoint() const { return firstPressPos; }

  float minSwipeLength = 20;
  Signal<Swipe> OnSwipeDetected;

 protected:
  void OnCreate() override;
  void OnFrame(float) override;

 private:
  Vec2 firstPressPos;
  bool isTouch = false;
};
