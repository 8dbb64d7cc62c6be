/*
 * A popup that takes a notice as its screen data and binds a title and a scrolling text.
 */
#pragma once
// The whole text of a NewsObject.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;
class ScrollingText;

class ThongBaoDetailScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 private:
  Bound<Label> labelTitle{"labelTitle"};
  Bound<ScrollingText> textList{"textList"};
};
