#pragma once
// Where the battle takes place: a picture that covers any window, and the weather and life of that place, which the
// template "Ground_NAME" holds.

#include <memory>
#include <string>

#include "engine/widgets/Widget.h"

class Texture;

class Ground : public Widget {
 public:
  void Show(std::shared_ptr<Texture> texture, std::string_view name);
  bool isDimmed = false;  // while a skill plays

  void Draw(Painter& painter) override;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  std::shared_ptr<Texture> picture;
  float shade = 0;
};
