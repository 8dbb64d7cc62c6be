#pragma once
// A dotted line on a chart, which bends from place to place. Ways along it count in legs: 1.5 is halfway between the
// second place and the third.

#include <vector>

#include "engine/widgets/Widget.h"

class Course : public Widget {
 public:
  void Read(const Element&) override {}
  Vec2 At(float legs) const;

  std::vector<Vec2> places;
  float reach = 0;  // How many legs of the line are drawn.

  void Draw(Painter& painter) override;
};
