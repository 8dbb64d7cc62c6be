/*
 * Reads a skill from its JSON row and keeps what changes in a fight apart from it. Percentages
 * become fractions while reading, so later code need not divide. Reset clears only the running
 * state, and SkillCopy gives a copy without its num_effect.
 */
#include "model/SkillItem.h"

// Stops the build here if SkillItem no longer meets the concept.
static_assert(ICombatItem<SkillItem>);

void SkillItem::ParseData(const JsonNode& data) {
  team = static_cast<SkillTeam>(data["team"].Int());
  affect = static_cast<SkillAffect>(data["affect"].Int());

  const JsonNode& parameter = data["parameter"];
  calculation = static_cast<SkillCal>(parameter["calculation"].Int());
  type = parameter["operator"].Text() == "percent" ? SkillOpe::Bonus : SkillOpe::Add;
  value = parameter["value"].Float();
  // Needs the type from above: 25 with "percent" becomes 0.25, with another operator it stays 25.
  if (type == SkillOpe::Bonus) value /= 100;

  num_turn = data["num_turn"].Int();
  num_random = data["num_random"].Int();
  num_effect = data["num_effect"].Int();
  property = GetAttrType(parameter["type"].Text());
  icon = data["icon"].Int();
}

void SkillItem::Reset() {
  valueDiff = 0;
  isRun = false;
}

SkillItem SkillItem::SkillCopy(const SkillItem& source) {
  SkillItem copy = source;
  copy.num_effect = 0;
  return copy;
}

SkillAttr SkillItem::GetAttrType(std::string_view name) {
  static constexpr std::pair<std::string_view, SkillAttr> names[] = {
      {"attack", SkillAttr::Attack},
      {"defense", SkillAttr::Defense},
      {"hp_regeneration", SkillAttr::Regen},
      {"attack_speed", SkillAttr::Speed},
      {"crit", SkillAttr::Crit},
      {"crit_damage", SkillAttr::CritDam},
      {"enduring", SkillAttr::Ben},
      {"accuracy", SkillAttr::Chuan},
      {"dodges", SkillAttr::Dodge},
      {"armor_penetration", SkillAttr::Pha},
      {"armor", SkillAttr::Do},
      {"haunting", SkillAttr::Mi},
      {"min_damage", SkillAttr::MinDam},
      {"all", SkillAttr::All},
  };
  for (const auto& [known, attribute] : names) {
    if (name == known) return attribute;
  }
  // Names that the list lacks, "hp" among them, end up here.
  return SkillAttr::HP;
}
