#pragma once
// Fills the five places of the battle team, the children of its "heroGrid", and handles presses on them.

#include <vector>

#include "engine/scene/Bound.h"
#include "features/heroes/CrewService.h"
#include "features/heroes/team/HeroTeamSlot.h"

class MyTeamWidget : public Component {
 public:
  void ReloadData();
  void ChangeSelectCaptainUI(bool show);  // While this is on, a press on a hero makes it captain.
  void SetView(SlotView view);
  std::vector<HeroTeamSlot*> Slots() const;
  virtual TeamPlace PlaceAt(int slotIndex) const { return {Formation::Battle, slotIndex}; }

 protected:
  void OnCreate() override;
  virtual void OnSlotLockClick(int /*slotIndex*/) {}  // The battle team's places open by level alone.

 private:
  void OnSlotClick(int slotIndex);
  void ShowPopupForChangeSlot(int slotIndex);

  Bound<Object> heroGrid{"heroGrid"};
  bool isChoosingCaptain = false;
};
