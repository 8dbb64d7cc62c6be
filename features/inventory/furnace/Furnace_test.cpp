// The furnace, its exchange, and rebirth.

#include "core/ScreenManager.h"
#include "features/inventory/furnace/FurnaceService.h"
#include "model/heroes/CharacterUtil.h"
#include "model/tables/BaseConfig.h"
#include "tests/CrewTest.h"

namespace {

// The expected points below rest on the tables giving kBlueHero colour 2, and kVioletHero and
// kPearl colour 3. kSailor has to be a hero that doesn't melt, and kShell a treasure that only
// feeds.
constexpr int kBlueHero = 8, kVioletHero = 9, kSailor = 98, kPearl = 3, kShell = 122;

// Each test starts without heroes, hero pieces or treasures of its own, so the slots and list
// cells it taps by number hold what it gave.
class FurnaceTest : public CrewTest {
 protected:
  void SetUp() override {
    CrewTest::SetUp();
    for (const char* list : {"collection_character", "collection_character_pieces", "collection_accessories"}) {
      JsonNode(player->user[list]).Clear();
    }
    Reload();
  }
  void GiveRaised(int id) {
    Give(Hero, 1, id);
    // Give has just added the hero at the end of the list, so back() is that one. The raised
    // values keep it out of the melting list and make it fit for rebirth.
    JsonNode(player->user["collection_character"].Items().back()).Set("star", 3).Set("level", 9).Set("level_skill", 3);
    Reload();
  }
  static int PointsFor(const char* list, int color) { return BaseConfig::Instance().FurnacePoint(list, color); }
};

TEST_F(FurnaceTest, OnlyWhatIsSpareMeltsAndYieldsWhatWasShown) {
  GiveRaised(kVioletHero);
  Give(Hero, 1, kBlueHero);
  Give(Hero, 1, kSailor);
  Give(HeroPiece, 14, kVioletHero);
  Open("LuyenHoaScene");
  // The raised hero and the sailor are passed over, so the blue hero lands in slot0 and all 14
  // pieces in slot1.
  Tap("autoBtn");
  Tap("autoPiecesBtn");
  // Opening the filled slot offers its own 14 pieces again, of which the chooser then takes 10.
  Tap("slot1/slotBtn");
  Run();
  Tap("=Mảnh");
  Tap("Btn0_0");
  Tap("tenBtn");
  Tap("acceptBtn");
  EXPECT_EQ(Owned(HeroPiece, kVioletHero), 14) << "nothing is taken before the fire";
  const int points = PointsFor("character_furnace", 2) + 10 * PointsFor("character_pieces_furnace", 3);
  EXPECT_TRUE(Read("rewards/countLb").ends_with(std::to_string(points)));

  Tap("meltBtn");
  // One second is longer than the 0.7 that Burn waits before it shows the notice.
  Run(1);
  EXPECT_EQ(Notice(), Text("ui_da_nhan_hon", points));
  EXPECT_EQ(Owned(Martial), points);
  // 14 pieces less the 10 chosen.
  EXPECT_EQ(Owned(HeroPiece, kVioletHero), 4);
  EXPECT_EQ(Owned(Hero, kBlueHero), 0);
  EXPECT_EQ(Owned(Hero, kVioletHero) + Owned(Hero, kSailor), 2);
}

TEST_F(FurnaceTest, AClosedChooserTakesNoPieces) {
  Give(HeroPiece, 49, kVioletHero);
  Open("LuyenHoaScene");
  Tap("slot0/slotBtn");
  Tap("=Mảnh");
  Tap("Btn0_0");
  // Closing the chooser confirms no count, so the slot must still be empty.
  Tap("CloseBtn");
  EXPECT_FALSE(IsShown("slot0/closeBtn"));
}

TEST_F(FurnaceTest, AHeapOfNothingDoesNotMelt) {
  const JsonNode heap = {{"char_id", kVioletHero}, {"number", 0}};
  // Goes to the practice server directly, because the point is that the server itself turns down a
  // count of 0.
  const JsonNode reply = practice->server.Handle(*player, "area.pageFurnaceHandler.furnaceCharacterToMartialPoint",
                                                 {{"arr_obj_char_id", JsonNode::NewList().Add(heap)}});
  EXPECT_NE(reply["furnace"].Int(), 1);
}

TEST_F(FurnaceTest, TreasuresAreFilledInFromThePlainestAndNeverWhatIsWorn) {
  // Finds the lowest id of a colour. It stops only at a match, so the tables need such a treasure
  // and no gap in the ids before it.
  const auto ofColor = [](int color) {
    int id = 1;
    while (DataManager::Instance().GetAccessoryById(id)->color != color) ++id;
    return id;
  };
  const int plain = ofColor(2), good = ofColor(4);
  // Given out of order, so that the order in the slots can only come from the sorting.
  for (const int id : {good, kPearl, plain}) Give(Accessory, 1, id);
  RowWith(player->user["collection_accessories"], "acces_id", kPearl)
      .Set("uchar_id", player->user["collection_team"][0]["uchar_id"].Int())
      .Set("char_pos", 1);
  RowWith(player->user["collection_accessories"], "acces_id", good).Set("level", 15);
  Reload();
  Open("LuyenHoaScene");
  Tap("=Bảo vật");
  // The plain treasure goes to slot0 and the good one to slot1. slot2 stays empty because the
  // pearl is worn.
  Tap("autoBtn");
  EXPECT_EQ(Read("slot1/level"), "Lv.15") << "what was raised says so";
  EXPECT_FALSE(IsShown("slot2/closeBtn"));
  // Taken out again, the good treasure must survive the melting of the plain one.
  Tap("slot1/closeBtn");
  Tap("meltBtn");
  Run(5);
  EXPECT_EQ(Owned(Accessory, plain), 0);
  EXPECT_EQ(Owned(Accessory, good) + Owned(Accessory, kPearl), 2);
}

TEST_F(FurnaceTest, ARefusalLeavesTheSlotsAsTheyAre) {
  Give(Accessory, 1, kPearl);
  Give(Accessory, 1, kShell);
  Open("LuyenHoaScene");
  Tap("=Bảo vật");
  Tap("autoBtn");
  Console("trick refuse area.pageFurnaceHandler.furnaceAccessoriesToElitePoint");
  Tap("meltBtn");
  EXPECT_EQ(Owned(Accessory, kPearl), 1);
  Screens().CloseAllPopUp();
  // Nothing is filled in again before this second try, so it works only if the refusal left the
  // pearl in its slot.
  Tap("meltBtn");
  Run(5);
  EXPECT_EQ(Owned(Elite), PointsFor("accessories_furnace", 3));
  EXPECT_EQ(Owned(Accessory, kShell), 1) << "what only feeds does not melt";
}

TEST_F(FurnaceTest, ScreensCatchUpWithWhatWasDoneBehindALostAnswer) {
  GiveRaised(kVioletHero);
  Give(Hero, 1, kBlueHero);
  Give(HeroPiece, 40, kVioletHero);
  Open("LuyenHoaScene");
  Tap("autoBtn");
  Tap("autoPiecesBtn");
  // The server has melted the things but the client never hears of it, so Burn doesn't run and the
  // slots must be emptied by DropWhatIsGone.
  TapAndLoseTheAnswer("meltBtn", "area.pageFurnaceHandler.furnaceCharacterToMartialPoint");
  EXPECT_FALSE(IsShown("slot0/closeBtn") || IsShown("slot1/closeBtn"));
  EXPECT_GT(Owned(Martial), 0);
  EXPECT_EQ(Read("donViLabel"), std::to_string(Owned(Martial)));

  Tap("exchangeBtn");
  // The points from the melting have to cover the first offer, or Exchange would stop before it
  // asks the server.
  TapAndLoseTheAnswer("cells/0/buyButton", "area.pageFurnaceHandler.exchangeMartialPoint");
  EXPECT_TRUE(IsShown("cells/0/taken"));
  EXPECT_EQ(Read("donViLabel"), std::to_string(Owned(Martial)));
  Tap("BackBtn");

  Tap("=Trùng sinh");
  Tap("slotBtn");
  Run();
  Tap("Btn0_0");
  TapAndLoseTheAnswer("rebirthBtn", "area.pageFurnaceHandler.extractUserCharacter");
  // The same for rebirth: the hero is no longer raised, though the handler that resets it got no
  // reply.
  EXPECT_FALSE(BaseUser::Instance().characterUnUse.GetItemWithId<BaseCharacter>(kVioletHero)->CharUpdated());
  EXPECT_FALSE(IsShown("rebirthBtn"));
}

TEST_F(FurnaceTest, AnOfferIsTakenOnceAndRenewalsAreFreeAtFirst) {
  Open("DoiDiemScene", true);
  // `list` is a reference and follows each renewal, while `offer` is copied because the offers get
  // replaced.
  const ExchangeList& list = FurnaceService::Instance().List(DoiDiemType::Martial);
  const ExchangeOffer offer = list.offers.at(0);
  // Without points the client turns this down by itself.
  Tap("cells/0/buyButton");
  EXPECT_EQ(Notice(), Text("msg_ko_du_hon_de_doi"));
  // Exactly the price, so the purchase must bring the points to 0.
  Give(Martial, offer.price);
  Tap("cells/0/buyButton");
  Screens().CloseAllPopUp();
  EXPECT_EQ(Owned(Martial), 0);
  EXPECT_EQ(Owned(HeroPiece, offer.gift.itemId), offer.gift.number);
  // Going to the other tab and back draws the cells anew, and the offer must still be taken.
  Tap("=Mảnh bảo vật");
  Tap("=Mảnh thuyền viên");
  EXPECT_FALSE(IsShown("cells/0/buyButton"));

  const int gold = Owned(Gold), price = list.renewalPrice;
  // Each amount is measured from the gold at the start: two free renewals, then one at the price
  // read before them.
  for (const int paid : {0, 0, price}) {
    Tap("refreshButton");
    EXPECT_EQ(Owned(Gold), gold - paid);
  }
  EXPECT_GT(list.renewalPrice, price);
  EXPECT_TRUE(IsShown("cells/0/buyButton"));
}

TEST_F(FurnaceTest, ANewDayBringsFreeRenewalsToTheOpenExchange) {
  Console("jump day -20");
  Open("DoiDiemScene", true);
  // Uses up both free renewals, so the tap after the wait would cost gold if the count had not
  // started again.
  for (int twice = 0; twice < 2; ++twice) Tap("refreshButton");
  const int gold = Owned(Gold);
  Run(60);
  Tap("refreshButton");
  EXPECT_EQ(Owned(Gold), gold);
}

TEST_F(FurnaceTest, TheCountdownFetchesNewOffersAndEndsWithItsScreen) {
  const auto openExpiring = [&] {
    // This first request makes the server set up its stall, so that there is an `until` to change.
    practice->server.Handle(*player, "area.pageFurnaceHandler.getExchangeFurnace");
    JsonNode stall = player->Part("furnace")["heroes"];
    // A new list lasts six hours. Taking those off and adding 20 seconds leaves a list that
    // expires in 20 seconds.
    stall.Set("until", stall["until"].Long() - 6 * 3600 + 20);
    Open("DoiDiemScene", true);
    EXPECT_TRUE(Read("refreshTimeLabel").starts_with("00:"));
  };
  Open("LuyenHoaScene");
  openExpiring();
  // Past the 20 seconds, the open screen must have fetched a list with nearly six hours to go.
  Run(25);
  EXPECT_TRUE(Read("refreshTimeLabel").starts_with("5:59:"));
  Tap("BackBtn");

  openExpiring();
  Tap("BackBtn");
  // The refusal waits for the next request for the lists. If the countdown outlived its screen, it
  // would use the refusal up during the wait, and the exchange opened afterwards would stay open.
  Console("trick refuse area.pageFurnaceHandler.getExchangeFurnace");
  Run(25);
  EXPECT_EQ(Top(), "LuyenHoaScene");
  Tap("exchangeBtn");
  Run();
  EXPECT_FALSE(Screens().IsSceneInAnyStack("DoiDiemScene")) << "without its lists it closes";
}

TEST_F(FurnaceTest, AListThatIsAlwaysOldIsNotAskedForEachSecond) {
  JsonNode stall = practice->server.tables.OfServer("furnace")["heroes"];
  // With 0 hours each list is already over when it arrives, so the client waits 60 seconds before
  // it asks again. In the 30 seconds here only the opening request is made.
  stall.Set("hours", 0);
  Open("DoiDiemScene", true);
  Run(30);
  EXPECT_EQ(TimesCarriedOut("area.pageFurnaceHandler.getExchangeFurnace"), 1);
}

TEST_F(FurnaceTest, ThePriceOfARebirthIsNotAmongItsGifts) {
  Give(Hero, 1, kVioletHero);
  // One raised value is enough to bring the hero into the rebirth list.
  JsonNode(player->user["collection_character"].Items().back()).Set("star", 2);
  Reload();
  Open("LuyenHoaScene");
  Tap("=Trùng sinh");
  Tap("slotBtn");
  Run();
  Tap("Btn0_0");
  const auto isGift = [&](GiftItemType type) {
    return IsShown("rewardObj/=" + DataManager::Instance().GetNameOfItem({type}));
  };
  EXPECT_TRUE(isGift(Food));
  EXPECT_FALSE(isGift(Gold));
  EXPECT_TRUE(IsShown("rebirthBtn/price"));
}

TEST_F(FurnaceTest, RebirthPaysBackWhatWasShown) {
  GiveRaised(kVioletHero);
  const auto hero = BaseUser::Instance().characterUnUse.GetItemWithId<BaseCharacter>(kVioletHero);
  player->Find(Hero, hero->uCharID).Set("percent_uplevel_skill", 10);
  Reload();
  std::map<std::pair<GiftItemType, int>, int> expected;
  for (const GiftItem& gift : CharacterUtil::ExtractCharacterData(*hero)) {
    if (gift.type == EXP) continue;
    // The first gift of a kind starts from what the player owns now, and later ones of that kind
    // add to the same entry. Gold is the price and is subtracted: 100 owned and 30 asked leave 70
    // expected.
    const auto [entry, isNew] = expected.try_emplace({gift.type, gift.itemId}, Owned(gift.type, gift.itemId));
    entry->second += gift.type == Gold ? -gift.number : gift.number;
  }
  Open("LuyenHoaScene");
  Tap("=Trùng sinh");
  Tap("slotBtn");
  Run();
  Tap("Btn0_0");
  Tap("rebirthBtn");
  Run(6);
  EXPECT_EQ(Top(), "GiftHeapPopup");
  EXPECT_FALSE(hero->CharUpdated());
  // Client and server each reset the hero on their own, so their results are compared field by
  // field.
  EXPECT_EQ(player->Find(Hero, hero->uCharID)["force"].Int(), hero->force);
  EXPECT_EQ(player->Find(Hero, hero->uCharID)["percent_uplevel_skill"].Int(), hero->percentUplevelSkill);
  for (const auto& [thing, number] : expected) EXPECT_EQ(Owned(thing.first, thing.second), number);
}

}  // namespace
