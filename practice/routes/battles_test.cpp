// Battles of the story as the game fights them, created and judged by the practice server.

#include <gtest/gtest.h>

#include "combat/rules/BossBattle.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "core/PerPlayer.h"
#include "engine/Clock.h"
#include "model/tables/DataManager.h"
#include "practice/PracticeServer.h"

namespace {

// Takes fights from creation to reward against a practice server in the same process. Create asks
// for a story battle, Fight plays it with the combat rules and returns the body a client would
// send, Finish hands that body in, and Gate reads back what the map then shows. Some tests alter
// the body between Fight and Finish to see how the server judges it. Server and player are made
// anew for each test, so stars and used turns don't carry over.
class BattlesTest : public testing::Test {
 protected:
  BattlesTest() {
    Clock::UseManual();
    EXPECT_TRUE(DataManager::Instance().ReadResourceDataDB());
    server.Handle(captain, "area.userHandler.selectionUserCharacter");
  }
  ~BattlesTest() override { PlayerSession::End(); }

  JsonNode Create(int point, int gate) {
    return server.Handle(captain, "area.mapHandler.createCombatByMap",
                         {{"map_id", 1}, {"point_id", point}, {"gate_id", gate}});
  }
  // Plays by itself, and gives what the client would send.
  static JsonNode Fight(const JsonNode& created) {
    auto match = std::make_shared<MatchItem>();
    match->combat_type = 1;
    match->ParseData(created["usercombat"]);
    RecModel record;
    record.SetMatch(match);
    EmptyStage stage;
    Battle battle(record, stage, 5);
    EXPECT_TRUE(stage.Play(battle));
    EXPECT_TRUE(battle.IsWon());
    // Written out as text and parsed again, so the server gets what a client would send rather
    // than objects of the battle.
    return JsonNode::Parse(battle.FinishBody().WriteForServer());
  }
  JsonNode Finish(const JsonNode& body) { return server.Handle(captain, "area.mapHandler.finishedCombatByMap", body); }
  JsonNode Gate(int gate) {
    return server.Handle(
        captain, "area.mapHandler.getAllMap")["collection_map"][0]["collection_point"][0]["collection_gate"][gate - 1];
  }

  // Must stay above `captain`: members are initialised in this order, and NewPlayer needs a
  // finished server.
  PracticeServer server;
  Account& captain = server.NewPlayer();
};

TEST_F(BattlesTest, AVictoryBringsStarsExperienceAndTheNextGate) {
  EXPECT_EQ(Create(1, 2)["create_map"].Int(), 4) << "the way there isn't open";
  // Read before the creation, because the hearts are taken when a battle is created and not when
  // it ends.
  const int hearts = captain.Count(GiftItemType::Heart), silver = captain.Count(GiftItemType::Silver),
            plays = Gate(1)["num_play_daily"].Int();
  const JsonNode created = Create(1, 1);
  ASSERT_EQ(created["create_map"].Int(), 1);
  EXPECT_EQ(captain.Count(GiftItemType::Heart), hearts - Gate(1)["num_heart"].Int());

  const JsonNode record = Fight(created), reply = Finish(record);
  EXPECT_EQ(reply["star"].Int(), 3);
  EXPECT_GT(reply["add_exp"].Int(), 0);
  EXPECT_GT(captain.Count(GiftItemType::Silver), silver);
  EXPECT_EQ(Gate(1)["star"].Int(), 3);
  EXPECT_EQ(Gate(1)["num_play_daily"].Int(), plays - 1);
  EXPECT_EQ(Create(1, 2)["create_map"].Int(), 1);

  const int after = captain.Count(GiftItemType::Silver);
  EXPECT_EQ(Finish(record)["star"].Int(), 3) << "sent again after a dropped line";
  EXPECT_EQ(captain.Count(GiftItemType::Silver), after);
}

TEST_F(BattlesTest, EachOfTheFallenCostsAStar) {
  // From three stars, 1 fallen leaves 2 and 2 leave 1. With 4 the sum is 3 - 4 = -1, which is
  // raised to 1 as long as somebody stands.
  for (const auto& [fallen, stars] : {std::pair(1, 2), {2, 1}, {4, 1}}) {
    const JsonNode record = Fight(Create(1, 1)), wave = record["collection_data_play"][0];
    // The temporary JsonNode shares its data with `record`, so removing through it changes what
    // Finish sends.
    for (int i = 0; i < fallen; ++i) JsonNode(wave[wave.Size() - 1]["te1"]).Remove(size_t{0});
    EXPECT_EQ(Finish(record)["star"].Int(), stars);
  }
  EXPECT_EQ(Gate(1)["star"].Int(), 2) << "the best counts";
}

TEST_F(BattlesTest, AGuildBossKeepsItsWoundsAndAllowsSoManyFightsADay) {
  const auto create = [&] {
    return server.Handle(captain, "area.pageUserGuildManagerHandler.createCombatByBossGuild", {{"boss_id", 511}});
  };
  EXPECT_EQ(create()["create_ok"].Int(), 5) << "in no guild";
  captain.Part("guild").Set("uguild_id", 1);

  auto match = std::make_shared<BossMatchItem>();
  match->combat_type = 4;
  match->ParseData(create()["usercombat"]);
  RecModel record;
  record.SetMatch(match);
  EmptyStage stage;
  BossBattle battle(record, stage, 5);
  // The result isn't checked, since wounds count even when the boss survives.
  stage.Play(battle);
  ASSERT_GT(battle.TotalDamage(), 0);
  const JsonNode body = JsonNode::Parse(battle.FinishBody().WriteForServer());
  // The body is handed in twice. Both replies must agree, and the health checked below shows a
  // single loss.
  for (int i = 0; i < 2; ++i) EXPECT_EQ(server.Handle(captain, battle.FinishRoute(), body)["correct"].Int(), 1);

  // This is the second fight granted, after the one played above. The next line gets the third,
  // and the fourth is refused with 3.
  EXPECT_EQ(create()["usercombat"]["combat_info"]["bossguild"]["hp"].Int(), match->bossHp - battle.TotalDamage());
  EXPECT_EQ(create()["create_ok"].Int(), 1);
  EXPECT_EQ(create()["create_ok"].Int(), 3);
}

TEST_F(BattlesTest, ARecordThatShowsNoVictoryBringsNothing) {
  const int silver = captain.Count(GiftItemType::Silver);
  JsonNode record = Fight(Create(1, 1));
  const JsonNode wave = record["collection_data_play"][0];
  // One enemy with 10 health is put back into the closing entry, and a single one left in "te2" is
  // enough for no stars.
  JsonNode(wave[wave.Size() - 1]).Set("te2", JsonNode::ListOf(std::vector{JsonNode{{"in", 0}, {"hp", 10}}}));
  EXPECT_EQ(Finish(record)["star"].Int(), 0);
  EXPECT_EQ(Finish({{"ucombat_id", "other"}})["code"].Int(), 500);
  EXPECT_EQ(captain.Count(GiftItemType::Silver), silver);
  EXPECT_EQ(Gate(1)["star"].Int(), 0);
}

}  // namespace
