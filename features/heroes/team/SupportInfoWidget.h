#pragma once
// Shows the stats that the supporters add to every fighter. Each supporter gives a tenth of its cultivated stats for
// each of its stars.

#include <array>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;

class SupportInfoWidget : public Component {
 public:
  void UpdateData();

 private:
  BoundRow<Label, 4> sums{"hpLb", "congLb", "thuLb", "hoiLb"};
  Bound<Label> noteLb{"noteLb"};
};
