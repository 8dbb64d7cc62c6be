#pragma once
// What the supporters lend to every fighter: for each of their stars a tenth of what they have cultivated.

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
