#pragma once
// The row of cards on the home screen. Its children stand side by side, and it comes to rest with one of them in the
// middle. Where the window has room for all of them, it doesn't move.

#include "engine/widgets/ScrollView.h"

class Carousel : public ScrollView {
 public:
  void Read(const Element& element) override;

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
