/*
 * Adds a price to the lock of a team place. Level and purchase are separate conditions:
 * CanOpenSlot needs both, while ShowLock shows the price once the level is reached.
 */
#include "features/heroes/team/SupportTeamSlot.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(SupportTeamSlot);

void SupportTeamSlot::ShowLock() {
  HeroTeamSlot::ShowLock();
  const ConfigSupportSlot* rule = BaseConfig::Instance().SSlotConfigAtIndex(GetSlotIndex());
  // Places are offered in order. With support_slot_open at 2, places 0 and 1 are bought, 2 carries
  // the offer, and 3 shows at most its price.
  const bool isNext = rule && HasLevel() && GetSlotIndex() == BaseUser::Instance().support_slot_open;
  offer->SetActive(isNext);
  price->SetActive(rule && HasLevel());
  if (!rule) return;
  const bool canPay = BaseUser::Instance().rice >= rule->rice;
  priceLb->SetText(Grouped(rule->rice));
  priceLb->color = Theme::GetColor(canPay ? "white" : "red_light");
  SetShining(*offer, isNext && canPay);
}

int SupportTeamSlot::RequiredLevel() const {
  const ConfigSupportSlot* rule = BaseConfig::Instance().SSlotConfigAtIndex(GetSlotIndex());
  return rule ? rule->level : 0;
}

bool SupportTeamSlot::CanOpenSlot() const {
  return HasLevel() && GetSlotIndex() < BaseUser::Instance().support_slot_open;
}
