#pragma once
// An alert: a title and a text that the player puts away. Good news is brought by the gull.

#include "core/ScreenController.h"

class Button;
class Image;
class Label;
class MessageText;

class TextPopupScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void Rejoice();

  Ref<Button> closeBtn;
  Ref<Label> titleLb;
  Ref<MessageText> textLb;
  Ref<Image> ribbon;
  Ref<Object> joy;
};
