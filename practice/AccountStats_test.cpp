// What the server counts into a hero and a beast, against numbers worked out by hand from the tables.

#include <gtest/gtest.h>

#include "practice/PracticeServer.h"

namespace {

using enum GiftItemType;

// Each test gets a server of its own with one new player, whose team is the hero with template 1.
// The tests change the player's JSON through shared handles, and Gain counts everything anew.
class AccountStatsTest : public testing::Test {
 protected:
  JsonNode Join(int id) {
    JsonNode team = a.user["collection_team"], hero = a.Make(Hero, id);
    team.Add(hero.Set("team_pos", team.Size() + 1));
    return hero;
  }
  JsonNode Wear(int id, int place = 1) {
    JsonNode equip = a.Make(Equip, id).Set("ugroup_id", place);
    used.Add(equip);
    return equip;
  }
  // The gain over the bare template, so the hero has to stay at its first star and level, or their
  // growth would be included.
  double Gain(const char* stat) {
    a.Recount();
    return hero["attribute"][stat].Double() - a.tables.Find(Hero, 1)["attribute"][stat].Double();
  }

  // The order of these members matters: each one is initialized from those above it.
  PracticeServer server;
  Account& a = server.NewPlayer();
  JsonNode used = a.user["user_bag_used"];
  JsonNode hero = Join(1);  // 855 hit points, 263 attack
};

TEST_F(AccountStatsTest, EverythingWornCountsOnce) {
  Wear(201, 2);
  EXPECT_EQ(Gain("attack"), 0) << "another place wears it";
  const int force = a.user["team_force"].Int();
  const JsonNode weapon = Wear(201).Set("level", 5), hat = Wear(101);
  EXPECT_EQ(Gain("attack"), 28);  // 22 and a quarter, rounded up
  // The hat's 90 hit points weigh a fifth in the force, attack its full amount.
  EXPECT_EQ(a.user["team_force"].Int(), force + 28 + 90 / 5);

  JsonNode sockets;
  for (const int pos : {1, 2}) sockets.Add({{"uequip_id", weapon["uequip_id"]}, {"pos", pos}});
  used.Add({{"gems_id", 21}, {"collection_uequip_id", sockets}});
  // One gem entry with two sockets in the same weapon counts 15 for each.
  EXPECT_EQ(Gain("attack"), 28 + 2 * 15);

  // Kept as a handle: the hat that is added to it later lands in the amulet's record.
  JsonNode carriers = JsonNode::NewList().Add(weapon["uequip_id"]);
  used.Add({{"amulets_id", 3}, {"collection_uequip_id", carriers}});
  EXPECT_EQ(Gain("attack"), 58 + 50);
  carriers.Add(hat["uequip_id"]);
  // 6% of 263 is 15.78, and the rounded sum is 16 higher.
  EXPECT_EQ(Gain("attack"), 108 + 16) << "two of a kind: 6%";

  // The JsonNode made here is a second handle to the same list, one that can be changed.
  JsonNode(a.user["collection_accessories"])
      .Add(a.Make(Accessory, 1).Set("uchar_id", hero["uchar_id"]).Set("level", 3));
  EXPECT_EQ(Gain("attack"), 108 + 26 + 32) << "its keepsake, and 6% more for the bond";

  JsonNode(a.user["collection_team"]).Clear();
  JsonNode(a.user["collection_character"]).Add(hero);
  EXPECT_EQ(Gain("attack"), 0) << "on the bench";
}

TEST_F(AccountStatsTest, FriendsAndLegendsCountOnlyWhenComplete) {
  Join(8);
  EXPECT_EQ(Gain("hp"), 0);
  JsonNode(a.user["collection_support"]).Add(a.Make(Hero, 22).Set("star", 5).Set("defense_upgrade", 40));
  // Hero 8 alone didn't complete the bond; hero 22 does, though only as a supporter.
  EXPECT_EQ(Gain("hp"), 86);
  EXPECT_EQ(Gain("defense"), 0);
  a.user.Set("level", 50);
  // The lent tenths wait for the player's level: 40 * 5 * 0.1 = 20.
  EXPECT_EQ(Gain("defense"), 20);

  const JsonNode hidden = Wear(191).Set("star", 3)["attribute"][0];
  EXPECT_GE(hidden["value"].Int(), hidden["value_min"].Int());
  JsonNode(hidden).Set("type", "crit").Set("value", 4);
  // Their own hidden attributes are removed, so the 4 of the first piece is all the crit until a
  // fifth piece completes the set.
  for (const int id : {291, 391, 491}) Wear(id).Set("star", 3).Remove("attribute");
  EXPECT_EQ(Gain("crit"), 4);
  Wear(591).Set("star", 3).Remove("attribute");
  EXPECT_EQ(Gain("crit"), 4 + 5);
}

TEST_F(AccountStatsTest, TheActiveBeastFightsBesideTheTeam) {
  a.Give(GodPetPiece, 12, 5);
  const JsonNode price = JsonNode::Parse(R"([{"type": 18, "id": 0, "number": 10}, {"type": 5, "id": 0, "number": 1}])");
  // Id 0 in the price stands for beast 5. Of its 12 pieces 10 go, and the 2 that are left can't
  // pay a second time.
  EXPECT_TRUE(a.Take(price, 5));
  EXPECT_FALSE(a.Take(price, 5));
  EXPECT_EQ(a.Count(GodPetPiece, 5), 2);

  // The first beast given becomes the active one, so the second must not count in the team's
  // force.
  a.Give(GodPet, 1, 5);
  a.Give(GodPet, 1, 4);
  a.Give(GodPetEquip, 1, 2);
  a.ActiveBeast().Set("star", 2).Set("level", 5);
  JsonNode(a.Beasts(GodPetEquip)[0]).Set("used", 1);
  const JsonNode fighters = a.Fighters(), beast = fighters[1];
  ASSERT_EQ(fighters.Size(), 2u);
  EXPECT_EQ(beast["attribute"]["attack"].Int(), 275 + 4 * 15 + 45);
  EXPECT_TRUE(beast["skills"][0].Has("parameter"));
  EXPECT_EQ(a.user["team_force"].Int(), hero["force"].Int() + beast["force"].Int());
}

TEST_F(AccountStatsTest, EquipmentThatIsGivenAwayLeavesItsGems) {
  JsonNode bag = a.user["user_bag"];
  // Emptied, so that only the weapons made below can be found and counted.
  bag.Clear();
  const auto addWithGem = [&] {
    const JsonNode weapon = a.Make(Equip, 201);
    bag.Add(weapon);
    const JsonNode place = {{"uequip_id", weapon["uequip_id"]}, {"pos", 1}};
    used.Add({{"gems_id", 21}, {"ugems_id", a.NewUid()}, {"collection_uequip_id", ListWith(place)}});
    return weapon["uequip_id"].Int();
  };
  EXPECT_TRUE(a.TakeOne(Equip, addWithGem()));
  EXPECT_EQ(a.Count(Gem, 21), 1);
  addWithGem();
  // By template this time, not by the number of one piece, and the gem has to come back just the
  // same.
  EXPECT_TRUE(a.Take(Equip, 1, 201));
  EXPECT_EQ(a.Count(Gem, 21), 2);
  EXPECT_EQ(a.Count(Equip, 201), 0);
  // A gem's entry disappears with the last item it sat on.
  EXPECT_EQ(used.Size(), 0u);
}

}  // namespace
