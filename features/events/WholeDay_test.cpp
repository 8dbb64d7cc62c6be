// A captain's day: every mission is done by its own way, and the server agrees with what the client has counted.

#include "combat/managers/StageTest.h"
#include "engine/Clock.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"

namespace {

using enum GiftItemType;

// Prepares a captain who can do each mission of the test, and offers the steps that the missions
// share.
class WholeDayTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    for (JsonNode hero : player->user["collection_team"].Items()) hero.Set("level", 20).Set("star", 5);
    // The heroes were changed directly in the player's JSON, so the totals have to be counted
    // again.
    player->Recount();
    SetLevel(40);
    Give(Food, 200'000);
    for (int i = 0; i < 2; ++i) Give(EXP, 2000);
    Give(HeroPiece, 5, 6);
    Console("win all 0 1");
    Open("MissionScene");
  }

  // Takes the first mission that is open, and comes back when it is done.
  void Do(MissionType type, const std::function<void()>& play) {
    // A failure inside names the mission by its title on screen.
    SCOPED_TRACE(Read("wrapper/0/title"));
    // The top row is tapped whatever type says, so the calls in a test must follow the order of
    // the list. The type only picks the mission that is checked at the end.
    Tap("wrapper/0/button");
    play();
    Run(6);
    Screens().CloseAllPopUp();
    Screens().GotoScene("MissionScene");
    // A failed ASSERT leaves just this helper, and the test itself goes on.
    ASSERT_TRUE(WaitFor("MissionScene"));
    EXPECT_TRUE(std::ranges::find(Day().listMission, type, &MissionObject::type)->IsComplete());
  }
  void Taps(std::initializer_list<const char*> names) {
    for (const char* name : names) Tap(name);
  }
  void Win(const char* gate) {
    // This is set before the gate is tapped, so that the match needs no moves from the test.
    RecModel::Instance().automatch = true;
    Tap(gate);
    ASSERT_TRUE(WaitFor("FinishCombatScene"));
    Run();
    Tap("CloseBtn");
  }
  static const MissionModel& Day() { return MissionService::Instance().Mission; }
};

TEST_F(WholeDayTest, AllChestsOpenAndTheirGoldBuysSomething) {
  using enum MissionType;
  Do(RAKHOI, [&] {
    Tap("MPointBtn0");
    for (int i = 0; i < 5; ++i) Win("GateBtn0");
  });
  Do(CHIEUMOPHOTHONG, [&] { Tap("RecruitBtn1"); });
  Do(THANGCAPTHUYENVIEN, [&] {
    Tap("Btn0_0");
    for (int i = 0; i < 2; ++i) {
      Taps({"wrapContent/0", "UpLevelBtn"});
      Run(6);
      // Another window on top would be in the way of the second round, which starts at
      // wrapContent/0 again.
      if (Top() != "UpLevelCharacter") Screens().CloseAllPopUp();
    }
  });
  Do(CHATTHEGIOI, [&] {
    Type("Input", "Chào cả nhà!");
    Tap("BtnSent");
  });
  Do(CUONGHOATRANGBI, [&] { Taps({"BtnWearBest", "EquipSlot", "BtnCompose", "BtnCompose", "BtnCompose"}); });
  Do(TAMBAO, [&] {
    Tap("gridList/7");
    Win("GateBtn0");
  });
  Do(DAIHAICHIEN, [&] {
    Tap("gridList/8");
    Win("DHCGateBtn1");
  });
  Do(DUNGLUYENTHUYENVIEN, [&] { Taps({"autoPiecesBtn", "meltBtn"}); });
  // The eight missions above bring 100 points together. The chests below depend on them, so the
  // test stops here if they are missing.
  ASSERT_EQ(Read("scoreLb"), "100/170");

  // Starting from no coins, the 30 left at the end are what the rewards gave, less the price.
  player->user.Set("coin", 0);
  Reload();
  for (const char* chest : {"box_0", "box_1", "box_2", "box_3"}) {
    Taps({chest, "btnReceive"});
    ASSERT_TRUE(WaitFor("MissionScene"));
  }
  Open("ShopScene");
  Taps({"btnBuy", "btnAccept", "acceptBtn", "btnOk", "BackBtn"});
  EXPECT_EQ(BaseUser::Instance().coin, 30);

  // A step of 86,400 seconds, one whole day, passes midnight at whatever hour the test began. The
  // points and the chests must then start afresh.
  Clock::Step(24 * 3600);
  Run(60);
  EXPECT_EQ(Read("scoreLb"), "0/170");
  EXPECT_TRUE(std::ranges::none_of(Day().listGifts, &MissionGiftsObject::isReceived));
}

}  // namespace
