// The day's activities, the tower and the great sea battle, as a player meets them.

#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "engine/Clock.h"
#include "engine/text/TextTable.h"
#include "features/story/activities/ActivityService.h"
#include "features/story/gates/GateSceneData.h"
#include "model/player/BaseUser.h"
#include "practice/Gates.h"
#include "practice/LocalPractice.h"
#include "tests/ScreenTest.h"

namespace {

// Weekdays count from 0 for Sunday, as in `open_day`, so 3 is Wednesday. The expectations below
// depend on that starting day: one step of 24 hours makes it Thursday.
constexpr int kWednesday = 3;

class ActivitiesTest : public ScreenTest {
 protected:
  // The assertion stops a test early if the practice clock no longer starts on a Wednesday;
  // otherwise the opening-day checks would fail with misleading results.
  void SetUp() override {
    ScreenTest::SetUp();
    EnterWithCrew();
    ASSERT_EQ(ServerTime::GetCurrentDay(), kWednesday);
  }
  // Brings an activity to a given state and opens it with the same scene choice and data as a tap
  // on its row. The wins must come before `ActivityScene` opens, because that screen loads the
  // gates. The id must be in the loaded list, since the result of the search is dereferenced
  // unchecked. `gates` then shares its gate objects with the service, so a test sees plays being
  // used up.
  void OpenActivity(int id, int level, int gatesWon) {
    SetLevel(level);
    Console(fmt::format("win all {} {}", id, gatesWon));
    Open("ActivityScene");
    const ActivityItem& item = *std::ranges::find(ActivityService::Instance().activity, id, &ActivityItem::itemId);
    gates = item.items;
    Open(id == kSeaBattleActivity ? "DaiHaiChienScene" : "GateScene", GateSceneData{item.name, gates});
  }
  // Gate lists hold the highest gate first, so floor 1 is the last element and `Gate(2)` the one
  // before it. The number must lie between 1 and the size of the list.
  const GateItem& Gate(int number) const { return *gates.rbegin()[number - 1]; }

