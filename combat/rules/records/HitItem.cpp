/*
 * Writes blows and their drops as JSON and reads blows back. Flags and thrown-back damage are
 * written only when set, and reading takes neither the type nor the drops.
 */
#include "combat/rules/records/HitItem.h"

static_assert(ICombatItem<DropItem> && ICombatItem<HitItem>);

JsonNode DropItem::GetData() const {
  return {{"ty", static_cast<int>(type)}, {"co", count}, {"ta", targetIndex + 1}, {"pa", parentIndex + 1}};
}

void HitItem::AddDropItem(DropItem drop, int count) {
  // A count of 3 adds three entries of one unit; a negative count adds none, where the bare cast
  // would ask for a huge number.
  drop.count = 1;
  drops.insert(drops.end(), static_cast<size_t>(std::max(count, 0)), drop);
}

void HitItem::ParseData(const JsonNode& data) {
  damage = std::max(data["da"].Int(), 0);
  rdamage = std::max(data["rd"].Int(), 0);
  crit = data["cr"].Bool();
  dodge = data["do"].Bool();
  fatal = data["fa"].Bool();
}

JsonNode HitItem::GetData() const {
  JsonNode data{{"da", damage}};
  if (rdamage > 0) data.Set("rd", rdamage);
  if (type != Hit::Normal) data.Set("ty", static_cast<int>(type));
  if (crit) data.Set("cr", true);
  if (dodge) data.Set("do", true);
  if (fatal) data.Set("fa", true);
  if (!drops.empty()) data.Set("dr", JsonNode::ListOf(drops, &DropItem::GetData));
  return data;
}
