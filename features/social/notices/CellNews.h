#pragma once
// A notice on the board: its title and summary, and a button that opens its whole text.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "features/social/notices/NewsObject.h"

class Label;

class CellNews : public Component {
 public:
  void Bind(Binder& b) override;
  void Layout(const NewsObject& shown);

 private:
  void OnBtnViewMoreClicked();

  NewsObject news;
  Bound<Label> labelTitle{"labelTitle"}, labelContent{"labelContent"};
};
