#pragma once
// The whole text of a NewsObject.

#include "core/ScreenController.h"

class Label;
class ScrollingText;

class ThongBaoDetailScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  Ref<Label> labelTitle;
  Ref<ScrollingText> textList;
};
