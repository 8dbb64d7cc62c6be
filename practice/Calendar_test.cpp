/*
 * Checks when days and weeks begin, that endings pay once for each turn, and that a world's time
 * goes on through clocks that are wrong. The clock is manual and shared by the whole process, so
 * the fixture puts it at kStart and the tests move it by hand. Endings that are due run before the
 * next request is answered, which is why reading the mail is enough to be paid. The last two tests
 * follow the captains' levels as players come and go.
 */
#include "practice/Calendar.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/files/Files.h"
#include "model/story/GateItem.h"
#include "practice/Console.h"
#include "practice/Duels.h"
#include "practice/Gates.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int64_t kStart = 1'798'000'000;  // Wednesday, 23 December 2026, 11:26:40 on the server

class CalendarTest : public testing::Test {
 protected:
  // `file` is initialised before this body runs, though it is declared below. Deleting it keeps a
  // world of an earlier test from being loaded.
  CalendarTest() {
    Clock::UseManual(kStart * 1000);
    Files::Delete(file);
  }

  static Account& Climber(PracticeServer& server) {
    Account& a = server.NewPlayer();
    server.Handle(a, "area.userHandler.selectionUserCharacter");
    a.user.Set("level", 30).Set("team_name", "Ann");
    WinFirstGates(a, kTowerActivity, 12, 3);
    return a;
  }
  // Title, text and gifts of each letter.
  static std::vector<std::string> Letters(Account& a) {
    // Asks through Handle instead of reading the stored mail, so that whatever is due has been
    // paid before the list is made.
    const JsonNode reply = a.server.Handle(a, "area.pageUserMailHandler.getUserMail");
    std::vector<std::string> letters;
    for (const JsonNode& mail : reply["usermail"].Items())
      letters.push_back(mail["title"].Text() + mail["message"].Text() + mail["gifts"].Write());
    return letters;
  }
  // The title comes first in what Letters returns, so starts_with compares the title.
  static auto TowerPrizes(Account& a) {
    return std::ranges::count_if(Letters(a),
                                 [](const std::string& one) { return one.starts_with("Thưởng hạng Tháp"); });
  }

  const std::string file = testing::TempDir() + "calendar-world.json";
};

TEST_F(CalendarTest, DaysAndWeeksBeginAtFiveInTheMorning) {
  PracticeServer server;
  // 11:26:40 less 6:26:40 is 05:00:00 on the same Wednesday. The week began on Monday, two days
  // before.
  const int64_t morning = kStart - (6 * kHour + 26 * kMinute + 40);
  EXPECT_EQ(TurnOf(server, "day").start, morning);
  EXPECT_EQ(TurnAt(server, "day", morning - 1).end, morning);
  EXPECT_EQ(TurnOf(server, "week").start, morning - 2 * kDay);

  // The next day starts on Thursday at 05:00, so this is 04:59:50. It is still the same week, and
  // the jump after it lands on the Monday five days after `morning`.
  EXPECT_TRUE(RunCommand(server, "jump day -10").isDone);
  EXPECT_EQ(UtcSeconds(), morning + kDay - 10);
  RunCommand(server, "jump week end");
  EXPECT_EQ(UtcSeconds(), morning + 5 * kDay);
  EXPECT_FALSE(RunCommand(server, "jump moon").isDone);
}

TEST_F(CalendarTest, FortyDaysPayTheSameInOneStepAndHourByHour) {
  const auto lettersAfter = [](int steps) {
    // The second run would otherwise begin forty days late, where the first one left the clock.
    Clock::UseManual(kStart * 1000);
    PracticeServer server;
    Account& a = Climber(server);
    for (int i = 0; i < steps; ++i) {
      Clock::Step(40.0 * kDay / steps);
      server.Step();
    }
    EXPECT_EQ(TowerPrizes(a), 7) << "nobody is paid who stays away";
    const JsonNode latest = a.Part("mail")["list"][0];
    // The seventh and last prize bears the time when its day ended, not the time when it was
    // caught up with.
    EXPECT_EQ(latest["time_create"].Long(), TurnAt(server, "day", kStart).start + 7 * kDay);
    return Letters(a);
  };
  EXPECT_EQ(lettersAfter(1), lettersAfter(40 * 24));
}

TEST_F(CalendarTest, AClockSetBackNeitherRepeatsADayNorStopsTime) {
  std::string uid;
  {
    // The block ends this server before another one opens the same file.
    PracticeServer server({.file = file});
    Account& a = Climber(server);
    uid = a.Uid();
    Clock::Step(3 * kDay);
    EXPECT_EQ(TowerPrizes(a), 3);
    // Belongs to the third day after kStart. It is found again below only if the reopened world
    // stays on that day, although the clock went back by three.
    a.Today("test").Set("done", true);
  }
  Clock::UseManual(kStart * 1000);
  PracticeServer server({.file = file});
  Account& a = *server.Find(uid);
  EXPECT_EQ(TowerPrizes(a), 3);
  EXPECT_TRUE(a.Today("test").Has("done"));
  Clock::Step(kDay);
  EXPECT_EQ(TowerPrizes(a), 4);
}

