// The bag as a player uses it.

#include "core/DisplayTables.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "features/inventory/bag/BagItemDetail.h"
#include "features/inventory/bag/BagService.h"
#include "model/heroes/HeroWorth.h"
#include "model/items/InventoryUtil.h"
#include "tests/CrewTest.h"

namespace {

// Plays the bag through taps on buttons and cells, then checks what the player owns and what the
// screen shows. A test first brings the stock to a known state, with HaveExactly or by clearing
// user_bag. After writing to player->user by hand it calls Reload, so that the model takes over
// the change. The "trick" commands stand in for a bad connection or a server that refuses: they
// act on the request named in them.
constexpr int kTicket = 1, kCloth = 15, kTonic = 26, kGemBox = 49, kSmallGem = 11, kTopGem = 16, kSailor = 98;

class BagTest : public CrewTest {
 protected:
  // Finds the cell by the name it shows, so the tests don't depend on the order of the list.
  void Choose(GiftItemType type, int id) {
    Tap("inventoryWrapList/=" + DataManager::Instance().GetNameOfItem({type, id}));
  }
  void HaveExactly(GiftItemType type, int number, int id) {
    // Takes away what is there already, so that the count afterwards is `number` and not a sum.
    player->Take(type, player->Count(type, id), id);
    Give(type, number, id);
  }
};

TEST_F(BagTest, ASaleIsPaidOnceAndWhatIsSoldOutIsGone) {
  HaveExactly(Item, 12, kCloth);
  const int silver = Owned(Silver),
            price = BagService::SellPrice(*BaseUser::Instance().bag.GetItemById<OtherItem>(kCloth));
  Open("InventoryScene");
  Choose(Item, kCloth);
  Tap("ui_ban_ra");
  // Closing the choice of a count must sell nothing.
  Tap("CloseBtn");
  EXPECT_EQ(Owned(Item, kCloth), 12);

  Tap("ui_ban_ra");
  // Ten and one more make 11, which leaves one of the 12 for the second half of the test.
  Tap("tenBtn");
  Tap("moreBtn");
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), fmt::format("Bán thành công, nhận {} Bạc", 11 * price));
  EXPECT_EQ(Read("qualityLabel"), "Số lượng 1");

  Console("trick refuse area.pageBagHandler.sellElementInBag");
  // The refusal holds for one request: the first round keeps the last cloth and the panel, the
  // second sells it and the panel goes. With a single unit left there is no count to choose, so
  // the confirmation comes at once.
  for (const bool isRefused : {true, false}) {
    Tap("ui_ban_ra");
    ASSERT_EQ(Top(), "ConfirmPopupScene");
    Tap("acceptBtn");
    Notice();
    EXPECT_EQ(Owned(Item, kCloth), isRefused ? 1 : 0);
    EXPECT_EQ(IsShown("inventoryDetail"), isRefused);
  }
  // 11 + 1 units are paid for; the refused request adds nothing.
  EXPECT_EQ(Owned(Silver), silver + 12 * price);
}

TEST_F(BagTest, AnEnhancedPieceSellsForThePriceThatIsShown) {
  constexpr int kLegend = 291, kSpent = 1000;
  const int price = player->tables.Find(Equip, kLegend)["price"].Int(), silver = Owned(Silver);
  // With the bag emptied, the new piece is row 0 both in user_bag and in the grid.
  JsonNode(player->user["user_bag"]).Clear();
  Give(Equip, 1, kLegend);
  JsonNode(player->user["user_bag"][0]).Set("level", 5).Set("total_silver_for_up_level", kSpent);
  Reload();
  Open("InventoryScene");
  Tap("=Trang bị");
  Tap("inventoryWrapList/0");
  // Half of the 1000 spent, 500, comes on top of the price. The sale below has to pay just what
  // this label says.
  EXPECT_EQ(Read("priceLabel"), Grouped(price + kSpent / 2));
  Tap("ui_ban_ra");
  Tap("acceptBtn");
  EXPECT_EQ(Owned(Silver), silver + price + kSpent / 2);
}

