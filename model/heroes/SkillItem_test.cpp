/*
 * Checks how a skill is read from JSON, how attribute names map to numbers, and what the lines of
 * text say. `Read` parses a string into a fresh record for the first test; the others ask the name
 * lookup directly or fill records by hand. The last test brings its own small text table.
 */
#include "model/heroes/SkillItem.h"

#include <gtest/gtest.h>

#include "engine/text/TextTable.h"

namespace {

SkillItem Read(std::string_view json) {
  SkillItem skill;
  skill.ParseData(JsonNode::Parse(json));
  return skill;
}

TEST(SkillItem, APercentValueIsKeptAsAFraction) {
  // Numbers may come as strings. The `type` inside `parameter` names the attribute and lands in
  // `property`, while `operator` decides the field `type`. With percent, -25 is stored as -25 /
  // 100 = -0.25.
  const SkillItem skill = Read(R"({"team":"2","affect":4,"num_random":2,"num_turn":3,"num_effect":1,"icon":7,
      "parameter":{"calculation":1,"operator":"percent","value":"-25","type":"defense"}})");
  EXPECT_EQ(skill.team, SkillTeam::Other);
  EXPECT_EQ(skill.affect, SkillAffect::Rand);
  EXPECT_EQ(skill.calculation, SkillCal::ChangeInTurn);
  EXPECT_EQ(skill.type, SkillOpe::Bonus);
  EXPECT_EQ(skill.property, SkillAttr::Defense);
  EXPECT_FLOAT_EQ(skill.value, -0.25f);

  // The operator is matched with its case: a capital P falls back to Add, and 25 stays undivided.
  const SkillItem other = Read(R"({"parameter":{"operator":"Percent","value":25,"type":"hp"}})");
  EXPECT_EQ(other.type, SkillOpe::Add);
  EXPECT_FLOAT_EQ(other.value, 25);
  EXPECT_EQ(other.property, SkillAttr::HP);
}

TEST(SkillItem, EveryAttributeHasItsNameInTheData) {
  const std::pair<std::string_view, SkillAttr> table[] = {
      {"hp", SkillAttr::HP},         {"", SkillAttr::HP},          {"Attack", SkillAttr::HP},
      {"attack", SkillAttr::Attack}, {"dodges", SkillAttr::Dodge}, {"haunting", SkillAttr::Mi},
      {"all", SkillAttr::All},
  };
  for (const auto& [name, attribute] : table) EXPECT_EQ(SkillItem::GetAttrType(name), attribute) << name;
}

TEST(SkillItem, TellsWhatItDoes) {
  // The table is static, so it is cleared at the end; these texts would otherwise stay for later
  // tests.
  TextTable::Load("KEY,English\nui_up,More\nui_giam,Less\nui_cong,attack\nui_mau,HP\nui_choang,Stunned for {0}\n");
  const SkillItem stronger{
      .type = SkillOpe::Bonus, .property = SkillAttr::Attack, .value = 1.5f, .num_turn = 2, .valueDiff = 75};
  EXPECT_EQ(stronger.GetEffectInfo(), "More attack 2");
  EXPECT_EQ(stronger.GetEffectInfo2(), "#2 More attack 150% => 75");
  const SkillItem stun{.calculation = SkillCal::Stun, .num_turn = 3};
  EXPECT_EQ(stun.GetEffectInfo2(), "Stunned for 3");
  EXPECT_EQ(SkillItem().GetNameAttrType(), "");
  TextTable::Clear();
}

}  // namespace
