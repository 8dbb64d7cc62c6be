#include "combat/hud/BossControl.h"

#include "combat/stage/VirtualHealthBar.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(BossControl);

void BossControl::Bind(Binder& b) {
  PKHeroControl::Bind(b);
  b("hpPercentLb", hpPercentLb);
}

void BossControl::ShowState(const SlotItem& fighter) {
  PKHeroControl::ShowState(fighter);
  hpPercentLb->SetText(fmt::format("{:.2f}%", hpSlider->Get() * 100));
}
