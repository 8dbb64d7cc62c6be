// The league as a player meets it, from the overview to the letter with the winnings.

#include "combat/managers/StageTest.h"
#include "combat/rules/Duel.h"
#include "combat/rules/records/PKMatchItem.h"
#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/ServerTime.h"
#include "dev/Hand.h"
#include "engine/Clock.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "features/league/LeagueService.h"
#include "model/player/BaseUser.h"
#include "practice/Calendar.h"
#include "practice/Ladder.h"
#include "practice/PracticeServer.h"
#include "resources/HomeEntry.h"
#include "tests/PayingTest.h"

namespace {

constexpr const char* kBet = "serversleague.leagueHandler.betLeagueCombatServer";
constexpr const char* kMatches = "serversleague.leagueHandler.getListLeagueCombatServer";
// Seconds from one match to the next in the practice league. The steps of the clock below are
// counted in it, so it has to agree with what the practice server announces.
constexpr int kBlock = 240;

// Five minutes before a league, which is then the first of the overview.
template <class Test>
void OpenComingLeague(Test& t) {
  t.SetLevel(5);  // the first that may bet
  t.Give(GiftItemType::Gold, 500);
  t.Console("jump league -300");
  t.Open("ListSVScene");
  // Opening the league also fetches its matches; until then `listLeagueCombat` is empty and the
  // tests can't index it.
  t.Tap("wrapper/0/detailBtn");
}

// Makes some of the base's helpers public, because `OpenComingLeague` is a free template that
// calls them from outside and also has to work with `PayingTest`.
class LeagueTest : public StageTest {
 public:
  using StageTest::Console, StageTest::Give, StageTest::Open, StageTest::SetLevel, StageTest::Tap;

