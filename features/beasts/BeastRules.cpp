#include "features/beasts/BeastRules.h"

#include "engine/Numbers.h"
#include "model/player/ThanThuManager.h"
#include "model/tables/BaseConfig.h"

namespace {

const JsonNode& Rule(std::string_view key) { return BaseConfig::Instance().configThanThu[key]; }
std::span<const JsonNode> Levels() { return Rule("collection_godpet_levels").Items(); }

JsonNode RowAt(const JsonNode& rows, std::string_view key, int star) {
  const auto found = std::ranges::find(rows.Items(), star, [&](const JsonNode& row) { return row[key].Int(); });
  return found == rows.Items().end() ? JsonNode() : *found;
}

JsonNode AttributeBy(const JsonNode& equation, const JsonNode& beast) {
  JsonNode values = ThanThuManager::CopyAttribute(ThanThuManager::GetGodPetById(beast["godpet_id"].Int())["attribute"]);
  for (const JsonNode& term : equation["base"].Items()) {
    const std::string key = term["attribute"].Text();
    const float base = values[key].Float(), number = term["number1"].Float();
    const bool multiplies = term["operator"].Text().find("multiple") != std::string::npos;
    const float byLevels = (beast["level"].Float() - 1) * term["number2"].Float();
    values.Set(key, static_cast<int>((multiplies ? base * number : base + number) + byLevels));
  }
  return ThanThuManager::Instance().AddEquipmentAttribute(values);
}

}  // namespace

std::vector<StatChange> BeastStats(const JsonNode& before, const JsonNode& after) {
  std::vector<StatChange> stats;
  for (const char* key : {"hp", "attack", "defense", "hp_regeneration", "attack_speed", "armor_penetration", "armor",
                          "crit", "crit_damage"}) {
    stats.push_back(StatLine(key, before[key].Int(), (after ? after : before)[key].Int()));
  }
  return stats;
}

std::vector<StatChange> BeastGrowth(const JsonNode& before, const JsonNode& after) {
  std::vector<StatChange> grown = BeastStats(before, after);
  std::erase_if(grown, [](const StatChange& stat) { return stat.after == stat.before; });
  return grown;
}

JsonNode BeastAttributeAt(const JsonNode& beast, int level) {
  const JsonNode equation = RowAt(Rule("collection_godpet_up_star_equation"), "star", beast["star"].Count());
  return equation ? AttributeBy(equation, beast.Clone().Set("level", level)) : JsonNode();
}

int BeastLevelAt(int exp) {
  const auto begun = std::ranges::count_if(Levels(), [exp](const JsonNode& begin) { return begin.Int() <= exp; });
  return std::max(1, static_cast<int>(begun));
}

int BeastExpAt(int level) { return Rule("collection_godpet_levels")[std::min(level, HighestBeastLevel()) - 1].Int(); }
int HighestBeastLevel() { return static_cast<int>(Levels().size()); }

std::optional<BeastStar> NextStar(const JsonNode& beast) {
  const int star = std::max(1, beast["star"].Count()) + 1;
  const JsonNode equation = RowAt(Rule("collection_godpet_up_star_equation"), "star", star);
  const JsonNode& required = Rule("collection_godpet_upgrade_star")[std::to_string(star)];
  if (!equation || !required) return std::nullopt;

  BeastStar next{required["godpet_level"].Count(), ParseList<GiftItem>(required["conditions"]),
                 AttributeBy(equation, beast)};
  for (GiftItem& cost : next.costs) {
    if (cost.type == GiftItemType::GodPetPiece) cost.itemId = beast["godpet_id"].Int();
  }
  return next;
}

int EquipBonus(const JsonNode& equip, int star) {
  return TimesClamped(equip["value"].Int(), RowAt(equip["star_up_value"], "star", star)["pecent"].Int()) / 100;
}

std::optional<std::vector<GiftItem>> EquipStarCosts(const JsonNode& equip) {
  const JsonNode kind = ThanThuManager::GetGodPetEquipById(equip["godpet_equip_id"].Int());
  std::optional<std::vector<GiftItem>> costs;
  for (const JsonNode& step : kind["star_up_config"]["lists"].Items()) {
    if (step["num_star"].Count() == equip["star"].Count() + 1) costs = ParseList<GiftItem>(step["require"]);
  }
  return costs;
}