// A world is opened again and again, on a machine whose clock is wrong by so many days.
TEST_F(CalendarTest, DaysPassWhileTheWorldIsClosedWhateverTheClockSaidBefore) {
  // `wrongBy` is by how many days the machine's clock is off at each visit, and `day` is what the
  // world should show, counted from kStart. Both need one entry for each visit.
  struct Case {
    const char* name;
    std::vector<double> wrongBy, day;
    double every = 3;      // days
    bool isOlder = false;  // when it was saved after the second visit
  };
  // In "ahead once" the machine shows days 30, 3, 6 and 9. The world stays at 30 on the second
  // visit, then gains the three days between visits: 33 and 36. In "nearly caught up" the third
  // visit's clock, at 6, has passed 5.9, and the world follows it again.
  for (const Case& one : {Case{"never wrong", {0, 0, 0, 0}, {0, 3, 6, 9}},
                          {"ahead once", {30, 0, 0, 0}, {30, 30, 33, 36}},
                          {"ahead once, in an older world", {30, 0, 0, 0}, {30, 30, 30, 33}, 3, true},
                          {"still a little ahead", {5, 0}, {5, 5}},
                          {"nearly caught up", {5.9, 0, 0, 0}, {5.9, 5.9, 6, 9}},
                          {"years behind once", {0, -2000, 0, 0}, {0, 0, 6, 9}},
                          {"years behind now and then", {0, -2000, 0, -2000, 0}, {0, 0, 0.5, 0.5, 1}, 0.25},
                          {"ahead, then years behind", {8, -2000, 0, 0}, {8, 8, 15, 18}},
                          {"ahead at each start", {0.3, 0.3, 0.3, 0.3}, {0.3, 3.3, 6.3, 9.3}}}) {
    SCOPED_TRACE(one.name);
    Files::Delete(file);
    for (size_t visit = 0; visit < one.day.size(); ++visit) {
      Clock::UseManual((kStart + static_cast<int64_t>((one.every * visit + one.wrongBy[visit]) * kDay)) * 1000);
      PracticeServer server({.file = file});
      EXPECT_NEAR(static_cast<double>(UtcSeconds() - kStart) / kDay, one.day[visit], 0.01) << "visit " << visit;
      // The steps cancel out in pairs, so the clock is back in its place for the jump below.
      for (const int minutes : {-10, 10, -10, 10}) {
        const int64_t before = UtcSeconds();
        Clock::UseManual(Clock::UtcMilliseconds() + minutes * kMinute * 1000);
        EXPECT_EQ(UtcSeconds(), before) << "the clock was only set to and fro";
      }
      // Without this entry the third visit stays at day 30 instead of reaching 33. Days count
      // again from there, so the fourth is at 33.
      if (one.isOlder && visit == 1) server.Part("calendar").Remove("ahead");
      if (visit + 1 < one.day.size()) continue;
      // Taken before the jump, which leads into the following week and so changes what TurnOf
      // returns.
      const int64_t next = TurnOf(server, "week").end + 60;
      RunCommand(server, "jump week 60");
      EXPECT_EQ(UtcSeconds(), next);
    }
  }
}

TEST_F(CalendarTest, CaptainsGrowWithThePlayersAndAreAheadInAWorldThatIsOlderThanThey) {
  {
    PracticeServer server({.file = file});
    const int uid = CaptainLevels(server, UtcSeconds()).front().uid;
    const int force = PersonOf(server, uid)["team_force"].Int();
    Account& a = Climber(server);
    for (int day = 0; day < 7; ++day) {
      Clock::Step(kDay);
      server.Handle(a, "area.userHandler.getUserAsset");
    }
    EXPECT_EQ(PersonOf(server, uid)["level"].Int(), 66);
    EXPECT_GT(PersonOf(server, uid)["team_force"].Int(), force);
    // Half a year without a request moves no level, and the first request after it brings one
    // level, not 180.
    Clock::Step(180 * kDay);
    EXPECT_EQ(PersonOf(server, uid)["level"].Int(), 66) << "nobody has played";
    server.Handle(a, "area.userHandler.getUserAsset");
    EXPECT_EQ(PersonOf(server, uid)["level"].Int(), 67);
    server.NewPlayer().user.Set("level", 75);
    // Leaves a world that knows no captains. When it is opened again, the first of them is one
    // level above the best player: 75 + 1.
    server.Part("captains").Clear();
  }
  PracticeServer server({.file = file});
  EXPECT_EQ(CaptainLevels(server, UtcSeconds()).front().level, 76);
}

TEST_F(CalendarTest, WhoeverBeginsLateFindsAnEqualAndCostsNobodyALevel) {
  PracticeServer server;
  Account& first = Climber(server);
  for (int day = 0; day < 300; ++day) {
    Clock::Step(kDay);
    server.Handle(first, "area.userHandler.getUserAsset");
  }
  const auto total = [&] {
    int levels = 0;
    for (const Rival& captain : CaptainLevels(server, UtcSeconds())) levels += captain.level;
    return levels;
  };
  const int before = total();
  server.Handle(server.NewPlayer(), "area.userHandler.getUserAsset");
  EXPECT_EQ(total(), before);
  for (int level = 10; level <= 80; ++level) EXPECT_NEAR(CaptainsNear(server, level).front()["level"].Int(), level, 5);

  first.user.Set("level", 80);
  Account& late = server.NewPlayer();
  late.user.Set("level", 67);
  // Asked fifty times, so that an offer which differs between calls is covered too. The limit is
  // the robber's own 67, although another player is at 80.
  for (int i = 0; i < 50; ++i) EXPECT_LE(CaptainOf(server, ReadyRobbery(late))["level"].Int(), 67);
}

}  // namespace
