/*
 * Plays the games through their screens, by taps, and holds what is seen against what the practice
 * server has booked. `Play` is the path that the three prize games share: it notes the holdings,
 * taps, waits for the show or skips it, and adds the shown gifts to what it expects. Other tests
 * cover refusals, leaving during a show and free turns that come while a screen is open. The table
 * at the end describes each paying action for `PAYING_ACTIONS`.
 */
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "features/activities/games/GameService.h"
#include "features/events/store/SuKienDataManager.h"
#include "practice/Features.h"
#include "tests/PayingTest.h"
#include "ui/cells/GiftCells.h"

namespace {

// A multiple of ten, so that every tenth play being one for ten gives 180 single plays and 20 for
// ten.
constexpr int kPlays = 200;
const std::string kHandler = "area.pageMiniGameHandler.";

using Amounts = std::map<std::pair<GiftItemType, int>, int>;

class GamesTest : public CrewTest {
 protected:
  // What the server says that the player has of all that a game's pools hold.
  Amounts Held(const char* game) {
    // Gold is entered first because a play may cost some even if no pool holds any.
    Amounts held = {{{Gold, 0}, player->Count(Gold)}};
    for (const JsonNode& pool : player->tables.OfServer("games")[game]["pools"].Items()) {
      for (const GiftItem& gift : ParseList<GiftItem>(pool)) {
        // A thing that lies in several pools is written again with the same count, not added up.
        held[{gift.type, gift.itemId}] = player->Count(gift.type, gift.itemId);
      }
    }
    // Experience isn't counted like an item: it is the sum over the characters. The entry is set
    // to 0 first, since a pool with experience may have filled it in the loop above.
    int& exp = held[{EXP, 0}] = 0;
    for (const JsonNode& card : player->user["collection_character"].Items()) exp += card["add_exp"].Int();
    return held;
  }

  // Plays once, skipping the show or not, and holds what `shown` then finds on the screen against the server's books.
  void Play(const char* game, const std::string& button, int price, bool skips,
            const std::function<std::vector<GiftItem>()>& shown) {
    const std::string scene = Top();
    // The books must be read before the tap, as the server pays with its answer and not at the end
    // of the show.
    Amounts expected = Held(game);
    // A price of 0 stands for a play whose button isn't checked for a price.
    if (price > 0) {
      EXPECT_EQ(Read(button + "/price"), std::to_string(price));
    }
    Tap(button);
    if (skips && IsShown("skipper")) Tap("skipper");
    // Waits up to 10 seconds of play for the show to end, and returns at once if it was skipped.
    for (int i = 0; i < 20 && IsShown("skipper"); ++i) Run(0.5);
    expected[{Gold, 0}] -= price;
    // Amounts are added up, since ten prizes may hold the same thing twice. A shown gift that is
    // in no pool adds a key that `Held` lacks, so the comparison fails.
    for (const GiftItem& gift : shown()) expected[{gift.type, gift.itemId}] += gift.number;
    EXPECT_EQ(Held(game), expected);
    // What follows a prize is put away here, so that the next play starts on the same screen.
    Run(0.5);
    if (IsShown("Moment")) Tap("Moment");
    Screens().CloseAllPopUp();
    Run(0.1);
    EXPECT_EQ(Top(), scene);
  }

