#pragma once
// A notice with one button; its opener goes on when it has closed.

#include "core/ScreenController.h"

class Button;
class Label;
class MessageText;

class NoticeConfirmPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  Ref<Label> titleLb;
  Ref<MessageText> textLb;
  Ref<Button> closeBtn;
};
