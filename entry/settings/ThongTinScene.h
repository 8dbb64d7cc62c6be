#pragma once
// What the player tells the support: the id, and where to write.

#include "core/ScreenController.h"

class Label;

class ThongTinScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnBtnCopyUIDClicked();
  void OnBtnSupportClicked();

  Ref<Label> labelUId, labelSupport;
};
