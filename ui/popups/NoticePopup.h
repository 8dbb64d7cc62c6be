#pragma once
// A short notice that goes away by itself.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;

class NoticePopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnShow() override;

 private:
  void CloseCallback();

  Bound<Label> messageLabel{"messageLabel"};
  Bound<Object> container{"container"};
  bool isClose = false;
};
