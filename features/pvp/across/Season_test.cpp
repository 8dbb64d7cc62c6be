/*
 * Plays through a season across servers with a practice server: the gate, registration, fights,
 * the ranking, the shop and the season's end. The tests press buttons and read labels as a player
 * would. They move the clock or make the server refuse through Console, and some change
 * DauTruongLienServerManager directly to reach a state that only the client sees. The table at the
 * end describes the actions that cost something, for the shared tests of PayingTest.
 */
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "features/pvp/PvpTest.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "practice/Duels.h"
#include "tests/PayingTest.h"

namespace {

constexpr int kPass = 77;

class SeasonTest : public PvpTest {
 protected:
  void OpenGate() {
    Open("ListDauTruongScene");
    Tap("lienServerButton");
  }
  // The gate's button leads straight to the arena here, because ReadySeason has already registered
  // the player. It has to run before the gate opens.
  void EnterRegistered() {
    ReadySeason(*player);
    OpenGate();
    Tap("baoDanhBtn");
  }
};

TEST_F(SeasonTest, RegisteringLeadsToAFightARestAndAPrize) {
  // Registration costs 3 passes: 2 are refused, one more is enough, and none are left.
  Give(Item, 2, kPass);
  OpenGate();
  Tap("baoDanhBtn");
  Tap("registerBtn");
  EXPECT_TRUE(Alerts("msg_ko_du_stl_bao_danh"));
  Give(Item, 1, kPass);
  Tap("registerBtn");
  Run();
  EXPECT_EQ(Notice(), Text("msg_bao_danh_thanh_cong"));
  ASSERT_EQ(Top(), "DauTruongLienServer");
  EXPECT_EQ(Owned(Item, kPass), 0);
  EXPECT_EQ(Read("myRankLb"), "31");

  Challenge("slot4");
  Tap("Moment");
  Run();
  // The player came in at 31 and takes over the rank of the opponent he beat.
  EXPECT_EQ(Read("myRankLb"), "30");
  EXPECT_EQ(Read("turnsLabel"), "Còn 4 lượt");
  EXPECT_EQ(Read("arenaPointLabel/amount"), "30");
  // The rest lasts about a minute. Two beginnings are accepted, 40 to 59 seconds, since some time
  // passes before the label is read.
  EXPECT_TRUE(Read("timeUntilNextMatchLabel").starts_with("00:5") ||
              Read("timeUntilNextMatchLabel").starts_with("00:4"));
  Tap("PKRankBtn");
  // With no turn left and the rest still running, both reasons apply at once. The rest must be
  // told first.
  DauTruongLienServerManager::Instance().freeTurns = 0;
  Tap("ButtonStart");
  EXPECT_TRUE(Alerts("msg_xin_nghi_ngoi_chien_tiep")) << "and no turn is sold before it could be used";
  Tap("BackBtn");

  // The end comes two seconds later, while the arena is open and no fight is under way.
  Console("jump arena_season end -2");
  Run(4);
  EXPECT_TRUE(Alerts("msg_su_kien_ket_thuc"));
  EXPECT_EQ(Top(), "ListDauTruongScene");
  EXPECT_EQ(Read("seasonLb"), Text("season_open"));
  // Thirty days give later seasons time to end as well, and still there must be just one letter.
  Skip(30 * kDay);
  EXPECT_EQ(Letters("mùa giải"), 1);
}

TEST_F(SeasonTest, ASeasonThatEndsDuringAFightIsToldOnce) {
  for (const bool isGone : {false, true}) {  // the server may have none until the next one begins
    // With 20 seconds left, the end falls within the fight.
    Console("jump arena_season end -20");
    Run();
    EnterRegistered();
    Tap("slot4/PKRankBtn");
    Tap("ButtonStart");
    // The phase is then NoSeason instead of Over, and the arena must close with the same alert.
    if (isGone) DauTruongLienServerManager::Instance().dauTruongAvailable = false;
    WatchUntil("TextPopupScene");
    Tap("CloseBtn");
    // A second alert would have time to appear here, and would then be on top instead of the list.
    Run(5);
    EXPECT_EQ(Top(), "ListDauTruongScene") << isGone;
    Tap("BackBtn");
  }
}

TEST_F(SeasonTest, AClimbIsCelebratedThoughTheFirstAnswerIsLost) {
  EnterRegistered();
  Tap("slot4/PKRankBtn");
  Tap("ButtonStart");
  // The fight has started, so what gets lost is the answer to its end. The new rank, 30, must be
  // celebrated all the same.
  Console("trick drop arenaleague.arenaleagueHandler.finishCombat");
  WatchUntil("CombatPKResultScene");
  Tap("CloseBtn");
  Run();
  EXPECT_TRUE(IsShown("=" + Text("arena_climbed", 30)));
}

TEST_F(SeasonTest, AYesToYesterdaysPriceBuysNothing) {
  Console("jump week 60");
  Run();
  // This uses up the five free turns of the day, so the next fight has to be bought.
  player->Today("arena_season").Set("turns", -5);
  EnterRegistered();
  Tap("PKRankBtn");
  Tap("ButtonStart");
  // The question is already open with the old price when the cost goes up by one. The first yes
  // must therefore buy nothing and ask again with the new price.
  const int gold = Owned(Gold), cost = ++DauTruongLienServerManager::Instance().buyTurnCost;
  Tap("acceptBtn");
  EXPECT_TRUE(IsShown("=" + Text("msg_da_het_luot_danh_dung_vang", cost)));
  Console("jump day 60");  // which brings free turns
  Run(2);
  Tap("acceptBtn");
  EXPECT_EQ(Owned(Gold), gold);
  WatchUntil("CombatPKResultScene");
  // The fight took one of the new day's five free turns, and no gold.
  EXPECT_EQ(Read("labelKhieuChien"), "4");
}

TEST_F(SeasonTest, EachRefusalOfARegistrationIsTold) {
  Give(Item, 3, kPass);
  OpenGate();
  Tap("baoDanhBtn");
  // The cases build on each other: the level stays at 11 while the second one expects the refusal
  // about time. The last two have no text of their own, so the general one is filled with the
  // number, 9 or 500.
  const std::pair<std::function<void()>, std::string> cases[] = {
      {[&] { player->user.Set("level", 11); }, Text("league_register_arena_5")},
      {[&] { Console("jump arena_season end -60"); }, Text("league_register_arena_3")},
      {[&] { Console("trick refuse arenaleague.arenaleagueHandler.registerArena 1 register=9"); },
       Text("msg_ko_the_dang_ky_loi", 9)},
      {[&] { Console("trick refuse arenaleague.arenaleagueHandler.registerArena"); },
       Text("msg_ko_the_dang_ky_loi", 500)}};
  for (const auto& [cause, words] : cases) {
    cause();
    Run();
    Tap("registerBtn");
    EXPECT_TRUE(IsShown("=" + words)) << words;
    Tap("CloseBtn");
  }
  // None of the refusals may cost a pass.
  EXPECT_EQ(Owned(Item, kPass), 3);
}

TEST_F(SeasonTest, TheGateKnowsThePhasesOfASeason) {
  OpenGate();
  Tap("timeButton");
  EXPECT_TRUE(Read("description").starts_with("Mùa giải bắt đầu: 5h00 "));
  Tap("timeButton");
  EXPECT_FALSE(IsShown("toolTip"));

  auto& season = DauTruongLienServerManager::Instance();
  // Each change is made on top of the one before, so the order matters. Registration that begins
  // at the season's end is still to come. An end moved back to the start is past, and that
  // outweighs the first change. A missing season outweighs both.
  const std::pair<std::function<void()>, const char*> cases[] = {
      {[&] { season.registerStartTime = season.endTime; }, "msg_chua_den_time_bao_danh"},
      {[&] { season.endTime = season.startTime; }, "msg_su_kien_ket_thuc"},
      {[&] { season.dauTruongAvailable = false; }, "msg_su_kien_chua_dien_ra"}};
  for (const auto& [change, text] : cases) {
    change();
    Tap("baoDanhBtn");
    EXPECT_EQ(Notice(), Text(text));
  }
}

TEST_F(SeasonTest, TheWayInFollowsTheClock) {
  // 120 seconds of the week are left. After 117 the season is over but the next hasn't begun, and
  // 60 more lead into the new week.
  Console("jump week -120");
  Reload();
  ReadySeason(*player);
  JsonNode(player->user["vip"]).Set("arena_count", 3);
  Reload();
  Open("ListDauTruongScene");
  EXPECT_EQ(Read("fightsLb"), "Còn 3 lượt");
  Tap("lienServerButton");
  EXPECT_EQ(Read("baoDanhBtn"), Text("ui_chien_dau"));
  Skip(117);
  EXPECT_EQ(Read("baoDanhBtn"), Text("ui_da_ket_thuc"));
  Skip(60);
  EXPECT_EQ(Read("baoDanhBtn"), Text("ui_bao_danh")) << "the next season";
  Back();
  // The new week is also a new day, so the fights of the other arena are full again.
  EXPECT_EQ(Read("fightsLb"), "Còn 10 lượt");
}

TEST_F(SeasonTest, TheRankingTurnsItsPages) {
  OpenGate();
  Tap("rankingBtn");
  EXPECT_FALSE(IsEnabled("prevBtn"));
  Tap("nextBtn");
  // A page has 20 players, so the second begins with 21. It is also the last one.
  EXPECT_EQ(Read("rows/0/rankLabel"), "21");
  EXPECT_FALSE(IsEnabled("nextBtn"));
  Console("trick refuse arenaleague.arenaleagueHandler.getTopArenaLeague");
  Tap("prevBtn");
  // A page that can't be read closes the ranking, and the player is back at the choice of arenas.
  EXPECT_TRUE(Alerts("msg_co_loi_thu_lai"));
  EXPECT_EQ(Top(), "ListDauTruongScene");
}

TEST_F(SeasonTest, WhoHasTakenThePlayersRankIsNotShownAsThePlayer) {
  // Row 1 is rank 2, because the rows count from 0. The rank matches the player's in both rounds,
  // so the highlight must depend on the name.
  DauTruongLienServerManager::Instance().myrank = 2;
  for (const auto& [name, ground] : {std::pair("Ann", "row"), {"HắcLongHải", "row_selected"}}) {
    BaseUser::Instance().name = name;
    Open("XepHangDauTruong");
    EXPECT_EQ(Hand::Find("rows/1/ground")->Get<Image>()->SpriteName(), ground);
    Tap("BackBtn");
  }
}

TEST_F(SeasonTest, PointsBuyUpToTheLimitOfTheDay) {
  // An offer costs 60 points: two purchases leave 80 of 200. That would pay for a third, so it is
  // the day's limit that takes the button away.
  player->Part("season").Set("points", 200);
  EnterRegistered();
  Tap("ExchangeBtn");
  for (int i = 0; i < 2; ++i) {
    Tap("cells/0/buyButton");
    Screens().CloseAllPopUp();
  }
  Tap("BackBtn");
  Run();
  EXPECT_EQ(Read("arenaPointLabel/amount"), "80");
  Tap("ExchangeBtn");
  EXPECT_FALSE(IsShown("cells/0/buyButton"));
  // The shop was opened twice and bought from twice, yet the offers were requested once: the rest
  // came from the kept list.
  EXPECT_EQ(TimesCarriedOut("arenaleague.arenaleagueHandler.getExchangeItems"), 1);
  Tap("BackBtn");
  Skip(kDay);
  Tap("ExchangeBtn");
  EXPECT_TRUE(IsEnabled("cells/0/buyButton"));
}

TEST_F(SeasonTest, SomebodyOfAnotherServerWithThePlayersUidCanBeChallenged) {
  ReadySeason(*player);
  constexpr const char* kInfo = "arenaleague.arenaleagueHandler.getArenaLeagueInfo";
  // The server's real reply is altered so that the first opponent has the player's uid, and is
  // then sent in place of the next answer. Uids can repeat between servers, so the floor mustn't
  // take this opponent for the player.
  JsonNode reply = practice->server.Handle(*player, kInfo);
  JsonNode(reply["collection_users"][0]).Set("uid", player->user["uid"]);
  practice->server.mischief.Plan({.kind = Mischief::Kind::Refuse, .on = kInfo, .refusal = reply.Write()});
  Open("DauTruongLienServer");
  Tap("slot0/PKRankBtn");
  EXPECT_EQ(Top(), "CombatPKInfoScene");
}

void OpenSeason(PayingTest& t) {
  t.SetLevel(15);
  t.player->Part("season").Set("points", 100);
  ReadySeason(*t.player);
  t.Open("DauTruongLienServer");
}

// An entry names the action, its request and the button that sends it, then prepares the screen
// and, where given, checks the result.
const PayingAction kActions[] = {
    {"Register", "arenaleague.arenaleagueHandler.registerArena", "registerBtn",
     [](PayingTest& t) {
       t.SetLevel(15);
       // Six passes would pay for two registrations.
       t.Give(GiftItemType::Item, 6, kPass);
       t.Open("ListDauTruongScene");
       t.Tap("lienServerButton");
       t.Tap("baoDanhBtn");
     },
     [](PayingTest& t) { EXPECT_EQ(t.Top(), "DauTruongLienServer"); }},
    {"Fight", "arenaleague.arenaleagueHandler.createCombat", "ButtonStart",
     [](PayingTest& t) {
       OpenSeason(t);
       t.Tap("slot4/PKRankBtn");
     }},
    {"Exchange", "arenaleague.arenaleagueHandler.exchangeItems", "cells/0/buyButton",
     [](PayingTest& t) {
       OpenSeason(t);
       t.Tap("ExchangeBtn");
     },
     [](PayingTest& t) {
       t.Screens().CloseAllPopUp();
       // One purchase takes 60 of the 100 points, and one of the two allowed that day.
       EXPECT_EQ(t.Read("pointLabel"), "40");
       EXPECT_EQ(t.Read("cells/0/timesLabel"), "Còn 1 lượt");
     }},
    {"BuyTurn", "arenaleague.arenaleagueHandler.buyNewTurn", "acceptBtn",
     [](PayingTest& t) {
       t.player->Today("arena_season").Set("turns", -5);
       OpenSeason(t);
       t.Tap("PKRankBtn");
       t.Tap("ButtonStart");
       // The player now rests without end, so the bought turn isn't spent at once and can be
       // counted.
       DauTruongLienServerManager::Instance().nextMatchTime = INT64_MAX;  // so that no fight follows
     },
     [](PayingTest&) { EXPECT_EQ(DauTruongLienServerManager::Instance().freeTurns, 1); }},
};
PAYING_ACTIONS(Season, kActions);

}  // namespace
