#pragma once
// A supporter's place. When the player has reached its level, it still has to be bought with rice.

#include "features/heroes/team/HeroTeamSlot.h"

class SupportTeamSlot : public HeroTeamSlot {
 public:
  void Bind(Binder& b) override;

 protected:
  std::string_view BlankButtonName() const override { return "SupportTeamSlotB"; }
  int RequiredLevel() const override;
  bool CanOpenSlot() const override;
  void ShowLock() override;

 private:
  Ref<Object> price, offer;
  Ref<Label> priceLb;
};
