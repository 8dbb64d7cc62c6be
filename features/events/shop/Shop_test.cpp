// The shop and the VIP levels, against the practice server's offers.

#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "engine/Clock.h"
#include "engine/text/TextTable.h"
#include "features/events/shop/ShopService.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "model/tables/DataManager.h"
#include "practice/Account.h"
#include "practice/Features.h"
#include "practice/Tables.h"
#include "tests/ScreenTest.h"

namespace {

// Enters the game before each test. Gold() reads the client's purse, while `player` is the account
// on the practice server, so a test can compare the two sides.
class ShopTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Enter();
  }
  static int Gold() { return BaseUser::Instance().coin; }
};

TEST_F(ShopTest, ThingsAreBoughtUpToTheLimitOfTheDay) {
  Open("ShopScene");
  EXPECT_FALSE(IsEnabled("btnPrePage")) << "there is no page before the first";
  EXPECT_TRUE(IsEnabled("btnNextPage"));
  // A copy, because the service's list may be replaced when the shop is read again after a
  // purchase.
  const ShopItemObject offer = ShopService::Instance().listShopTable[0].listShopItem[3];
  ASSERT_GT(offer.priceSpecial, 0);
  // For an offer with a daily limit, the number of its first gift is the stock left, not the
  // amount that one purchase gives.
  const int gold = Gold(), limit = offer.gifts[0].number;
  Tap("page0/offers/3");
  Tap("btnBuy");
  // The slider starts at 1, so two presses make 3, and the slider, the confirmation and the purse
  // must all agree on three times the special price.
  Tap("moreBtn");
  Tap("moreBtn");
  EXPECT_EQ(Read("ShopSliderScene/priceLabel"), Grouped(3 * offer.priceSpecial));
  Tap("btnAccept");
  EXPECT_EQ(Read("msgLb"), Text("shop_comfirm_buy", 3 * offer.priceSpecial, 3, Read("info/labelName")));
  Tap("acceptBtn");
  EXPECT_EQ(Top(), "GiftPopup");
  Tap("btnOk");
  EXPECT_EQ(Gold(), gold - 3 * offer.priceSpecial);
  EXPECT_EQ(player->Count(GiftItemType::Item, offer.gifts[0].itemId), 3);
  EXPECT_EQ(Read("page0/offers/3/labelQuantity"), Text("shop_stock", limit - 3));

  // Buys the remaining limit - 3 pieces through btnMax. The last btnBuy then meets an empty shelf,
  // which gives a notice instead of the slider.
  for (const char* button : {"btnBuy", "btnMax", "btnAccept", "acceptBtn", "btnOk", "btnBuy"}) Tap(button);
  EXPECT_EQ(Notice(), Text("shop_out_of_stock"));
  EXPECT_EQ(Gold(), gold - limit * offer.priceSpecial);
  EXPECT_TRUE(IsShown("page0/offers/3/spriteExpireDash"));

  // A day passes with the screen open. The stock must fill up again without a new visit.
  Clock::Step(24 * 3600);
  Run(60);
  EXPECT_EQ(Read("page0/offers/3/labelQuantity"), Text("shop_stock", limit));
}

TEST_F(ShopTest, TheCounterShowsTheFirstPageAlsoWhenItsListComesLast) {
  // Delays the answers with the lists, so the scene is already open when its first page arrives
  // and has to select an offer then.
  Console("trick late area.pageExchangeHandler.getExchangeByTypeCondition");
  Open("ShopScene");
  Run(3);
  EXPECT_TRUE(IsShown("page0/offers/0/spriteSelected"));
  EXPECT_EQ(Read("btnBuy/price"), Read("page0/offers/0/labelPrice"));
}

