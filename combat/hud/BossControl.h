#pragma once
// The wide panel of a boss. It shows the hit points in percent, and no damage numbers.

#include "combat/hud/PKHeroControl.h"

class BossControl : public PKHeroControl {
 public:
  void Bind(Binder& b) override;

 protected:
  void ShowState(const SlotItem& fighter) override;

 private:
  Ref<Label> hpPercentLb;
};
