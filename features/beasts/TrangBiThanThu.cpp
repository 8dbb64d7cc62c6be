// Dresses the active beast. An empty slot offers the spare items of its type, a filled one the next star of its item.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/MainQueue.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/beasts/BeastRules.h"
#include "features/beasts/BeastService.h"
#include "features/beasts/BeastStand.h"
#include "features/beasts/BeastTab.h"
#include "features/beasts/ThanThuEquipSlotUI.h"
#include "model/player/ThanThuManager.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/growth/Pedestal.h"

namespace {

// The amount is passed apart from the item because one item is shown with several: its value_up,
// or its value at this star and the next.
std::string BonusText(const GodPetEquip& equip, int amount) {
  return fmt::format("{} + {}", GetNamePromoteType(ItemValue::KeyOf(equip.attribute)), Grouped(amount));
}

}  // namespace

// Two choices steer the page: selectedType picks the slot, selectedUid the spare item. Tapping
// either stores the choice and lays the page out again from ThanThuManager's data, while the four
// buttons hand the current choice to BeastService.
class TrangBiThanThu : public BeastTab {
 public:
  void Bind(Binder& b) override;

 private:
  void OnDisable() override { selectedUid = 0; }
  void ShowData() override;
  void SelectSlot(int type);
  void LayoutUsedEquips();
  void LayoutUnusedEquips();
  void ShowChosen(const GodPetEquip& equip);
  void FillGrid(const std::vector<GodPetEquip>& spare);
  void ShowSpare(ThanThuEquipSlotUI& cell, const GodPetEquip& equip);
  void LayoutUpgradeStar(const GodPetEquip& worn);
  // Null while the selected slot is empty; callers must check it.
  const GodPetEquip* Worn() const { return ThanThuManager::Instance().GetUsedEquipByType(selectedType); }

  void EquipSelectedItem();
  void UnequipSelectedSlot();
  void SellEquipment();
  void UpStarEquipment();

  // Types count from 1, as the slots' names do, so the slot of type 3 stands at index 2 of
  // equipSlots.
  int selectedType = 1;
  int selectedUid = 0;                                      // The selected spare item, which the list always shows.
  BoundRow<ThanThuEquipSlotUI, 4> equipSlots{"slot{}", 1};  // by type
  Bound<BeastStand> thanThuSlot{"thanThuSlot"};
  Bound<Object> chooseItemUI{"chooseItemUI"}, equipButtonUI{"equipButtonUI"}, sourceLb{"sourceLb"};
  Bound<Object> upgradeStarUI{"upgradeStarUI"}, maxStarLabel{"maxStarLabel"}, upStarButton{"upStarButton"};
  Bound<RecycleList> wrapContent{"wrapContent"};
  Bound<ScrollView> scrollView{"scrollView"};
  Bound<Grid> equipGrid{"equipGrid"};
  Bound<Label> equipName{"equipName"}, equipAttribute{"equipAttribute"}, wornName{"wornName"};
  Bound<Label> oldAttribute{"oldAttribute"}, newAttribute{"newAttribute"};
  Bound<ThanThuEquipSlotUI> chosenItem{"chosenItem"}, oldItem{"oldItem"}, newItem{"newItem"};
  Bound<CostRow> requireGrid{"requireGrid"};
  Bound<StatList> gain{"gain"};
};
REGISTER_LAYOUT(TrangBiThanThu);

void TrangBiThanThu::Bind(Binder& b) {
  b.Click("EquipSelectedItem", &TrangBiThanThu::EquipSelectedItem);
  b.Click("UnequipSelectedSlot", &TrangBiThanThu::UnequipSelectedSlot);
  b.Click("SellEquipment", &TrangBiThanThu::SellEquipment);
  b.Click("UpStarEquipment", &TrangBiThanThu::UpStarEquipment);
  for (int type = 1; auto& slot : equipSlots) {
    // The capture takes the type before raising it, which gives the four slots 1, 2, 3 and 4.
    slot->SetOnClick([this, type = type++] { SelectSlot(type); });
  }
}

void TrangBiThanThu::ShowData() {
  const GodPetEquip* worn = Worn();
  thanThuSlot->Show(beast);
  LayoutUsedEquips();
  chooseItemUI->SetActive(!worn);
  upgradeStarUI->SetActive(worn != nullptr);
  // Exactly one of the two panels is active, and only that one is filled.
  worn ? LayoutUpgradeStar(*worn) : LayoutUnusedEquips();
}

void TrangBiThanThu::SelectSlot(int type) {
  selectedType = type;
  ShowData();
  // The lists return to their top only for a newly tapped slot. ShowData itself leaves them alone,
  // so a refresh doesn't throw the player back.
  wrapContent->Reset();
  scrollView->Reset();
}

void TrangBiThanThu::LayoutUsedEquips() {
  ThanThuManager& beasts = ThanThuManager::Instance();
  for (int type = 1; const auto& slot : equipSlots) {
    slot->SetContent(beasts.GetUsedEquipByType(type));
    slot->SetNoticeEnabled(beasts.GetNoticeForEquipType(type) == 1);
    // The type is raised in this last step, after the two lines above have used it.
    slot->SetSelected(type++ == selectedType);
  }
}

