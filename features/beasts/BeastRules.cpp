/*
 * Works out a beast's stats, levels and star costs from the tables. AttributeBy() is the common
 * core: BeastAttributeAt() calls it for another level, NextStar() for another star. Levels come
 * from a list of the experience at which each begins, read one way by BeastLevelAt() and the other
 * way by BeastExpAt().
 */
#include "features/beasts/BeastRules.h"

#include "model/player/ThanThuManager.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/Lookup.h"

namespace {

const ConfigThanThu& Rules() { return BaseConfig::Instance().configThanThu; }

// Starts from the stats of the beast's kind, not from its present ones, which would count growth
// twice. Terms apply in order, so a second one for the same stat builds on the first. Equipment is
// added last and is therefore not multiplied by the equation.
GodPetAttribute AttributeBy(const std::vector<GodPetStarTerm>& equation, const GodPet& beast, int level) {
  const GodPet* kind = ThanThuManager::GetGodPetById(beast.godpet_id);
  GodPetAttribute attribute = kind ? kind->attribute : GodPetAttribute();
  for (const GodPetStarTerm& term : equation) {
    attribute[term.attribute] = term.Apply(attribute[term.attribute], level);
  }
  return ThanThuManager::Instance().AddEquipmentAttribute(attribute);
}

}  // namespace

std::vector<StatChange> BeastStats(const GodPetAttribute& before, const GodPetAttribute& after) {
  using enum ItemValue::Type;
  std::vector<StatChange> stats;
  for (const auto stat : {Hp, Attack, Defense, HpRegen, AtkSpeed, ArmorPenetration, Armor, Crit, CritDamage}) {
    // The order of this list is relied on by callers that show only its first entries.
    stats.push_back(StatLine(ItemValue::KeyOf(stat), before[stat], after[stat]));
  }
  return stats;
}

std::vector<StatChange> BeastGrowth(const GodPetAttribute& before, const GodPetAttribute& after) {
  std::vector<StatChange> grown = BeastStats(before, after);
  std::erase_if(grown, [](const StatChange& stat) { return stat.after == stat.before; });
  return grown;
}

GodPetAttribute BeastAttributeAt(const GodPet& beast, int level) {
  const auto* equation = Find(Rules().collection_godpet_up_star_equation, beast.star);
  return equation ? AttributeBy(*equation, beast, level) : beast.attribute;
}

int BeastLevelAt(int exp) {
  // Counts the levels that have begun. With beginnings at 0, 100 and 300, an experience of 150 has
  // passed two of them and gives level 2. The result is at least 1, even with an empty table.
  const auto begun = std::ranges::count_if(Rules().collection_godpet_levels, [exp](int begin) { return begin <= exp; });
  return std::max(1, static_cast<int>(begun));
}

int BeastExpAt(int level) {
  const int known = std::min(level, HighestBeastLevel());
  // Level 1 is at index 0. A level below 1, or an empty table, gives 0 instead of an index out of
  // range.
  return known < 1 ? 0 : Rules().collection_godpet_levels[static_cast<size_t>(known - 1)];
}
int HighestBeastLevel() { return static_cast<int>(Rules().collection_godpet_levels.size()); }

std::optional<BeastStar> NextStar(const GodPet& beast) {
  // A beast with star 0 is treated as having 1, so the next one is 2.
  const int star = std::max(1, beast.star) + 1;
  const auto* equation = Find(Rules().collection_godpet_up_star_equation, star);
  const ConfigGodPetStar* required = Find(Rules().collection_godpet_upgrade_star, star);
  // Both tables must know the star, one for the stats and the other for the level and costs.
  if (!equation || !required) return std::nullopt;

  BeastStar next{required->godpet_level, required->conditions, AttributeBy(*equation, beast, beast.level)};
  for (GiftItem& cost : next.costs) {
    // Pieces must be those of this beast, so its id is put into the costs. This changes the copy
    // in `next`, not the table.
    if (cost.type == GiftItemType::GodPetPiece) cost.itemId = beast.godpet_id;
  }
  return next;
}

// The result points into the tables, so the caller must not keep it beyond them. An unknown kind
// of item gives null too.
const std::vector<GiftItem>* EquipStarCosts(const GodPetEquip& equip) {
  const ConfigGodPetEquip* kind = ThanThuManager::GetGodPetEquipById(equip.godpet_equip_id);
  return kind ? Find(kind->star_up_config, equip.star + 1) : nullptr;
}
