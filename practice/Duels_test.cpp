/*
 * Plays whole fights between two players through the server's requests: create one, hand it in,
 * and look at the ranks, grudges and refusals that follow. The numbers compared with "create" and
 * "create_stealing" are the server's answers, where 1 means that the fight was opened. Time moves
 * only when a test steps the clock, so a fight stays recent for as long as a test needs it.
 */
#include "practice/Duels.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "practice/Calendar.h"
#include "practice/Ladder.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

class DuelsTest : public testing::Test {
 protected:
  DuelsTest() { Clock::UseManual(); }
  // Made here and not with the fixture's members, because the constructor has to make the clock
  // manual first.
  void SetUp() override { server.emplace(); }

  Account& Player(const char* name, int heroLevel) {
    Account& a = server->NewPlayer();
    server->Handle(a, "area.userHandler.editTeamName", {{"team_name", name}});
    server->Handle(a, "area.userHandler.selectionUserCharacter");
    a.user.Set("level", 15);
    for (JsonNode hero : a.user["collection_team"].Items()) hero.Set("level", heroLevel);
    // Comes last, when the level and the team are set. Players enter the ladder behind the 40
    // captains, so the first one made holds rank 41 and the second 42.
    server->Handle(a, "area.pagePKHandler.getPK");
    return a;
  }
  JsonNode Ask(Account& a, const std::string& route, int enemy) {
    return server->Handle(a, "area." + route, {{"uid_enemy", enemy}});
  }
  JsonNode HandIn(Account& a, const std::string& route, const JsonNode& created) {
    return server->Handle(a, "area." + route, {{"ucombat_id", created["usercombat"]["ucombat_id"]}});
  }
  static int Uid(const Account& a) { return a.user["uid"].Int(); }
  int Rank(const Account& a) { return PersonOf(*server, Uid(a))["rank_pk"].Int(); }

  std::optional<PracticeServer> server;
};

TEST(Ladder, OffersTheNearestAtEitherEnd) {
  // The numbers are distances from the own rank. At 20 of 40 they give 14, 17, 18 and 19 above and
  // 21 below. At 40 there is no 41, so the nearest rank not yet offered, 36, takes its place. At 1
  // nobody is above, and 3 to 6 fill up the list after 2.
  const JsonNode rules = JsonNode::Parse(R"({"above": [6, 3, 2, 1], "below": [1]})");
  const struct {
    int size, rank;
    std::vector<int> offered;
  } cases[] = {{40, 20, {14, 17, 18, 19, 20, 21}},
               {40, 40, {34, 36, 37, 38, 39, 40}},
               {40, 1, {1, 2, 3, 4, 5, 6}},
               {2, 2, {1, 2}},
               {1, 1, {1}}};
  for (const auto& [size, rank, offered] : cases) {
    Ladder ladder(JsonNode::NewObject(), {}, rules);
    for (int uid = 1; uid <= size; ++uid) ladder.Join(uid);
    EXPECT_EQ(ladder.Around(rank), offered);
  }
}

TEST_F(DuelsTest, TwoPlayersTakeEachOthersRank) {
  constexpr const char *kCreate = "pagePKHandler.createAutoPlayCombatPK",
                       *kEnd = "pagePKHandler.finishedAutoPlayCombatPK";
  Account &ann = Player("Ann", 10), &bob = Player("Bob", 40);
  EXPECT_EQ(Ask(bob, kCreate, 9001)["create"].Int(), 3) << "out of reach";
  const JsonNode fight = Ask(bob, kCreate, Uid(ann));
  EXPECT_EQ(Ask(ann, kCreate, Uid(bob))["create"].Int(), 4) << "he is fighting";
  // Handed in twice, but the ranks change once. A second exchange would put Bob back at 42.
  for (int repeat = 0; repeat < 2; ++repeat) HandIn(bob, kEnd, fight);
  EXPECT_EQ(std::pair(Rank(bob), Rank(ann)), std::pair(41, 42));
  EXPECT_TRUE(IsFoe(ann, Uid(bob)));

  HandIn(bob, kEnd, Ask(bob, kCreate, Uid(ann)));
  EXPECT_EQ(Rank(bob), 41) << "beating somebody below changes nothing";
  // Now Ann's team is the stronger one and can win the rank back.
  for (JsonNode hero : ann.user["collection_team"].Items()) hero.Set("level", 80);
  HandIn(ann, kEnd, Ask(ann, kCreate, Uid(bob)));
  EXPECT_EQ(std::pair(Rank(bob), Rank(ann)), std::pair(42, 41));
}