  GateList gates;
};

TEST_F(ActivitiesTest, AnActivityOpensByLevelAndByTheDayThatItIsNow) {
  SetLevel(8);
  Open("ActivityScene");
  EXPECT_EQ(Read("Item1/dayOpenLb"), "");
  // Days 2, 4, 6 and 0 leave out Wednesday, so the button is off today and on after the step to
  // Thursday.
  EXPECT_EQ(Read("Item2/dayOpenLb"), "Mở vào thứ Ba, thứ Năm, thứ Bảy, Chủ nhật");
  EXPECT_FALSE(IsEnabled("Item2/button"));
  // Level 8 is below the required 18, and the level is named in place of the days.
  EXPECT_EQ(Read("Item3/dayOpenLb"), Text("equip_notenoughlevel_activity", 18));
  Tap("Item0");
  EXPECT_EQ(Top(), "GateScene");
  EXPECT_FALSE(IsShown("SupportBtn") || IsShown("clearAllBtn"));

  Clock::Step(24 * 3600);
  Run(10);
  Tap("BackBtn");
  EXPECT_FALSE(IsEnabled("Item0/button"));
  EXPECT_TRUE(IsEnabled("Item2/button"));
}

// The request belongs to the service and not to a screen, so an answer that comes after the player
// went home must still bring the result screen and the experience.
TEST_F(ActivitiesTest, ASweepPaysAPlayerWhoHasLeftToo) {
  OpenActivity(kTowerActivity, 55, 2);
  const int before = BaseUser::Instance().current_exp;
  Console("trick late area.activitiesHandler.scanActivity 1 3");
  Tap("Item1/clearBtn");
  Screens().GoHome();
  Run(5);
  EXPECT_EQ(Top(), "FinishCombatScene");
  EXPECT_GT(BaseUser::Instance().current_exp, before);
}

// A refused load must do both: show the message and take the screen off its stack, so that no
// empty list stays behind.
TEST_F(ActivitiesTest, AListThatDoesNotLoadCloses) {
  Console("trick refuse area.activitiesHandler.getAllActivity");
  Open("ActivityScene");
  Run();
  EXPECT_EQ(Read("textLb"), Text("msg_ko_tai_duoc_hoat_dong_thu_lai"));
  EXPECT_FALSE(Screens().IsSceneInAnyStack("ActivityScene"));
}

// At level 20 a single sweep leads to a question and sweeping all to a text. At level 55 the
// single sweep goes straight through and uses up the floor's play, after which neither sweeping
// nor buying is offered.
TEST_F(ActivitiesTest, TheTowerIsSweptOnlyByThoseWhoMay) {
  OpenActivity(kTowerActivity, 20, 2);
  Tap("Item1/clearBtn");
  EXPECT_EQ(Top(), "ConfirmPopupScene");
  Tap("cancelBtn");
  Tap("clearAllBtn");
  EXPECT_EQ(Top(), "TextPopupScene");
  Tap("CloseBtn");

  SetLevel(55);
  Tap("Item1/clearBtn");
  EXPECT_EQ(Top(), "FinishCombatScene");
  Screens().Close();
  Run();
  EXPECT_FALSE(IsShown("Item1/clearBtn") || IsShown("Item1/buyBtn"));
  Tap("GateBtn1");
  EXPECT_EQ(Top(), "GateScene") << "no plays are sold";
}

TEST_F(ActivitiesTest, SweepingAllTakesTheTickedFloorsThatHavePlays) {
  OpenActivity(kTowerActivity, 60, 11);
  // The popup reads the same gate object, so this alone makes floor 1 count as played out there.
  gates.rbegin()[0]->num_play_daily = 0;
  Tap("clearAllBtn");
  Tap("sweepBtn");
  EXPECT_EQ(Read("textLb"), Text("msg_danh_dau_ai_can_quet"));
  Tap("CloseBtn");
  Tap("checkAllBtn");
  Tap("btnNextPage");
  Run();
  EXPECT_EQ(Read("levelLb"), "11-20");
  // Ticking all took floors 2 to 11, as floor 1 has no plays. This tap unticks floor 11, which
  // leaves floors 2 to 10.
  Tap("floor11");

  const GiftItem prize = Gate(2).drop_items.front();
  int expected = player->Count(prize.type, prize.itemId);
  // One count is enough for nine floors only as long as their first drops are the same kind of
  // item as the prize of floor 2.
  for (int floor = 2; floor <= 10; ++floor) expected += Gate(floor).drop_items.front().number;
  Tap("sweepBtn");
  EXPECT_EQ(Top(), "GiftHeapPopup");
  EXPECT_EQ(player->Count(prize.type, prize.itemId), expected);
  EXPECT_EQ(Gate(10).num_play_daily, 0);
  EXPECT_EQ(Gate(11).num_play_daily, 1);
  // The experience shown to the player must agree with what the practice server has stored.
  EXPECT_EQ(BaseUser::Instance().current_exp, player->user["current_exp"].Int());
}

TEST_F(ActivitiesTest, SweepingAllFollowsALostAnswerAndANewDay) {
  OpenActivity(kTowerActivity, 60, 11);
  Tap("clearAllBtn");
  Tap("checkAllBtn");
  // The server does the sweep but its answer gets lost. The popup must then learn from reloaded
  // gates that the plays are gone, and drop the ticks that went with them.
  Console("trick drop area.activitiesHandler.scanActivity");
  Tap("sweepBtn");
  Run(5);
  EXPECT_TRUE(IsShown("floor1/scanLb"));
  EXPECT_FALSE(IsShown("floor1/fight") || IsShown("tickBox"));
  Tap("sweepBtn");
  EXPECT_EQ(Read("textLb"), Text("msg_danh_dau_ai_can_quet"));
  Tap("CloseBtn");

  Clock::Step(24 * 3600);
  Run(10);
  // The new day gives the plays back but not the ticks, so the floor has to be tapped again.
  EXPECT_FALSE(IsShown("floor1/scanLb") || IsShown("floor1/fight"));
  Tap("floor1");
  EXPECT_TRUE(IsShown("floor1/fight"));
}

TEST_F(ActivitiesTest, TheHighestClimberLeadsTheRankingAndIsPaidNextDay) {
  OpenActivity(kTowerActivity, 60, 30);
  Console("trick refuse area.activitiesHandler.getTopLevelTower");
  Tap("topTamBaoBtn");
  Run();
  Tap("CloseBtn");
  Run();
  // The first request is refused, so the ranking must close by itself; the second one goes
  // through.
  EXPECT_EQ(Top(), "GateScene") << "no empty ranking stays";

  Tap("topTamBaoBtn");
  EXPECT_EQ(Read("rows/0/detailLabel"), "Đã vượt 30 tầng");
  EXPECT_TRUE(IsShown("rows/0/gift0"));
  Clock::Step(24 * 3600);
  // Handling a request after the day has changed is enough to have the prize in the mail. It must
  // equal the gifts of the first ranking tier.
  practice->server.Handle(*player, "area.activitiesHandler.getAllActivity");
  EXPECT_EQ(player->Part("mail")["list"][0]["gifts"], player->tables.OfServer("tower")["lists"][0]["gifts"]);
}

TEST_F(ActivitiesTest, TheShipsAreBackWhenADayBeginsUnderThePlayersEyes) {
  OpenActivity(kSeaBattleActivity, 20, 2);
  // With two of ten ships beaten the third is next, hence 3/10. The new day clears the wins, so
  // the first ship is next again and the second goes back under its cloud.
  EXPECT_EQ(Read("progressLb"), "Tàu 3/10");
  Clock::Step(24 * 3600);
  Run(10);
  EXPECT_EQ(Read("progressLb"), "Tàu 1/10");
  EXPECT_FALSE(IsShown("DHCGateBtn2"));
}

// The battle starts before midnight and ends after it. The reply still grants stars, but they must
// not be counted among those of the new day.
TEST_F(ActivitiesTest, AShipThatSinksAfterTheNewDayBeganIsNoneOfThatDay) {
  OpenActivity(kSeaBattleActivity, 20, 3);
  const JsonNode battle = practice->server.Handle(*player, "area.activitiesHandler.createCombatByActivity",
                                                  {{"activity_id", kSeaBattleActivity}, {"match_id", 4}})["usercombat"];
  Clock::Step(24 * 3600);
  const JsonNode won = JsonNode::Parse(R"([[{"name": "IN", "te1": [1], "te2": []}]])");
  const JsonNode reply = practice->server.Handle(*player, "area.activitiesHandler.finishedCombatByActivity",
                                                 {{"ucombat_id", battle["ucombat_id"]}, {"collection_data_play", won}});
  EXPECT_GT(reply["star"].Int(), 0);
  EXPECT_EQ(player->Today(kActivity.stars).Size(), 0u);
}

TEST_F(ActivitiesTest, TheServerSweepsOneFloorEarlierThanManyAndSaysWhatIsClosedToday) {
  OpenActivity(kTowerActivity, 55, 3);
  const auto sweep = [this](const char* floors) {
    const JsonNode body = {{"activity_id", kTowerActivity}, {"collection_match_id", JsonNode::Parse(floors)}};
    return practice->server.Handle(*player, "area.activitiesHandler.scanActivity", body)["scan_activity"].Int();
  };
  // The refused sweep comes first on purpose: floor 1 must still have its play when it is swept
  // alone in the next line.
  EXPECT_EQ(sweep("[1, 2]"), 7);
  EXPECT_EQ(sweep("[1]"), 1);

  // Index 2 is the activity that is closed on Wednesdays.
  const int closed = ActivityService::Instance().activity[2].itemId;
  const JsonNode reply = practice->server.Handle(*player, "area.activitiesHandler.createCombatByActivity",
                                                 {{"activity_id", closed}, {"match_id", 1}});
  EXPECT_EQ(Text("make_match_" + reply["create_activity"].Text()), "Hoạt động này hôm nay không mở.");
}

TEST_F(ActivitiesTest, ABeatenShipGivesItsChestOnceAndTheNextOneFights) {
  OpenActivity(kSeaBattleActivity, 20, 1);
  EXPECT_FALSE(IsShown("DHCGateBtn3"));
  // The refusal must leave the chest unopened, so that the next tap can still collect it. A third
  // tap finds it empty and stays on the sea.
  Console("trick refuse area.activitiesHandler.recieveGiftsDisplayActivity");
  Tap("DHCGateBtn1");
  EXPECT_EQ(Notice(), Text("msg_ko_nhan_duoc_qua"));

  const int gold = BaseUser::Instance().coin;
  Tap("DHCGateBtn1");
  EXPECT_EQ(Top(), "GiftPopup");
  EXPECT_GT(BaseUser::Instance().coin, gold);
  Screens().Close();
  Run();
  Tap("DHCGateBtn1");
  EXPECT_EQ(Top(), "DaiHaiChienScene");
  TapAt(PointOf("DHCGateBtn2/fightMark") - Vec2{0, 22}, 4);  // its lower edge
  EXPECT_EQ(Top(), "CombatScene");
}

}  // namespace
