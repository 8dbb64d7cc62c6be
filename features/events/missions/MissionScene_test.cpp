/*
 * Plays the daily missions through their screens against a practice server and checks what the
 * player reads, can tap and is paid. Do counts an act on the server's account first and then in
 * the client, as both must agree before a chest is paid. Some tests feed just one side or drop an
 * answer, to show how the client falls back to what the server knows. The last test walks through
 * all missions of the day and uses the plain fixture, since it needs a stronger account.
 */
#include "combat/screens/BattleNews.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/text/TextTable.h"
#include "features/events/missions/MissionManager.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "practice/Account.h"
#include "practice/Features.h"
#include "practice/LocalPractice.h"
#include "practice/PracticeServer.h"
#include "practice/Tables.h"
#include "tests/ScreenTest.h"

namespace {

class MissionSceneTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Enter().user.Set("team_name", "Ann");
    Reload();
    Open("MissionScene");
  }

  // As a feature would: the server counts, and the client after it.
  void Do(MissionType type, int times) {
    CountMission(*player, type, times);
    MissionService::Instance().AddScore(type, times);
    Run();
  }
  static std::string Badge() { return NotificationCenter::GetBadgeData(BadgeType::Mission); }
};

TEST_F(MissionSceneTest, ADayFromTheFirstPointToTheNextMorning) {
  const std::string first = Read("item_0/title");
  // No chest is ready yet, so the badge counts the eight open missions alone.
  EXPECT_EQ(Badge(), "8");
  // One turn short of the five: the score stays 0, as a mission pays only when it is complete.
  Do(MissionType::RAKHOI, 4);
  Do(MissionType::DAOKIEM, 1);  // no mission today
  EXPECT_EQ(Read("scoreLb"), "0/100");
  Tap("box_0");
  EXPECT_FALSE(IsEnabled("btnReceive"));
  Tap("CloseBtn");
  EXPECT_EQ(Read("item_0/numbTurn"), "4/5");

  // This goes past the target, 4 + 3 against 5, and one more turn follows. The mission still pays
  // its 20 points once.
  Do(MissionType::RAKHOI, 3);
  Do(MissionType::RAKHOI, 1);
  EXPECT_EQ(Read("scoreLb"), "20/100");
  EXPECT_EQ(Read("wrapper/7/title"), first) << "what is done goes to the end";
  EXPECT_EQ(Badge(), "8") << "a mission less, a chest more";

  const int silver = BaseUser::Instance().silver;
  Tap("box_0");
  Tap("btnReceive");
  Run(2);
  EXPECT_EQ(Top(), "MissionScene");
  EXPECT_GT(BaseUser::Instance().silver, silver);
  EXPECT_EQ(Badge(), "7");
  Tap("box_0");
  EXPECT_EQ(Read("ReceiveGiftScene/label"), Text("ui_da_nhan"));
  Tap("CloseBtn");

  // Steps over midnight. The run after it leaves the client time to read the new day, in which the
  // score starts at 0 and the chest is closed again.
  Clock::Step(24 * 3600);
  Run(60);
  EXPECT_EQ(Read("scoreLb"), "0/100");
  Do(MissionType::RAKHOI, 5);
  Tap("box_0");
  EXPECT_TRUE(IsEnabled("btnReceive")) << "yesterday's chest is full again";
}

