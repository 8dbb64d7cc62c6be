/*
 * Converts the stat keys found in JSON into typed values, and those into text for a player. One
 * table indexed by the enum serves both ways: parsing searches it by key and takes the row number
 * as the type, while naming reads the row at that number. Types without a row yield an empty key
 * and an empty name.
 */
#include "model/items/ItemValue.h"

#include "core/DisplayTables.h"
#include "core/NumberText.h"
#include "engine/text/TextTable.h"

namespace {

struct Stat {
  // The row for hp has no textKey because GetNameByType answers for Hp before it reads the table.
  std::string_view key, textKey;
  bool isRate = false;
};
// In the order of ItemValue::Type.
constexpr Stat stats[] = {
    {"hp", ""},
    {"attack", "ui_cong"},
    {"defense", "ui_thu"},
    {"hp_regeneration", "ui_hoi"},
    {"attack_speed", "ui_toc"},
    {"crit", "ui_bao", true},
    {"crit_damage", "ui_bao_sat", true},
    {"enduring", "ui_ben", true},
    {"accuracy", "ui_chuan", true},
    {"dodges", "ui_ne", true},
    {"armor_penetration", "ui_pha_giap"},
    {"armor", "ui_do_don", true},
    {"haunting", "ui_mi"},
};
// The enum runs past the table: there are 13 rows, but BattleRoar is 13, Roar 14 and None 15. An
// index has to pass this test before it reads a row.
bool IsKnown(ItemValue::Type type) { return type >= 0 && type < static_cast<int>(std::size(stats)); }

}  // namespace

// The operator is compared exactly. Empty or "number" gives Number and anything else gives
// Percent, even "Number".
ItemValue::ItemValue(std::string_view key, float value, std::string_view operatorText, float addValuePerLevel)
    : type(GetTypeByName(key)),
      value(value),
      operatorType(operatorText.empty() || operatorText == "number" ? Number : Percent),
      addValuePerLevel(addValuePerLevel) {}

ItemValue::Type ItemValue::GetTypeByName(std::string_view key) {
  auto found = std::ranges::find(stats, key, &Stat::key);
  return found == std::end(stats) ? None : static_cast<Type>(found - stats);
}

std::string_view ItemValue::KeyOf(Type type) { return IsKnown(type) ? stats[type].key : std::string_view(); }

std::string ItemValue::GetNameByType(Type type) {
  if (type == Hp) return "HP";
  return IsKnown(type) ? Text(stats[type].textKey) : std::string();
}

// The places and the first stats have the same order.
std::string ItemValue::GetNameAt(EquipPos pos) {
  return GetNameByType(pos == EquipPos::None ? None : static_cast<Type>(pos));
}

std::vector<ItemValue> ItemValue::ParseValues(const JsonNode& list) {
  std::vector<ItemValue> values;
  for (const JsonNode& node : list.Items()) {
    values.emplace_back(node["type"].Text(), node["value"].Float(), node["operator"].Text(),
                        node["add_value_per_level"].Float());
  }
  return values;
}

bool ItemValue::IsPercent() const { return operatorType == Percent || (IsKnown(type) && stats[type].isRate); }

std::string ItemValue::GetValueAsString() const {
  return fmt::format("{} +{}{}", GetNameByType(type), NumberText(value), IsPercent() ? "%" : "");
}