TEST_F(ShopTest, WhatCannotBeBoughtSaysWhy) {
  Open("ShopScene");
  // Offer 5 asks for VIP level 1, which a new player lacks. The refusal comes at btnBuy, before
  // any slider.
  Tap("page0/offers/5");
  Tap("btnBuy");
  EXPECT_EQ(Notice(), Text("shop_vip_require", 1));
  EXPECT_TRUE(IsShown("page0/offers/5/vipLock"));

  Tap("page0/offers/1");
  // The largest count of offer 1 costs more than the player owns, so the confirmation speaks of
  // missing gold. It is cancelled, and nothing is sent.
  for (const char* button : {"btnBuy", "btnMax", "btnAccept"}) Tap(button);
  EXPECT_EQ(Read("msgLb"), Text("msg_missing_coin"));
  Tap("cancelBtn");

  // Changes the server's account alone. The client still believes that it can pay, so the refusal
  // has to come from the server, and the stock must stay at 5.
  player->user.Set("coin", 0);  // spent elsewhere
  for (const char* button : {"btnBuy", "btnAccept", "acceptBtn"}) Tap(button);
  EXPECT_EQ(Notice(), Text("shop_not_enough_gold"));
  EXPECT_EQ(Read("page0/offers/1/labelQuantity"), Text("shop_stock", 5));
}

// The operator may raise a price at a full hour.
TEST_F(ShopTest, AYesToTheOldPriceBuysNothing) {
  const JsonNode& lists = player->tables.OfServer("shop")["28"];
  // A copied JsonNode still refers to the same record, so the Set calls below change the practice
  // server's own table.
  JsonNode ticket = lists[0]["lists"][0];
  Open("ShopScene");
  const int gold = Gold(), price = ticket["price_normal"].Int();
  for (const char* button : {"btnBuy", "btnAccept"}) Tap(button);
  // With the special price at 0 the normal price counts, so the offer now costs price + 1.
  ticket.Set("price_normal", price + 1).Set("price_special", 0);
  // The full hour passes while the confirmation is open, which brings the new price in behind the
  // question that still shows the old one.
  Clock::Step(3600);
  Run(60);
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), Text("price_changed"));
  EXPECT_EQ(Gold(), gold);
  for (const char* button : {"btnBuy", "btnAccept", "acceptBtn", "btnOk"}) Tap(button);
  // The first yes cost nothing. Asked anew, the player pays the new price once: gold - (price +
  // 1).
  EXPECT_EQ(Gold(), gold - price - 1);

  Open("VipInfoScene");
  Tap("btnBuy");
  // The same for a VIP pack: the question is open when the price becomes 400, and the purse must
  // stay as it was.
  JsonNode(player->tables.OfServer("vip")["packs"][0]).Set("price_normal", 400).Set("price_special", 0);
  Clock::Step(3600);
  Run(60);
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), Text("price_changed"));
  EXPECT_EQ(Gold(), gold - price - 1);
}

TEST_F(ShopTest, OffersForHigherVipLevelsAreNotListed) {
  JsonNode(player->tables.OfServer("shop")["28"][0]["lists"][1]).Set("vip_show", 1);
  Open("ShopScene");
  // The service keeps the hidden offer in its list, and it is the screen that leaves it out. That
  // is why its name can be looked up here.
  const ShopItemObject hidden = ShopService::Instance().listShopTable[0].listShopItem[1];
  const std::string name = DataManager::Instance().GetGiftInfo(hidden.gifts[0]).name;
  EXPECT_FALSE(IsShown("page0/offers/=" + name));
  // The top-up lifts the player to the level that the offer asks for. After reopening, it stands
  // at its own place, second on the page.
  Purchase(*player, 100);
  Run();
  Screens().CloseAllPopUp();
  Tap("BackBtn");
  Open("ShopScene");
  EXPECT_EQ(Read("page0/offers/1/labelName"), name);
}

TEST_F(ShopTest, ShelvesAndPurseAgreeWithTheServerAfterALostAnswer) {
  Open("ShopScene");
  const GiftItem ticket = ShopService::Instance().listShopTable[0].listShopItem[0].gifts[0];
  const int owned = player->Count(GiftItemType::Item, ticket.itemId), gold = Gold();
  // The server carries out the purchase, but its answer gets lost. The client must learn the
  // result by reading again, for which Run(8) leaves time.
  Console("trick drop area.pageExchangeHandler.receiveGiftsExchange");
  for (const char* button : {"btnBuy", "btnAccept", "acceptBtn"}) Tap(button);
  Run(8);
  EXPECT_EQ(player->Count(GiftItemType::Item, ticket.itemId), owned + 1);
  EXPECT_EQ(Gold(), gold - ShopService::Instance().listShopTable[0].listShopItem[0].Price());
  EXPECT_EQ(Read("page0/offers/0/labelQuantity"), Text("shop_stock", ticket.number - 1));
  // Compares the client's purse with the server's account directly, beyond the expected price.
  EXPECT_EQ(Gold(), player->Count(GiftItemType::Gold));
}

