#pragma once
// An alert: a title and a text that the player puts away.

#include "core/ScreenController.h"

class Button;
class Label;

class TextPopupScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  Ref<Button> closeBtn;
  Ref<Label> titleLb, textLb;
};
