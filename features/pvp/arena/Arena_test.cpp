/*
 * Plays the arena through its screens against the practice server: winning, losing, stale ladders,
 * buying fights, refused replies and the top list. Tests open a scene, tap its widgets by name and
 * read the labels back, while console tricks and planned replies make the server late or
 * unwilling. Several expectations rest on the same starting ladder, with the player at 41 and the
 * first opponent at 35. The table at the end hands two paying requests to the shared paying tests,
 * each with the steps that lead to its button.
 */
#include "combat/screens/before/CombatPKInfoScene.h"
#include "engine/scene/World.h"
#include "features/pvp/PvpTest.h"
#include "model/tables/BaseConfig.h"
#include "practice/Ladder.h"
#include "tests/PayingTest.h"

namespace {

class ArenaTest : public PvpTest {};

TEST_F(ArenaTest, AWinTakesTheRankAndEarnsFameThatGrowsAndBuys) {
  Open("ListDauTruongScene");
  Tap("arenaButton");
  EXPECT_EQ(Read("myRankLb"), "41");
  EXPECT_EQ(Read("slot0/rankLb"), "Hạng 35");
  Tap("OwnRankBtn");
  EXPECT_EQ(Top(), "PKScene");

  // The name is kept before the fight, because slot0 shows somebody else once the ladder has been
  // read again.
  const std::string beaten = Read("slot0/nameLb");
  Challenge("slot0");
  EXPECT_TRUE(IsShown("=" + Text("arena_climbed", 35)));
  Tap("Moment");
  Run();
  EXPECT_EQ(Read("myRankLb"), "35");
  // One of ten fights is spent. The jump to another day below brings the count back to 10.
  EXPECT_EQ(Read("fightsLb"), "9");
  EXPECT_EQ(Read("famePointLb/amount"), "20");
  for (const char* slot : {"slot0", "slot1", "slot2", "slot3", "slot4", "slot5"}) {
    EXPECT_NE(Read(slot + std::string("/nameLb")), beaten) << "has gone down to 41";
  }

  Console("jump day 60");
  Run(3);
  EXPECT_EQ(Read("fightsLb"), "10");
  // The jump in time may have earned fame by itself, so the checks below count from the value read
  // here.
  const int fame = std::stoi(Read("famePointLb/amount"));
  Skip(10 * kHour);
  Run(3);
  // Ten hours bring 80, which is 8 an hour at rank 35. The scene was not reopened, so the label
  // also shows that the background reading reaches it.
  EXPECT_EQ(Read("famePointLb/amount"), std::to_string(fame + 80));
  Tap("ExchangeBtn");
  Tap("cells/0/buyButton");
  Screens().CloseAllPopUp();
  Tap("BackBtn");
  Run();
  EXPECT_EQ(Owned(Item, 77), 1);
  // The purchase costs 20: 80 earned less 20 spent leaves 60 above the earlier value. The chip
  // must show this after the exchange closes, without a new visit to the arena.
  EXPECT_EQ(Read("famePointLb/amount"), std::to_string(fame + 60));
}

TEST_F(ArenaTest, NobodyIsChallengedForARankThatHasBeenPassed) {
  Open("PKScene");
  // The place is taken while the button is on show, so that the tap after the fight can hit the
  // same spot whatever is there by then.
  const Vec2 next = PointOf("slot1/PKRankBtn");
  Tap("slot0/PKRankBtn");
  Tap("ButtonStart");
  WatchUntil("CombatPKResultScene");
  // The ladder is delayed just before the result closes, so the next tap falls between the end of
  // the fight and the new ladder. It must not open a challenge.
  Console("trick late area.pagePKHandler.getPK 1 3");
  Tap("CloseBtn");
  TapAt(next, 1);
  EXPECT_EQ(Top(), "PKScene") << "the new ladder is on its way";
  Run(3);
  EXPECT_TRUE(IsShown("=" + Text("arena_climbed", 35)));
}

// After the loss the fame reads 5, where the win in the first test gives 20, and the rank stays
// 41.
TEST_F(ArenaTest, ALossKeepsTheRankAndIsNotCelebrated) {
  Outgrow();
  Open("PKScene");
  Challenge("slot0");
  EXPECT_FALSE(IsShown("Moment"));
  EXPECT_EQ(Read("myRankLb"), "41");
  EXPECT_EQ(Read("famePointLb/amount"), "5");
}

TEST_F(ArenaTest, AnOpponentWhoHasFallenMeanwhileIsNotFoughtForARankThatIsGone) {
  Open("PKScene");
  Ladder ladder = ArenaLadder(practice->server);
  // The ladder changes on the server alone. The scene still shows the old opponent at 35, though
  // he now stands at 40, so the server has to refuse the fight.
  ladder.Win(ladder.At(40), ladder.At(35));
  Tap("slot0/PKRankBtn");
  EXPECT_TRUE(Read("labelNote").ends_with(" 35"));
  Tap("ButtonStart");
  EXPECT_TRUE(Alerts("make_pk_3"));
  Tap("BackBtn");
  // The refused fight has cost nothing, and the return has read the ladder again, so slot0 holds
  // the new owner of rank 35.
  EXPECT_EQ(Read("fightsLb"), "10");
  Challenge("slot0");
  EXPECT_TRUE(IsShown("=" + Text("arena_climbed", 35))) << "against whoever stands there now";
}

TEST_F(ArenaTest, FightsAreSoldUpToTheLimitAndNotOnTheMorningThatBringsFreeOnes) {
  JsonNode rights = player->user["vip"];
  // With no fights left and none to buy, the limit is named. With one to buy, further down, the
  // same button offers the purchase.
  rights.Set("arena_count", 0).Set("buy_arena_count", 0);
  Reload();
  Open("PKScene");
  Tap("slot0/PKRankBtn");
  Tap("ButtonStart");
  EXPECT_EQ(Read("msgLb"), Text("purchase_pk_notify_limit"));
  Tap("cancelBtn");

  rights.Set("buy_arena_count", 1);
  Reload();
  Tap("ButtonStart");
  EXPECT_EQ(Read("msgLb"), Text("purchase_pk_notify"));
  // The day changes while the offer is open. Accepting it must then use a free fight of the new
  // day, which is why no purchase may be counted at the end.
  Console("jump day 60");
  Run(2);
  Tap("acceptBtn");
  WatchUntil("CombatPKResultScene");
  EXPECT_EQ(TimesCarriedOut("area.pageUserVipHandler.buyArenaCount"), 0);
}

TEST_F(ArenaTest, ALadderThatCannotBeShownEndsInASentenceAndAWayOn) {
  // The player is the sole entry in this ladder, and that must count as having no opponents. The
  // doubled braces are how fmt writes single ones.
  const std::string alone =
      fmt::format(R"({{"code":200,"userpk":{{"rank_pk":1,"collection_enemy":[{{"uid":{}}}]}}}})", player->Uid());
  const std::pair<const char*, const char*> cases[] = {{R"({"code":500})", "msg_ko_lay_duoc_danh_sach_thu_lai"},
                                                       {R"({"code":200,"userpk":{}})", "msg_chua_co_doi_thu"},
                                                       {alone.c_str(), "msg_chua_co_doi_thu"}};
  // The first reply is a failed reading and gets the message about loading. The other two are read
  // well but hold nobody to challenge, so they share the other message.
  for (const auto& [reply, text] : cases) {
    practice->server.mischief.Plan(
        {.kind = Mischief::Kind::Refuse, .on = "area.pagePKHandler.getPK", .refusal = reply});
    Open("PKScene");
    EXPECT_TRUE(Alerts(text));
    EXPECT_FALSE(IsShown("PKRankBtn"));
    // The planned refusal was used up when the scene opened, so the retry gets the real ladder.
    Tap("retryBtn");
    EXPECT_TRUE(IsShown("PKRankBtn"));
    Tap("BackBtn");
  }
}

TEST_F(ArenaTest, AnUnknownHeroLeavesAnOpponentWhoCanBeLookedAt) {
  // The reply holds a hero id that the tables lack, and a name with markup, a placeholder and line
  // breaks. The opponent must still be drawn and open. The planted rank is 2, so reading 41 at the
  // end proves that the ladder was fetched again.
  practice->server.mischief.Plan({.kind = Mischief::Kind::Refuse,
                                  .on = "area.pagePKHandler.getPK",
                                  .refusal = R"({"code":200,"userpk":{"rank_pk":2,"collection_enemy":[{"uid":7,
      "team_name":"[b]{0}\n\n","rank_pk":1,"captain_pos":1,"colletion_character":[{"char_id":9999,"team_pos":1}]}]}})"});
  Open("PKScene");
  Tap("PKRankBtn");
  Tap("ButtonStart");
  EXPECT_TRUE(Alerts("make_pk_5"));
  Tap("BackBtn");
  EXPECT_EQ(Read("myRankLb"), "41") << "a refused fight reads the ladder anew";
}

