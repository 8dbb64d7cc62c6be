#pragma once
// A short notice that goes away by itself.

#include "core/ScreenController.h"

class Label;

class NoticePopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnShow() override;

 private:
  void CloseCallback();

  Ref<Label> messageLabel;
  Ref<Object> container;
  bool isClose = false;
};
