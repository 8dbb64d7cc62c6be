#pragma once
// A text of any length, read from its top.
//   <ScrollingText id="content" style="brown" size="480,300"/>
// With centred="xy", one that needs no scrolling stands in the middle; with "x" or "y" in one direction only.

#include <string_view>

#include "engine/widgets/ScrollView.h"

class Label;

class ScrollingText : public ScrollView {
 public:
  void Read(const Element& element) override;
  void SetText(std::string_view text, bool isOfAPlayer = false);  // a player's is shown as a PlayerText is
  void OnResize() override;

 protected:
  Ref<Label> label;
  bool isCentredX = false, isCentredY = false;

 private:
  void Arrange();
};