TEST_F(BagTest, WhatIsSoldOutIsGoneThoughTheReplyNamesNoTotals) {
  HaveExactly(Item, 1, kCloth);
  Open("InventoryScene");
  Choose(Item, kCloth);
  // The reply carries a code of success and no totals, so SendSale has to work out 1 - 1 = 0 by
  // itself and drop the stack.
  Console("trick refuse area.pageBagHandler.sellElementInBag 1 code=200");
  Tap("ui_ban_ra");
  Tap("acceptBtn");
  EXPECT_FALSE(IsShown("inventoryDetail"));
  EXPECT_FALSE(BaseUser::Instance().bag.GetItemById<OtherItem>(kCloth));
}

TEST_F(BagTest, TenBoxesOpenAtOnceAndCountsAgreeAfterALostAnswer) {
  HaveExactly(Item, 22, kGemBox);
  // Sums up the gems in the tables, because the test doesn't care which kinds the boxes give.
  const auto gems = [&] {
    int sum = 0;
    for (const JsonNode& gem : player->tables.Rows(Gem).Items()) sum += Owned(Gem, gem["gems_id"].Int());
    return sum;
  };
  const int before = gems();
  Open("InventoryScene");
  Choose(Item, kGemBox);
  const auto openTen = [&] {
    Tap("ui_su_dung");
    Tap("tenBtn");
    Tap("acceptBtn");
    Run(10);
  };
  openTen();
  EXPECT_EQ(Top(), "GiftHeapPopup");
  Tap("btnOk");
  // Each box gives one gem.
  EXPECT_EQ(gems(), before + 10);

  // The server opens the boxes although its answer is lost, so 22 - 10 - 10 = 2 are left. The
  // screen has to arrive at the same number without that answer.
  Console("trick drop area.pageBagHandler.usingItems");
  openTen();
  EXPECT_EQ(Owned(Item, kGemBox), 2);
  EXPECT_EQ(Read("qualityLabel"), "Số lượng 2");
  EXPECT_EQ(gems(), before + 20);
}

TEST_F(BagTest, ThreeGemsMakeOne) {
  HaveExactly(Gem, 11, kSmallGem);
  Give(Gem, 3, kTopGem);
  Open("InventoryScene");
  Tap("=Ngọc");
  Choose(Gem, kSmallGem);
  // The first press turns 3 of the 11 into one, leaving 8. The quick one turns 6 of the 8 into
  // two, leaving 2 and making three in all. The last finds too few and changes nothing.
  const std::tuple<const char*, int, int> steps[] = {
      {"ui_ghep_ngoc", 8, 1}, {"ui_ghep_nhanh", 2, 3}, {"ui_ghep_ngoc", 2, 3}};
  std::string said;
  for (const auto& [button, left, made] : steps) {
    Tap(button);
    said = Notice();
    EXPECT_EQ(Owned(Gem, kSmallGem), left);
    EXPECT_EQ(Owned(Gem, kSmallGem + 1), made);
  }
  EXPECT_EQ(said, Text("ui_thieu_ngoc"));
  // The small gem is down to 2, too few for a mark. The next has 3 and gets one. The top gem has 3
  // as well, but there is nothing above it to compose.
  const std::pair<int, bool> marks[] = {{kSmallGem, false}, {kSmallGem + 1, true}, {kTopGem, false}};
  for (int row = 0; const auto& [gem, isReady] : marks) {
    EXPECT_EQ(IsShown(fmt::format("inventoryWrapList/{}/ReadyMark", row)), isReady) << gem;
    ++row;
  }
}

TEST_F(BagTest, PiecesBecomeHeroesOnceAndTheBadgeFollows) {
  Give(HeroPiece, 12, kSailor);
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Inventory), "1");
  Open("InventoryScene");
  Tap("=Mảnh");
  Tap("inventoryWrapList/=" + Text("ui_manh", DataManager::Instance().GetCharacterById(kSailor)->name));
  Tap("compose_piece_character");
  Tap("tenBtn");
  Tap("acceptBtn");
  Notice();
  // Ten heroes take one piece each, so 12 - 10 = 2 pieces remain.
  EXPECT_EQ(Owned(Hero, kSailor), 10);
  EXPECT_EQ(Owned(HeroPiece, kSailor), 2);
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Inventory), "0");
}

