/*
 * Checks how a skill row is read, from enum numbers and numbers written as text to the scaling of
 * percentages.
 */
#include "model/SkillItem.h"

#include <gtest/gtest.h>

namespace {

SkillItem Read(std::string_view json) {
  SkillItem skill;
  skill.ParseData(JsonNode::Parse(json));
  return skill;
}

TEST(SkillItem, APercentValueIsKeptAsAFraction) {
  const SkillItem skill = Read(R"({"team":"2","affect":4,"num_random":2,"num_turn":3,"num_effect":1,"icon":7,
      "parameter":{"calculation":1,"operator":"percent","value":"-25","type":"defense"}})");
  EXPECT_EQ(skill.team, SkillTeam::Other);
  EXPECT_EQ(skill.affect, SkillAffect::Rand);
  EXPECT_EQ(skill.calculation, SkillCal::ChangeInTurn);
  EXPECT_EQ(skill.type, SkillOpe::Bonus);
  EXPECT_EQ(skill.property, SkillAttr::Defense);
  EXPECT_FLOAT_EQ(skill.value, -0.25f);

  // The operator is compared with its case, so "Percent" counts as a plain addition and 25 is not
  // divided. "hp" gets its attribute by the fallback.
  const SkillItem other = Read(R"({"parameter":{"operator":"Percent","value":25,"type":"hp"}})");
  EXPECT_EQ(other.type, SkillOpe::Add);
  EXPECT_FLOAT_EQ(other.value, 25);
  EXPECT_EQ(other.property, SkillAttr::HP);
}

}  // namespace