TEST_F(ShopTest, EveryButtonPressedTwiceBuysOnce) {
  Open("ShopScene");
  const int gold = Gold();
  Console("trick late area.pageExchangeHandler.receiveGiftsExchange");
  for (const char* button : {"btnBuy", "btnAccept", "acceptBtn"}) {
    ASSERT_EQ(Hand::Tap(button), "");
    Run(0.04);
    // The second tap comes 0.04 seconds after the first. Its result isn't checked, because the
    // button may rightly be gone or blocked by then.
    Hand::Tap(button);
    Run();
  }
  Run(3);
  Tap("btnOk");
  EXPECT_EQ(Top(), "ShopScene");
  // Six taps and a late answer may cost one price in all.
  EXPECT_EQ(gold - Gold(), ShopService::Instance().listShopTable[0].listShopItem[0].Price());
}

TEST_F(ShopTest, AListThatFailedIsFetchedAtTheNextVisit) {
  // A refused list doesn't count as loaded, so the next visit asks for it again.
  Console("trick refuse area.pageExchangeHandler.getExchangeByTypeCondition");
  Open("ShopScene");
  EXPECT_FALSE(IsShown("Tab1"));
  Tap("BackBtn");
  Open("ShopScene");
  EXPECT_EQ(Read("Tab2"), "Quà VIP");
  EXPECT_EQ(ShopService::Instance().VipKey(), "48") << "whichever list came last";
}

TEST_F(ShopTest, AVipPackIsSoldOnceWhereverItIsOffered) {
  Purchase(*player, 130);
  Run();
  Screens().CloseAllPopUp();
  Open("ShopScene");
  EXPECT_FALSE(IsShown("page0/offers/5/vipLock"));
  // VIP packs come after the shop's own lists, so back() is their table, and its entry 1 is the
  // pack of level 1.
  const int gold = Gold(), price = ShopService::Instance().listShopTable.back().listShopItem[1].Price();
  Tap("btnVipInfo");
  EXPECT_EQ(Read("labelVipPoint"), "130/500");
  Tap("vip1/btnBuy");
  EXPECT_EQ(Read("msgLb"), Text("shop_buy_confirm", Grouped(price)));
  Tap("acceptBtn");
  EXPECT_EQ(Read("textLb"), Text("msg_mua_thanh_cong"));
  Screens().CloseAllPopUp();
  EXPECT_EQ(Gold(), gold - price);
  EXPECT_FALSE(IsShown("vip1/btnBuy"));
  Tap("btnNextPage");
  // Level 2 needs 500 points and the player has 130, so its button can't be pressed yet. The 400
  // below make 530, which opens it.
  EXPECT_FALSE(IsEnabled("vip2/btnBuy"));
  Purchase(*player, 400);  // a payment that arrives while the cards are shown
  Run(6);
  Screens().CloseAllPopUp();
  Run();
  EXPECT_EQ(Read("labelVipPoint"), "530/1.000");
  EXPECT_TRUE(IsEnabled("vip2/btnBuy"));

  Tap("BackBtn");
  // The pack was bought on the card, yet the shop's page must show it as sold too.
  Tap("Tab2");
  EXPECT_TRUE(IsShown("page2/offers/1/spriteExpireDash"));
}

TEST_F(ShopTest, APriceIsTakenByHandOnlyWhenTheReplyHasNoTotal) {
  const int gold = Gold();
  // This reply has a "subtract" entry of its own, so Charge leaves the purse alone. The next one
  // has just an "add", so the 30 is taken here.
  Charge(JsonNode::Parse(R"({"subtract": [{"type": 7, "number": 1}]})"), GiftItemType::Gold, 30);
  EXPECT_EQ(Gold(), gold);
  Charge(JsonNode::Parse(R"({"add": [{"type": 5, "number": 1}]})"), GiftItemType::Gold, 30);
  EXPECT_EQ(Gold(), gold - 30);
}

}  // namespace