  static GiftItem GiftOn(const Object& object) { return object.GetBelow<SuKienGiftItem>()->Gift(); }
  // `route` comes without the handler's prefix, and `how` is the field that the refusal carries,
  // such as "card=2".
  void Refuse(const std::string& route, const std::string& how) {
    Console(fmt::format("trick refuse {}{} 1 {}", kHandler, route, how));
  }
  std::string Alert() {  // what it says; it is put away
    const std::string text = Read("TextPopupScene/textLb");
    Tap("TextPopupScene/CloseBtn");
    return text;
  }
};

TEST_F(GamesTest, TheCardsThatLieFaceUpAreThoseThatWerePaid) {
  Give(Gold, 100'000);
  Open("RutTheScene");
  const Object& table = *World::Find("table");
  // Collects the gifts of the cards whose face is shown, however many there are, so it serves one
  // draw and ten.
  const auto faceUp = [&] {
    std::vector<GiftItem> gifts;
    for (const auto& card : table.Children()) {
      if (card->Find("face")->IsShown()) gifts.push_back(GiftOn(*card));
    }
    return gifts;
  };
  // Stops at the first failure, or one mistake would be reported by every play that follows.
  for (int play = 0; play < kPlays && !HasFailure(); ++play) {
    const bool isTen = play % 10 == 9;
    // Plays 0 to 4 are free, then one costs 20. Plays 9, 19, 29 and so on are for ten. Every third
    // play is skipped, so both kinds occur with a skip (9) and without one (19).
    Play("cards", isTen ? "tenBtn" : "onceBtn", isTen ? 180 : play < 5 ? 0 : 20, play % 3 == 0, faceUp);
  }
  Owned(Gold);
}

TEST_F(GamesTest, ThePiecesStopOnThePrizesThatWerePaid) {
  Give(Gold, 100'000);
  Open("KyCuocScene");
  const Object &board = *World::Find("board"), &knight = *World::Find("singlePiece");
  // The pawns' grid is a neighbour of the board, not a part of it.
  const Object& pawns = *board.Parent()->Child("tenPieceGrid");
  // Finds the prizes by where the pieces stand, not by what the scene has worked out for itself.
  const auto underPieces = [&] {
    std::vector<Vec2> pieces;
    if (knight.IsShown()) pieces.push_back(knight.position);
    for (const auto& pawn : pawns.Children()) {
      if (pawn->IsShown()) pieces.push_back(pawn->position);
    }
    std::vector<GiftItem> gifts;
    for (const Vec2 piece : pieces) {
      for (const auto& cell : board.Children()) {
        const Vec2 off = piece - cell->position;
        // 56 is half a cell's side. Pieces stand off the centre, the knight by 34 each way, but
        // still within this distance, and a neighbouring cell's centre is 112 away.
        if (std::abs(off.x) < 56 && std::abs(off.y) < 56) gifts.push_back(GiftOn(*cell));
      }
    }
    return gifts;
  };
  for (int play = 0; play < kPlays && !HasFailure(); ++play) {
    const bool isTen = play % 10 == 9;
    Play("chess", isTen ? "tenBtn" : "onceBtn", isTen ? 135 : play < 5 ? 0 : 15, play % 3 == 0, underPieces);
  }
  // 180 single solves and 20 for ten make 380, which at 10 points each gives 3,800.
  EXPECT_EQ(Read("scoreLabel/amount"), "3.800");

  // One exchange costs 100 points, and the board must show the rest once the player is back.
  Tap("exchangeBtn");
  Tap("cells/0/buyButton");
  Tap("btnOk");
  Tap("BackBtn");
  Run();
  EXPECT_EQ(Read("scoreLabel/amount"), "3.700");
}

TEST_F(GamesTest, EachJarShowsWhatWasPaidAndOneOfNineHoldsTheGreatPrize) {
  Give(Gold, 1'000'000);
  Open("DapRuouScene");
  // As long as no jar is broken, there is nothing to refresh.
  EXPECT_FALSE(IsEnabled("refreshBtn"));
  const GiftItem target = GiftOn(*World::Find("target"));
  const int pieces = Owned(target.type, target.itemId);
  // 207 plays are 23 full rounds of nine jars, so the great prize must have come exactly 23 times.
  for (int play = 0; play < kPlays + 7 && !HasFailure(); ++play) {
    if (play > 0 && play % 9 == 0) Tap("refreshBtn");
    // The first two axes are free. From then on one is bought before each play, outside of `Play`,
    // which is why the price given there is 0.
    if (play >= 2) {
      Tap("buyBtn");
      Tap("acceptBtn");
    }
    // As 4 and 9 share no factor, each round reaches every jar once, in the order 0, 4, 8, 3, 7,
    // 2, 6, 1, 5.
    const std::string jar = fmt::format("jar_{}", play * 4 % 9);
    Play("jars", jar + "/buttonWine", 0, play % 3 == 0, [&] { return std::vector{GiftOn(*World::Find(jar))}; });
  }
  EXPECT_EQ(Owned(target.type, target.itemId), pieces + 23 * target.number);
}

TEST_F(GamesTest, WithoutAxeOrGoldTheJarsLeadToBuying) {
  Open("DapRuouScene");
  // Uses up the two free axes. The first five letters of each path name the jar itself.
  for (const char* jar : {"jar_0/buttonWine", "jar_1/buttonWine"})
    Play("jars", jar, 0, true, [&] { return std::vector{GiftOn(*World::Find(std::string(jar, 5)))}; });
  Tap("BackBtn");
  // The gold is set on the server's side, so the client learns of it only by the reload. 20 is
  // just enough for one axe.
  player->user.Set("coin", 20);
  Reload();
  Open("DapRuouScene");
  EXPECT_FALSE(IsShown("jar_0/buttonWine")) << "it is still broken";
  // With no axe left, the tap on a jar leads to buying one. Afterwards the gold is gone and the
  // axe is still there, so the purchase has not broken the jar as well.
  for (const char* button : {"jar_2/buttonWine", "acceptBtn", "acceptBtn"}) Tap(button);
  EXPECT_EQ(Owned(Gold), 0);
  EXPECT_EQ(Read("labelCurrentBua"), Text("games_axes", 1));
  // Now there is no gold either, and the same offer leads to the recharge screen.
  Tap("buyBtn");
  Tap("acceptBtn");
  EXPECT_EQ(Top(), "RechargeScene");
}

TEST_F(GamesTest, TheInvestmentPaysWhatItsChestsSay) {
  Open("DauCoScene");
  Tap("joinButton");
  EXPECT_EQ(Alert(), Text("sukien_not_enough_vip"));
  // Buying a pack lifts the refusal above, and the chests stay locked until the player has joined.
  Tap("napBtn");
  Tap("packs/0/buyBtn");
  Screens().CloseAllPopUp();
  SetLevel(50);
  EXPECT_FALSE(IsEnabled("buttonsList/0/buttonScript"));
  Tap("joinButton");
  Tap("Moment");
  EXPECT_EQ(Owned(Gold), 100);

  // A refused claim must leave the payout open: the loop below claims this same chest again and is
  // paid.
  Refuse("paymentgoldReceiveGift", "payment=0");
  Tap("buttonsList/0/buttonScript");
  EXPECT_EQ(Notice(), Text("mail_receive_fail"));
  for (int i = 0; i < 6; ++i) {
    const std::string chest = fmt::format("buttonsList/{}/", i);
    const int gold = Owned(Gold);
    // Alternates between a chest's button and the chest itself, as both must claim the payout.
    Tap(chest + (i % 2 == 0 ? "buttonScript" : "chest"));
    Run();
    Tap("btnOk");
    EXPECT_EQ(std::to_string(Owned(Gold) - gold), Read(chest + "coinLabel"));
    EXPECT_TRUE(IsShown(chest + "acceptedLabel"));
  }
  // Once all the payouts are claimed, the server no longer lists the game.
  EXPECT_FALSE(practice->server.Handle(*player, kHandler + "getSimpleMiniGame")["games"].Has("paymentgold"));
}

TEST_F(GamesTest, ARefusalIsToldAndPlaysNoShow) {
  // `how` goes to `Refuse`, and `text` is the key of the message that the player should see.
  struct Case {
    const char *scene, *button, *route, *how, *text;
  };
  const Case cases[] = {
      {"RutTheScene", "onceBtn", "treasurecardReceiveGifts", "card=2", "dapruou_time_gift_invalid"},
      {"RutTheScene", "tenBtn", "treasurecardReceiveGifts", "card=3", "sukien_not_enough_gold"},
      {"KyCuocScene", "onceBtn", "chesscardReceiveGifts", "card=3", "msg_pha_giai_that_bai"},
      {"KyCuocScene", "tenBtn", "chesscardReceiveGifts", "", "msg_pha_giai_that_bai"},
      {"DapRuouScene", "jar_0/buttonWine", "beatalcoholReceiveGifts", "alcohol=4", "dapruou_pos_recieve_gift_invalid"},
      {"DapRuouScene", "jar_0/buttonWine", "beatalcoholReceiveGifts", "alcohol=5", "dapruou_over_free_turn"},
      {"DauCoScene", "joinButton", "paymentgoldRegister", "payment=7", "msg_qua_cap_do_dau_co"},
      {"DauCoScene", "joinButton", "paymentgoldRegister", "payment=6", "sukien_unknown_error"},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.text);
    Open(c.scene);
    Refuse(c.route, c.how);
    Tap(c.button);
    // Some refusals come as an alert and others as a passing notice; the screen on top tells which
    // one to read.
    EXPECT_EQ(Top() == "TextPopupScene" ? Alert() : Notice(), Text(c.text));
    // No show may have begun, and the button must work again for another try.
    EXPECT_FALSE(IsShown("skipper"));
    EXPECT_TRUE(IsEnabled(c.button));
    Tap("BackBtn");
  }

  // Here the board's record itself is refused, so the screen closes again after its alert.
  Refuse("getChessCard", "");
  Open("KyCuocScene");
  Run();
  EXPECT_EQ(Alert(), Text("events_cannot_open"));
  EXPECT_EQ(Top(), "EmptyScene");
}

TEST_F(GamesTest, LeavingInTheMiddleOfAShowLosesNothing) {
  for (const auto& [scene, button] :
       {std::pair{"RutTheScene", "tenBtn"}, {"KyCuocScene", "tenBtn"}, {"DapRuouScene", "jar_0/buttonWine"}}) {
    Open(scene);
    // The short run stops while the show is still playing, and the assertion below makes sure of
    // that.
    TapAt(PointOf(button), 0.3);
    ASSERT_TRUE(IsShown("skipper")) << scene;
    Tap("BackBtn");
    Run(5);
    EXPECT_EQ(Top(), "EmptyScene");
  }
  for (const char* game : {"cards", "chess", "jars"}) {
    for (const auto& [thing, number] : Held(game)) {
      // Experience is left out because `Held` adds it up from the characters instead of counting
      // it as an item.
      if (thing.first != EXP) Owned(thing.first, thing.second);
    }
  }
}

TEST_F(GamesTest, NoPieceHangsInTheAirOfABoardThatWasLeft) {
  Open("KyCuocScene");
  // A play for ten hides the knight, so the second round also checks that it is shown again. The
  // zero position is the middle of the board.
  for (const char* button : {"onceBtn", "tenBtn"}) {
    TapAt(PointOf(button), 0.5);
    Tap("BackBtn");
    Open("KyCuocScene");
    EXPECT_TRUE(IsShown("singlePiece")) << button;
    EXPECT_EQ(World::Find("singlePiece")->position, Vec2{}) << button;
  }
}

TEST_F(GamesTest, OnlyABoardThatHasABeginningCountsDown) {
  Open("KyCuocScene");
  EXPECT_TRUE(IsShown("clock"));
  GameService& games = GameService::Instance();
  // The new record holds nothing but the old end, so its beginning is missing.
  games.chess.ParseData({{"end_date", *games.chess.end_date}});
  games.changed();
  Run(0.1);
  EXPECT_FALSE(IsShown("clock"));
}

TEST_F(GamesTest, TheMorningBringsFreeTurnsToTheOpenBoard) {
  Open("KyCuocScene");
  TapAt(PointOf("onceBtn"), 0.3);
  // The label is read while the show is still running: the count of free turns doesn't wait for
  // its end.
  EXPECT_EQ(Read("freeLabel"), "Miễn phí: 4/5");
  Run(4);
  Tap("btnOk");
  // The board stays open over the jump and must fetch the new turns by itself.
  Console("jump day 60");
  Run();
  EXPECT_EQ(Read("freeLabel"), "Miễn phí: 5/5");
}

TEST_F(GamesTest, NobodyBuysAnAxeThatTheMorningHasBroughtForFree) {
  Give(Gold, 1000);
  Open("DapRuouScene");
  const auto smash = [this](std::initializer_list<const char*> chosen) {
    for (const char* jar : chosen) {
      Tap(jar);
      Run(4);
      Screens().CloseAllPopUp();
      if (IsShown("Moment")) Tap("Moment");
    }
  };
  // Spends both free axes, so that either button in the loop has to offer a purchase.
  smash({"jar_0/buttonWine", "jar_1/buttonWine"});
  for (const char* button : {"jar_2/buttonWine", "buyBtn"}) {  // each asks whether to buy one
    SCOPED_TRACE(button);
    const int gold = player->Count(Gold);
    Tap(button);
    // The day changes while the question is still open, so accepting it must cost nothing and
    // leave the two new axes.
    Console("jump day 60");
    Run();
    Tap("acceptBtn");
    EXPECT_EQ(Top(), "NoticePopup");
    EXPECT_EQ(Read("labelCurrentBua"), "Còn 2 rìu");
    EXPECT_EQ(player->Count(Gold), gold);
    Run(4);
    // Spends the new axes, or the second round would start with some left. Jars 0 and 1 are broken
    // already, hence 3 and 4.
    if (button != std::string_view("buyBtn")) smash({"jar_3/buttonWine", "jar_4/buttonWine"});
  }
}

TEST_F(GamesTest, AGameThatIsOverLeavesTheList) {
  SuKienDataManager& store = SuKienDataManager::Instance();
  store.GetEvents();
  Run();
  Refuse("getTreasureCard", "");
  Open("RutTheScene");
  EXPECT_EQ(Alert(), Text("events_cannot_open"));
  EXPECT_TRUE(store.needReload) << "home reads the lists anew";
}

// Leads up to the join button without tapping it. The purchase comes first because joining is
// refused to a player without the VIP level.
void Join(PayingTest& t) {
  Purchase(*t.player, 100);
  t.Run();
  t.Screens().CloseAllPopUp();
  t.SetLevel(5);
  t.Open("DauCoScene");
}

// Each row gives a name, the route, the button to tap, the steps that lead up to it and, for most,
// a check of the screen afterwards. The expected numbers assume that the action has counted once:
// 4 of 5 free turns, or 3 axes after buying one on top of the two free ones.
const PayingAction kActions[] = {
    {"DrawTen", "area.pageMiniGameHandler.treasurecardReceiveGifts", "tenBtn",
     [](PayingTest& t) { t.Open("RutTheScene"); }},
    {"Solve", "area.pageMiniGameHandler.chesscardReceiveGifts", "onceBtn", [](PayingTest& t) { t.Open("KyCuocScene"); },
     [](PayingTest& t) { EXPECT_EQ(t.Read("KyCuocScene/freeLabel"), "Miễn phí: 4/5"); }},
    {"Smash", "area.pageMiniGameHandler.beatalcoholReceiveGifts", "jar_4/buttonWine",
     [](PayingTest& t) { t.Open("DapRuouScene"); },
     [](PayingTest& t) { EXPECT_FALSE(t.IsShown("DapRuouScene/jar_4/buttonWine")); }},
    {"NewJars", "area.pageMiniGameHandler.beatalcoholRefreshCollectionGift", "refreshBtn",
     [](PayingTest& t) {
       t.Open("DapRuouScene");
       // Refreshing is possible only after a jar has been broken, and the wait lets that show
       // pass.
       t.Tap("jar_4/buttonWine");
       t.Run(3);
     },
     [](PayingTest& t) { EXPECT_TRUE(t.IsShown("DapRuouScene/jar_4/buttonWine")); }},
    {"BuyAxe", "area.pageMiniGameHandler.beatalcoholBuyAxe", "acceptBtn",
     [](PayingTest& t) {
       t.Open("DapRuouScene");
       t.Tap("buyBtn");
     },
     [](PayingTest& t) { EXPECT_EQ(t.Read("DapRuouScene/labelCurrentBua"), Text("games_axes", 3)); }},
    {"Invest", "area.pageMiniGameHandler.paymentgoldRegister", "joinButton", Join,
     [](PayingTest& t) { EXPECT_FALSE(t.IsEnabled("DauCoScene/joinButton")); }},
    {"Payout", "area.pageMiniGameHandler.paymentgoldReceiveGift", "buttonsList/0/buttonScript",
     [](PayingTest& t) {
       // A payout can be claimed only after joining, so this row goes one step further than the
       // one above.
       Join(t);
       t.Tap("joinButton");
       t.Tap("Moment");
     }},
};
PAYING_ACTIONS(Games, kActions);

}  // namespace
