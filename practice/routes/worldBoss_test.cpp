/*
 * Plays the world boss against a PracticeServer under a manual clock. The fixture gives one player
 * a team name and a chosen character, and its helpers send the boss requests in that player's
 * name. One test fights through six bosses and looks at the ranking after each; the other follows
 * the player's gold through paid, refused and late fights.
 */
#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "practice/Calendar.h"
#include "practice/Console.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

class WorldBossRoutesTest : public testing::Test {
 protected:
  WorldBossRoutesTest() {
    server.Handle(ann, "area.userHandler.editTeamName", {{"team_name", "Ann"}});
    server.Handle(ann, "area.userHandler.selectionUserCharacter");
  }
  JsonNode Ask(const std::string& route, const JsonNode& body = {}) {
    return server.Handle(ann, "globalboss.bossHandler." + route, body);
  }
  JsonNode Boss() { return Ask("getInfo")["global_boss"]["info"]["boss"]; }
  // Asks for the boss anew each time, so the id is right after a jump to the next one. With type 1
  // the player offers gold, with type 0 not.
  int Create(int type) {
    return Ask("createCombatGlobalBoss", {{"boss_id", Boss()["id"]}, {"type", type}})["create"].Int();
  }

  // Stands before server because members are set up in the order of their declaration: the clock
  // has to be manual before the server is built.
  const bool isTimeStill = (Clock::UseManual(), true);
  PracticeServer server;
  Account& ann = server.NewPlayer();
};

TEST_F(WorldBossRoutesTest, CaptainsMostlyFellItLateAndADiligentMiddlingPlayerReachesTheTopTen) {
  const std::vector<Rival> captains = CaptainLevels(server, UtcSeconds());
  const int level = captains[captains.size() / 2].level;
  for (int place = 1; place <= 5; ++place) RunCommand(server, fmt::format("hero Ann {} {} 3", place, level));

  int felled = 0, inTopTen = 0;
  for (int hour = 0; hour < 6; ++hour) {
    RunCommand(server, "jump boss");
    const Turn turn = TurnOf(server, "boss");
    // A round takes 30 + 120 = 150 s. The first answer other than 1 ends the loop, without moving
    // the clock.
    while (Create(0) == 1) {
      const JsonNode commands = ann.Part("battle")["open"]["commands"];
      EXPECT_LE(commands.Size(), 40u) << "nobody watches that to the end";
      Clock::Step(30);
      Ask("finishCombatGlobalBoss");
      Clock::Step(120);
    }
    EXPECT_GE(UtcSeconds() - turn.start, 38 * kMinute) << "the next one is never far away";
    const JsonNode own = Ask("getTopGlobalBoss")["user_rank"];
    // The comparison counts as 1 or 0, so felled is the number of bosses at zero health.
    felled += Boss()["curr_hp"].Int() == 0;
    inTopTen += own["rank"].Int() <= 10;
    fmt::print("level {}: rank {} with {} of {}, {} points so far\n", level, own["rank"].Int(), own["damage"].Int(),
               Boss()["attribute"]["hp"].Int(), ann.Part("world_boss")["boss_point"].Int());
  }
  EXPECT_GE(felled, 4);
  EXPECT_GE(inTopTen, 4);
}

TEST_F(WorldBossRoutesTest, GoldIsTakenOnlyForAFightThatTakesPlaceBeforeTheWaitIsOver) {
  ann.user.Set("coin", 30);
  const JsonNode free = Ask("createCombatGlobalBoss", {{"boss_id", Boss()["id"]}, {"type", 1}});
  EXPECT_EQ(free["create"].Int(), 1) << "though the game offered to pay";
  EXPECT_EQ(RowWith(free["subtract"], "type", static_cast<int>(GiftItemType::Gold))["number"].Int(), 30)
      << "or the game takes the price off by itself";
  EXPECT_EQ(Create(0), 6);
  EXPECT_EQ(ann.Count(GiftItemType::Gold), 30);
  // The first fight was free and left 30. This one takes 20, and the 10 that remain don't pay for
  // the next, which is answered with 5 and takes nothing.
  EXPECT_EQ(Create(1), 1);
  EXPECT_EQ(Create(1), 5);
  EXPECT_EQ(ann.Count(GiftItemType::Gold), 10);

  ann.user.Set("coin", 30);
  // So much health that the refusal below comes from the time, not from a felled boss.
  server.Part("world_boss").Set("hp", 1'000'000'000);
  RunCommand(server, "jump boss end -5");
  EXPECT_EQ(Create(0), 1);
  Clock::Step(5);
  EXPECT_EQ(Create(1), 4);
  EXPECT_EQ(ann.Count(GiftItemType::Gold), 30);
}

}  // namespace
