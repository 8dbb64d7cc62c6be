// Is the world as generous and as steep as it should be? A player comes twice a day and fights until the hearts are
// gone (tests/sailor/Sailor.h): for a week in the story alone, and for a month everywhere. Does the world last? The
// same player stays away for half a year, comes by for a whole one, and is followed by another.

#include <gtest/gtest.h>

#include "core/PerPlayer.h"
#include "engine/Clock.h"
#include "model/heroes/HeroWorth.h"
#include "model/story/GateMission.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Gates.h"
#include "practice/Guilds.h"
#include "practice/Ladder.h"
#include "practice/People.h"
#include "tests/sailor/Sailor.h"

namespace {

using enum GiftItemType;
using enum Sailor::Habit;

// The unit of the bounds below. Six maps make 108 gates after a week, while half a map up to two
// maps means 9 to 35 gates.
constexpr int kGatesOfMap = 18;

class FirstWeekTest : public testing::Test {
 protected:
  // Members are built before this body runs, so the tables are read once the server exists, but
  // before a derived class builds its sailor. ASSERT can't be used here, as it returns from the
  // function, which a constructor doesn't allow.
  FirstWeekTest() { EXPECT_TRUE(DataManager::Instance().ReadResourceDataDB()); }
  ~FirstWeekTest() override { PlayerSession::End(); }

  void PlayDay(Sailor& s, int day) {
    for (int visit = 0; visit < 2; ++visit) {
      s.Visit();
      Clock::Step(12 * kHour);
    }
    Tell(s, day);
    fmt::print("\n");
  }

  static void Tell(const Sailor& s, int day) {
    s.a.Recount();
    const JsonNode& last = s.a.user["collection_team"][4];
    fmt::print("day {:2}  gates {:3}  level {:2}  heroes {:2} {}*  force {:6}  silver {:7}  food {:7}", day, s.won,
               s.a.Level(), last["level"].Int(), last["star"].Int(), s.a.user["team_force"].Int(), s.a.Count(Silver),
               s.a.Count(Food));
  }

