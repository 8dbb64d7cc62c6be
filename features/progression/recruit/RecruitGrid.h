#pragma once
// Lays out the heroes and pieces of a draw in lines of three and four, or larger ones in lines of five where it is
// wide. Each cell stays hidden until the popup shows it.

#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/items/IBaseItem.h"

class ScrollView;

class RecruitGrid : public Component {
 public:
  void Bind(Binder& b) override;

  void SetData(const std::vector<ItemPtr>& results);
  Object& Cell(size_t index) const;

 private:
  void Arrange();

  Vec2 arrangedFor;  // the size of the view
  Bound<ScrollView> scroll{"scroll"};
};
