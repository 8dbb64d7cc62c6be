#pragma once
// Shows the stats that the supporters add to every fighter. Each supporter gives a tenth of its cultivated stats for
// each of its stars.

#include <array>

#include "engine/scene/Component.h"

class Label;

class SupportInfoWidget : public Component {
 public:
  void Bind(Binder& b) override;
  void UpdateData();

 private:
  std::array<Ref<Label>, 4> sums;  // hit points, attack, defense, regeneration
  Ref<Label> noteLb;
};
