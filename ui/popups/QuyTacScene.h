#pragma once
// The rules of a feature, as a text to scroll.

#include "core/ScreenController.h"

class ScrollingText;

class QuyTacScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  Ref<ScrollingText> quyTacLabel;
};
