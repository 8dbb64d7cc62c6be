#pragma once
// The wide panel of a boss. It shows the hit points in percent, and no damage numbers.

#include "combat/hud/PKHeroControl.h"
#include "engine/scene/Bound.h"

class BossControl : public PKHeroControl {
 protected:
  void ShowState(const SlotItem& fighter) override;

 private:
  Bound<Label> hpPercentLb{"hpPercentLb"};
};
