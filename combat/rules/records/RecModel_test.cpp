/*
 * Pins the record's JSON in both directions. One test writes commands built by hand and compares
 * the whole text, so the order of members and the left-out ones count too. The other reads
 * commands in the server's form and checks shifted places, dropped entries and refused commands.
 */
#include "combat/rules/records/RecModel.h"

#include <gtest/gtest.h>

namespace {

TEST(Record, IsWrittenAsTheServerReadsIt) {
  auto attack = std::make_shared<AttackCmd>();
  attack->turn = 3;
  attack->teamIndex = 1;
  attack->slotIndex = 2;
  attack->hits = {{.damage = 100}, {.damage = 240, .type = Hit::First, .crit = true, .rdamage = 12, .fatal = true}};
  // This overload keeps the count, so one entry with "co" 3 is expected, not three entries of one.
  attack->hits[0].AddDropItem({.type = DropItemType::Food, .count = 3});
  auto skill = std::make_shared<SkillCmd>();
  // skillIndex stays 0, so the text has no "si".
  skill->teamIndex = 2;
  skill->hitList = {{4, {{.dodge = true}}}};
  skill->effectRan = {{1, {{.teamIndex = 2, .targetIndex = 5}}}};
  auto info = std::make_shared<InfoCmd>();
  info->team1 = {{.slotIndex = 1, .hp = 900, .no = 0.25f, .stun = true}};
  // These cover the rounding of mana: 0.35 gives "0.4", 0.04 gives "0.0", and 1 still gets its
  // digit, "1.0". The repeated place 0 shows that writing doesn't merge entries.
  info->team2 = {{.no = 0.35f}, {.slotIndex = 5, .no = 0.04f, .slient = true}, {.no = 1}};

  RecModel record;
  record.BeginRound();
  record.Rec(attack);
  record.Rec(skill);
  EXPECT_FALSE(record.LastActionIsInfo());
  // The new round puts the state into a second inner list.
  record.BeginRound();
  record.Rec(info);
  EXPECT_TRUE(record.LastActionIsInfo());
  EXPECT_EQ(
      record.GetData().WriteForServer(),
      R"([[{"name":"AT","tu":"3","te":"1","in":"2","ta":"0","hi":[)"
      R"({"da":"100","dr":[{"ty":"1","co":"3","ta":"1","pa":"1"}]},{"da":"240","rd":"12","ty":"1","cr":"true","fa":"true"}]},)"
      R"({"name":"SK","tu":"0","te":"2","in":"0","ta":"0","hi":[{"ta":"4","hi":[{"da":"0","do":"true"}]}],)"
      R"("ef":[{"in":"1","ta":[{"te":"2","ta":"5"}]}]}],)"
      R"([{"name":"IN","tu":"0","te2":[{"in":"1","hp":"900","no":"0.3","st":"true"}],)"
      R"("te1":[{"in":"0","hp":"0","no":"0.4"},{"in":"5","hp":"0","no":"0.0","sl":"true"},{"in":"0","hp":"0","no":"1.0"}]}]])");
}

TEST(Record, OfTheServerCountsPlacesFromOne) {
  const auto read = [](std::string_view json) { return RecModel::GrabCmd(JsonNode::Parse(json)); };
  // One place comes as a number and the other as text; both are read.
  const auto attack =
      std::dynamic_pointer_cast<AttackCmd>(read(R"({"name":"AT","in":3,"ta":"1","hi":[{"da":"5","cr":true,"ty":1}]})"));
  ASSERT_TRUE(attack);
  EXPECT_EQ(attack->slotIndex, 2);
  EXPECT_EQ(attack->targetIndex, 0);
  EXPECT_TRUE(attack->hits.at(0).crit);

  const auto skill = std::dynamic_pointer_cast<SkillCmd>(read(
      R"({"name":"SK","in":1,"ta":1,"si":2,"hi":[{"ta":7,"hi":[]},{"ta":6,"hi":[{"da":1}]}],"ef":[{"in":0,"ta":[{"te":2,"ta":0},{"te":2,"ta":1}]}]})"));
  ASSERT_TRUE(skill);
  EXPECT_EQ(skill->skillIndex, 1);
  // Target 7 becomes 6, just outside the team, and is dropped; target 6 becomes 5, the last place.
  ASSERT_EQ(skill->hitList.size(), 1u);
  EXPECT_EQ(skill->hitList[0].first, 5);
  // Of the effect's two targets, 0 becomes -1 and goes, while 1 becomes 0 and stays.
  EXPECT_EQ(skill->effectRan->at(0).second.size(), 1u);

  EXPECT_FALSE(read(R"({"name":"XX"})"));
  EXPECT_FALSE(read(R"({"name":"AT","in":7,"ta":1})"));
  // A missing target reads as 0, so it becomes -1 and the attack is refused.
  EXPECT_FALSE(read(R"({"name":"AT","in":1})"));
}

}  // namespace
