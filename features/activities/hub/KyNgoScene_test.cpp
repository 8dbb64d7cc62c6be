// Tests begin at 11:26:40 of the server's day, in the first window of the feast.

#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "engine/Clock.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "features/activities/hub/BaseKyNgo.h"
#include "features/inventory/bag/ItemUse.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "practice/LocalPractice.h"
#include "resources/ShortCut.h"
#include "tests/PayingTest.h"
#include "ui/scroll/ScrollViewControl.h"

namespace {

using Booth = KyNgoEnterEnum;

constexpr int kBronzeKey = 62, kBronzeChest = 65, kGoldKey = 60, kGoldChest = 63, kHour = 3600;
const std::string kRoutes = "area.pageStrangeMettingHandler.";

BaseKyNgo& Hub() { return BaseKyNgo::Instance(); }

class HubTest : public CrewTest {
 protected:
  // Level 14 is above the 13 of the tavern and the 8 of the dice, so by default no booth is
  // blocked. The missions are read here because Counted looks them up in their list.
  void Visit(Booth booth, int level = 14) {
    SetLevel(level);
    MissionService::Instance().UpdateData();
    Open("KyNgoScene", KyNgoSceneEnterData{booth});
    Run();
  }
  // The half second after the jump lets due timers ring, which the store sets 0.05 seconds late,
  // and lets their requests be answered.
  void Pass(double seconds) {
    Clock::Step(seconds);
    Run(0.5);
  }
  void PutAway() {
    Screens().CloseAllPopUp();
    Run();
  }
  // Taps, and lets the show end.
  void Play(std::string_view button) {
    Tap(button);
    // Gives up after 15 seconds, so a show that never ends fails a later check instead of hanging
    // the test.
    for (int i = 0; i < 150 && IsShown("Show"); ++i) Run(0.1);
    Run(0.5);
  }
  // If something other than a text popup is on top, its name is returned, and a failed comparison
  // then tells what was there.
  std::string Alert() {
    const std::string text = Top() == "TextPopupScene" ? Read("textLb") : Top();
    PutAway();
    return text;
  }
  std::string SpriteOf(std::string_view name) { return Hand::Find(name)->Get<Image>()->SpriteName(); }
  int Badge() { return std::stoi(NotificationCenter::GetBadgeData(BadgeType::KyNgo)); }
  // Compares the count that the client keeps with the one read from the server. `shown` is copied
  // first, because the reading renews the list.
  int Counted(MissionType type) {
    const auto& missions = MissionService::Instance().Mission.listMission;
    const int shown = std::ranges::find(missions, type, &MissionObject::type)->turnArchive;
    MissionService::Instance().UpdateData();
    Run();
    EXPECT_EQ(std::ranges::find(missions, type, &MissionObject::type)->turnArchive, shown) << "on the server";
    return shown;
  }
};

// From page 2 a drag to 2.05 falls back and one to 2.2 turns to 3; the same holds the other way
// with 1.95 and 1.8. Past the last page, 7.4 stays at 7.
TEST(ScrollViewControl, ATenthOfAPageTurnsIt) {
  for (const auto& [at, page] : {std::pair(2.05f, 2), {2.2f, 3}, {1.8f, 1}, {1.95f, 2}, {3.0f, 3}})
    EXPECT_EQ(ScrollViewControl::LandingPage(2, at, 8), page) << at;
  EXPECT_EQ(ScrollViewControl::LandingPage(7, 7.4f, 8), 7);
}

TEST_F(HubTest, StripPagerAndWaysFollowEachOther) {
  // Level 5 leaves the tavern and the dice closed, so their pages show the level that they need.
  Visit(Booth::MoRuong, 5);
  EXPECT_TRUE(IsShown("BtnOpenBronze"));
  Drag("MoRuong", -120, 0);
  EXPECT_TRUE(IsShown("BtnSilver"));
  Tap("ButtonScrollRight");
  EXPECT_EQ(Read("lBlockMsg"), "Nhà hàng mở ở cấp 13.");
  Tap("TabDoThan/btn");
  EXPECT_EQ(Read("lBlockMsg"), "Xúc xắc mở ở cấp 8.");
  EXPECT_FALSE(IsShown("TabDoThan/Notify"));
  EXPECT_FALSE(IsEnabled("ButtonScrollRight"));
  EXPECT_EQ(Hand::Find("CharPos")->WorldPoint().x, Hand::Find("TabDoThan")->WorldPoint().x);
  // Five swipes back from page 7 end at page 2, even though each interrupts the one before.
  for (int swipe = 0; swipe < 5; ++swipe) {  // each before the last one has come to rest
    Hand::Drag("scrollContentControl", 120, 0);
    Run(0.1);
  }
  Tap("BackBtn");

  OtherItem key;
  key.type_items = ItemType::Item;
  GoToUse(key, ItemTypeOther::CHIADONG);
  Run();
  EXPECT_TRUE(IsShown("BtnOpenBronze"));
  Tap("BackBtn");
  Open("KyNgoScene", 5);  // as a mission does
  EXPECT_TRUE(IsShown("BtnSilver"));
  Tap("BackBtn");
  // There is no page 8, so the screen falls back to currentViewIndex. That is still 2 from the
  // swipes, since the openings at the chests and the market in between were not turns made by the
  // player.
  Open("KyNgoScene", 8);
  EXPECT_TRUE(IsShown("LDao")) << "the page that the player last turned to";
}

TEST_F(HubTest, TheBadgeIsTrueWhileTheFairIsClosed) {
  SetLevel(2);
  Hub().UpdateData();
  Run();
  EXPECT_EQ(Badge(), 0);
  OpenFeature("KyNgoScene");
  Run(0.5);
  EXPECT_EQ(Notice(), Text("mission_block_update", 3));
  SetLevel(10);
  // 1 + 2 + 1 + 1 + 1 + 6 = 12. The market and the tavern aren't in the sum.
  EXPECT_EQ(Badge(), 12) << "roll-call, two levels, a fight, a drink, the free chest, six rolls";
  // Five chests but two keys: two can be opened, so the badge grows by 2.
  Give(Item, 5, kBronzeChest);
  EXPECT_EQ(Badge(), 14) << "a new player has two keys";
  // It is now 14:26:40, past the closing at 14:00. The test makes no request here, so the badge
  // can change through the feast's timer alone; three hours later the window of 17:00 has begun.
  Pass(3 * kHour);
  EXPECT_EQ(Badge(), 13) << "the feast is over";
  Pass(3 * kHour);
  EXPECT_EQ(Badge(), 14) << "and begins again";
}

TEST_F(HubTest, TheNewDayIsAskedForOnceAndAgainWhenThatFails) {
  // Three readings must not leave three day timers. The check of before + 1 below would count the
  // extra requests.
  for (int i = 0; i < 3; ++i) Hub().UpdateData();
  Run();
  Hub().AnswerRollCall([](size_t) {});
  Run();
  const int before = TimesCarriedOut(kRoutes + "getStrangeMetting");
  Console("trick refuse " + kRoutes + "getStrangeMetting");
  // From 11:26:40 this leads to 05:26:40, past the turn of the day at 05:00:02. The one request
  // sent then is refused, so yesterday's answered roll-call still stands.
  Pass(18 * kHour);
  EXPECT_EQ(Hub().Count(Booth::Baodanh), 0);
  // After a single refusal the new day arrives within a minute, sooner than the 300 seconds of
  // AwaitNewDay.
  Pass(60);
  EXPECT_EQ(Hub().Count(Booth::Baodanh), 1);
  EXPECT_EQ(TimesCarriedOut(kRoutes + "getStrangeMetting"), before + 1);

  Hub().AnswerRollCall([](size_t) {});
  Run();
  // Four refusals outlast the 100 seconds of the loop below, so that the timer of 300 seconds has
  // to bring the new day.
  Console("trick refuse " + kRoutes + "getStrangeMetting 4");
  Pass(24 * kHour);
  for (int i = 0; i < 4; ++i) Pass(25);
  EXPECT_EQ(Hub().Count(Booth::Baodanh), 0);
  Pass(300);
  EXPECT_EQ(Hub().Count(Booth::Baodanh), 1);

  // The day's timer is pending when the session ends, and the next 24 hours would make it ring.
  PlayerSession::End();
  Pass(24 * kHour);
  EXPECT_FALSE(BaseKyNgo::Exists()) << "a timer has outlived the player";
}

TEST_F(HubTest, RollCallStampsItsDaysAndStartsOver) {
  // Seven days are taken, so the press stamps the eighth, which is grid/7. Only with that one does
  // the button to start over appear.
  player->Part("hub").Set("roll_calls", 7);
  Visit(Booth::Baodanh);
  EXPECT_FALSE(IsShown("BtnReSet"));
  Play("BtnBaoDanh");
  EXPECT_EQ(Top(), "GiftPopup");
  PutAway();
  EXPECT_EQ(Owned(HeroPiece, 24), 3);
  EXPECT_TRUE(IsShown("grid/7/CheckUses"));
  EXPECT_FALSE(IsEnabled("BtnBaoDanh"));
  EXPECT_TRUE(IsShown("BtnReSet"));

  player->Part("hub").Set("roll_calls", 15);
  // Today's roll-call is already answered and would disable the button by itself. A new day shows
  // that the full board of 15 does it.
  Pass(24 * kHour);
  PutAway();
  EXPECT_FALSE(IsEnabled("BtnBaoDanh")) << "no sixteenth day";
  Tap("BtnReSet");
  EXPECT_EQ(Alert(), Text("bc_rollup_resettrue"));
  EXPECT_FALSE(IsShown("grid/0/CheckUses"));
  EXPECT_TRUE(IsEnabled("BtnBaoDanh"));
}

TEST_F(HubTest, LevelsAreClaimedInAnyOrderUntilNoneIsLeft) {
  Visit(Booth::Thangcap);
  // Gifts lie five levels apart, so level 14 has reached those of 5 and 10 but not the third, at
  // 15.
  EXPECT_FALSE(IsEnabled("Btn3"));
  const int gold = Owned(Gold);
  // Taking the second first makes the list close up: 5 stays on top and 15 moves to its place.
  Play("Btn2");
  PutAway();
  EXPECT_EQ(Owned(Gold), gold + 25);
  EXPECT_EQ(Read("floors/0/label"), "Cấp 5");
  EXPECT_EQ(Read("floors/1/label"), "Cấp 15");
  EXPECT_EQ(Read("TabThangCap/countLb"), "1");

  // Marks the levels from 10 to 495 as taken on the server, so that the claim of level 5 leaves
  // none. The page learns this from the reply to the claim, without a reading of the fair.
  for (int level = 10; level < 500; level += 5)
    JsonNode(player->Part("hub")["levels"]).Set(std::to_string(level), true);
  Play("Btn1");
  PutAway();
  EXPECT_TRUE(IsShown("allTaken"));
}

TEST_F(HubTest, TheShipThatTheServerChoseStaysAfloat) {
  Visit(Booth::Daokiem);
  std::set<bool> outcomes;
  for (int fight = 1; fight <= 5; ++fight) {
    const int gold = Owned(Gold);
    Play("LDao");
    // The purse decides which guess was right: a right one pays 8. The text and both ships must
    // then agree with it.
    const bool isRight = Owned(Gold) == gold + 8;
    outcomes.insert(isRight);
    EXPECT_EQ(Read("lNotify"), Text(isRight ? "bc_ship_guessright" : "bc_ship_guesswrong"));
    EXPECT_EQ(SpriteOf("LDao/hull"), isRight ? "ship_blade" : "ship_blade_wreck");
    EXPECT_EQ(SpriteOf("LKiem/hull"), isRight ? "ship_sword_wreck" : "ship_sword");
    // A tap during the wait gets a notice instead of a fight; after the fifth fight the notice
    // speaks of the end of the day.
    Tap("LKiem");
    EXPECT_EQ(Notice(), Text(fight < 5 ? "bc_ship_wait" : "bc_ship_talkendday"));
    Pass(300);
    EXPECT_EQ(Read("lPrompt"), Text(fight < 5 ? "bc_ship_beginchoose" : "bc_ship_endday"));
  }
  // Both outcomes must turn up among the five fights, or the checks above would have covered one
  // side only.
  EXPECT_EQ(outcomes.size(), 2u);
  EXPECT_EQ(Counted(MissionType::DAOKIEM), 1);
}

TEST_F(HubTest, TheOutcomeStandsForAWhileWhenTheNextFightIsReady) {
  Visit(Booth::Daokiem);
  Hub().knifeAndSwordData = {};
  Tap("LDao");
  // Clearing the wait that the reply has just set makes the next fight ready while the show still
  // runs. The prompt may change then, but the result has to stay for a while.
  Hub().knifeAndSwordData.nextTurn = {};
  for (int i = 0; i < 150 && IsShown("Show"); ++i) Run(0.1);
  EXPECT_EQ(Read("lPrompt"), Text("bc_ship_beginchoose"));
  EXPECT_TRUE(IsShown("GoResult"));
  Run(6);
  EXPECT_FALSE(IsShown("GoResult"));
}

TEST_F(HubTest, AQuestionOfYesterdaySellsNoRollToWhoHasFreeOnes) {
  Visit(Booth::DoThan);
  // The free rolls are taken away on the server and read anew, so that the press asks whether to
  // buy one.
  player->Today("dice").Set("free_turn", 0);
  Hub().UpdateData();
  Run();
  Tap("BtnPlay");
  const int gold = Owned(Gold);
  // The day turns while the question is open and brings free rolls, so a yes must neither buy nor
  // charge.
  Pass(18 * kHour);
  // Takes away the notice of the new day, so that the next one read belongs to the answer.
  Notice();
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), Text("hub_dice_free_again"));
  EXPECT_EQ(Owned(Gold), gold);
}

