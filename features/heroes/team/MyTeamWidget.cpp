/*
 * Connects a row of slots with the formation behind them. PlaceAt turns a slot's index into a
 * place, and both filling and changing go through it, so a subclass that overrides it serves
 * another formation with the same code. A press either names the captain or opens the hero list,
 * depending on isChoosingCaptain.
 */
#include "features/heroes/team/MyTeamWidget.h"

#include "engine/scene/Layout.h"
#include "model/heroes/BaseCharacter.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"
#include "ui/popups/HeroListPopupData.h"

REGISTER_LAYOUT(MyTeamWidget);

void MyTeamWidget::OnCreate() {
  for (HeroTeamSlot* slot : Slots()) {
    slot->OnClick = slot->OnBlankClick = [this](int slotIndex) { OnSlotClick(slotIndex); };
    slot->OnLockClick = [this](int slotIndex) { OnSlotLockClick(slotIndex); };
  }
}

std::vector<HeroTeamSlot*> MyTeamWidget::Slots() const {
  std::vector<HeroTeamSlot*> slots;
  for (const auto& child : heroGrid->Children()) slots.push_back(child->Get<HeroTeamSlot>());
  return slots;
}

void MyTeamWidget::ReloadData() {
  for (HeroTeamSlot* slot : Slots()) {
    const int index = slot->GetSlotIndex();
    // The hero comes first, because the mark below asks the slot for its new Item.
    slot->SetData(PlaceAt(index).Hero());
    slot->SetCaptain(index == BaseUser::Instance().captain_pos);
    slot->SetMarked(isChoosingCaptain && slot->Item());
  }
}

void MyTeamWidget::ChangeSelectCaptainUI(bool show) {
  isChoosingCaptain = show;
  ReloadData();
}

void MyTeamWidget::SetView(SlotView view) {
  for (HeroTeamSlot* slot : Slots()) slot->SetView(view);
}

void MyTeamWidget::OnSlotClick(int slotIndex) {
  if (isChoosingCaptain) CrewService::Instance().SetCaptain(slotIndex);
  else ShowPopupForChangeSlot(slotIndex);
}

void MyTeamWidget::ShowPopupForChangeSlot(int slotIndex) {
  const TeamPlace place = PlaceAt(slotIndex);
  const auto bench = BaseUser::Instance().characterUnUse.OrderCharacter();
  HeroListPopupData choice{.slotIndex = slotIndex, .items = {bench.begin(), bench.end()}};
  // The place is captured by value, since the popup answers after this method has returned.
  choice.callback = [place](int, const ItemPtr& hero) {
    CrewService::Instance().Place(place, std::static_pointer_cast<BaseCharacter>(hero));
  };
  // Taking out is offered just where somebody stands; otherwise the callback stays empty.
  if (place.Hero()) choice.unslotCallback = [place](int) { CrewService::Instance().TakeOut(place); };
  OpenFeature("HeroListPopup", std::move(choice));
}
