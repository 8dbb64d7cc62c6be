#pragma once
// A supporter's place. When the player has reached its level, it still has to be bought with rice.

#include "engine/scene/Bound.h"
#include "features/heroes/team/HeroTeamSlot.h"

class SupportTeamSlot : public HeroTeamSlot {
 protected:
  std::string_view BlankButtonName() const override { return "SupportTeamSlotB"; }
  int RequiredLevel() const override;
  bool CanOpenSlot() const override;
  void ShowLock() override;

 private:
  Bound<Object> price{"price"}, offer{"offer"};
  Bound<Label> priceLb{"priceLb"};
};