TEST_F(HubTest, PurseAndCountsDoNotTellHowAShowEnds) {
  Visit(Booth::Daokiem);
  const int gold = Owned(Gold);
  // A plain tap leaves the show running, unlike Play. The store has the gold as soon as the server
  // agrees, but the label must keep the old sum until the show ends.
  Tap("LDao");
  ASSERT_GT(Owned(Gold), gold);
  EXPECT_EQ(Read("coin/amount"), std::to_string(gold));
  Run(6);
  EXPECT_EQ(Read("coin/amount"), std::to_string(Owned(Gold)));

  Pass(300);
  Tap("LDao");
  Tap("TabDoThan/btn");
  Run();
  EXPECT_EQ(Read("coin/amount"), std::to_string(Owned(Gold))) << "after leaving in the middle";

  // The server now has 2 rolls while the page still shows 6. The reply is thus sure to change the
  // count, and a label that doesn't wait would be caught.
  player->Today("dice").Set("free_turn", 2);
  Tap("BtnPlay");
  EXPECT_EQ(Read("TabDoThan/countLb"), "6") << "a cell may give the roll back";
  Run(7);
  EXPECT_EQ(Read("TabDoThan/countLb"), player->Today("dice")["free_turn"].Text());

  Tap("BtnPlay");
  // The session ends in the middle of a roll. The seconds that follow check that the show can end
  // without the store.
  PlayerSession::End();
  Run(7);
}

