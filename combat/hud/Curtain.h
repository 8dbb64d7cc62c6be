#pragma once
// The striped sail that is drawn across the stage between two waves.

#include "engine/scene/Bound.h"
#include "engine/widgets/Widget.h"

class Label;

class Curtain : public Widget {
 public:
  void Close(std::string_view caption, float seconds);
  void Open(float seconds);
  void Draw(Painter& painter) override;

 private:
  Bound<Label> captionLb{"captionLb"};
};
