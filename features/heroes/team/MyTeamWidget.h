#pragma once
// The places of a formation, which are the children of its "heroGrid", and what a press on each of them means.

#include <vector>

#include "features/heroes/CrewService.h"
#include "features/heroes/team/HeroTeamSlot.h"

class MyTeamWidget : public Component {
 public:
  void Bind(Binder& b) override;

  void ReloadData();
  void ChangeSelectCaptainUI(bool show);  // a press on a hero then makes it captain
  void SetView(SlotView view);
  std::vector<HeroTeamSlot*> Slots() const;
  virtual TeamPlace PlaceAt(int slotIndex) const { return {Formation::Battle, slotIndex}; }

 protected:
  void OnCreate() override;
  virtual void OnSlotLockClick(int /*slotIndex*/) {}  // the battle team's places open by level alone

 private:
  void OnSlotClick(int slotIndex);
  void ShowPopupForChangeSlot(int slotIndex);

  Ref<Object> heroGrid;
  bool isSelectCaptionUI = false;
};

class TeamSupportWidget : public MyTeamWidget {
 public:
  TeamPlace PlaceAt(int slotIndex) const override { return {Formation::Support, slotIndex}; }

 protected:
  void OnSlotLockClick(int slotIndex) override;
};
