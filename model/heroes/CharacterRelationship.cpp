/*
 * Reads bonds from JSON and turns them into text for the player. ParseBonds is the entry for a
 * whole list: it parses each bond and then removes those that ParseData left without members.
 * relDesc builds its text from both lists of a bond, with NameOfSkillAttr naming each stat.
 */
#include "model/heroes/CharacterRelationship.h"

#include "engine/text/TextTable.h"

void RelationshipTeam::ParseData(const JsonNode& node) {
  teamId = node["id"].Int();
  teamType = node["type"].Int();
}

void RelationshipParameter::ParseData(const JsonNode& node) {
  parType = node["type"].Text();
  parValue = node["value"].Int();
  parOperator = node["operator"].Text();
}

void CharacterRelationship::ParseData(const JsonNode& node) {
  relName = node["name"].Text();
  // Leaves both lists unfilled if either is empty, so ParseBonds needs to test only teamList.
  if (node["team"].Size() == 0 || node["parameter"].Size() == 0) return;
  teamList = ParseList<RelationshipTeam>(node["team"]);
  parameterList = ParseList<RelationshipParameter>(node["parameter"]);
}

SharedList<CharacterRelationship> CharacterRelationship::ParseBonds(const JsonNode& list) {
  auto bonds = ParseList<CharacterRelationship>(list);
  std::erase_if(bonds, [](const auto& bond) { return bond.teamList.empty(); });
  return bonds;
}

std::string CharacterRelationship::NameOfSkillAttr(SkillAttr attribute) {
  static constexpr std::string_view keys[] = {"ui_mau", "ui_cong",    "ui_thu", "ui_hoi",   "ui_toc",
                                              "ui_bao", "ui_bao_sat", "ui_ben", "ui_chuan", "ui_ne",
                                              "ui_pha", "ui_do",      "ui_mi"};
  // Attributes count from 1. A value of 0 wraps round to a huge index, so it fails the range test
  // below and gives an empty name, as does 14.
  const size_t index = static_cast<size_t>(attribute) - 1;
  return index < std::size(keys) ? Text(keys[index]) : std::string();
}

bool CharacterRelationship::HasHero(int charId) const {
  return std::ranges::any_of(teamList, [&](const RelationshipTeam& member) {
    // The type matters, since a treasure may carry the same number as a hero.
    return member.teamType == RelationshipTeam::Hero && member.teamId == charId;
  });
}

std::string CharacterRelationship::relDesc() const {
  // When heroes and treasures mix in one bond, the last member decides how the text begins.
  std::string text;
  for (const RelationshipTeam& member : teamList) {
    if (member.teamType == RelationshipTeam::Hero) text = Text("ui_cung_ra_tran") + " ";
    if (member.teamType == RelationshipTeam::Treasure) text = Text("ui_su_dung") + " ";
  }
  for (const RelationshipParameter& parameter : parameterList) {
    // Each part begins with a space of its own, and the opening ends with one, hence two spaces
    // before the first bonus.
    text += fmt::format(" +{}{} {}", parameter.parValue, parameter.parOperator == "percent" ? "%" : "",
                        NameOfSkillAttr(SkillItem::GetAttrType(parameter.parType)));
  }
  return text;
}
