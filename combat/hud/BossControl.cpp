/*
 * Updates the shared panel first, because the percentage is read from the slider it sets: 0.25
 * becomes 25%.
 */
#include "combat/hud/BossControl.h"

#include "combat/stage/VirtualHealthBar.h"
#include "core/NumberText.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(BossControl);

void BossControl::ShowState(const SlotItem& fighter) {
  PKHeroControl::ShowState(fighter);
  hpPercentLb->SetText(NumberText(hpSlider->Get() * 100) + "%");
}
