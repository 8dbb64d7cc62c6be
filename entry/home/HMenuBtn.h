#pragma once
// A place in the home screen's carousel: the nearer to the middle, the larger its container.

#include "engine/scene/Component.h"
#include "engine/widgets/ScrollView.h"

class HMenuBtn : public Component {
 public:
  void ManualUpdateSize() { lastX = -1; }

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  float lastX = -1;  // world units; the height of a screen is 2
};

// Its children stand side by side, and it comes to rest with one of them in the middle.
class Carousel : public ScrollView {
 public:
  float cardWidth = 170;
  bool HasRoomForAll() const;
  void ScrollToCard(int index, bool atOnce);

  void OnDragEnd(Vec2 speed) override;
  bool OnWheel(float way) override;
  void OnResize() override;

 protected:
  void OnCreate() override;

 private:
  int Count() const;
  int Nearest(float offset) const;
  void Arrange();
  int wanted = 0;  // the card in the middle, or on its way there
};
