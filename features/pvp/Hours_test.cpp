/*
 * Takes three screens that show how many fights are left today through the change of day while the
 * request that reads the new count is refused. The screen must stay open with its list, and a
 * later try must bring a different count. Each parameter gives the scene, its request, its label
 * and a way to use up turns.
 */
#include "features/pvp/PvpTest.h"
#include "practice/Duels.h"

namespace {

struct Place {
  const char *scene, *route, *turns;  // `turns` is a label with the fights that are left today
  std::function<void(Account&)> spend;
};

const Place kPlaces[] = {
    {"PKScene", "area.pagePKHandler.getPK", "fightsLb",
     [](Account& a) { JsonNode(a.user["vip"]).Set("arena_count", 3); }},
    {"DauTruongLienServer", "arenaleague.arenaleagueHandler.getArenaLeagueInfo", "turnsLabel",
     [](Account& a) { a.Today("arena_season").Set("turns", -2); }},
    {"PirateScene", "area.pageStealingEventHandler.getStealingEvent", "numbTurn",
     [](Account& a) { a.Today("robbery").Set("count", 2); }},
};

class HoursTest : public PvpTest, public testing::WithParamInterface<Place> {};

TEST_P(HoursTest, ARefusedReadingOfTheClockKeepsTheListAndIsTriedAgain) {
  const Place& place = GetParam();
  // The day changes in 600 seconds, so skipping 700 crosses it.
  Console("jump day -600");
  ReadySeason(*player);
  // Without used-up turns, the new day's count could equal `before` and the last comparison would
  // fail.
  place.spend(*player);
  Reload();
  Open(place.scene);
  const std::string before = Read(place.turns);
  const auto isThere = [&] { return IsShown("PKRankBtn") || IsShown("wrap/0"); };
  ASSERT_TRUE(isThere());

  Console(fmt::format("trick refuse {}", place.route));
  Skip(700);
  Run();
  EXPECT_EQ(Top(), place.scene);
  EXPECT_TRUE(isThere());
  Skip(300);
  Run();
  EXPECT_NE(Read(place.turns), before) << "the new day's";
  EXPECT_EQ(Top(), place.scene);
}

INSTANTIATE_TEST_SUITE_P(Pvp, HoursTest, testing::ValuesIn(kPlaces),
                         [](const auto& info) { return std::string(info.param.scene); });

}  // namespace
