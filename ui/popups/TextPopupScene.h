#pragma once
// An alert: a title and a text that the player puts away. Good news is brought by the gull.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Button;
class Image;
class Label;
class MessageText;

class TextPopupScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 private:
  void Rejoice();

  Bound<Button> closeBtn{"CloseBtn"};
  Bound<Label> titleLb{"titleLb"};
  Bound<MessageText> textLb{"textLb"};
  Bound<Image> ribbon{"ribbon"};
  Bound<Object> joy{"joy"};
};
