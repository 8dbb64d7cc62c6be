#pragma once
// A hand that shows the swipe, once the player has waited a while.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class TouchGuide : public Component {
 public:
  void SetActiveGuide(bool value);

 private:
  void ShowGuide();

  bool isOn = false;
  Bound<Object> touchObj{"touchObj"};
};