TEST_F(ArenaTest, TheTopShowsTwentyToLookAtAndClosesWhenItIsRefused) {
  Open("PKTopScene");
  EXPECT_EQ(Read("cell0/rankLb"), "Hạng 1");
  // The refusal is set after the list has loaded. It strikes on the way back from the opponent's
  // screen, because PKTopScene reads the list again when it regains focus.
  Console("trick refuse area.pagePKHandler.getTop");
  Tap("cell0/slotBtn");
  EXPECT_EQ(Top(), "CombatPKInfoScene");
  EXPECT_FALSE(IsShown("ButtonStart"));
  Tap("BackBtn");
  EXPECT_EQ(Notice(), Text("msg_ko_lay_duoc_bang_xep_hang"));
  EXPECT_EQ(Top(), "EmptyScene");
}

TEST_F(ArenaTest, TheChipOnAWideTopBarStaysWhereItWas) {
  const Vec2 usual = World::Size();
  World::SetSize({1700, 960});
  Open("PKScene");
  const Vec2 before = PointOf("rulesBtn");
  Tap("TopBtn");
  Tap("BackBtn");
  EXPECT_EQ(PointOf("rulesBtn"), before);
  // The world size is shared, so it is put back for the tests that follow.
  World::SetSize(usual);
}

TEST_F(ArenaTest, TheChooserAsksThreeTimesAndKeepsTheOwnArenaOpen) {
  // Three refusals use up all the attempts and raise the alert. With two, further down, the third
  // attempt succeeds and the button is enabled on the return from the arena.
  Console("trick refuse arenaleague.arenaleagueHandler.getArenaLeagueInfo 3");
  Open("ListDauTruongScene");
  EXPECT_TRUE(Alerts("msg_ko_the_lay_thong_tin_dau_truong"));
  EXPECT_FALSE(IsEnabled("lienServerButton"));
  Console("trick refuse arenaleague.arenaleagueHandler.getArenaLeagueInfo 2");
  Tap("arenaButton");
  Tap("BackBtn");
  EXPECT_TRUE(IsEnabled("lienServerButton"));
  Tap("BackBtn");

  // With this setting at 0 lienServerButton is hidden, yet arenaButton must still lead to the
  // ladder.
  BaseConfig::Instance().configFeatureGame.arena = 0;
  Open("ListDauTruongScene");
  EXPECT_FALSE(IsShown("lienServerButton"));
  Tap("arenaButton");
  EXPECT_EQ(Top(), "PKScene");
}

// Each entry gives a name, the request, the button that sends it, and the steps that bring that
// button on screen.
const PayingAction kActions[] = {
    {"Fight", "area.pagePKHandler.createAutoPlayCombatPK", "ButtonStart",
     [](PayingTest& t) {
       t.SetLevel(15);
       t.Open("PKScene");
       t.Tap("slot0/PKRankBtn");
     }},
    {"BuyFight", "area.pageUserVipHandler.buyArenaCount", "acceptBtn",
     [](PayingTest& t) {
       // No fight is left but three can be bought, so ButtonStart opens the purchase offer instead
       // of a fight.
       JsonNode(t.player->user["vip"]).Set("arena_count", 0).Set("buy_arena_count", 3);
       t.Reload();
       t.Screens().AddScreen("CombatPKInfoScene", CombatPKInfoObject{.isPk = true}, [](ScreenController& screen) {
         dynamic_cast<CombatPKInfoScene&>(screen).callback = [](const PKRankItem&) {};  // so that no fight follows
       });
       t.Run();
       t.Tap("ButtonStart");
     }},
};
PAYING_ACTIONS(Arena, kActions);

}  // namespace
