#pragma once
// The rules of a feature, made out of a plain text. It may be as high as its popup has room for, and scrolls then.
//   [b]Leo tháp[/b]              the heading of a section
//   - Mỗi ngày có năm lượt.      a point; the page numbers them
//   3. Hết mùa thì...            a point that brings its own number
//   Hạng 4-10: 20 danh vọng      what a rank brings
//   Hạng 1: [gift 7 0 60]        the same as pictures: type, id and number of a GiftItem, and again for the next one
//   any other line               a paragraph, the first of which says what it is all about

#include <string_view>

#include "engine/widgets/ScrollView.h"

class RulesPage : public ScrollView {
 public:
  void Read(const Element& element) override;
  void Show(std::string_view text);

 private:
  void AddLine(std::string_view line);
  void AddRank(std::string_view ranks, std::string_view prizes);
  void AddText(const char* row, std::string_view text, int number = 0);
  void Place(Object& row, float height);

  float length = 0;
  int points = 0;  // of this section
};