TEST_F(MissionSceneTest, ThousandsOfPointsAreCountedToTheEnd) {
  const JsonNode day = practice->server.tables.OfServer("missions");
  // These nodes share their data with the server's table, so Set changes what the server sends.
  // UpdateData then has to fetch it, or the client would go on with the old numbers.
  JsonNode(day["missions"][0]).Set("num_turn", 20'000).Set("score", 50'000);
  JsonNode(day["chests"][0]).Set("value_1", 30'000);
  MissionService::Instance().UpdateData();
  Run();
  // 15.000 turns of 20.000 pay nothing yet, so the chest still lacks its full 30.000.
  Do(MissionType::RAKHOI, 15'000);
  Tap("box_0");
  EXPECT_EQ(Read("ReceiveGiftScene/label"), Text("missions_lacking", "30.000"));
  Tap("CloseBtn");
  EXPECT_EQ(Read("item_0/numbTurn"), "15.000/20.000");
  Do(MissionType::RAKHOI, 5'000);
  // The first mission now pays 50.000 where it paid 20, so the day's 100 points become 80 +
  // 50.000.
  EXPECT_EQ(Read("scoreLb"), "50.000/50.080");
  Tap("box_0");
  Tap("btnReceive");
  Run(2);
  EXPECT_EQ(Top(), "MissionScene");
}

TEST_F(MissionSceneTest, AChestThatTheServerRefusesStaysShut) {
  MissionService::Instance().AddScore(MissionType::RAKHOI, 5);  // the server knows nothing of it
  Run();
  Tap("box_0");
  // The client believes that it has the points and lets the tap through. After the refusal it
  // takes over the server's day, and the chest lacks all 20 points again.
  Tap("btnReceive");
  EXPECT_EQ(Notice(), Text("mission_not_point_receive"));
  EXPECT_EQ(Top(), "ReceiveGiftScene");
  EXPECT_EQ(Read("ReceiveGiftScene/label"), Text("missions_lacking", 20));
  EXPECT_FALSE(IsEnabled("btnReceive"));
}

TEST_F(MissionSceneTest, AChestWhoseAnswerWasLostIsPaidAndStandsEmpty) {
  Do(MissionType::RAKHOI, 5);
  const int silver = BaseUser::Instance().silver;
  // The server handles the request but its answer is lost, so the client has to learn from a later
  // read that the chest was paid.
  Console("trick drop area.pageUserMissionHandler.receiveGiftsMission");
  Tap("box_0");
  Tap("btnReceive");
  Run(8);
  EXPECT_EQ(Read("ReceiveGiftScene/label"), Text("ui_da_nhan"));
  EXPECT_FALSE(IsEnabled("btnReceive"));
  EXPECT_GT(BaseUser::Instance().silver, silver);
  // Equal sums show that the client holds the server's amount and not a guess of its own.
  EXPECT_EQ(BaseUser::Instance().silver, player->Count(GiftItemType::Silver));
}

TEST_F(MissionSceneTest, AMissionLeadsToItsScreenOrSaysWhyNot) {
  const auto go = [&](const MissionObject& mission) {
    MissionManager::GoTo(mission);
    Run();
  };
  go({.type = MissionType::DAUTRUONG, .nameScene = "SettingScene", .levelRequire = 20});
  EXPECT_EQ(Notice(), Text("mission_block_pk", 20));
  // CUOP has no notice for a low level and the empty mission has no scene, so both leave the
  // player where he is.
  go({.type = MissionType::CUOP, .nameScene = "SettingScene", .levelRequire = 20});
  go({});
  EXPECT_EQ(Top(), "MissionScene");
  go({.nameScene = "BangHoiHome"});
  EXPECT_EQ(Read("textLb"), Text("not_join_guild"));
  Screens().CloseAllPopUp();
  // A level equal to the required one is enough.
  go({.nameScene = "SettingScene", .levelRequire = BaseUser::Instance().level});
  EXPECT_EQ(Top(), "SettingScene");
}

TEST_F(MissionSceneTest, ANewLevelBringsItsMissionsAtOnce) {
  // The server's account is raised before the client, so that the missions fetched for the new
  // level are already those of level 3.
  player->user.Set("level", 3);
  BattleNews::Instance().RaisePlayer(3, 0);
  Run();
  EXPECT_EQ(Read("wrapper/8/title"), "Mở rương 1 lần");
  EXPECT_EQ(Badge(), "11");

  player->user.Set("level", 1);
  MissionService::Instance().UpdateData();
  Run();
  EXPECT_EQ(Badge(), "8") << "what the server no longer lists is dropped";
}

using MissionWaysTest = ScreenTest;

TEST_F(MissionWaysTest, EveryMissionOfTheDayOpensItsScreen) {
  EnterWithCrew();
  Console("guild all 6");
  SetLevel(30);
  // Puts an experience card in the bag, so that the check on the hero popup below has something to
  // find if the filter fails.
  player->Give(GiftItemType::EXP, 100);
  Reload();
  MissionService::Instance().UpdateData();
  Open("MissionScene");
  const std::vector<MissionObject> missions = MissionService::Instance().Mission.listMission;
  // If a mission were held back at this level, the loop would pass without having tried it.
  ASSERT_EQ(missions.size(), player->tables.OfServer("missions")["missions"].Size());
  for (size_t i = 0; i < missions.size(); ++i) {
    SCOPED_TRACE(missions[i].title);
    // Row i is missions[i] only as long as none is complete, since the screen moves finished ones
    // to the end.
    Tap(fmt::format("wrapper/{}/button", i));
    if (Top() == "SelectPopup") {
      EXPECT_FALSE(IsShown("=Thẻ Kinh Nghiệm")) << "it is food, not somebody to raise";
      Tap("Btn0_0");
    }
    Run(2);
    ASSERT_EQ(Top(), missions[i].nameScene);
    Screens().Close();
    Run();
  }
}

}  // namespace