void TrangBiThanThu::LayoutUnusedEquips() {
  const std::vector<GodPetEquip> spare = ThanThuManager::Instance().GetListUnusedEquipsByType(selectedType);
  // The earlier choice is kept while it is still among the spare items of this type. Once it is
  // worn, sold or of another type, the first item takes its place.
  const auto kept = std::ranges::find(spare, selectedUid, &GodPetEquip::godpet_equip_uid);
  equipButtonUI->SetActive(!spare.empty());
  sourceLb->SetActive(spare.empty());
  // Comes before the filling below, as it sets selectedUid, by which ShowSpare decides which cell
  // is highlighted.
  if (!spare.empty()) ShowChosen(kept != spare.end() ? *kept : spare.front());
  // The layout holds two kinds of list. An active scrollView means the plain grid, and the
  // recycling list is switched off for it.
  wrapContent->GetObject().SetActive(!scrollView->IsActive());
  if (scrollView->IsActive()) return FillGrid(spare);
  wrapContent->Fill(spare, [this](ThanThuEquipSlotUI& cell, const GodPetEquip& equip) { ShowSpare(cell, equip); });
}

void TrangBiThanThu::ShowChosen(const GodPetEquip& equip) {
  selectedUid = equip.godpet_equip_uid;
  chosenItem->SetContent(&equip);
  equipName->SetText(equip.name);
  equipAttribute->SetText(BonusText(equip, equip.value_up));
  // Works on a copy, so the beast itself stays unchanged. An attribute of 500 and an item worth 40
  // are shown as the growth from 500 to 540.
  GodPetAttribute worn = beast.attribute;
  worn[equip.attribute] = AddClamped(worn[equip.attribute], equip.value_up);
  gain->Show(BeastGrowth(beast.attribute, worn));
}

// The plain grid has a cell for every spare item.
void TrangBiThanThu::FillGrid(const std::vector<GodPetEquip>& spare) {
  Object& cells = equipGrid->GetObject();
  while (cells.Children().size() < spare.size()) Layout::Create("ThanThuEquipSlotUI", cells);
  // Cells are added when needed but not removed. After 8 items and then 5, the last 3 cells are
  // hidden and wait for a longer list.
  for (size_t i = 0; i < cells.Children().size(); ++i) {
    cells.Children()[i]->SetActive(i < spare.size());
    if (i < spare.size()) ShowSpare(*cells.Children()[i]->Get<ThanThuEquipSlotUI>(), spare[i]);
  }
  equipGrid->Reposition();
  // The height is read after the cells have been placed, so that the scrolling length fits the
  // present number.
  scrollView->SetContentLength(equipGrid->Height());
}

void TrangBiThanThu::ShowSpare(ThanThuEquipSlotUI& cell, const GodPetEquip& equip) {
  cell.SetContent(&equip);
  cell.SetSelected(equip.godpet_equip_uid == selectedUid);
  // Captures the uid instead of the item, because the list of spare items is a local of
  // LayoutUnusedEquips and gone by the time of the tap.
  cell.SetOnClick([this, uid = equip.godpet_equip_uid] {
    selectedUid = uid;
    LayoutUnusedEquips();
  });
}

void TrangBiThanThu::LayoutUpgradeStar(const GodPetEquip& worn) {
  const bool isHighest = worn.star >= worn.max_star;
  GodPetEquip next = worn;
  // At the highest star next stays equal to worn, so both sides show the same item and bonus.
  // Below it, an item of 3 stars stands beside itself with 4.
  if (!isHighest) ++next.star;
  wornName->SetText(worn.name);
  oldItem->SetContent(&worn);
  newItem->SetContent(&next);
  oldAttribute->SetText(BonusText(worn, worn.ValueAt(worn.star)));
  newAttribute->SetText(BonusText(worn, worn.ValueAt(next.star)));
  maxStarLabel->SetActive(isHighest);

  const std::vector<GiftItem>* costs = isHighest ? nullptr : EquipStarCosts(worn);
  // Costs can be null for two reasons, and only missing data for a further star is worth an alert;
  // the highest star has its own label.
  if (!costs && !isHighest) ShowAlertPopup("", Text("msg_ko_co_du_lieu_tang_sao"));
  requireGrid->Show(costs ? *costs : std::vector<GiftItem>());
  upStarButton->SetActive(costs != nullptr);
  // Asked after Show, since IsMet judges the costs that the row has just been given.
  SetShining(*upStarButton, requireGrid->IsMet());
}

void TrangBiThanThu::EquipSelectedItem() {
  const auto worn = [this] {
    Audio::Play("equip");
    Burst(equipSlots[static_cast<size_t>(selectedType - 1)]->GetObject());
    thanThuSlot->Model().Play("Win");
  };
  // Sound, burst and animation wait for the service's callback, and IfAlive drops them if the page
  // has gone by then.
  BeastService::Instance().Wear(selectedUid, IfAlive(this, worn));
}

void TrangBiThanThu::UnequipSelectedSlot() {
  if (const GodPetEquip* worn = Worn()) BeastService::Instance().TakeOff(worn->godpet_equip_uid);
}

// The choice moves on to the next item, which a second tap would sell unseen.
void TrangBiThanThu::SellEquipment() {
  Touch::Rest(*Widget::Source());
  BeastService::Instance().Sell(selectedUid);
}

void TrangBiThanThu::UpStarEquipment() {
  // The button stays pressable while materials are short, so the press itself has to explain and
  // stop before a request is made.
  if (!requireGrid->IsMet()) return ShowAlertPopup("", Text("msg_ko_du_nguyen_lieu_tang_sao"));
  const auto raised = [this] {
    Burst(oldItem->GetObject());
    thanThuSlot->Model().Glow();
  };
  if (const GodPetEquip* worn = Worn()) BeastService::Instance().RaiseEquipStar(*worn, IfAlive(this, raised));
}
