// The stars of a legend, and what five pieces with stars bring together.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/equipment/tabs/EquipTab.h"
#include "features/equipment/widgets/EquipSlotUI.h"
#include "features/equipment/widgets/Materials.h"
#include "model/items/EquipmentHelper.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/Lookup.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"

namespace {

// Before the levels, which multiply it.
int GainOfStar(const EquipItem& item) {
  // The table is keyed one above the enum's value, so pos 0 reads row 1. A place without a row
  // adds nothing.
  const ConfigLegendStar* bonus = Find(BaseConfig::Instance().legendStarBonus, static_cast<int>(item.pos) + 1);
  return bonus ? bonus->GainOf(item.baseValue) : 0;
}

// Only the weakest place counts. An empty place counts as 0, so stars of 5, 4, 4 and 3 with one
// place empty give 0.
int LeastStar(int teamSlot) {
  const auto starOf = [](const EquipPtr& worn) { return worn ? worn->star : 0; };
  return starOf(std::ranges::min(*EquipmentHelper::Instance().GetItemsInTeamSlot(teamSlot), {}, starOf));
}

}  // namespace

// What the hero gets when all five pieces have so many stars.
class StarSetLine : public Component {
 public:
  void Show(const ConfigLegendSet& bonus, int leastStar) {
    std::vector<std::string> stats;
    for (const EquipLegendInfo& stat : bonus.require) {
      stats.push_back(
          fmt::format("{} +{}{}", EquipItem::GetLegendText(stat.type), stat.value, GetAttributeUnitByName(stat.type)));
    }
    // Each line is judged by itself: with a least star of 3, the lines for 2 and 3 are reached and
    // the line for 4 is not.
    const bool isReached = leastStar >= bonus.num_star;
    bonusLb->SetText(
        fmt::format("{}{}{}{}", isReached ? "[b]" : "", bonus.num_star, Text("ui_sao:"), fmt::join(stats, ", ")));
    reached->SetActive(isReached);
  }

 private:
  Bound<Label> bonusLb{"bonusLb"};
  Bound<Object> reached{"reached"};
};
REGISTER_LAYOUT(StarSetLine);

// Show stores the piece and calls UpdateContent, which redraws everything, whether or not the
// piece is the same.
class EquipTangSaoUI : public EquipTab {
 public:
  void Bind(Binder& b) override;

 private:
  void UpdateContent(bool isSameItem) override;
  void ShowSetBonusStats();
  void ShowNextStar();
  void UpStarEquipment();

  Bound<Object> legendItemUI{"legendItemUI"}, normalItemUI{"normalItemUI"}, itemInfoUI{"itemInfoUI"};
  Bound<Object> maxStarUI{"maxStarUI"};
  Bound<EquipSlotUI> oldItem{"oldItem"}, newItem{"newItem"}, onlyItem{"onlyItem"};
  Bound<StatList> starStats{"starStats"};
  Bound<CostRow> requireGrid{"requireGrid"};
  Bound<RecycleList> setBonusGrid{"setBonusGrid"};
  Bound<Button> upStarButton{"upStarButton"};
};
REGISTER_LAYOUT(EquipTangSaoUI);

void EquipTangSaoUI::Bind(Binder& b) { b.Click("UpStarEquipment", &EquipTangSaoUI::UpStarEquipment); }

void EquipTangSaoUI::UpdateContent(bool) {
  legendItemUI->SetActive(item->IsLegend());
  normalItemUI->SetActive(!item->IsLegend());
  if (!item->IsLegend()) return;
  ShowSetBonusStats();
  const bool isTop = item->isMaxStar();
  itemInfoUI->SetActive(!isTop);
  maxStarUI->SetActive(isTop);
  upStarButton->SetInteractable(!isTop);
  isTop ? onlyItem->SetContent(item.get()) : ShowNextStar();
  // ShowNextStar has to run first, since it fills requireGrid. At the top star the grid may still
  // hold an earlier piece's costs, so isTop is tested before IsMet.
  SetShining(upStarButton->GetObject(), !isTop && requireGrid->IsMet());
}

void EquipTangSaoUI::ShowSetBonusStats() {
  // This is a copy, because the lines without stats are erased and the shared table must keep
  // them.
  std::vector<ConfigLegendSet> bonuses = BaseConfig::Instance().legendSetBonus;
  std::erase_if(bonuses, [](const ConfigLegendSet& bonus) { return bonus.require.empty(); });
  setBonusGrid->Fill(bonuses, [least = LeastStar(item->ugroupID)](StarSetLine& line, const ConfigLegendSet& bonus) {
    line.Show(bonus, least);
  });
}

void EquipTangSaoUI::ShowNextStar() {
  // The preview works on a copy, so the worn piece stays as it is. One copy serves both slots,
  // which is why the old one is filled before the star rises.
  EquipItem next = *item;
  next.amulet = nullptr;
  oldItem->SetContent(&next);
  ++next.star;
  next.value += GainOfStar(next);
  newItem->SetContent(&next);
  starStats->Show({MainStat(*item, next.GetValue()), LegendStat(*item)});
  // The star is already raised here: going from 3 to 4 asks for the materials of star 4.
  ShowMaterials(*requireGrid, item->updateStarConfig->getLegendRequire(next.star));
}

void EquipTangSaoUI::UpStarEquipment() {
  // The button stays pressable when materials are short, so that a press can say what is wrong.
  if (!requireGrid->IsMet()) return ShowAlertPopup("", Text("msg_ko_du_nguyen_lieu_tang_sao"));
  // Celebration notes the present stat before the request goes out. It holds the piece itself, so
  // hiding the tab, which clears item, does not take it away.
  EquipService::Instance().RequestUpStarEquipment(*item, IfAlive(this, Celebration(item, "msg_tang_sao_thanh_cong")));
}
