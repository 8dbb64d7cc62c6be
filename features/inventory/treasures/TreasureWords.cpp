/*
 * Builds the texts about a treasure from its own data and the character table, without changing
 * either. TreasureBonds leans on BondGain for each bond it names.
 */
#include "features/inventory/treasures/TreasureWords.h"

#include "core/DisplayTables.h"
#include "engine/text/TextTable.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/AccessoryUtil.h"
#include "model/tables/DataManager.h"

std::string TreasureLevel(int level) { return Text("treasure_level", level); }

std::string TreasureStats(const AccessoryItem& treasure) {
  std::string lines = AccessoryUtil::GetInfoString(treasure);
  if (lines.empty()) return Text("treasure_feeds", Grouped(treasure.ExpAsFood()));
  // Drops the last character, the line end after the final stat. The check for empty must come
  // first, as pop_back on an empty string is undefined.
  lines.pop_back();
  return lines;
}

std::string BondGain(const RelationshipParameter& gives) {
  // A parValue of 12 with the operator "percent" ends in "+12%", with another operator in "+12".
  return fmt::format("{} +{}{}", CharacterRelationship::NameOfSkillAttr(SkillItem::GetAttrType(gives.parType)),
                     Grouped(gives.parValue), gives.parOperator == "percent" ? "%" : "");
}

std::string TreasureBonds(const AccessoryItem& treasure, const BaseCharacter* wearer) {
  std::vector<std::string> heroes;
  for (const CharacterRelationship& bond : treasure.relationships) {
    const RelationshipTeam& member = bond.teamList.front();
    const BaseCharacter* hero = DataManager::Instance().GetCharacterById(member.teamId);
    if (member.teamType != RelationshipTeam::Hero || !hero || bond.parameterList.empty()) continue;
    const std::string gain = BondGain(bond.parameterList.front());
    // Leaves at once, dropping the heroes gathered so far.
    if (wearer && wearer->charID == hero->charID) return Text("treasure_bond_on", hero->name, gain);
    heroes.push_back(Text("treasure_bond_gain", hero->name, gain));
  }
  return heroes.empty() ? std::string() : Text("treasure_bond", fmt::format("{}", fmt::join(heroes, ", ")));
}
