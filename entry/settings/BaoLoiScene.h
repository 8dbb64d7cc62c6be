#pragma once
// Tells the people behind the game what went wrong.

#include "core/ScreenController.h"

class TextInput;

class BaoLoiScene : public ScreenController {
 public:
  void Bind(Binder& b) override;

 private:
  void OnBtnAcceptClicked();
  void OnSent();

  Ref<TextInput> inputBug;
};
