// Dresses the active beast. An empty slot offers the spare items of its type, a filled one the next star of its item.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/MainQueue.h"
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

int UidOf(const JsonNode& equip) { return equip["godpet_equip_uid"].Int(); }

std::string BonusText(const JsonNode& equip, int amount) {
  return fmt::format("{} + {}", GetNamePromoteType(equip["attribute"].Text()), Grouped(amount));
}

}  // namespace

class TrangBiThanThu : public BeastTab {
 public:
  void Bind(Binder& b) override;

 private:
  void OnDisable() override { selectedUid = 0; }
  void ShowData() override;
  void SelectSlot(int type);
  void LayoutUsedEquips();
  void LayoutUnusedEquips();
  void FillGrid(const std::vector<JsonNode>& spare);
  void ShowSpare(ThanThuEquipSlotUI& cell, const JsonNode& equip);
  void LayoutUpgradeStar(const JsonNode& worn);
  JsonNode Worn() const { return ThanThuManager::Instance().GetUsedEquipByType(selectedType); }

  void EquipSelectedItem();
  void UnequipSelectedSlot() { BeastService::Instance().TakeOff(UidOf(Worn())); }
  void SellEquipment();
  void UpStarEquipment();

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
    slot->SetOnClick([this, type = type++] { SelectSlot(type); });
  }
}

void TrangBiThanThu::ShowData() {
  const JsonNode worn = Worn();
  thanThuSlot->Show(beast);
  LayoutUsedEquips();
  chooseItemUI->SetActive(worn.IsNone());
  upgradeStarUI->SetActive(!worn.IsNone());
  worn ? LayoutUpgradeStar(worn) : LayoutUnusedEquips();
}

void TrangBiThanThu::SelectSlot(int type) {
  selectedType = type;
  ShowData();
  wrapContent->Reset();
  scrollView->Reset();
}

void TrangBiThanThu::LayoutUsedEquips() {
  const ThanThuManager& beasts = ThanThuManager::Instance();
  for (int type = 1; const auto& slot : equipSlots) {
    slot->SetContent(beasts.GetUsedEquipByType(type));
    slot->SetNoticeEnabled(beasts.GetNoticeForEquipType(type) == 1);
    slot->SetSelected(type++ == selectedType);
  }
}

void TrangBiThanThu::LayoutUnusedEquips() {
  const std::vector<JsonNode> spare = ThanThuManager::Instance().GetListUnusedEquipsByType(selectedType);
  const auto kept = std::ranges::find(spare, selectedUid, UidOf);
  const JsonNode chosen = kept != spare.end() ? *kept : spare.empty() ? JsonNode() : spare.front();
  selectedUid = UidOf(chosen);
  equipButtonUI->SetActive(!spare.empty());
  sourceLb->SetActive(spare.empty());
  chosenItem->SetContent(chosen);
  equipName->SetText(chosen["name"].Text());
  const std::string stat = chosen["attribute"].Text();
  const int bonus = chosen["value_up"].Int();
  const JsonNode& now = beast["attribute"];
  equipAttribute->SetText(BonusText(chosen, bonus));
  gain->Show(BeastGrowth(now, now.Clone().Set(stat, now[stat].Int() + bonus)));
  wrapContent->GetObject().SetActive(!scrollView->IsActive());
  if (scrollView->IsActive()) return FillGrid(spare);
  wrapContent->Fill(spare, [this](ThanThuEquipSlotUI& cell, const JsonNode& equip) { ShowSpare(cell, equip); });
}

// The plain grid has a cell for every spare item.
void TrangBiThanThu::FillGrid(const std::vector<JsonNode>& spare) {
  Object& cells = equipGrid->GetObject();
  while (cells.Children().size() < spare.size()) Layout::Create("ThanThuEquipSlotUI", cells);
  for (size_t i = 0; i < cells.Children().size(); ++i) {
    cells.Children()[i]->SetActive(i < spare.size());
    if (i < spare.size()) ShowSpare(*cells.Children()[i]->Get<ThanThuEquipSlotUI>(), spare[i]);
  }
  equipGrid->Reposition();
  scrollView->SetContentLength(equipGrid->Height());
}

void TrangBiThanThu::ShowSpare(ThanThuEquipSlotUI& cell, const JsonNode& equip) {
  cell.SetContent(equip);
  cell.SetSelected(UidOf(equip) == selectedUid);
  cell.SetOnClick([this, uid = UidOf(equip)] {
    selectedUid = uid;
    LayoutUnusedEquips();
  });
}

void TrangBiThanThu::LayoutUpgradeStar(const JsonNode& worn) {
  const int star = worn["star"].Count();
  const bool isHighest = star >= worn["max_star"].Count();
  const int next = isHighest ? star : star + 1;
  wornName->SetText(worn["name"].Text());
  oldItem->SetContent(worn);
  newItem->SetContent(worn.Clone().Set("star", next));
  oldAttribute->SetText(BonusText(worn, EquipBonus(worn, star)));
  newAttribute->SetText(BonusText(worn, EquipBonus(worn, next)));
  maxStarLabel->SetActive(isHighest);

  const auto costs = isHighest ? std::nullopt : EquipStarCosts(worn);
  if (!costs && !isHighest) ShowAlertPopup("", Text("msg_ko_co_du_lieu_tang_sao"));
  requireGrid->Show(costs.value_or(std::vector<GiftItem>()));
  upStarButton->SetActive(costs.has_value());
  SetShining(*upStarButton, requireGrid->IsMet());
}

void TrangBiThanThu::EquipSelectedItem() {
  const auto worn = [this] {
    Audio::Play("equip");
    Burst(equipSlots[static_cast<size_t>(selectedType - 1)]->GetObject());
    thanThuSlot->Model().Play("Win");
  };
  BeastService::Instance().Wear(selectedUid, IfAlive(this, worn));
}

// The choice moves on to the next item, which a second tap would sell unseen.
void TrangBiThanThu::SellEquipment() {
  Touch::Rest(*Widget::Source());
  BeastService::Instance().Sell(selectedUid);
}

void TrangBiThanThu::UpStarEquipment() {
  if (!requireGrid->IsMet()) return ShowAlertPopup("", Text("msg_ko_du_nguyen_lieu_tang_sao"));
  const auto raised = [this] {
    Burst(oldItem->GetObject());
    thanThuSlot->Model().Glow();
  };
  BeastService::Instance().RaiseEquipStar(UidOf(Worn()), IfAlive(this, raised));
}
