#pragma once
// A notice on the board: its title and summary, and the way to all of it.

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
  Ref<Label> labelTitle, labelContent;
};
