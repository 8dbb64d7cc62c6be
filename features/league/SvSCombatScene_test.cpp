/*
 * Watches the league as a player would: it joins at a chosen distance from the first match, lets
 * time run or leap, and reads what the screen shows. The cases cover a whole day, late arrival, a
 * sleeping device, damaged records and refused requests. Several of them join more than once, and
 * Clear() or a way back to EmptyScene stands between two joins, so that each starts from a fresh
 * scene.
 */
#include "combat/managers/StageTest.h"
#include "combat/rules/Replay.h"
#include "combat/rules/TestMatch.h"
#include "engine/Clock.h"
#include "engine/text/TextTable.h"
#include "features/league/SvSCombatManager.h"

namespace {

class SvSCombatSceneTest : public StageTest {
 protected:
  // A negative number puts the start of the first match in the past: -3 joins three seconds after
  // it. The two seconds that run here count as well, so a test that goes on after Join(-3) is
  // about five seconds into the match.
  void Join(int secondsToTheFirstMatch) {
    Console(fmt::format("fight all league {}", secondsToTheFirstMatch));
    Run(2);
  }
  Replay* Playing() { return Screens().GetRoot("SvSCombatScene")->GetBelow<SvSCombatManager>()->GetReplay(); }
};

TEST_F(SvSCombatSceneTest, AWholeDayIsWaitedForWatchedAndSummedUp) {
  Join(30);
  for (int match = 0; match < 3; ++match) {
    SCOPED_TRACE(match);
    ASSERT_TRUE(RunUntil([&] { return IsShown("waitUI"); }));
    ASSERT_TRUE(RunUntil([&] { return !IsShown("waitUI"); }));
    Run(0.2);
    EXPECT_EQ(Read("turnLb"), "98");
    Tap("speedBtn");
    // Only the first two matches are checked for their table of damage; after the third the test
    // goes on to the summary of the day.
    if (match < 2) {
      ASSERT_TRUE(RunUntil([&] { return IsShown("SvSTotalRow") && IsShown("topWinSprite"); }));
    }
  }
  ASSERT_TRUE(WaitFor("SvSFinishCombatScene"));
  EXPECT_FALSE(Screens().IsSceneInAnyStack("SvSCombatScene"));
  // Each of the three matches has one winner, so the wins of both servers must add up to three,
  // whoever won.
  EXPECT_EQ(std::stoi(Read("left/winLb")) + std::stoi(Read("right/winLb")), 3);
}

TEST_F(SvSCombatSceneTest, WhoComesLateSeesWhatIsLeft) {
  Join(-340);  // in the second match
  ASSERT_TRUE(Playing());
  EXPECT_LT(std::stoi(Read("turnLb")), 92);
  EXPECT_FALSE(Playing()->isOver);
  Tap("BackBtn");
  EXPECT_EQ(Top(), "EmptyScene");

  Join(-290);  // after its last blow
  EXPECT_TRUE(IsShown("finishMatchUI"));
  Run(6);
  EXPECT_NE(Read("leftTotal"), "0") << "the blows that were missed count too";
  Clear();

  Join(-1000);
  EXPECT_TRUE(WaitFor("SvSFinishCombatScene"));
}

TEST_F(SvSCombatSceneTest, WhoWakesUpSeesThePresent) {
  constexpr int kAsleep = 30;
  Join(-3);
  const int before = std::stoi(Read("turnLb"));
  Clock::Step(kAsleep);
  Clock::BeginFrame();  // game time doesn't run meanwhile
  Run(2);
  const int after = std::stoi(Read("turnLb"));
  // The turn label counts down, so a replay that had stood still during the sleep would show
  // nearly the same number as before.
  EXPECT_LT(after, before - 4);
  Clear();
  // This join reaches the same moment without a sleep: 3 + 30 + 2 = 35 seconds after the start,
  // and both ways include the two seconds of Join. The labels may differ by one turn at most.
  Join(-3 - kAsleep - 2);
  EXPECT_NEAR(std::stoi(Read("turnLb")), after, 1);
  Clear();

  Join(-3);
  Clock::Step(290);
  Clock::BeginFrame();
  EXPECT_TRUE(RunUntil([&] { return IsShown("finishMatchUI"); }, 3)) << "the match is over by now";
}

TEST_F(SvSCombatSceneTest, AnAnnouncedMoveDoesNotBeginOnTheEmptyStageAfterASleep) {
  // The sleep starts at several points within a second, since what the stage is doing at that
  // instant decides what the wake-up interrupts.
  for (const double moment : {0.1, 0.3, 0.5, 0.7, 0.9}) {
    Join(-3);
    Run(moment);
    Console("trick late serversleague.leagueHandler.getMatchCombat 1 5");
    Clock::Step(30);
    Clock::BeginFrame();
    Run(8);
    EXPECT_TRUE(Playing());
    Clear();
  }
}

TEST_F(SvSCombatSceneTest, BadRecordsEndWithTheirResultOrAreOfferedAgain) {
  const JsonNode crew = test::FullTeam(3000, 400);
  for (const std::string_view record : kBadRecords) {
    // Both teams are sound and equal, so that only data_play can upset the replay.
    const JsonNode fought = {{"team_ally", crew}, {"team_enemy", crew}, {"data_play", JsonNode::Parse(record)}};
    const JsonNode reply = {{"code", 200},
                            {"get_combat", 1},
                            {"usercombat", {{"collection_match", JsonNode::ListOf(std::vector{fought})}}}};
    practice->server.mischief.Plan(
        {.kind = Mischief::Kind::Refuse, .on = "serversleague.leagueHandler.getMatchCombat", .refusal = reply.Write()});
    Join(-3);
    // An empty list is turned down by SvSMakeCombatController before any replay starts, hence the
    // offer to try again. The other records do start and must still reach their result.
    EXPECT_TRUE(RunUntil([&] { return IsShown(record == "[]" ? "acceptBtn" : "finishMatchUI"); }, 20)) << record;
    Clear();
  }
}

TEST_F(SvSCombatSceneTest, WhatCannotBeFetchedIsOfferedAgain) {
  Console("trick refuse serversleague.leagueHandler.getMatchCombat");
  Join(-10);
  Tap("acceptBtn");
  Run();
  EXPECT_TRUE(Playing());
  Clear();

  Console("trick refuse serversleague.leagueHandler.getFinalResult");
  Join(-1000);
  EXPECT_TRUE(IsShown("=" + Text("msg_chua_lay_duoc_tong_ket")));
  Tap("cancelBtn");
  EXPECT_EQ(Top(), "EmptyScene");
}

}  // namespace
