#include "features/inventory/treasures/TreasureWords.h"

#include "core/DisplayTables.h"
#include "engine/text/TextTable.h"
#include "model/items/AccessoryUtil.h"

std::string TreasureLevel(int level) { return Text("treasure_level", level); }

std::string TreasureStats(const AccessoryItem& treasure) {
  std::string lines = AccessoryUtil::GetInfoString(treasure);
  if (lines.empty()) return Text("treasure_feeds", Grouped(treasure.ExpAsFood()));
  lines.pop_back();
  return lines;
}
