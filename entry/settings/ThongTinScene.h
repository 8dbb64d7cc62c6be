#pragma once
// Shows the player's id and the support's address, each with a button that copies it.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;

class ThongTinScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnBtnCopyUIDClicked();
  void OnBtnSupportClicked();

  Bound<Label> labelUId{"labelUId"}, labelSupport{"labelSupport"};
};
