/*
 * Plays robbery through the screens, from the tap on a boat to the silver, turns and buttons that
 * are left after the fight. The server's side is steered by setting the player's stored data or by
 * console tricks that refuse a route, so each test can compare what the client shows with what the
 * server holds. Time moves only when a test moves it. The table at the end hands three actions to
 * a shared suite, each with its route, its button and the steps that bring the button up.
 */
#include "features/pvp/PirateHeroDetailData.h"
#include "features/pvp/PvpTest.h"
#include "features/pvp/robbery/PirateService.h"
#include "practice/Duels.h"
#include "tests/PayingTest.h"

namespace {

class RobberyTest : public PvpTest {
 protected:
  // The closing Run lets the screen below come back before a test reads from it.
  void WatchRobbery() {
    WatchUntil("FinishCombatPirateScene");
    Tap("CloseBtn");
    Run();
  }
};

TEST_F(RobberyTest, ARobberIsRobbedTakesRevengeAndGetsPrizes) {
  const int silver = Owned(Silver);
  Open("PirateScene");
  // A copy, because the list may be read anew after the fight and the level and name are still
  // needed then.
  const PirateUser target = PirateService::Instance().pirate.listUser.front();
  Tap("wrap/0/Pirate");
  WatchRobbery();
  // A won robbery pays 100 silver per level of the target, so one of level 12 brings 1200.
  EXPECT_EQ(Owned(Silver), silver + 100 * target.level);
  EXPECT_EQ(Read("numbTurn"), "9");
  EXPECT_FALSE(IsEnabled("wrap/0/Pirate"));

  // Leaves the robbed player time to strike back, which the mail then reports.
  Skip(3 * kMinute);
  Open("MailScene");
  Tap("=" + target.team_name + " đã cướp tàu của bạn!");
  Tap("=" + Text("ui_cuop"));
  EXPECT_EQ(Read("userName"), target.team_name);
  Tap("attackBtn");
  WatchRobbery();
  // Counted from the start of the test: 100 per level for the robbery and as much again for the
  // revenge.
  EXPECT_EQ(Owned(Silver), silver + 200 * target.level);

  // Thirty days end many rankings, yet one letter of each kind is expected, not one for every day
  // or week that went by.
  Skip(30 * kDay);
  EXPECT_EQ(Letters("cướp biển trong ngày"), 1);
  EXPECT_EQ(Letters("cướp biển trong tuần"), 1);
}

TEST_F(RobberyTest, AGrudgeMakesAnEnemyWhoCanBeRobbedFromTheList) {
  const int silver = Owned(Silver);
  ReadyRevenge(*player);
  Open("XaGiaoScene");
  Tap("btnLoiMoi");
  Tap("btnAcceptEnemy");
  Run(3);  // the notice goes
  Tap("btnKeThu");
  Tap("objSteal");
  Tap("attackBtn");
  WatchRobbery();
  EXPECT_GT(Owned(Silver), silver);
  // A fight begun from the list of enemies leads back to that list and not to PirateScene.
  EXPECT_EQ(Top(), "XaGiaoScene");
}

TEST_F(RobberyTest, TwoBoatsPressedAtOnceBeginOneFight) {
  Open("PirateScene");
  // Both points are looked up before the first tap, so that nothing comes between the two taps.
  const Vec2 first = PointOf("wrap/0/Pirate"), second = PointOf("wrap/1/Pirate");
  TapAt(first, 0);
  TapAt(second, 0);
  WatchRobbery();
  // One turn of the ten is gone; a second fight would leave 8.
  EXPECT_EQ(Read("numbTurn"), "9");
}

TEST_F(RobberyTest, ALostRobberyCostsItsTurnToo) {
  Outgrow();
  Open("PirateScene");
  Tap("wrap/7/infoBtn");  // the strongest is listed last
  Tap("attackBtn");
  WatchRobbery();
  EXPECT_EQ(Read("numbTurn"), "9");
  // Only a won robbery closes the boat. After a defeat the turn is spent but the target can be
  // tried again.
  EXPECT_TRUE(IsEnabled("wrap/7/Pirate"));
  Console("jump day 60");
  Run(2);
  EXPECT_EQ(Read("numbTurn"), "10") << "the new day comes to the open screen";
}

TEST_F(RobberyTest, AReadingThatIsRefusedAfterAFightIsMadeAgainInSilence) {
  Open("PirateScene");
  // Set after the screen has opened, so that its first reading succeeds and the refusal falls on
  // the one after the fight.
  Console("trick refuse area.pageStealingEventHandler.getStealingEvent 2");
  Tap("wrap/0/Pirate");
  WatchRobbery();
  EXPECT_EQ(Top(), "PirateScene");
  Run(13);
  EXPECT_EQ(Read("numbTurn"), "9");
  EXPECT_FALSE(IsEnabled("wrap/0/Pirate"));
}

TEST_F(RobberyTest, ARefusedRobberyShowsWhatTheServerKnows) {
  Open("PirateScene");
  const int uid = PirateService::Instance().pirate.listUser.front().uid;
  // The server now counts the target as robbed while the open screen still offers it, so the tap
  // gets through and the refusal has to come from the server.
  player->Today("robbery").Set("robbed", JsonNode::NewObject().Set(std::to_string(uid), true));
  Tap("wrap/0/Pirate");
  EXPECT_TRUE(Alerts("make_stealing_3"));
  EXPECT_FALSE(IsEnabled("wrap/0/Pirate"));
}

TEST_F(RobberyTest, OtherBoatsComeAfterTheCountdownAndARefusalLeadsOut) {
  Open("PirateScene");
  EXPECT_FALSE(IsEnabled("refreshBtn"));
  Skip(5 * kMinute);
  Tap("refreshBtn");
  EXPECT_FALSE(IsEnabled("refreshBtn"));
  Skip(5 * kMinute);
  Console("trick refuse area.pageStealingEventHandler.refreshCollectionUser 1 stealing_result=0");
  Tap("refreshBtn");
  EXPECT_TRUE(Alerts("msg_khong_tai_duoc_danh_sach_moi_ban_thu_lai"));
  EXPECT_EQ(Top(), "EmptyScene");
  // The refusal has closed the screen, so opening it again must bring a usable list.
  Open("PirateScene");
  EXPECT_TRUE(IsEnabled("wrap/0/Pirate"));
}

TEST_F(RobberyTest, WithoutRoomForLootMoreIsOfferedInPlaceOfTheFight) {
  BaseUser& user = BaseUser::Instance();
  user.max_bag_objects = user.max_bag_characters = 0;
  Open("PirateScene");
  Tap("wrap/0/Pirate");
  EXPECT_EQ(Read("msgLb"), Text("add_slot_to_get_more_bag", user.coin_require_next_bag_object));
  Tap("cancelBtn");
  // Without the team's page the detail screen shows its missing label, and the attack button must
  // still check the bag before it fights.
  Console("trick refuse area.pageTeamHandler.getPageTeamAndGuildInfor");
  Open("PirateHeroDetail", PirateHeroDetailData{.uid = 9040});
  EXPECT_TRUE(IsShown("missingLb"));
  Tap("attackBtn");
  EXPECT_EQ(Read("msgLb"), Text("add_slot_to_get_more_bag", user.coin_require_next_bag_object));
  Tap("cancelBtn");
  EXPECT_EQ(Top(), "PirateHeroDetail");
}

TEST_F(RobberyTest, ARankingIsKeptForHalfAMinuteAndARefusedOneChangesNothing) {
  constexpr const char* kDayRoute = "area.pageStealingEventHandler.getTopStealingDay";
  const std::string day = "=" + Text("pirate_day"), week = "=" + Text("pirate_week");
  Open("TopPirateScene");
  const std::string best = Read("rows/0/scoreLabel");
  Console("trick refuse area.pageStealingEventHandler.getTopStealingWeek");
  Tap(week);
  EXPECT_EQ(Notice(), Text("msg_ko_lay_duoc_bang_xep_hang"));
  EXPECT_EQ(Read("rows/0/scoreLabel"), best);
  // The refused reading wasn't kept as if it had succeeded, so the second tap asks again and gets
  // the week's rows.
  Tap(week);
  EXPECT_NE(Read("rows/0/scoreLabel"), best);
  Tap(day);
  // The day was read less than 30 seconds ago, so going back to its tab sends nothing.
  EXPECT_EQ(TimesCarriedOut(kDayRoute), 1);
  Console("jump day end -1");
  Console(fmt::format("trick refuse {}", kDayRoute));
  Run(3);
  EXPECT_EQ(Top(), "TopPirateScene") << "nobody has asked, so nobody hears of it";
  // The retry comes 60 seconds after the refusal. The refused call isn't counted, so the total
  // goes from 1 to 2.
  Skip(60);
  EXPECT_EQ(TimesCarriedOut(kDayRoute), 2) << "the new day's ranking comes by itself";
}

const PayingAction kActions[] = {
    {"Rob", "area.pageStealingEventHandler.createAutoCombatStealing", "wrap/0/Pirate",
     [](PayingTest& t) {
       t.SetLevel(15);
       t.Open("PirateScene");
     }},
    {"Avenge", "area.pageStealingEventHandler.createAutoCombatStealingEnemy", "attackBtn",
     [](PayingTest& t) {
       t.SetLevel(15);
       ReadyRevenge(*t.player);
       t.Open("XaGiaoScene");
       for (const char* name : {"btnLoiMoi", "btnAcceptEnemy"}) t.Tap(name);
       t.Run(3);
       for (const char* name : {"btnKeThu", "objSteal"}) t.Tap(name);
     }},
    {"OtherBoats", "area.pageStealingEventHandler.refreshCollectionUser", "refreshBtn",
     [](PayingTest& t) {
       t.SetLevel(15);
       t.Open("PirateScene");
       // The refresh button stays disabled until its countdown ends, so the clock has to pass it,
       // and the Run lets the screen notice.
       Clock::Step(5 * kMinute);
       t.Run();
     }},
};
PAYING_ACTIONS(Robbery, kActions);

}  // namespace