 protected:
  // Needs a list that has been read, as `front()` of an empty one is undefined. After a jump in
  // time this may be another league, so a test that follows one league holds its pointer instead.
  static LeagueMatchObject& First() { return *LeagueService::Instance().cacheListLeagueMatchObject.front(); }
  // The gold in the server's record. `BaseUser::Instance().coin` is the client's own count, and
  // some tests compare the two.
  int Gold() { return player->Count(GiftItemType::Gold); }
  void Skip(double seconds) {
    Clock::Step(seconds);
    // The step only moves the clock; the screens need some running time to notice it and to get
    // their replies.
    Run(3);
  }
  void Bet(const char* button, const char* choice) {
    Tap(button);
    Tap(choice);
    Tap("okBtn");
  }
  // Finds the first letter whose title begins so, since the league's own title follows. Without
  // one it returns an empty node, which counts as false.
  JsonNode Letter(std::string_view title) {
    for (const JsonNode& mail : player->Part("mail")["list"].Items()) {
      if (mail["title"].Text().starts_with(title)) return mail;
    }
    return {};
  }
  // Goes past the client, like a bet from another device: the client's match and gold stay as they
  // were. The "bet" in the reply tells how it went.
  JsonNode BetOnServer(const LeagueCombatObject& match, const UserCombatObject& fighter, int coin) {
    return practice->server.Handle(*player, kBet,
                                   {{"key_event", match.keyEvent},
                                    {"match_id", match.matchID},
                                    {"coin_number", coin},
                                    {"uid_bet_win", fighter.uid},
                                    {"server_bet_win", fighter.serverID}});
  }
};

TEST_F(LeagueTest, AnEveningOfBetsAddsUp) {
  OpenComingLeague(*this);
  const int before = Gold();
  // The right is `user1`. The third amount is 50, and the first, used further down, is 10, hence
  // the 60 that are missing later.
  Bet("wrapper/0/betBtn", "amounts/2/Right");
  EXPECT_TRUE(IsShown("wrapper/0/beatPlayerRight"));
  // A second bet on the same match is turned down with a notice.
  Tap("wrapper/0/betBtn");
  EXPECT_EQ(Notice(), Text("msg_ban_da_dat_cuoc"));

  Tap("playBtn");
  Run();
  EXPECT_EQ(Read("betMark/labelBeatValue"), "50");
  // Stops shortly before the first match, so that its fight is then watched from the beginning.
  Skip(290);
  ASSERT_TRUE(RunUntil([&] { return IsShown("SvSTotalRow"); }));
  ASSERT_TRUE(RunUntil([&] { return IsShown("waitUI/betBtn"); }, 20)) << "a pause follows each match";
  Bet("waitUI/betBtn", "amounts/0/Left");
  EXPECT_TRUE(IsShown("betMark/beatPlayerLeft"));
  Tap("BackBtn");
  EXPECT_EQ(Read("wrapper/1/labelBeatValue"), "10");
  EXPECT_EQ(BaseUser::Instance().coin, before - 60);
  // The winner as the client knows it after the fight. It is compared later with the one the
  // server names.
  const int seenWinner = First().listLeagueCombat[0].teamWin;
  // Held because `First()` may be another league once this one is over. The object itself is
  // filled again at each reading, so its matches stay current.
  const LeagueService::League league = LeagueService::Instance().cacheListLeagueMatchObject.front();

  // Twenty seconds into the third match, counted from the present moment because the time spent so
  // far isn't fixed.
  Skip(league->GetTimeMatch(2) + 20 - static_cast<double>(ServerTime::NowMs()) / 1000);
  EXPECT_TRUE(IsShown("wrapper/2/live"));
  EXPECT_TRUE(league->listLeagueCombat[1].IsDecided()) << "without leaving the screen";
  Tap("playBtn");
  Run(2);
  // Who comes twenty seconds late joins the fight where it stands and doesn't see it from the
  // start.
  EXPECT_LT(std::stoi(Read("turnLb")), 98);
  Tap("BackBtn");

  Console("jump league end");
  Run(3);
  const auto& matches = league->listLeagueCombat;
  EXPECT_EQ(matches[0].teamWin, seenWinner);
  Tap("resultBtn");
  // The right side belongs to the first fighters, so its wins are the matches with `teamWin` 1.
  EXPECT_EQ(std::stoi(Read("right/winLb")), std::ranges::count(matches, 1, &LeagueCombatObject::teamWin));
  Tap("CloseBtn");
  // The score is written as it stands on the screen, left before right, so the count of 2 comes
  // first.
  EXPECT_EQ(Read("scoreLb"), fmt::format("{} : {}", std::ranges::count(matches, 2, &LeagueCombatObject::teamWin),
                                         std::ranges::count(matches, 1, &LeagueCombatObject::teamWin)));
  // What was staked on winners: 50 if the right won the first match, 10 if the left won the
  // second. If only the first bet was right, the letter must hold more than 50; if both were wrong
  // it must still arrive.
  const int staked = (matches[0].teamWin == 1 ? 50 : 0) + (matches[1].teamWin == 2 ? 10 : 0);
  EXPECT_EQ(Gold(), before - 60) << "winnings wait in their letter";
  if (staked > 0) EXPECT_GT(Letter("Kết quả")["gifts"][0]["number"].Int(), staked);
  else EXPECT_TRUE(Letter("Kết quả"));

  Drag("wrapper", 0, -600);
  Run();
  Tap("wrapper/0/rePlayBtn");
  ASSERT_TRUE(WaitFor("PKCombatScene"));
  // The replay must end like the fight that was watched live.
  EXPECT_EQ(RecModel::Instance().PKMatch()->team_win, seenWinner);
  EXPECT_TRUE(WaitFor("FinishComBatInfoScene"));
}

TEST_F(LeagueTest, ARightBetSharesThePoolAndIsPaidOnceEvenAfterAMonth) {
  OpenComingLeague(*this);
  // The server's own record of the league, which already holds the winners that the client isn't
  // told yet.
  const JsonNode kept =
      RowWith(practice->server.Peek("league")["drawn"], "key", std::stoi(First().combatServerObject.keyEvent));
  const auto& matches = First().listLeagueCombat;
  const auto fighter = [&](size_t match, bool wins) {
    // The record counts winners from 0. With winner 1, asking for the one who wins gives `user2`,
    // and asking for the one who loses gives `user1`.
    return (kept["matches"][match]["winner"].Int() == 0) == wins ? matches[match].user1 : matches[match].user2;
  };
  // A node made from another shares its data, so this changes the server's record. The bet of 100
  // below raises the winner's side from 900 to 1.000 and the pool to 4.000; of the 3.600 left
  // after the house's tenth, a tenth is 360.
  for (const int side : {0, 1})
    JsonNode(kept["matches"][0]["fighters"][side])
        .Set("total_coin", side == kept["matches"][0]["winner"].Int() ? 900 : 3000);
  BetOnServer(matches[0], fighter(0, true), 100);
  // A losing bet beside the right one: it must neither add to the winnings nor bring a second
  // letter.
  BetOnServer(matches[1], fighter(1, false), 100);
  // The two bets went past the client, so it has to read everything again.
  Reload();
  // One single step, so the league ends and is paid long after its time.
  Skip(30 * kDay);
  // A pool of 4.000, a tenth for the house, 1.000 on the winner.
  EXPECT_EQ(Letter("Kết quả")["gifts"][0], GiftRecord(GiftItemType::Gold, 360));
  const auto isOfBets = [](const JsonNode& mail) { return mail["title"].Text().starts_with("Kết quả"); };
  EXPECT_EQ(std::ranges::count_if(player->Part("mail")["list"].Items(), isOfBets), 1);

  const int before = BaseUser::Instance().coin;
  Open("MailScene");
  Tap("ReceiveAll");
  // At least that much, because other letters may bring gold too. The next line checks that the
  // client's count still agrees with the server's.
  EXPECT_GE(BaseUser::Instance().coin, before + 360);
  EXPECT_EQ(BaseUser::Instance().coin, Gold());
}

TEST_F(LeagueTest, TheStakesAreThoseOfTheMomentAndTheFlagsDiffer) {
  OpenComingLeague(*this);
  const JsonNode kept =
      RowWith(practice->server.Peek("league")["drawn"], "key", std::stoi(First().combatServerObject.keyEvent));
  JsonNode(kept["matches"][0]["fighters"][0]).Set("total_coin", 4321);  // somebody has bet since the list was read
  Tap("wrapper/0/betBtn");
  // The client's list still has the old stake, so this passes only if the popup shows fresh
  // figures. The first fighter stands on the right.
  EXPECT_EQ(Read("poolRight"), Text("league_pool", "4.321"));
  Tap("cancelBtn");

  // Chosen because 2 and 7 leave the same remainder among the five colours, so one of them has to
  // give way.
  Open("SvSListGiftsScene", CombatServerObject{.s1 = "2", .s2 = "7"});
  const auto clothOf = [](const char* flag) { return Hand::Find(flag)->Find("cloth")->Get<Image>()->SpriteName(); };
  EXPECT_NE(clothOf("ServerUser"), clothOf("ServerEnemy"));
}

// This bettor knows how each pair fights on a usual day, and backs that winner or always the other one.
TEST_F(LeagueTest, StudyingTheTeamsBringsNoGold) {
  constexpr int kLeagues = 200;
  PracticeServer& server = practice->server;
  // What comes back for one gold on each match: the first for backing the usual winner, the second
  // for always backing the other one.
  double returns[2] = {0, 0};
  int upsets = 0, matches = 0;
  for (int i = 0; i < kLeagues; ++i) {
    Clock::Step(kHour);
    const int key = NextTurn(server, "league").number;
    // The server draws the matches when they are asked for, so this has to come before looking at
    // "drawn".
    server.Handle(*player, kMatches, {{"key_event", key}});
    const JsonNode kept = RowWith(server.Peek("league")["drawn"], "key", key);
    for (const JsonNode& match : kept["matches"].Items()) {
      const JsonNode& sides = match["fighters"];
      ASSERT_GT(sides[0]["total_coin"].Int(), 0) << "no bets are taken";
      // Fights the pair again with the seed of the match and calls it an upset when the kept
      // winner differs. The duel counts winners from 1 and the record from 0, hence the + 1.
      const bool isUpset = FightDuel(sides[0]["collection_team"], sides[1]["collection_team"],
                                     {.seed = static_cast<uint64_t>(match["seed"].Long()), .mostActions = 70})
                               .team_win != match["winner"].Int() + 1;
      const double pool = sides[0]["total_coin"].Double() + sides[1]["total_coin"].Double();
      // Only the strategy that was right is paid. With a pool of 4.000 and 1.000 on the winner,
      // one gold brings 3.6.
      returns[isUpset] += 0.9 * pool / sides[match["winner"].Int()]["total_coin"].Double();
      upsets += isUpset;
      ++matches;
    }
  }
  // Upsets must be frequent enough to matter. One gold went on each match, so a return below the
  // number of matches means a loss, and that must hold for both strategies.
  EXPECT_GT(upsets, matches / 5);
  EXPECT_LT(returns[0], matches);
  EXPECT_LT(returns[1], matches);
}

TEST_F(LeagueTest, ABetThatCannotBeTakesNothingAndSaysWhy) {
  OpenComingLeague(*this);
  const int before = Gold();
  // A copy, because the client's list is changed and read anew below while the fighters are still
  // needed.
  const auto matches = First().listLeagueCombat;
  // 7 is not among the amounts on offer. The next line backs a fighter who belongs to another
  // match, which is refused with a different number.
  EXPECT_EQ(BetOnServer(matches[1], matches[1].user1, 7)["bet"].Int(), 6);
  EXPECT_EQ(BetOnServer(matches[1], matches[2].user1, 10)["bet"].Int(), 2);

  Tap("wrapper/0/betBtn");
  // The match begins while the popup is open, so it must close by itself and say why.
  Clock::Step(301);
  ASSERT_TRUE(WaitFor("NoticePopup"));
  EXPECT_EQ(Notice(), Text("bet_3"));
  Run(2);
  EXPECT_EQ(Top(), "ListSvSBetScene");
  EXPECT_EQ(BetOnServer(matches[0], matches[0].user1, 10)["bet"].Int(), 3);

  // Only the client's copy loses its amounts. The popup must then explain itself instead of
  // sending a bet.
  First().listLeagueCombat[1].listBeatValue.clear();
  Tap("wrapper/1/betBtn");
  Tap("okBtn");
  EXPECT_EQ(Notice(), Text("league_no_amounts"));
  Tap("cancelBtn");
  EXPECT_EQ(Gold(), before);

  BetOnServer(matches[2], matches[2].user1, 10);  // from another device
  Bet("wrapper/2/betBtn", "amounts/1/Left");
  EXPECT_EQ(Notice(), Text("bet_4"));
  // The refusal makes the client read the matches again, so the bet made elsewhere appears.
  EXPECT_EQ(Read("wrapper/2/labelBeatValue"), "10");

  // Leaves 9 gold, one short of the smallest amount, hence the 1 in the message about the missing
  // gold.
  player->Take(GiftItemType::Gold, Gold() - 9);
  Reload();
  Bet("wrapper/3/betBtn", "amounts/0/Left");
  EXPECT_EQ(Read("msgLb"), Text("msg_thieu_vang_nap_them", 1));
  Screens().CloseAllPopUp();
  EXPECT_EQ(BetOnServer(matches[3], matches[3].user1, 10)["bet"].Int(), 5);
  SetLevel(4);
  Tap("wrapper/1/betBtn");
  EXPECT_EQ(Notice(), Text("bet_10", 5));
  // The gold is still too little, yet the answer is now 10 and not 5: the level is tested before
  // the gold.
  EXPECT_EQ(BetOnServer(matches[3], matches[3].user1, 10)["bet"].Int(), 10);
}

TEST_F(LeagueTest, APlayerHighInTheArenaFightsAndIsPaidWhatTheResultShows) {
  const int uid = player->user["uid"].Int();
  const auto fights = [&](const LeagueCombatObject& match) { return match.user1.uid == uid; };
  Ladder ladder = ArenaLadder(practice->server);
  ladder.Join(uid);
  // Beating the one at 21 isn't enough to be chosen; beating the one at 20 below is. The two
  // halves of the test stand on either side of that border.
  ladder.Win(uid, ladder.At(21));
  OpenComingLeague(*this);
  EXPECT_EQ(std::ranges::count_if(First().listLeagueCombat, fights), 0);
  Clear();

  ladder.Win(uid, ladder.At(20));
  // The first league already has its fighters, so the new place can only count in the next one.
  Console("jump league end");
  OpenComingLeague(*this);
  EXPECT_EQ(std::ranges::count_if(First().listLeagueCombat, fights), 1);
  const JsonNode key = {{"key_event", First().combatServerObject.keyEvent}};
  // Read before the jump, since afterwards the first league may be another one with another title.
  const std::string title = "Kết quả " + First().combatServerObject.title;
  Console("jump league end");
  const JsonNode shown = practice->server.Handle(*player, "serversleague.leagueHandler.getFinalResult", key)["result"];
  EXPECT_GT(shown["gift_for_win"].Size(), 0u);
  // The letter must bring exactly the gifts that the result lists for this player.
  EXPECT_EQ(Letter(title)["gifts"], shown["gift_for_win"]);
}

TEST_F(LeagueTest, TheLiveScreenPutsAnUnmadeBetAwayAndTellsHowAMadeOneWent) {
  OpenComingLeague(*this);
  // This bet is on the second match; the first one gets none, and the popup for it is opened below
  // but never confirmed.
  Bet("wrapper/1/betBtn", "amounts/0/Left");
  Tap("playBtn");
  Run();
  Tap("waitUI/betBtn");
  ASSERT_TRUE(WaitFor("NoticePopup"));
  // The popup is put away when the first match begins, and the live screen stays.
  EXPECT_EQ(Notice(), Text("bet_3"));
  EXPECT_EQ(Top(), "SvSCombatScene");
  ASSERT_TRUE(WaitFor("NoticePopup"));
  ASSERT_TRUE(First().listLeagueCombat[1].IsDecided()) << "nothing is said after the match without a bet";
  // The next notice may only come after the second match. The bet was on the left, so it is won
  // when `teamWin` is 2.
  EXPECT_EQ(Notice(), Text(First().listLeagueCombat[1].teamWin == 2 ? "league_bet_won" : "league_bet_lost"));
}

TEST_F(LeagueTest, NoResultIsToldBeforeItsTime) {
  OpenComingLeague(*this);
  // 545 seconds from five minutes before the start: the second match has been running for five
  // seconds, so just one is decided.
  Skip(300 + kBlock + 5);
  const JsonNode key = {{"key_event", First().combatServerObject.keyEvent}, {"match_id", 3}};
  const auto ask = [&](const char* method) {
    return practice->server.Handle(*player, std::string("serversleague.leagueHandler.") + method, key);
  };
  EXPECT_EQ(std::ranges::count_if(First().listLeagueCombat, &LeagueCombatObject::IsDecided), 1);
  EXPECT_FALSE(ask("getMatchCombat").Has("usercombat"));
  EXPECT_FALSE(ask("getFinalResult").Has("result"));
}

TEST_F(LeagueTest, TheOverviewFollowsTheClock) {
  Console("jump league -5");
  Open("ListSVScene");
  // Exactly one flag of the earlier league has the crown: neither both nor none will do.
  EXPECT_TRUE(IsShown("wrapper/1/flag1/crown") != IsShown("wrapper/1/flag2/crown"));
  // From five seconds before the start, six seconds are enough for the first match to begin while
  // the list is open.
  Run(6);
  EXPECT_TRUE(IsShown("wrapper/0/live"));
  // Long enough to outlast the whole league, so that the first row belongs to the next one.
  Clock::Step(7 * kBlock);
  Run(3);
  EXPECT_EQ(Read("wrapper/0/detailBtn"), Text("league_bet")) << "the next one has been announced";
}

TEST_F(LeagueTest, TheLampAsksForABetUntilThePlayerHasLooked) {
  bool isLit = false;
  NotificationCenter::AddObserver(&LeagueService::Instance(), NT::ON_UPDATELEAGUE,
                                  [&](const Notification& told) { isLit = told.data["lamp"].Bool(); });
  SetLevel(4);
  Console("jump league -300");
  Run(3);
  EXPECT_FALSE(isLit);
  SetLevel(5);
  // The new level alone tells the lamp nothing; it is looked at again when home gets the focus.
  HomeEntry::focused();
  EXPECT_TRUE(isLit);
  Open("ListSVScene");
  EXPECT_FALSE(isLit);
  Tap("BackBtn");

  Console("jump league end");
  Run(3);
  EXPECT_FALSE(Letter("Kết quả")) << "nobody has looked at its matches";
  EXPECT_TRUE(isLit) << "the next one has been announced";
  // One second after the last match has begun. Nobody touches anything, so only the timer of
  // `TellHome` can put the lamp out.
  Skip(First().LastBetTime() + 1 - static_cast<double>(ServerTime::NowMs()) / 1000);
  EXPECT_FALSE(isLit) << "nobody can bet any more";

  Console("jump league end");
  Run(3);
  EXPECT_TRUE(isLit);
  Open("ListSVScene");
  Tap("BackBtn");
  // Set by hand, so that the false below proves that a new notification came.
  isLit = true;
  // A second service starts with an empty cache, as after a login. It can know of the look only
  // from the text stored on the device.
  LeagueService afterLogin;
  afterLogin.GetListLeageSVS();
  Run();
  EXPECT_FALSE(isLit) << "a look before the login counts too";
}

TEST_F(LeagueTest, WhatTheServerWithholdsOrGarblesEndsWell) {
  Console(fmt::format("trick refuse {}", kMatches));
  OpenComingLeague(*this);
  // Declining another try must close the screen and lead back to the list.
  Tap("cancelBtn");
  Run();
  EXPECT_EQ(Top(), "ListSVScene");

  // This refusal has a number of its own, so the player gets the message for 3 and not the offer
  // to try again.
  Console(fmt::format("trick refuse {} 1 get_list=3", kMatches));
  Tap("wrapper/0/detailBtn");
  EXPECT_EQ(Notice(), Text("svs_get_list_3"));
  EXPECT_FALSE(IsShown("playBtn"));

  // The result has only one server, and the winner 9 isn't in the list: the left side is hidden
  // and the right gets no verdict.
  Open("SvSFinishCombatScene", LeagueResultObject{.server_win = 9, .listServer = {{.server_id = 2}}});
  EXPECT_FALSE(IsShown("left"));
  EXPECT_EQ(Read("right/verdictLb"), "-");
}

TEST_F(LeagueTest, TheScheduleIsReadFromTheClock) {
  LeagueMatchObject league;
  // The date comes as a text with a fraction and must be read as 1000. Two matches of 60 seconds
  // then begin at 1000 and 1060, and the league ends at 1120; the cases lie on these borders or
  // just before them.
  league.combatServerObject.ParseData({{"time_begin_match", "1000.5"}, {"block_round", 60}, {"num_gamer", 2}});
  league.listLeagueCombat = {{.matchID = 7}, {.matchID = 8}};
  const std::tuple<double, MatchStatus, bool> cases[] = {{999, MatchStatus::ToCome, false},
                                                         {1000, MatchStatus::Live, false},
                                                         {1059.9, MatchStatus::Live, false},
                                                         {1060, MatchStatus::Over, false},
                                                         {1120, MatchStatus::Over, true}};
  for (const auto& [now, status, isOver] : cases) {
    SCOPED_TRACE(now);
    ServerTime::SetLogin(now * 1000, 7);
    EXPECT_EQ(league.GetStatusMatch(7), status);
    EXPECT_EQ(league.isFinished(), isOver);
    EXPECT_EQ(league.combatServerObject.isLeagueFinish(), isOver);
  }
  // The clock still stands at 1120. A block of 0 is raised to 1, so the index is 120, beyond the
  // two matches, instead of a division by zero.
  league.combatServerObject.ParseData({{"time_begin_match", 1000}, {"block_round", 0}});
  EXPECT_TRUE(league.isFinished());

  const LeagueCombatObject twins{
      .user1 = {.uid = 5, .serverID = 1}, .user2 = {.uid = 5, .serverID = 2}, .uidBet = 5, .serverBetWin = 2};
  // Both fighters have uid 5, so only the server shows that the bet was on the second one.
  EXPECT_FALSE(twins.isBetUser1());
}

// Hands the bet to the tests that all paying actions share: one function leads up to the button,
// the other checks the screen after it was paid. Neither a fighter nor an amount is tapped, so the
// popup has to open with 10 already chosen.
const PayingAction kActions[] = {
    {"Bet", kBet, "okBtn",
     [](PayingTest& t) {
       OpenComingLeague(t);
       t.Tap("wrapper/0/betBtn");
     },
     [](PayingTest& t) { EXPECT_EQ(t.Read("wrapper/0/labelBeatValue"), "10"); }},
};
PAYING_ACTIONS(League, kActions);

}  // namespace
