/*
 * Small converters shared by the equipment widgets, all of which read the piece and leave it
 * unchanged.
 */
#include "features/equipment/widgets/Materials.h"

#include "engine/text/TextTable.h"
#include "model/items/EquipItem.h"
#include "resources/ShortCut.h"
#include "ui/growth/Costs.h"
#include "ui/rewards/Moment.h"

bool CanBeEnhanced(const EquipItem& item) { return item.pos != EquipPos::shoes || item.IsLegend(); }

std::vector<GiftItem> AsCosts(std::span<const RequireObject> materials) {
  std::vector<GiftItem> costs;
  for (const RequireObject& one : materials)
    costs.push_back({static_cast<GiftItemType>(one.type), one.itemID, one.value});
  return costs;
}

void ShowMaterials(CostRow& row, std::span<const RequireObject> materials) {
  row.costPressed = [](const GiftItem& cost) { OpenFeature("UpgradeObjectPopup", cost); };
  row.Show(AsCosts(materials));
}

// A piece of level 5 that needs 10 gets the red text with 10. From level 10 on it gets the plain
// heading.
std::string LevelNeeded(const EquipItem& item, int level) {
  return item.level < level ? fmt::format("[FF1F1F]{} {}[-]", Text("ui_can_cap"), level) : Text("ui_yeu_cau");
}

StatChange MainStat(const EquipItem& item, std::optional<double> after) {
  return {item.GetAttributeString(), item.GetValue(), after};
}

StatChange LegendStat(const EquipItem& item) {
  // The third field, the value afterwards, stays empty, so the row shows no change.
  return {item.GetLegendType(),
          JsonNode(item.legendInfo.value).Double(),
          {},
          std::string(EquipItem::GetLegendUnit(item.legendInfo))};
}

std::function<void()> Celebration(std::shared_ptr<EquipItem> item, const char* title) {
  // Only before is read now. The name, stars and new value are read when the callback runs, so the
  // same object must have been updated by then. The title is kept as a pointer and must live as
  // long, as a literal does.
  return [item, title, before = item->GetValue()] {
    Celebrate({.title = Text(title),
               .gift = GiftItem{GiftItemType::Equip, item->itemId, 1},
               .text = item->star > 0 ? Text("gear_with_stars", item->name, item->star) : item->name,
               .stats = {{item->GetAttributeString(), before, item->GetValue()}}});
  };
}
