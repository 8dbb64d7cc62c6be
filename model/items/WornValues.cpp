/*
 * Walks over a hero's pieces once to collect their values and count their amulets, then checks the
 * star sets against all pieces. The result is a flat list in which a stat may occur several times,
 * so a reader has to add entries up.
 */
#include "model/items/WornValues.h"

#include <algorithm>
#include <map>

#include "model/tables/BaseConfig.h"

std::vector<ItemValue> WornValues(const EquipmentHelper::Worn& pieces) {
  std::vector<ItemValue> values;
  const auto addAll = [&values](const auto& more) { values.insert(values.end(), more.begin(), more.end()); };
  std::map<int, int> carriers;  // How many pieces carry each kind of amulet.
  for (const auto& piece : pieces) {
    if (!piece) continue;
    const auto stat = static_cast<ItemValue::Type>(piece->pos);  // The first five stats are in the order of the places.
    values.emplace_back(stat, piece->GetValue(), ItemValue::Number);
    if (!piece->legendInfo.type.empty()) values.push_back(piece->legendInfo.Value());
    for (const auto& gem : piece->collection_gems) {
      if (gem) addAll(gem->values);
    }
    if (!piece->amulet) continue;
    values.emplace_back(stat, static_cast<float>(piece->amulet->GetValue(piece->pos)), ItemValue::Number);
    // Bonuses join as the count passes each step: three amulets of a kind give the first bonus,
    // five give all three.
    const int count = ++carriers[piece->amulet->itemId];
    if (count == 2) addAll(piece->amulet->value.cell_open_2);
    if (count == 4) addAll(piece->amulet->value.cell_open_4);
    if (count == 5) addAll(piece->amulet->value.cell_open_5);
  }
  for (const ConfigLegendSet& set : BaseConfig::Instance().legendSetBonus) {
    const auto hasStars = [&](const auto& piece) { return piece && piece->star >= set.num_star; };
    // An empty place fails the set. Sets are checked independently, so several can apply together.
    if (!std::ranges::all_of(pieces, hasStars)) continue;
    for (const EquipLegendInfo& stat : set.require) values.push_back(stat.Value());
  }
  return values;
}
