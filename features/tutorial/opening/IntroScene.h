#pragma once
// The story in pictures that a new account begins with. Each panel tells one line; a tap hurries it.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;

class IntroScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnShow() override;

 private:
  Routine Present();
  Routine Linger(float seconds);
  void OnTapped();
  void FinishIntro();

  Bound<Object> Canh{"Canh"};  // its children are the panels
  Bound<Label> captionLb{"captionLb"};
  bool isHurried = false;
};
