#pragma once
// The striped sail that is drawn across the stage between two waves.

#include "engine/widgets/Widget.h"

class Label;

class Curtain : public Widget {
 public:
  void Bind(Binder& b) override;
  void Close(std::string_view caption, float seconds);
  void Open(float seconds);
  void Draw(Painter& painter) override;

 private:
  Ref<Label> captionLb;
};