TEST_F(DuelsTest, WhoeverIsBeingFoughtIsBusyForOthers) {
  Account &ann = Player("Ann", 40), &bob = Player("Bob", 40);
  struct Floor {
    int (*ready)(Account&);
    std::string create, finish, show;
    // What "create" answers when the opponent's rank is no longer the one shown, and when the
    // opponent is in another's fight.
    int changed, busy;
  };
  const std::string pk = "area.pagePKHandler.", season = "arenaleague.arenaleagueHandler.";
  for (const Floor& floor :
       {Floor{ReadyArena, pk + "createAutoPlayCombatPK", pk + "finishedAutoPlayCombatPK", pk + "getPK", 3, 4},
        {ReadySeason, season + "createCombat", season + "finishCombat", season + "getArenaLeagueInfo", 6, 7}}) {
    SCOPED_TRACE(floor.create);
    const int rival = floor.ready(ann);
    // Only lets Bob in. Both go for Ann's rival, so his own is not needed.
    floor.ready(bob);
    // Both have to see the rival's rank before either fights, since a later change is measured
    // against what was shown.
    for (Account* player : {&ann, &bob}) server->Handle(*player, floor.show);
    const JsonNode wish = {{"uid_enemy", rival}, {"server_enemy", PersonOf(*server, rival)["server"]}};
    const auto create = [&](Account& a) { return server->Handle(a, floor.create, wish); };

    const JsonNode fight = create(ann);
    ASSERT_EQ(fight["create"].Int(), 1);
    EXPECT_EQ(create(bob)["create"].Int(), floor.busy);
    server->Handle(ann, floor.finish, {{"ucombat_id", fight["usercombat"]["ucombat_id"]}});
    EXPECT_EQ(create(bob)["create"].Int(), floor.changed) << "he would not get the rank that he was told";
    // Shows Bob the new ranks, after which the same wish is accepted.
    server->Handle(bob, floor.show);
    EXPECT_EQ(create(bob)["create"].Int(), 1);
    // Bob's fight is still open, but an hour is longer than it may keep the rival busy.
    Clock::Step(kHour);
    server->Handle(ann, floor.show);
    EXPECT_EQ(create(ann)["create"].Int(), 1) << "his fight was never handed in";
  }
}

TEST_F(DuelsTest, CaptainsTakeBackARankThatIsLeftAlone) {
  Account& ann = Player("Ann", 10);
  // Puts Ann straight at rank 1, which a request would refuse as out of reach. The captains then
  // take one rank a day: 1 + 7 = 8.
  ArenaLadder(*server).Win(Uid(ann), 9001);
  Clock::Step(7 * kDay);
  CatchUp(*server);
  EXPECT_EQ(Rank(ann), 8);
  EXPECT_TRUE(IsFoe(ann, 9002));
}

TEST_F(DuelsTest, OnlyTargetsAreRobbedAndOnlyWrongsAvenged) {
  const std::string rob = "pageStealingEventHandler.createAutoCombatStealing", avenge = rob + "Enemy";
  Account &ann = Player("Ann", 10), &bob = Player("Bob", 40);
  const auto result = [&](Account& a, const std::string& route, Account& target) {
    return Ask(a, route, Uid(target))["create_stealing"].Int();
  };
  // Bob has not opened the event yet, so Ann is none of his targets, and Ann has no wrong to
  // avenge.
  EXPECT_EQ(result(bob, rob, ann), 4);
  EXPECT_EQ(result(ann, avenge, bob), 4);
  // Gives Bob his targets. Once he has robbed Ann she can't be robbed by him again, but may take
  // revenge.
  server->Handle(bob, "area.pageStealingEventHandler.getStealingEvent");
  HandIn(bob, "pageStealingEventHandler.finishAutoCombatStealing", Ask(bob, rob, Uid(ann)));
  EXPECT_EQ(result(bob, rob, ann), 3);
  EXPECT_EQ(result(ann, avenge, bob), 1);
  // Revenge counts against the same daily number as robbery, and ten use it up.
  ann.Today("robbery").Set("count", 10);
  EXPECT_EQ(result(ann, avenge, bob), 2);
}

}  // namespace
