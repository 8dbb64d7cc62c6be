/*
 * Takes the world boss from countdown to reward letter, on the real screens and against a practice
 * server. The tests set the boss's health or the clock on the server, let Ann or Bob strike, and
 * then compare hall, model, mail and gold. Several of them hold back, delay or strip an answer, so
 * that pushes and replies arrive in an awkward order. Time passes only as far as a test lets it,
 * which makes the waits and countdowns exact enough to check.
 */
#include "combat/rules/records/RecModel.h"
#include "core/DisplayTables.h"
#include "core/ServerTime.h"
#include "engine/files/Preferences.h"
#include "features/bosses/world/RefirePopup.h"
#include "features/chat/ChatService.h"
#include "features/social/mail/MailService.h"
#include "model/player/BaseUser.h"
#include "model/rivals/BossTGService.h"
#include "tests/PayingTest.h"
#include "tests/TwoPlayersTest.h"

namespace {

constexpr const char* kCreate = "globalboss.bossHandler.createCombatGlobalBoss";

BossTGService& Service() { return BossTGService::Instance(); }

class WorldBossTest : public TwoPlayersTest {
 protected:
  void SetUp() override {
    TwoPlayersTest::SetUp();
    practice->server.Handle(*player, "area.userHandler.editTeamName", {{"team_name", "Ann"}});
    practice->server.Handle(*player, "area.userHandler.selectionUserCharacter");
    player->user.Set("coin", 100);
    SetLevel(12);
    Start("EmptyScene");
    // The answer to the question about paying outlasts a test, so it is removed here for each to
    // start unasked.
    Preferences::Remove("RefirePopup");
  }
  // Changes made to the result reach the server's own record; the tests rely on this when they set
  // the health.
  JsonNode Boss() { return practice->server.Part("world_boss"); }
  // Type 0 is the blow that costs nothing; the paid one is sent with type 1.
  void BobStrikes() { AsBob(kCreate, {{"boss_id", Boss()["id"]}, {"type", 0}}); }
  // Waits for the result, checks the outcome it names and returns to the hall. The limit of 300
  // rounds ends a fight that would never finish, and a failing ASSERT leaves only this helper.
  void WatchTheFight(const char* outcome = "wb_finish_match") {
    for (int i = 0; i < 300 && Top() != "BossTGResultScene"; ++i) Run();
    EXPECT_TRUE(IsShown("=" + Text(outcome)));
    Tap("closeBtn");
    Run();
    ASSERT_EQ(Top(), "BossTGScene");
  }
  // The player has fought without watching, and has to wait now.
  void OpenWhileWaiting() {
    practice->server.Handle(*player, "globalboss.bossHandler.getInfo");
    practice->server.Handle(*player, kCreate, {{"boss_id", Boss()["id"]}, {"type", 0}});
    Open("BossTGScene");
  }
  // The mail is fetched and given time to arrive before the client's list is counted.
  size_t LettersCalled(std::string_view title) {
    MailService::Instance().UpdateData();
    Run();
    return std::ranges::count(MailService::Instance().listMail, title, &MailModel::title);
  }
};

TEST_F(WorldBossTest, AnAppearanceFromItsCountdownToItsLetter) {
  // Ten seconds before the boss appears; the 12 that follow lead past the start.
  Console("jump boss -10");
  Open("BossTGScene");
  EXPECT_TRUE(Read("coutdownTimeBosslb").starts_with("00:0"));
  EXPECT_FALSE(IsShown("hpSlider"));
  Run(12);
  EXPECT_EQ(Service().bossInfo.info.boss.id, Boss()["id"].Int());
  EXPECT_EQ(Read("currentUser/lblST"), Text("msg_chua_xep_hang"));

  Tap("cheerBtn");
  EXPECT_EQ(Read("cheeredLb"), Text("boss_cheered", "+ 10% " + GetNamePromoteType("attack")));
  EXPECT_EQ(Read("lblEncouage"), Text("ui_co_vu") + " 4");
  // The price of the next cheer, after the first has cost 5.
  EXPECT_EQ(Read("lblCoin"), "10");

  Tap("attackBtn");
  WatchTheFight();
  const int dealt = Boss()["fighters"][player->Uid()]["damage"].Int();
  ASSERT_GT(dealt, 0);
  EXPECT_EQ(Read("dealtLb"), Grouped(dealt));
  EXPECT_EQ(Read("currentUser/lblST"), Grouped(dealt));
  EXPECT_EQ(Read("rankLb"), Read("currentUser/labelPos"));
  EXPECT_TRUE(IsShown("refireBtn"));
  // Of 100 gold the cheer took 5, and the attack was free.
  EXPECT_EQ(BaseUser::Instance().coin, 95);

  Console("jump boss end");
  Run(3);
  EXPECT_TRUE(IsShown("coutdownTimeBosslb"));
  EXPECT_EQ(LettersCalled("Thưởng trùm thế giới"), 1u);
  Console("jump boss end");
  Console("jump boss 5");
  Run(3);
  EXPECT_TRUE(IsShown("hpSlider"));
  // The new appearance starts from nothing: no damage dealt, and the price of a cheer back at 5.
  EXPECT_FALSE(IsShown("dealtLb"));
  EXPECT_EQ(Read("lblCoin"), "5");
  // Ann took no part in anything since the first letter, so there must be no second one.
  EXPECT_EQ(LettersCalled("Thưởng trùm thế giới"), 1u);
}

TEST_F(WorldBossTest, AWaitThatHasRunOutNeverAsksForGold) {
  OpenWhileWaiting();
  Run(60);
  Tap("BackBtn");
  Open("BossTGScene");
  // About 60 seconds have gone by, so the whole wait is some two minutes. Reopening the hall must
  // not start it again.
  EXPECT_NEAR(Service().bossInfo.timeForNextMatch(), 58, 3);
  Tap("refireBtn");
  ASSERT_EQ(Top(), "RefirePopup");
  Run(62);
  // Both server and client are left without gold, so the attack can succeed only if neither asks
  // for any.
  player->user.Set("coin", 0);
  BaseUser::Instance().SetCoin(0);
  Tap("acceptBtn");
  WatchTheFight();

  Tap("refireBtn");
  EXPECT_EQ(Notice(), Text("msg_khong_du_vang")) << "and the question isn't asked again";
  // The answer belongs to a user, not to the device: under another uid the question is wanted
  // again.
  BaseUser::Instance().uid = "2";
  EXPECT_TRUE(RefirePopup::IsWanted()) << "whoever plays next on this device hasn't answered it";
}

TEST_F(WorldBossTest, ABossThatFallsUnderTheQuestionCostsNothingAndNamesItsVictor) {
  OpenWhileWaiting();
  Tap("refireBtn");
  // With one point left and no captains to take it, the last blow is sure to be Bob's.
  Boss().Set("hp", 1).Remove("captains");
  BobStrikes();
  Run(1);
  EXPECT_EQ(Notice(), Text("make_wb_3"));
  Run(2);
  EXPECT_EQ(Top(), "BossTGScene");
  EXPECT_EQ(Read("whyLb"), Text("boss_last_hit", "Bob"));
  Tap("attackBtn");
  EXPECT_EQ(Notice(), Text("make_wb_3"));
  // The question was still open when the boss fell, and nothing may have been paid for it.
  EXPECT_EQ(player->Count(GiftItemType::Gold), 100);
  EXPECT_EQ(LettersCalled("Thưởng trùm thế giới"), 1u);
  const JsonNode gifts = player->Part("mail")["list"][0]["gifts"];
  EXPECT_EQ(RowWith(gifts, "type", static_cast<int>(GiftItemType::Silver))["number"].Int(), 1000 + 500)
      << "for a low rank and for the fall";
  EXPECT_FALSE(RowWith(gifts, "type", static_cast<int>(GiftItemType::Gold))) << "that of the last blow is Bob's";
}

TEST_F(WorldBossTest, ALastBlowThatIsHeardAfterTheTimeIsUpCountsToo) {
  Console("jump boss 5");
  Open("BossTGScene");
  Console("jump boss end 5");
  Run(2);
  // The boss's time is already over here. The late push must still turn a mere end into a victory
  // with a name.
  Push("onglobalboss", {{"boss", {{"curr_hp", 0}}}, {"user_last_hit", {{"team_name", "Bob"}}}});
  EXPECT_EQ(Read("calmLb"), Text("boss_beaten"));
  EXPECT_EQ(Read("whyLb"), Text("boss_last_hit", "Bob"));
  Tap("attackBtn");
  EXPECT_EQ(Notice(), Text("make_wb_3"));
}

TEST_F(WorldBossTest, HomeShowsWhileTheBossIsUp) {
  Console("jump boss -20");
  Start("Home");
  Run(2);
  const auto isLit = [this] { return IsShown("bossLamp/light"); };
  EXPECT_FALSE(isLit());
  Run(22);
  // The lamp was dark 20 seconds before the start. About 24 have passed since then, so the boss
  // has been up for some four seconds and just under 46 minutes remain.
  EXPECT_TRUE(Read("bossLamp/timeLb").starts_with("Còn 45:5"));

  Open("BossTGScene");
  Tap("BackBtn");
  // The lamp must not depend on the hall's data, which is dropped on leaving.
  EXPECT_TRUE(isLit()) << "though the hall has dropped what it knew";
  Boss().Set("hp", 1);
  BobStrikes();
  Run(2);
  EXPECT_FALSE(isLit());
  Open("BossTGScene");
  EXPECT_EQ(Read("whyLb"), Text("boss_last_hit", "Bob")) << "though nobody was in the hall";
  Tap("BackBtn");
  Console("jump boss 5");
  Run(2);
  EXPECT_TRUE(isLit());
  Console("jump boss end");
  Run(2);
  EXPECT_FALSE(isLit());
}

TEST_F(WorldBossTest, ABossThatFallsDuringTheFightStaysDead) {
  Open("BossTGScene");
  Tap("attackBtn");
  Boss().Set("hp", 1).Remove("captains");
  BobStrikes();
  // With the hall's own request refused, the client has to remember the fall from what it heard
  // during the fight.
  Console("trick refuse globalboss.bossHandler.getInfo");
  WatchTheFight("wb_finish_match_5");
  EXPECT_EQ(Service().Now(), BossTGService::Phase::Beaten);
  Run(2);
  EXPECT_EQ(Read("whyLb"), Text("boss_last_hit", "Bob"));
}

TEST_F(WorldBossTest, WhoeverFellsTheBossLearnsItFromTheFight) {
  Open("BossTGScene");
  Tap("moreBtn");  // somebody else leads the ranking
  Tap("CloseBtn");
  Boss().Set("hp", 1).Remove("captains");
  // A reference to the living list, so that messages arriving later are counted by the check
  // below.
  const std::vector<ChatModel>& said = ChatService::Instance().manager.Group(TypeGroup::BOSSWORLD).list;
  const auto isToldInChat = [&] { return std::ranges::count(said, true, &ChatModel::isNotify) > 0; };
  Tap("attackBtn");
  for (int i = 0; i < 300 && Top() != "BossTGResultScene"; ++i) {
    // While the fight is being shown, neither the hall, the chat nor a notice may betray its end,
    // although the server already knows it.
    EXPECT_FALSE(IsShown("BossTGScene/calmLb") || isToldInChat());
    EXPECT_EQ(Notice(), "");
    Run(0.2);
  }
  Tap("SkipShow");
  EXPECT_TRUE(IsShown("=" + Text("boss_last_blow")));
  // One point was left, so the blow counts for 1 however hard it was.
  EXPECT_EQ(Read("damageLb"), "1");
  Tap("closeBtn");
  Run();
  EXPECT_EQ(Read("whyLb"), Text("boss_last_hit", "Ann"));
  EXPECT_TRUE(isToldInChat());
}

TEST_F(WorldBossTest, OthersBlowsAndWordsReachTheHallAndAStormOfPushesAsksLittle) {
  Open("BossTGScene");
  // Health enough for Bob's blow not to end the boss, and no captains to change the figure in
  // between.
  Boss().Set("hp", 1'000'000).Remove("captains");
  BobStrikes();
  Run(2);
  EXPECT_EQ(Service().bossInfo.info.boss.curr_hp, Boss()["hp"].Int());
  EXPECT_EQ(std::ranges::count(Service().topUsers, "Bob", &TopUserDamageObject::teamName), 1);

  AsBob("chat.chatHandler.joinRoom", {{"room_id", 1}, {"room_type", 5}});
  AsBob("chat.chatHandler.chat", {{"room_id", 1}, {"room_type", 5}, {"message", {{"content", "Cố lên"}}}});
  Tap("chatBtn");
  EXPECT_TRUE(IsShown("=Cố lên"));
  Tap("BtnBack");

  Tap("moreBtn");
  // The requests so far are the starting mark, since opening the ranking may have made some.
  const int asked = TimesCarriedOut("globalboss.bossHandler.getTopGlobalBoss");
  for (int i = 0; i < 100; ++i) {
    player->Push("update_boss_top", JsonNode::NewObject());
    Run(0.04);
  }
  // A hundred pushes spread over four seconds may lead to six requests at most, and yet the
  // ranking must end up with the newest order.
  EXPECT_LE(TimesCarriedOut("globalboss.bossHandler.getTopGlobalBoss") - asked, 6);
  EXPECT_EQ(Read("ranking/rows/0/nameLabel"), Service().topUsers.front().teamName);

  Tap("CloseBtn");
  Tap("BackBtn");
  // Leaving the hall has to leave its chat room as well.
  EXPECT_FALSE(player->Part("rooms").Has("5"));
}

TEST_F(WorldBossTest, ANewDayRefillsTheOpenExchange) {
  Console("jump day -20");
  player->Part("world_boss").Set("boss_point", 100);
  Open("BossTGScene");
  Tap("exchangeBtn");
  const auto left = [] { return Service().BossTheGioiDoiDiemData->front().Left(); };
  const int full = left();
  Tap("wrapper/0/buyButton");
  ASSERT_EQ(left(), full - 1);
  // The day began to end 20 seconds ahead, so this minute crosses into the next while the exchange
  // stays open.
  Run(60);
  EXPECT_EQ(left(), full);
}

TEST_F(WorldBossTest, AHallThatCannotBeLoadedOffersToTryAgain) {
  Console("trick refuse globalboss.bossHandler.getInfo");
  Open("BossTGScene");
  // The refusal hits the first request; the one sent by this button goes through.
  Tap("=" + Text("ui_thu_lai"));
  EXPECT_TRUE(IsShown("hpSlider"));
}

TEST_F(WorldBossTest, ACheerIsPaidAlsoWhenTheReplyNamesNoTotals) {
  Give(GiftItemType::Gold, 500);
  Open("BossTGScene");
  const int before = BaseUser::Instance().coin;
  Console("trick refuse globalboss.bossHandler.encourageTeam 1 encourage=1");  // an answer, and nothing more
  Tap("cheerBtn");
  // The reply carries no totals, so the client must take off the price of the first cheer by
  // itself.
  EXPECT_EQ(BaseUser::Instance().coin, before - Service().bossInfo.info.promote.PriceAfter(0));
}

// Covers both ways of learning the price. First the reply lacks its totals and the client has to
// subtract; then the reply comes late, after the pushed total, and the client mustn't subtract a
// second time.
TEST_F(WorldBossTest, APaidAttackCostsItsPriceWhateverTheReplyTells) {
  for (const bool isTotalPushed : {false, true}) {
    SCOPED_TRACE(isTotalPushed);
    OpenWhileWaiting();
    const int price = Service().bossInfo.info.coin_continue_turn, before = BaseUser::Instance().coin;
    ASSERT_GT(price, 0);
    if (isTotalPushed) {
      Console(fmt::format("trick late {} 1 0.1", kCreate));
    } else {
      // The server carries out the paid attack here, ahead of the tap. The client's own request
      // then gets this reply without its totals, so the price is taken once on the server.
      JsonNode reply = practice->server.Handle(*player, kCreate, {{"boss_id", Boss()["id"]}, {"type", 1}});
      for (const char* totals : {"add", "subtract"}) reply.Remove(totals);
      practice->server.mischief.Plan({.kind = Mischief::Kind::Refuse, .on = kCreate, .refusal = reply.Write()});
    }
    Tap("refireBtn");
    // The question comes up in the first round, but once answered it may be left out in the
    // second.
    if (Top() == "RefirePopup") Tap("acceptBtn");
    WatchTheFight();
    EXPECT_EQ(BaseUser::Instance().coin, before - price);
    EXPECT_EQ(player->Count(GiftItemType::Gold), before - price);
    Tap("BackBtn");
    Run(70);
  }
}

// While a hundred players strike at the boss, the hall opens as soon as its first answer comes, and shows the newest.
TEST_F(WorldBossTest, OthersBlowsNeitherDelayTheHallNorAreUndoneByIt) {
  Open("BossTGScene");
  Tap("BackBtn");
  // Without captains the health changes through the pushes below alone.
  Boss().Remove("captains");
  const int hp = Boss()["hp"].Int();
  practice->latency = 0.5;
  Screens().AddScreen("BossTGScene");
  for (int blow = 1; blow <= 13; ++blow) {
    // The server's record keeps the full health, so a reply that overwrote the newer pushes would
    // show hp instead of hp - 13.
    player->Push("onglobalboss", {{"boss", {{"curr_hp", hp - blow}}}});
    Run(0.1);
  }
  EXPECT_TRUE(IsShown("hpSlider"));
  Run();
  EXPECT_EQ(Service().bossInfo.info.boss.curr_hp, hp - 13);
}

TEST_F(WorldBossTest, TheHoursFollowTheServersClock) {
  const auto at = [](int hour, int minute, int second) {
    // Milliseconds since 1970 for a time of day at UTC+7, on the second local day so that early
    // hours don't turn negative. 12:09:59 gives 29 hours and 599 seconds, or 104,999,000.
    return ((int64_t{24 - 7} + hour) * 3600 + minute * 60 + second) * 1000;
  };
  BossWorld::Info info;
  info.ParseData(JsonNode::Parse(R"({"arr_hour_start":[20,12],"duration":30,"pending_time":10})"));
  // Starts are at 12:00 and 20:00, given out of order. Cheering closes at 12:10 sharp, while the
  // boss stays up through the minute after its 30, until 12:31. From 12:09:59 to 20:00 it is
  // 28,201 seconds; from 21:10 the next start is tomorrow's 12:00, 53,400 away.
  const std::tuple<int64_t, bool, bool, int> cases[] = {{at(12, 9, 59), true, true, 28'201},
                                                        {at(12, 10, 0), true, false, 28'200},
                                                        {at(12, 30, 45), true, false, 26'955},
                                                        {at(12, 31, 0), false, false, 26'940},
                                                        {at(21, 10, 0), false, false, 53'400}};
  for (const auto& [now, isUp, isCheering, secondsToNext] : cases) {
    ServerTime::SetLogin(static_cast<double>(now), 7);
    EXPECT_EQ(info.IsItsTime(), isUp) << now;
    EXPECT_EQ(info.IsCheeringOpen(), isCheering) << now;
    EXPECT_EQ(info.NextStartMs() - now, secondsToNext * 1000) << now;
  }
}

void EnterHall(PayingTest& t) {
  t.SetLevel(12);
  t.Give(GiftItemType::Gold, 100);
  t.player->Part("world_boss").Set("boss_point", 100);
  t.Open("BossTGScene");
}

const PayingAction kActions[] = {
    {"Cheer", "globalboss.bossHandler.encourageTeam", "cheerBtn", EnterHall,
     [](PayingTest& t) { EXPECT_EQ(t.Read("lblCoin"), "10"); }},
    {"Exchange", "globalboss.bossHandler.exchangeGlobalBossItem", "wrapper/0/buyButton",
     [](PayingTest& t) {
       EnterHall(t);
       t.Tap("exchangeBtn");
     },
     [](PayingTest&) {
       // The article costs 30 of the 100 points given in EnterHall.
       EXPECT_EQ(Service().bossInfo.user.point, 70);
       EXPECT_EQ(Service().BossTheGioiDoiDiemData->front().Left(), 2);
     }},
    {"AttackNow", kCreate, "acceptBtn",
     [](PayingTest& t) {
       Preferences::Remove("RefirePopup");
       EnterHall(t);
       // A blow told straight to the server puts the player into the wait; GetInfo then lets the
       // client know of it, so that refireBtn leads to the question.
       t.practice->server.Handle(*t.player, kCreate, {{"boss_id", Service().bossInfo.info.boss.id}});
       Service().GetInfo();
       t.Run();
       t.Tap("refireBtn");
     }},
};
PAYING_ACTIONS(WorldBoss, kActions);

}  // namespace
