#pragma once
// A notice with one button; its opener goes on when it has closed.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Button;
class Label;
class MessageText;

class NoticeConfirmPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 private:
  Bound<Label> titleLb{"titleLb"};
  Bound<MessageText> textLb{"textLb"};
  Bound<Button> closeBtn{"closeBtn"};
};
