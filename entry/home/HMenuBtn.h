#pragma once
// A card of the home screen's Carousel. The nearer it is to the middle, the larger it is drawn.

#include "engine/scene/Component.h"

class HMenuBtn : public Component {
 public:
  void ManualUpdateSize() { lastX = -1; }

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  float lastX = -1;  // world units; the height of a screen is 2
};