  // The story is made for this course. Who does nothing else stays a little behind it, and who does all a little ahead.
  // Luck moves both by less than a tenth, as worlds of other seeds show.
  static void ExpectOnCourse(const Sailor& s, int day) {
    struct Mark {
      int day, gates, level, force;
    };
    // The share moves the expected value, but the margin is 17% of the mark itself. With 140 gates
    // on day 7, a sailor who does everything is expected at 154 and passes with 131 to 177. One
    // who follows advice is expected at 126 and passes with 103 to 149. Days without a mark aren't
    // checked.
    const double share = s.habit == DoesEverything ? 1.1 : 0.9, luck = 0.17;
    for (const Mark& mark : {Mark{1, 86, 26, 25'111}, {3, 115, 37, 31'541}, {7, 140, 53, 40'377}}) {
      if (mark.day != day) continue;
      EXPECT_NEAR(s.won, mark.gates * share, mark.gates * luck) << "day " << day;
      EXPECT_NEAR(s.a.Level(), mark.level * share, mark.level * luck) << "day " << day;
      EXPECT_NEAR(s.a.user["team_force"].Int(), mark.force * share, mark.force * luck) << "day " << day;
    }
  }

  // Has to stay above the server. Members are built in the order of their declaration, so the
  // clock is already set by hand when the server is made.
  const bool isTimeStill = (Clock::UseManual(), true);
  PracticeServer server{{.guides = true}};
};

TEST_F(FirstWeekTest, WhoFollowsTheAdviceIsNeverStuckForTwoDays) {
  Sailor s(server, FollowsAdvice);
  std::vector<int> byDay = {0};
  for (int day = 1; day <= 7; ++day) {
    PlayDay(s, day);
    ExpectOnCourse(s, day);
    byDay.push_back(s.won);
    // Compares with two days ago, so a single day without a new gate passes if the day before
    // brought one. The leading 0 in the list stands for day 0, which is what days 1 and 2 are
    // measured against.
    EXPECT_GT(s.won, byDay[std::max(0, day - 2)]) << "day " << day;
  }
  EXPECT_LE(s.defeats[0] + s.defeats[1], 1) << "the first hour is too hard";
  EXPECT_GE(s.won, 6 * kGatesOfMap);
  EXPECT_LT(s.won, std::ssize(s.gates)) << "nothing is left for the second week";
  EXPECT_GE(s.a.user["collection_team"][4]["level"].Int(), s.a.Level() - 6) << "heroes starve";
}

TEST_F(FirstWeekTest, WhoNeverImprovesGetsStuckEarly) {
  Sailor s(server, OnlyFights);
  for (int day = 1; day <= 3; ++day) PlayDay(s, day);
  EXPECT_GE(s.won, kGatesOfMap / 2);
  EXPECT_LT(s.won, 2 * kGatesOfMap);
}

class FirstMonthTest : public FirstWeekTest {
 protected:
  // At noon and in the evening, when the feasts are served.
  void PlayDay() {
    for (const int hours : {7, 15}) {
      // The wait is measured from the present moment to a fixed hour of the day, so the time a
      // visit takes doesn't push the next one back. The day must be less than seven hours old at
      // the call, or the first difference is negative.
      s.Wait(static_cast<int>(TurnOf(server, "day").start + hours * kHour - UtcSeconds()));
      s.Visit();
    }
    a.Recount();
  }

  void ExpectRivalsAhead() {
    const int force = a.user["team_force"].Int();
    // If nobody is stronger, next stays at INT_MAX and the check against 1.3 times the own force
    // fails, as intended. With a force of 40,000, some captain must stand above 40,000 and below
    // 52,000. Equal force doesn't count as ahead.
    int next = INT_MAX, above = 0, highestLevel = 0;
    for (const Rival& captain : CaptainLevels(server, UtcSeconds())) {
      const int theirs = PersonOf(server, captain.uid)["team_force"].Int();
      highestLevel = std::max(highestLevel, captain.level);
      if (theirs <= force) continue;
      next = std::min(next, theirs);
      ++above;
    }
    fmt::print("  tower {:2}  arena {:2}  {} captains stronger, from {}\n", a.state["tower"]["floors"].Int(),
               ArenaLadder(server).RankOf(a.user["uid"].Int()), above, next);
    EXPECT_GT(highestLevel, a.Level());
    EXPECT_LT(next, force * 1.3) << "no captain is just above";
    EXPECT_LE(above, 15) << "the captains run away";
  }

  void ExpectNothingOverflows() {
    // The sailor may first sell and melt. MakeRoom asks for an enlargement when that isn't enough,
    // and the two limits below would show it.
    MakeRoom(s);
    EXPECT_LE(a.user["max_bag_object"].Int(), 110) << "the bag had to be enlarged";
    EXPECT_LE(a.user["max_bag_characters"].Int(), 60) << "the ship had to be enlarged";
    EXPECT_GT(std::min(s.FreeSlots(), s.FreeBerths()), 0);
    EXPECT_LE(a.state["mail"]["list"].Size(), 60u);
    for (const GiftItemType money : {Silver, Food}) EXPECT_LT(a.Count(money), 3'000'000);
    for (const GiftItemType money : {Gold, Martial, Elite}) EXPECT_LT(a.Count(money), 5000);
    for (const auto& [part, points] : {std::pair("arena", "fame"),
                                       {"season", "points"},
                                       {"world_boss", "boss_point"},
                                       {"guild", "boss_point"},
                                       {"guild", "reputation_using_point"}}) {
      EXPECT_LT(a.state[part][points].Int(), 3000) << part << " " << points;
    }
  }

  // A short voyage each day, and a full day now and then, which is enough for all that piles up or runs away.
  void LiveAYear() {
    // Half of INT_MAX leaves room for adding the experience that is already there.
    a.GainExp(INT_MAX / 2);  // to the highest level, where heroes eat no more
    for (const char* list : {"collection_team", "collection_support"}) {
      for (JsonNode hero : a.user[list].Items()) hero.Set("level", a.Level());
    }
    // The jump to the next day is the loop's own step, so it also follows the last day. Days 30,
    // 60 and so on up to 360 are played in full, twelve in all. On the others, five voyages are
    // merely counted and one gift is claimed.
    for (int day = 1; day <= 365; ++day, JumpTo(server, "day", false, 0)) {
      CountMission(a, MissionType::RAKHOI, 5);
      s.Ask("area.pageUserMissionHandler.receiveGiftsMission", {{"id_gift", 1}});
      if (day % 30 == 0) PlayDay();
    }
    EXPECT_LE(a.Count(Hero, kExpCardId), kMostCards);
    EXPECT_LE(a.user["max_bag_characters"].Int(), 60) << "the ship had to be enlarged";
    EXPECT_LE(a.state["mail"]["list"].Size(), 60u);
    for (const JsonNode& guild : a.tables.OfServer("guilds")["first"].Items()) {
      // A guild must have risen above the level its table row gives it, or it has stood still for
      // the year.
      EXPECT_GT(Guilds::Record(server, guild["uguild_id"].Int())["level"].Int(), guild["level"].Int())
          << guild["name"].Text();
    }
    WinFirstGates(a, kTowerActivity, 30, 3);
    EXPECT_EQ(s.Ask("area.activitiesHandler.getTopLevelTower", {{"number", 1}})["collection_users"][0]["uid"].Int(),
              UidOf(a))
        << "nobody has climbed higher";
  }

  void ExpectTheSameWorldAfterHalfAYear() {
    // Both values are taken before the clock moves. Afterwards the player may have lost seven
    // places at most, and the captains' summed force must have grown by less than 5%.
    const int rank = ArenaLadder(server).RankOf(UidOf(a)), force = ForceOfCaptains();
    s.Ask("area.pageUserMailHandler.receiveAllGiftsMail");
    Clock::Step(182 * kDay);
    s.Ask("area.userHandler.getUserAsset");
    EXPECT_LE(ArenaLadder(server).RankOf(UidOf(a)), rank + 7);
    EXPECT_LT(ForceOfCaptains(), force * 1.05) << "they have grown alone";
    const auto isNew = [&](const JsonNode& letter) { return letter["time_create"].Long() > UtcSeconds() - 182 * kDay; };
    EXPECT_LE(std::ranges::count_if(a.state["mail"]["list"].Items(), isNew), 20);
  }

  int ForceOfCaptains() {
    int force = 0;
    for (const Rival& captain : CaptainLevels(server, UtcSeconds()))
      force += PersonOf(server, captain.uid)["team_force"].Int();
    return force;
  }

  // Built after the base class, and so after server and tables. It must stay above the reference
  // to its account.
  Sailor s{server, DoesEverything};
  Account& a = s.a;
};

TEST_F(FirstMonthTest, WhoDoesEverythingAlwaysHasANextGoal) {
  // Stops at the first day that fails, since later days would only repeat the trouble. The
  // assertion after the loop then spares the long years that follow.
  for (int day = 1, force = 0; day <= 30 && !HasFailure(); ++day) {
    SCOPED_TRACE(fmt::format("day {}", day));
    PlayDay();
    Tell(s, day);
    ExpectRivalsAhead();
    ExpectOnCourse(s, day);
    ExpectNothingOverflows();
    // Stores today's force and yields yesterday's, which is 0 on the first day.
    const int before = std::exchange(force, a.user["team_force"].Int());
    EXPECT_GT(force, before) << "a day for nothing";
    if (day == 7) Purchase(a, 100);  // the smallest pack, which opens the investment
    JumpTo(server, "day", false, 0);
  }
  ASSERT_FALSE(HasFailure());
  EXPECT_EQ(s.won, std::ssize(s.gates));
  EXPECT_TRUE(a.tables.Rules().ExpOfUserLevel(a.Level() + 1)) << "no level is left for the second month";
  EXPECT_FALSE(FindMatch(a, kTowerActivity, 30)["star"].Bool()) << "no floor is left for the second month";
  for (const auto& [deed, times] : s.deeds) EXPECT_GT(times, 0) << deed << " was tried all month, and never done";

  // Comes before LiveAYear, which lifts the player to the highest level and would spoil the
  // comparison.
  ExpectTheSameWorldAfterHalfAYear();
  LiveAYear();
  Sailor late(server, DoesEverything);
  late.Visit();
  EXPECT_GT(late.a.state["robbery"]["day"]["score"].Int(), 0) << "nobody is left whom a newcomer could rob";
}

}  // namespace
