#pragma once
// What a dialog of frame="message" says. The panel around it becomes as high as the text needs; a text that would make
// it higher than a small window scrolls.

#include "ui/scroll/ScrollingText.h"

class MessageText : public ScrollingText {
 public:
  void SetText(std::string_view text);
  void OnResize() override { ScrollView::OnResize(); }  // The panel follows the text.

  float highest = 560;  // units
};
