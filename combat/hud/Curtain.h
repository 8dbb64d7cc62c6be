#pragma once
// The striped sail that is drawn across the stage between two waves.

#include <functional>

#include "engine/widgets/Widget.h"

class Label;

class Curtain : public Widget {
 public:
  void Bind(Binder& b) override;
  void Close(std::string_view caption, std::function<void()> closed);
  void Open(std::function<void()> opened);
  void Draw(Painter& painter) override;

 private:
  Ref<Label> captionLb;
};
