// The amulet of a piece: one is chosen from the bag and tried on, beside the one that is there.

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/equipment/popups/AmuletPopupData.h"
#include "features/equipment/tabs/EquipTab.h"
#include "features/equipment/widgets/EquipSlotUI.h"
#include "model/items/EquipmentHelper.h"
#include "resources/ShortCut.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/scroll/ScrollingText.h"

namespace {

// Amulets and silver go into one row of costs, so its IsMet answers for both.
std::vector<GiftItem> PriceOf(const AmuletItem& amulet) {
  return {{GiftItemType::Amulet, amulet.itemId, amulet.require()}, {GiftItemType::Silver, 0, amulet.value.silver}};
}

// As if `item` carried this amulet. What is reached has the amulet's colour.
std::string GetAmuletEffect(const char* heading, const AmuletItem& amulet, const EquipItem& item) {
  const auto carries = [&](const EquipPtr& worn) {
    // `item` counts whatever it carries now, the others only with the same amulet. If two other
    // pieces have it, the text reads 3/5, and bonuses for up to three pieces are coloured.
    return worn && (worn.get() == &item || (worn->amulet && worn->amulet->itemId == amulet.itemId));
  };
  const auto count = std::ranges::count_if(*EquipmentHelper::Instance().GetItemsInTeamSlot(item.ugroupID), carries);
  std::string text = fmt::format("[b]{}[/b]\n{} ({}/{})", Text(heading), SurroundWithColor(amulet.name, amulet.color),
                                 count, EquipmentHelper::nSlotEquip);
  for (const auto& [pieces, stats] : amulet.SetBonuses())
    text +=
        "\n" + SurroundWithColor(fmt::format("{}{}: {}", pieces, Text("ui_o"), stats), amulet.color, count >= pieces);
  return text;
}

}  // namespace

// A chosen amulet lives in cur_amulet until it is set or another piece is shown. While it is
// there, all of the tab draws the piece as if it carried that amulet. LoadAmuletContent is the way
// in for a choice, and also the way to clear it once the service has answered.
class EquipPhuLinhUI : public EquipTab {
 public:
  void Bind(Binder& b) override;

 private:
  void UpdateContent(bool isSameItem) override;
  void ShowSet();
  void FillEffectLabel();
  void ShowAmuletPopup();
  void LoadAmuletContent(std::shared_ptr<AmuletItem> amulet);
  void OnClickButton();

  std::shared_ptr<AmuletItem> cur_amulet;  // chosen, and not set yet
  Bound<EquipSlotUI> slotItem{"slotItem"};
  Bound<RecruitGiftItem> amuletIcon{"amuletIcon"};
  Bound<Label> lName{"lName"}, lHieuung{"lHieuung"};
  Bound<ScrollingText> lInfo{"lInfo"};
  Bound<CostRow> costs{"costs"};
  Bound<Object> lChoose{"lChoose"}, setGrid{"setGrid"}, btnAddAmulet{"btnAddAmulet"};
};
REGISTER_LAYOUT(EquipPhuLinhUI);

void EquipPhuLinhUI::Bind(Binder& b) {
  b.Click("ShowAmuletPopup", &EquipPhuLinhUI::ShowAmuletPopup).Click("OnClickButton", &EquipPhuLinhUI::OnClickButton);
}

void EquipPhuLinhUI::UpdateContent(bool isSameItem) {
  // A refresh of the same piece must keep the choice; for another piece it would be a leftover.
  if (!isSameItem) cur_amulet = nullptr;
  const AmuletItem* shown = cur_amulet ? cur_amulet.get() : item->amulet.get();
  slotItem->SetContent(item.get());
  slotItem->ShowAmuletAnimation(shown);
  amuletIcon->GetObject().SetActive(shown);
  if (shown) amuletIcon->SetData({GiftItemType::Amulet, shown->itemId, 1});
  lName->SetText(shown ? shown->name : Text("gear_no_amulet"));
  lHieuung->SetText(shown ? SurroundWithColor(shown->GetValueAsString(item->pos), shown->color) + " · " +
                                Text("gear_sockets", shown->max_slot)
                          : "");
  lChoose->SetActive(!cur_amulet);
  // Without a choice the row gets an empty list, which takes away the price of the last one.
  costs->Show(cur_amulet ? PriceOf(*cur_amulet) : std::vector<GiftItem>());
  // Comes after Show, since IsMet speaks of the costs shown last.
  SetShining(*btnAddAmulet, cur_amulet && costs->IsMet());
  ShowSet();
  FillEffectLabel();
}

// The hero's five pieces; those without an amulet are dim.
void EquipPhuLinhUI::ShowSet() {
  for (const auto& child : setGrid->Children()) {
    const EquipPtr worn =
        EquipmentHelper::Instance().GetHeroEquip(item->ugroupID, static_cast<EquipPos>(child->Index()));
    // The choice stands in only at the place of the piece being edited. The others show their own
    // amulet, and an empty place shows none.
    const AmuletItem* amulet = worn == item && cur_amulet ? cur_amulet.get() : worn ? worn->amulet.get() : nullptr;
    child->Get<EquipSlotUI>()->SetContent(worn.get());
    child->Get<EquipSlotUI>()->ShowAmuletAnimation(amulet);
    child->alpha = amulet ? 1 : 0.45f;
  }
}

void EquipPhuLinhUI::FillEffectLabel() {
  std::vector<std::string> parts;
  if (cur_amulet) parts.push_back(GetAmuletEffect("ui_chon", *cur_amulet, *item));
  if (item->amulet) parts.push_back(GetAmuletEffect("ui_hien_tai", *item->amulet, *item));
  // The hint fills the room of a missing part: it stands alone without any amulet, follows a
  // single one, and is left out when chosen and present amulet are compared.
  if (parts.size() < 2) parts.push_back(Text("gear_amulet_hint"));
  lInfo->SetText(fmt::format("{}", fmt::join(parts, "\n\n")));
}

void EquipPhuLinhUI::ShowAmuletPopup() {
  const auto chosen = [this](std::shared_ptr<AmuletItem> amulet) { LoadAmuletContent(std::move(amulet)); };
  // The popup calls back later, when this tab may be gone, so the callback is wrapped in IfAlive.
  OpenFeature("AmuletPopup", AmuletPopupData{item->pos, IfAlive(this, chosen)});
}

void EquipPhuLinhUI::LoadAmuletContent(std::shared_ptr<AmuletItem> amulet) {
  cur_amulet = std::move(amulet);
  // Passes true because false would throw away the amulet just stored. Without a piece, the choice
  // is only kept.
  if (item) UpdateContent(true);
}

void EquipPhuLinhUI::OnClickButton() {
  if (!cur_amulet) return ShowAlertPopup("", Text("equip_notchooseamulet"));
  // Checked before the whole row, so that a row still not met can only lack silver and the next
  // message is right.
  if (cur_amulet->quantity < cur_amulet->require()) return ShowAlertPopup("", Text("equip_notenoughamulet"));
  if (!costs->IsMet()) return ShowAlertPopup("", Text("equip_notenoughsilver"));
  // Amulet and piece are copied at the press, because a confirmation may come after the tab has
  // changed. When the request is done, an empty amulet clears the choice and redraws.
  const auto putOn = [amulet = cur_amulet, carrier = item, done = IfAlive(this, [this] { LoadAmuletContent({}); })] {
    EquipService::Instance().RequestReplaceAmulet(amulet, *carrier, done);
  };
  // Only replacing an amulet asks first; a piece without one gets it at once.
  item->amulet ? Confirm(Text("equip_asknewamulet"), putOn) : putOn();
}
