#pragma once
// The story in pictures that a new account begins with. Each panel tells one line; a tap hurries it.

#include "core/ScreenController.h"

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

  Ref<Object> Canh;  // its children are the panels
  Ref<Label> captionLb;
  bool isHurried = false;
};
