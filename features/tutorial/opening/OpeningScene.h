#pragma once
// The screen of a battle that follows a script; its manager loads and plays it. Only the intro has a way to skip.

#include "core/ScreenController.h"

class OpeningScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  static void GoOnToCaptain();

 private:
  void OnCloseClicked() { GoOnToCaptain(); }
};