TEST_F(HubTest, TheFeastPoursOnceInEachWindow) {
  Visit(Booth::UongRuou);
  EXPECT_EQ(Read("LTimeUR"), "Quán đóng lúc 14:00:00");
  const int hearts = Owned(Heart);
  Play("btnDrink");
  PutAway();
  EXPECT_EQ(Owned(Heart), hearts + 50);
  EXPECT_FALSE(IsEnabled("btnDrink"));
  EXPECT_EQ(Read("LTimeUR"), "Quán mở lại lúc 17:00:00");
  // From 11:26:40 to 17:26:40, inside the second window; six hours more lead to 23:26:40, when the
  // next opening is tomorrow's.
  Pass(6 * kHour);
  EXPECT_TRUE(IsEnabled("btnDrink"));
  Pass(6 * kHour);
  EXPECT_EQ(Read("LTimeUR"), "Quán mở lại lúc 11:00:00");
}

TEST_F(HubTest, ChestsOpenFreeOneByOneAndAllAtOnce) {
  Give(Item, 4, kGoldChest);
  Give(Item, 3, kGoldKey);
  Visit(Booth::MoRuong);
  // Three keys open three of the four gold chests, and the free bronze one makes 4.
  EXPECT_EQ(Read("TabMoRuong/countLb"), "4");
  EXPECT_EQ(Read("BtnOpenBronze"), "Miễn phí");
  Play("BtnOpenBronze");
  PutAway();
  // The free chest uses no key: the two that a new player has are still there.
  EXPECT_EQ(Owned(Item, kBronzeKey), 2);
  EXPECT_FALSE(IsEnabled("BtnOpenBronze")) << "keys, but no chest";
  EXPECT_TRUE(Read("LMRTimeCooldown").starts_with("Miễn phí sau 3:59:"));
  Play("BtnOpenGold");
  EXPECT_EQ(Top(), "GiftPopup");
  PutAway();
  EXPECT_EQ(Read("gold/lKey"), "2");
  Play("BtnOpenAllGold");
  PutAway();
  // One chest was opened before, so three chests met two keys and one chest is left. Without a key
  // it no longer counts.
  EXPECT_EQ(Owned(Item, kGoldChest), 1);
  EXPECT_FALSE(IsShown("TabMoRuong/Notify"));
  Pass(4 * kHour);
  EXPECT_TRUE(IsEnabled("BtnOpenBronze"));
  EXPECT_EQ(Counted(MissionType::MORUONG), 1);
}

