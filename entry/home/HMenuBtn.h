#pragma once
// A place in the home screen's carousel: the nearer to the middle, the larger what stands in it.

#include "engine/Component.h"
#include "engine/ScrollView.h"

class HMenuBtn : public Component {
 public:
  void ManualUpdateSize() { lastX = -1; }

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  float lastX = -1;  // world units; the height of a screen is 2
};

// Comes to rest with a card in the middle.
class Carousel : public ScrollView {
 public:
  float cardWidth = 170;
  void ScrollToCard(int index, bool atOnce);

  void OnDragEnd(Vec2 speed) override;

 private:
  float OffsetOf(int index) const;
};
