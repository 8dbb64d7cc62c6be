#pragma once
// Lays out the heroes and pieces of a draw in lines of three and four. Each cell stays hidden until the popup shows it.

#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/items/IBaseItem.h"

class ScrollView;

class RecruitGrid : public Component {
 public:
  void SetData(const std::vector<ItemPtr>& results);
  Object& Cell(size_t index) const;

 private:
  Bound<ScrollView> scroll{"scroll"};
};