TEST_F(BagTest, AThingLeadsToItsUseFromTheLevelThatAllowsIt) {
  Give(Item, 1, kTonic);
  Give(EXP, 100);  // comes as a card among the heroes, which can't be raised
  SetLevel(21);
  Open("InventoryScene");
  Choose(Item, kTonic);
  Tap("ui_su_dung");
  // Level 21 is one short, so the tap brings a message that names 22 and opens no choice of hero.
  EXPECT_TRUE(IsShown("=" + Text("using_with_lv_22", DataManager::Instance().GetOtherItemById(kTonic)->name, 22)));
  // The message has to go first, so that the second tap reaches the panel again.
  Screens().CloseAllPopUp();
  SetLevel(22);
  Tap("ui_su_dung");
  EXPECT_EQ(Top(), "SelectPopup");
  EXPECT_FALSE(IsShown("=" + DataManager::Instance().GetCharacterById(kExpCardId)->name));
}

TEST_F(BagTest, EveryItemThatOffersAUseOpensOrLeadsToItsScreen) {
  using enum ItemTypeOther;
  // A type that isn't in this map must not offer ui_su_dung; the loop checks that as well.
  const std::map<ItemTypeOther, std::string> screens = {
      {THANGCAPTRANGBI, "Equipment"},   {CHIEUMO, "RecruitScene"},         {TANGSAOVOHIEP, "UpStar"},
      {BOIDUONG, "UpdateCharacter"},    {DOTPHA, "UpgradeLevelCharacter"}, {THANGCAPKYNANG, "UpSkillCharacter"},
      {DOITENTHANHVIEN, "DoiTenScene"}, {DOITENBANGHOI, "BangHoiHome"},    {JSONVALUE, "GiftPopup"},
      {CHIAVANG, "KyNgoScene"},         {CHIABAC, "KyNgoScene"},           {CHIADONG, "KyNgoScene"}};
  // High enough that limits like the 22 of the test before don't stand in the way.
  SetLevel(40);
  Console("guild all 1");
  Open("InventoryScene");
  for (const JsonNode& row : player->tables.Rows(Item).Items()) {
    const int id = row["items_id"].Int();
    SCOPED_TRACE(row["name"].Text());
    // Each round has just its own item in the bag, so gifts from an earlier box can't get in
    // between.
    JsonNode(player->user["user_bag"]).Clear();
    Give(Item, 1, id);
    Reload();
    Choose(Item, id);
    const auto screen = screens.find(static_cast<ItemTypeOther>(row["type"].Int()));
    ASSERT_EQ(IsShown("ui_su_dung"), screen != screens.end());
    if (screen == screens.end()) continue;
    Tap("ui_su_dung");
    // Some uses ask for a hero first and boxes take a while to open, so both are dealt with before
    // the screen is compared.
    if (Top() == "SelectPopup") Tap("Btn0_0");
    if (Top() == "BoxOpeningPopup") Run(3);
    // Gifts may come up in either of two popups, and both are accepted for GiftPopup.
    const bool manyGifts = Top() == "GiftHeapPopup";
    ASSERT_EQ(manyGifts ? "GiftPopup" : Top(), screen->second);
    Screens().CloseAllPopUp();
    // Closing popups leaves a full screen such as RecruitScene in place. It is closed here, so
    // that the next round starts from the list.
    if (Top() != "InventoryScene") Screens().Close();
    Run();
    ASSERT_EQ(Top(), "InventoryScene");
  }
}

TEST_F(BagTest, AGemLeadsBackToTheEquipmentThatOpenedTheBag) {
  Give(Gem, 1, kSmallGem);
  // Opened first, so that it lies below the bag and the gem has a screen to lead back to.
  Open("Equipment");
  Open("InventoryScene");
  Tap("=Ngọc");
  Choose(Gem, kSmallGem);
  Tap("ui_su_dung");
  EXPECT_EQ(Top(), "Equipment");
}

TEST_F(BagTest, MoreRoomShowsAtOnce) {
  const int room = BaseUser::Instance().max_bag_objects;
  Open("InventoryScene");
  Tap("plusItem");
  Tap("acceptBtn");
  Notice();
  EXPECT_TRUE(Read("inventoryCount").ends_with(fmt::format("/{}", room + 10)));
  // Set in the model directly, because the limit is checked there before a request is sent.
  BaseUser::Instance().max_bag_objects = InventoryUtil::kMostSlots;
  Tap("plusItem");
  EXPECT_EQ(Notice(), Text("msg_ban_da_dat_so_luong_o_toi_da"));
}