TEST_F(HubTest, TheMarketPaysWhatItShowsAndGetsDearer) {
  Visit(Booth::Choden);
  const int gold = Owned(Gold), silver = Owned(Silver);
  EXPECT_EQ(Read("silver/quantity"), "+12.000");
  // Three swaps bring 3 * 12,000 silver. The four cost 70 gold together, and the next one for
  // silver costs 40.
  for (const char* button : {"BtnSilver", "BtnSilver", "BtnSilver", "BtnRice"}) Play(button);
  EXPECT_EQ(Owned(Gold), gold - 70);
  EXPECT_EQ(Owned(Silver), silver + 36'000);
  EXPECT_EQ(Read("BtnSilver/price"), "40");
  // Eight swaps of each kind make 16, less the 4 made.
  EXPECT_EQ(Read("TabChoDen/countLb"), "12");
  Tap("4lan");
  PutAway();
  EXPECT_EQ(SpriteOf("chests/0/image"), "ruong16_open");
  // The milestone of 4 is already claimed and that of 8 isn't reached after four swaps, so neither
  // tap may send a request.
  Tap("4lan");
  Tap("8lan");
  EXPECT_EQ(TimesCarriedOut(kRoutes + "exchangeReceiveGifts"), 1);
  EXPECT_EQ(Counted(MissionType::CHODEN), 1);

  // One gold less than the price of 40, so the server refuses and the offer to buy gold appears.
  player->user.Set("coin", 39);
  Tap("BtnSilver");
  EXPECT_EQ(Top(), "ConfirmPopupScene") << "the offer to buy gold";
}

TEST_F(HubTest, TheTavernWarnsBeforeTheFirstPriceAndIsLaidAnewAtFive) {
  Visit(Booth::Tuulau);
  // The dishes can't be picked before FirtGoj is pressed.
  EXPECT_FALSE(IsEnabled("grid/0/Btn"));
  Play("FirtGoj");
  // A copy taken before the pick, so that the purse and the name can be compared with what the
  // table held.
  const GiftItem dish = Hub().famourbar.itemsKyNgo[4].gift;
  const int held = Owned(dish.type, dish.itemId);
  Play("grid/4/Btn");
  EXPECT_EQ(Owned(dish.type, dish.itemId), held + dish.number);
  EXPECT_EQ(Read("grid/4/Name"), DataManager::Instance().GetNameOfItem(dish));
  EXPECT_EQ(Read("grid/0/Coin"), "5");
  // The first pick went through without a question. This one costs 5 and has to be confirmed,
  // after which the next costs 10.
  Tap("grid/0/Btn");
  Play("acceptBtn");
  EXPECT_EQ(Read("grid/1/Coin"), "10");
  EXPECT_EQ(Counted(MissionType::TUULAU), 1);

  Pass(18 * kHour);
  EXPECT_EQ(Notice(), Text("bc_refresh"));
  Play("FirtGoj");
  Play("grid/4/Btn");
  // A fresh table has nine dishes, and one is taken. Dishes left over from yesterday would give a
  // lower number.
  EXPECT_EQ(Read("TabTuuLau/countLb"), "8");
}

TEST_F(HubTest, AYesOfYesterdayPicksNoneOfTheNewDishes) {
  Visit(Booth::Tuulau);
  Play("FirtGoj");
  Play("grid/4/Btn");
  // Leaves the question about a paid dish open while the day turns.
  Tap("grid/0/Btn");
  Pass(18 * kHour);
  EXPECT_EQ(Notice(), Text("bc_refresh"));
  Tap("acceptBtn");
  EXPECT_EQ(Hub().famourbar.Taken(), 0);
  // The one request is the first pick of yesterday; the late yes must send none.
  EXPECT_EQ(TimesCarriedOut(kRoutes + "bestfamourbarReceiveGifts"), 1);
  EXPECT_TRUE(IsShown("FirtGoj"));
}

TEST_F(HubTest, TheCaptainWalksAllRoundsAndGetsWhatTheBoardShows) {
  Visit(Booth::DoThan);
  // More rolls than the three rounds can need, so the walk ends at the last cell and not for want
  // of rolls.
  player->Today("dice").Set("free_turn", 99);
  const int tickets = Owned(Item, 13);
  bool wasTripled = false;
  for (const LuckydiceData& board = Hub().luckydiceData; board.CanPlayMoreTurn();) {
    // Read before the roll, because `board` refers to the live state. A tripling that was
    // announced earlier applies to this roll, and the reply overwrites it.
    const int from = board.current_index, times = board.x3_next_dice ? 3 : 1, silver = Owned(Silver);
    Play("BtnPlay");
    PutAway();
    const int to = player->Today("dice")["current_index"].Int();
    // Without progress the loop would never end, so the test stops here.
    ASSERT_GT(to, from);
    EXPECT_EQ(SpriteOf("diceSprite"), fmt::format("face{}_large", to - from));
    // The position counts on through the rounds of 22 cells: 47 is cell 3 of round 47 / 22 + 1 =
    // 3, and 66 is the end.
    EXPECT_EQ(Hand::Find("transChar")->position, Hand::Find(fmt::format("trRound/{}", to % 22))->position);
    if (to < 66) {
      EXPECT_EQ(Read("roundLb"), fmt::format("Thưởng vòng {}/3", to / 22 + 1));
    }
    const GiftItem& prize = board.GiftAt(board.RoundAt(to), to % 22);
    // Silver is compared because its gain can be read from the purse; a prize of another kind must
    // leave it unchanged.
    EXPECT_EQ(Owned(Silver) - silver, prize.type == Silver ? prize.number * times : 0);
    wasTripled |= times == 3;
  }
  EXPECT_TRUE(wasTripled);
  EXPECT_EQ(Owned(Item, 13), tickets + 1) << "the last round's bonus";
  EXPECT_FALSE(IsShown("TabDoThan/Notify"));
  EXPECT_EQ(Read("finishedLb"), Text("bc_dice_endturn"));
  for (const char* left : {"goBonusGift", "roundLb", "LTurnCount"}) EXPECT_FALSE(IsShown(left)) << left;
  Tap("BtnPlay");
  EXPECT_EQ(Alert(), Text("bc_dice_endturn"));
  EXPECT_EQ(Counted(MissionType::DOTHAN), 2);
}

TEST_F(HubTest, LeavingAShowLosesAndLocksNothing) {
  Visit(Booth::Daokiem);
  Tap("LDao");
  ASSERT_TRUE(IsShown("Show"));
  Drag("Show", 200, 0);
  Tap("TabDaoKiem/btn");
  EXPECT_FALSE(IsShown("Show"));
  EXPECT_EQ(Read("lFights"), "Hôm nay: 1/5 trận");
  // Exactly one of the two ships must be a wreck, whichever side won, even though the show was cut
  // short.
  EXPECT_NE(SpriteOf("LDao/hull").ends_with("wreck"), SpriteOf("LKiem/hull").ends_with("wreck"));

  Tap("TabDoThan/btn");
  Tap("BtnPlay");
  Tap("goCancelController");  // hurries
  Run(0.5);
  EXPECT_FALSE(IsShown("goCancelController"));
  PutAway();
  Tap("BtnPlay");
  // Leaves in the middle of a roll. On the next visit the captain must stand on the server's cell
  // and nothing may cover the page.
  Tap("BackBtn");
  Visit(Booth::DoThan);
  EXPECT_FALSE(IsShown("goCancelController"));
  const int cell = player->Today("dice")["current_index"].Int();
  EXPECT_EQ(Hand::Find("transChar")->position, Hand::Find(fmt::format("trRound/{}", cell))->position);
}

TEST_F(HubTest, EachRefusalIsToldAndStartsNoShow) {
  // `trick` names the route, then how often to refuse and the field to answer with. Without such a
  // field the general error text is expected.
  const struct {
    const char *tab, *button, *trick, *told;
  } cases[] = {
      {"BaoDanh", "BtnBaoDanh", "rollUpReceiveGifts 1 receive_gifts=2", "bc_rollup_fail1"},
      {"ThangCap", "Btn1", "enrollUsergame 1 enroll=7", "bc_enroll_levelfail"},
      {"ThangCap", "Btn1", "enrollUsergame", "bc_message_error"},
      {"DaoKiem", "LDao", "knifeAndSwordFight 1 coin=0", "bc_message_error"},
      {"UongRuou", "btnDrink", "hobNobReceive 1 drink=0", "bc_drink_fail"},
      {"MoRuong", "BtnOpenBronze", "openFreeCoffer 1 open=0", "bc_coff_hasnocoff"},
      {"ChoDen", "BtnRice", "exchangeOne 1 exchange=4", "bc_exchange_failtypeexchange"},
      {"DoThan", "BtnPlay", "luckydiceSpinning 1 dice=5", "bc_dice_error5"},
  };
  Visit(Booth::Tuulau);
  const int badge = Badge();
  for (const auto& [tab, button, trick, told] : cases) {
    Tap(fmt::format("Tab{}/btn", tab));
    Console(fmt::format("trick refuse {}{}", kRoutes, trick));
    Tap(button);
    EXPECT_FALSE(IsShown("Show")) << trick;
    EXPECT_EQ(Alert(), Text(told)) << trick;
    // A refusal must change no count, also after the new reading that Send starts.
    EXPECT_EQ(Badge(), badge) << trick;
  }
  // With room for one object the bag is full, so Roll stops before any request. The dice page is
  // still open from the last case.
  BaseUser::Instance().max_bag_objects = 1;
  Tap("BtnPlay");
  EXPECT_EQ(Alert(), Text("bc_bagfull"));
}

TEST_F(HubTest, AReplyWithoutTotalsIsBookedByHand) {
  Visit(Booth::Daokiem);
  const BaseUser& user = BaseUser::Instance();
  const int gold = user.coin, hearts = user.num_heart;
  // These replies agree but bring no new totals, so the store has to book the amounts itself.
  for (const char* reply : {"knifeAndSwordFight 1 coin=5", "hobNobReceive 1 drink=1", "luckydiceNewturn 1 buy=1"})
    Console(fmt::format("trick refuse {}{}", kRoutes, reply));
  Play("LDao");
  Hub().Drink([] {});
  Hub().BuyRoll([] {});
  Run();
  // The bet pays 5 and the bought roll costs 10.
  EXPECT_EQ(user.coin, gold + 5 - 10);
  EXPECT_EQ(user.num_heart, hearts + 50);
}

TEST_F(HubTest, OddDataEndsInASentenceOrADisabledButton) {
  BaseConfig& config = BaseConfig::Instance();
  // `exchange` empties the shared table and keeps the old rows, which are put back below for the
  // tests that follow.
  const auto hours = std::exchange(config.configHobnobTime, {});
  // With a single milestone left in the table, the button for eight swaps has nothing to show.
  const auto chests = std::exchange(config.configGiftExchange, {config.configGiftExchange[0]});
  Visit(Booth::UongRuou);
  EXPECT_FALSE(IsEnabled("btnDrink"));
  Tap("TabChoDen/btn");
  EXPECT_FALSE(IsShown("8lan"));
  EXPECT_EQ(Read("rice/quantity"), "+63.647");
  config.configHobnobTime = hours;
  config.configGiftExchange = chests;

  // Two dishes instead of nine: the places without one must vanish, while the second can still be
  // picked.
  Hub().famourbar.itemsKyNgo.resize(2);
  Tap("TabTuuLau/btn");
  Play("FirtGoj");
  EXPECT_TRUE(IsEnabled("grid/1/Btn"));
  EXPECT_FALSE(IsShown("grid/2"));

  Tap("TabDoThan/btn");
  // No rounds, a round without cells, and rounds of 3 and 2 cells. None makes a board to walk on,
  // so each must block the page with a message.
  for (const char* rounds : {"[]", "[[]]", "[[{}, {}, {}], [{}, {}]]"}) {
    Hub().luckydiceData.ParseData({{"collection_gifts", JsonNode::Parse(rounds)}});
    Hub().changed();
    Run();
    EXPECT_EQ(Read("lBlockMsg"), Text("error_download_data")) << rounds;
  }
}

TEST_F(HubTest, AFairThatCannotBeReadCloses) {
  // The first reading is refused, so IsParseDataSuccess stays false and OnShow has to close the
  // screen with the alert.
  Console("trick refuse " + kRoutes + "getStrangeMetting");
  Visit(Booth::Baodanh);
  Run();
  EXPECT_EQ(Alert(), Text("msg_ko_load_duoc_du_lieu_ky_ngo"));
  EXPECT_NE(Top(), "KyNgoScene");
}

// Prepares the page of a booth, with the presses that come before the paying one.
auto At(Booth booth, std::vector<const char*> presses = {}, std::function<void(PayingTest&)> before = {}) {
  // Captures by value, because the table below keeps the function until long after the call to At
  // has ended.
  return [=](PayingTest& t) {
    t.SetLevel(14);
    t.Give(GiftItemType::Item, 3, kGoldChest);
    t.Give(GiftItemType::Item, 3, kGoldKey);
    // Runs before the screen opens, so that what it changes on the server can be part of the state
    // shown.
    if (before) before(t);
    t.Open("KyNgoScene", KyNgoSceneEnterData{booth});
    t.Run();
    for (const char* press : presses) {
      t.Tap(press);
      // Gives a press time for its answer and its show before the next one.
      t.Run(2.5);
    }
  };
}

auto Leaves(Booth booth, int count) {
  return [=](PayingTest&) { EXPECT_EQ(Hub().Count(booth), count); };
}

// A macro, because only literals can be joined by writing them side by side.
#define ROUTE(name) "area.pageStrangeMettingHandler." name
// A row holds a name, the route, the button that sends the request, the way to it and a check of
// what is left. The counts follow from At: three gold chests with keys and the free one make 4, so
// one opened leaves 3 and all gold ones opened leave 1. At level 14 one of two level gifts
// remains, the market keeps 16 - 1 = 15 and the tavern 9 - 2 = 7. Roll has no count to check,
// since a cell may give the roll back.
const PayingAction kActions[] = {
    {"RollCall", ROUTE("rollUpReceiveGifts"), "BtnBaoDanh", At(Booth::Baodanh), Leaves(Booth::Baodanh, 0)},
    {"NewRollCall", ROUTE("resetCollectionRollup"), "BtnReSet",
     At(Booth::Baodanh, {}, [](PayingTest& t) { t.player->Part("hub").Set("roll_calls", 20); }),
     [](PayingTest&) { EXPECT_EQ(Hub().rollup.Taken(), 0); }},
    {"Level", ROUTE("enrollUsergame"), "Btn1", At(Booth::Thangcap), Leaves(Booth::Thangcap, 1)},
    {"Bet", ROUTE("knifeAndSwordFight"), "LDao", At(Booth::Daokiem), Leaves(Booth::Daokiem, 0)},
    {"Drink", ROUTE("hobNobReceive"), "btnDrink", At(Booth::UongRuou), Leaves(Booth::UongRuou, 0)},
    {"FreeChest", ROUTE("openFreeCoffer"), "BtnOpenBronze", At(Booth::MoRuong), Leaves(Booth::MoRuong, 3)},
    {"OneChest", ROUTE("openCoffer"), "BtnOpenGold", At(Booth::MoRuong), Leaves(Booth::MoRuong, 3)},
    {"AllChests", ROUTE("openMaxCoffer"), "BtnOpenAllGold", At(Booth::MoRuong), Leaves(Booth::MoRuong, 1)},
    {"Swap", ROUTE("exchangeOne"), "BtnRice", At(Booth::Choden), Leaves(Booth::Choden, 15)},
    {"Milestone", ROUTE("exchangeReceiveGifts"), "4lan",
     At(Booth::Choden, {"BtnRice", "BtnRice", "BtnRice", "BtnRice"})},
    {"Dish", ROUTE("bestfamourbarReceiveGifts"), "acceptBtn",
     At(Booth::Tuulau, {"FirtGoj", "grid/0/Btn", "grid/1/Btn"}), Leaves(Booth::Tuulau, 7)},
    {"Roll", ROUTE("luckydiceSpinning"), "BtnPlay", At(Booth::DoThan)},
    {"BuyRoll", ROUTE("luckydiceNewturn"), "acceptBtn",
     At(Booth::DoThan, {"BtnPlay"}, [](PayingTest& t) { t.player->Today("dice").Set("free_turn", 0); }),
     Leaves(Booth::DoThan, 1)},
};
PAYING_ACTIONS(Hub, kActions);

}  // namespace
