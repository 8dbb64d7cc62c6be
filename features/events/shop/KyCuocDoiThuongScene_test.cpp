/*
 * Drives the exchange screen through taps against a practice account and reads the labels back.
 * The tests cover the reuse of loaded offers, a refused exchange, a paid one and the refill on a
 * new day. The fame in the account and the points handed to the screen are set separately, which
 * lets a test make them disagree.
 */
#include "core/ScreenManager.h"
#include "practice/Account.h"
#include "tests/PayingTest.h"

namespace {

constexpr const char* kOffers = "area.pageExchangeHandler.getExchangeByTypeCondition";
constexpr const char* kExchange = "area.pageExchangeHandler.receiveGiftsExchange";

JsonNode Purse(int fame) { return {{"point", fame}, {"type_condition", "27"}}; }

// The first offer for fame costs 20.
TEST_F(CrewTest, AnExchangeKeepsItsOffersAndARefusalItsPoints) {
  player->Part("arena").Set("fame", 20);
  Open("KyCuocDoiThuongScene", Purse(20));
  Tap("BackBtn");
  Open("KyCuocDoiThuongScene", Purse(20));
  EXPECT_EQ(TimesCarriedOut(kOffers), 1);

  // The screen still believes in 20 points, so the button can be tapped and the refusal comes from
  // the account, which holds 19. The label must keep its 20.
  player->Part("arena").Set("fame", 19);
  Tap("cells/0/buyButton");
  EXPECT_NE(Notice(), "");
  EXPECT_EQ(Read("pointLabel"), "20");

  player->Part("arena").Set("fame", 20);
  Run();
  Tap("cells/0/buyButton");
  EXPECT_EQ(Top(), "GiftPopup");
  Screens().CloseAllPopUp();
  Run();
  EXPECT_EQ(Read("cells/0/timesLabel"), "Còn 2 lượt");
  // The 20 points are spent, so the button is off although two turns remain.
  EXPECT_FALSE(IsEnabled("cells/0/buyButton"));
}

TEST_F(CrewTest, TheMorningFillsAnOpenExchangeAgain) {
  player->Part("arena").Set("fame", 100);
  Open("KyCuocDoiThuongScene", Purse(100));
  Tap("cells/0/buyButton");
  Tap("btnOk");
  Console("jump day 60");
  Run(2);
  EXPECT_EQ(Read("cells/0/timesLabel"), "Còn 3 lượt");
  // The new day resets the turns but not the points: 100 less the 20 paid is still 80.
  EXPECT_EQ(Read("pointLabel"), "80");
}

const PayingAction kActions[] = {
    {"Exchange", kExchange, "cells/0/buyButton",
     [](PayingTest& t) {
       t.player->Part("arena").Set("fame", 100);
       t.Open("KyCuocDoiThuongScene", Purse(100));
     },
     [](PayingTest& t) {
       t.Screens().CloseAllPopUp();
       t.Run(2);
       EXPECT_EQ(t.Read("pointLabel"), "80");
     }},
};
PAYING_ACTIONS(PointExchange, kActions);

}  // namespace