TEST_F(BagTest, TheGridOfTheVipScreenSellsAndComposes) {
  HaveExactly(Gem, 3, kSmallGem);
  Open("Bag");
  Tap("grid/=Vải Buồm");
  // The slider starts at the full stack, so one press sells all of it.
  Tap("btnRight");
  Run(5);
  EXPECT_EQ(Top(), "Bag");
  EXPECT_EQ(Owned(Item, kCloth), 0);

  Tap("=Ngọc");
  Tap("grid/=" + DataManager::Instance().GetGemItemById(kSmallGem)->name);
  Tap("btnGhepManh");
  Notice();
  EXPECT_EQ(Owned(Gem, kSmallGem + 1), 1);
  EXPECT_TRUE(IsShown("Inventory")) << "a neighbour takes the place of the stack";
  EXPECT_EQ(Read("QuantitySlot"),
            fmt::format("Số lượng: {}/{}", BaseUser::Instance().bag.GetItemsByType(ItemType::Gem).size(),
                        BaseUser::Instance().max_bag_objects));
}

TEST_F(BagTest, TheLastCellOfTheGridBuysMoreRoom) {
  JsonNode(player->user["user_bag"]).Clear();
  Reload();
  // Read beforehand, since the purchase changes the room and can change the price of the next one.
  const int room = BaseUser::Instance().max_bag_objects, price = BaseUser::Instance().coin_require_next_bag_object;
  const int gold = Owned(Gold);
  Open("Bag");
  // In an empty bag the cell for more room is the only one, hence index 0.
  Tap("grid/0/button");
  Tap("acceptBtn");
  EXPECT_EQ(Read("QuantitySlot"), fmt::format("Số lượng: 0/{}", room + 10));
  EXPECT_EQ(Owned(Gold), gold - price);
}

TEST_F(BagTest, APartialSaleFromTheGridKeepsTheSliderAndARefusalHasItsOwnWords) {
  HaveExactly(Item, 10, kCloth);
  Open("Bag");
  Tap("grid/=Vải Buồm");
  // Eight steps down from 10 leave 2 to sell, and 8 stay in the bag.
  for (int i = 0; i < 8; ++i) Tap("lessBtn");
  Tap("btnRight");
  Notice();
  EXPECT_EQ(Owned(Item, kCloth), 8);
  EXPECT_EQ(Read("lCountItem"), Text("bag_count", 1));
  Console("trick refuse area.pageBagHandler.sellElementInBag");
  Tap("btnRight");
  // The text of SellFromGrid, with the code 500 filled in.
  EXPECT_EQ(Read("textLb"), Text("msg_loi_ko_ban_duoc_item", 500));
}

TEST_F(BagTest, ThePanelForPopupsCountsInPlaceAndClosesItsHost) {
  HaveExactly(Item, 3, kCloth);
  Give(Item, 1, kTicket);
  Open("Bag");
  Open("QuyTacScene", "");
  // The panel is put by hand into a popup that has nothing to do with the bag, to show that it
  // needs no particular host.
  Object& host = *Screens().GetCurrentController()->GetRootPanel();
  auto& panel = *Layout::Create("BagItemDetail", host).Get<BagItemDetail>();
  panel.sellCallback = [](const auto& item, int count) { BagService::Instance().Sell(item, count); };
  panel.SetData(BaseUser::Instance().bag.GetItemById<OtherItem>(kCloth));
  Run();
  Tap("ui_ban_ra");
  // One step down from 3 gives 2, so one cloth is left after the sale.
  Tap("lessBtn");
  EXPECT_TRUE(Read("numberChar").starts_with("Bán 2 Vải Buồm"));
  Tap("confirmSellBtnl/acceptBtn");
  Notice();
  EXPECT_EQ(Owned(Item, kCloth), 1);
  panel.SetData(BaseUser::Instance().bag.GetItemById<OtherItem>(kTicket));
  Run();
  Tap("ui_su_dung");
  Run();
  EXPECT_EQ(Top(), "RecruitScene");
  // Neither the popup nor the screen below it may remain: GoTo closes both before it opens
  // RecruitScene.
  EXPECT_FALSE(Screens().IsSceneInAnyStack("QuyTacScene") || Screens().IsSceneInAnyStack("Bag"));
}

}  // namespace
