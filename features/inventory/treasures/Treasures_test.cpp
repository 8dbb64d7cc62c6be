// Treasures are made, worn and fed.

#include "core/DisplayTables.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "features/inventory/treasures/TreasureService.h"
#include "model/items/AccessoryUtil.h"
#include "model/tables/BaseConfig.h"
#include "tests/CrewTest.h"

namespace {

// Ids in the treasure table, shared by treasures of a kind; a single treasure is told apart by its
// uid.
constexpr int kRope = 2, kPearl = 3, kFeather = 5, kShell = 122, kGoldenCoral = 125;

// Runs the client against a test server's data in player, so a test can compare what both sides
// hold.
class TreasuresTest : public CrewTest {
 protected:
  void SetUp() override {
    CrewTest::SetUp();
    // Each test starts without treasures, so cell numbers and badges depend on just what it gives.
    // Reload then brings the emptied list to the client.
    JsonNode(player->user["collection_accessories"]).Clear();
    Reload();
  }
  TreasurePtr Get(int id) {
    Give(Accessory, 1, id);
    // Takes the last one with this id, so a second call for the same kind returns the newer
    // treasure and not the first again.
    return BaseUser::Instance().accessories.GetItemsWithId<AccessoryItem>(id).back();
  }
  JsonNode OnServer(const TreasurePtr& treasure) { return player->Find(Accessory, treasure->uAccesID); }
};

// Checks a full round: the badge counts the one unworn treasure, wearing it clears the badge and
// raises the force, and taking it off brings back exactly the old force.
TEST_F(TreasuresTest, WearingOneMakesTheTeamStronger) {
  const TreasurePtr feather = Get(kFeather);
  const int force = BaseUser::Instance().teamForce;
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Accessory), "1");
  Open("AccessoryScene");
  Tap("wrapList/0/wearBtn");
  Tap("Btn0_1");
  Run();
  EXPECT_EQ(feather->ucharID, BaseUser::Instance().myteam.items[1]->UItemID());
  EXPECT_EQ(OnServer(feather)["uchar_id"].Int(), feather->ucharID);
  EXPECT_GT(BaseUser::Instance().teamForce, force);
  EXPECT_EQ(NotificationCenter::GetBadgeData(BadgeType::Accessory), "0");

  Tap("wrapList/0/Gobtn");
  Run();
  EXPECT_FALSE(feather->IsWorn());
  EXPECT_EQ(BaseUser::Instance().teamForce, force);
}

TEST_F(TreasuresTest, APlaceThatWasFreedIsTakenAgainAndNoTreasureIsWornTwice) {
  // With 2 stars the hero has two places, which rope and pearl fill. The hero is fetched after
  // Reload, so that it has the new stars.
  JsonNode(player->user["collection_team"][0]).Set("star", 2);
  Reload();
  const auto hero = BaseUser::Instance().myteam.GetItemNotNull().front();
  const TreasurePtr rope = Get(kRope), pearl = Get(kPearl), otherPearl = Get(kPearl), feather = Get(kFeather);
  Open("AccessoryScene");
  TreasureService& store = TreasureService::Instance();
  const auto wear = [&](const TreasurePtr& treasure) {
    store.PutOn(treasure, *hero);
    Run(0.5);
  };
  wear(rope);
  wear(pearl);
  EXPECT_EQ(TreasureService::FreePlace(*hero), 0);
  store.TakeOff(rope);
  Run();
  store.ChooseTreasure(hero);
  Run();
  // The rope is free again and is offered; the second pearl isn't, because the hero still wears
  // one of that kind.
  EXPECT_TRUE(IsShown("SelectPopup/=" + rope->name));
  EXPECT_FALSE(IsShown("SelectPopup/=" + pearl->name));
  Screens().CloseAllPopUp();
  // Refused by PutOn before any place is used, so place 1 remains for the feather.
  wear(otherPearl);
  EXPECT_EQ(Notice(), Text("msg_ko_the_dung_2_bao_vat"));
  wear(feather);
  // The pearl keeps place 2 while the feather fills the gap at 1. Taking the count of worn
  // treasures plus one would have given 2 twice.
  EXPECT_EQ(OnServer(pearl)["char_pos"].Int(), 2);
  EXPECT_EQ(OnServer(feather)["char_pos"].Int(), 1);
  EXPECT_EQ(feather->char_pos, 1);
}

TEST_F(TreasuresTest, AHeroOnTheShelfIsOfferedWhatItCanWear) {
  Get(kGoldenCoral);
  const TreasurePtr rope = Get(kRope);
  Open("AccessoryScene");
  Tap("wearerBtn");
  Run();
  EXPECT_FALSE(IsShown("Btn0_1")) << "what only feeds is not offered";
  Tap("Btn0_0");
  Run(2);
  EXPECT_TRUE(rope->IsWorn());
  EXPECT_EQ(Read("forceLb"), Grouped(BaseUser::Instance().teamForce));
  // The one open place is now taken but the hero has more to open, so the notice speaks of stars
  // and not of full places.
  Tap("wearerBtn");
  EXPECT_EQ(Notice(), Text("msg_chua_du_sao_mo_o"));
}

TEST_F(TreasuresTest, AFedTreasureIsWorthAllThatItAte) {
  const TreasurePtr pearl = Get(kPearl), coral = Get(kGoldenCoral);
  const int worth = pearl->ExpAsFood() + coral->ExpAsFood();
  // Calls the service without its screen, hence the empty action at the end.
  TreasureService::Instance().UpLevel(pearl, {coral}, [] {});
  Run();
  // Must have risen a level, or the test would prove nothing: without that, the eaten experience
  // would still be in curExpLevel and additionalExp wouldn't matter.
  ASSERT_GT(pearl->level, 0);
  EXPECT_EQ(pearl->ExpAsFood(), worth);
  EXPECT_EQ(OnServer(pearl)["additional_exp"].Int(), pearl->additionalExp);
}

TEST_F(TreasuresTest, TheScreenWithTabsLeavesThePlaceAndItsRefusalToTheServer) {
  Get(kRope);
  const TreasurePtr pearl = Get(kPearl);
  Open("AccessoryController");
  Tap("accessWrapList/0/wearBtn");
  Tap("Btn0_0");
  // The same hero is still offered although the rope fills the place. The refusal therefore comes
  // from the reply, and the pearl stays unworn.
  Tap("accessWrapList/1/wearBtn");
  Tap("Btn0_0");
  EXPECT_EQ(Read("textLb"), Text("msg_so_luong_o_bao_vat_da_day", BaseUser::Instance().myteam.items[0]->name));
  EXPECT_FALSE(pearl->IsWorn());
}

// The server acts on the request but its answer is lost. The screens must still come to show the
// wearer and the level that the server holds.
TEST_F(TreasuresTest, WearerAndLevelCatchUpAfterALostAnswer) {
  const TreasurePtr pearl = Get(kPearl);
  Get(kShell);
  const int force = BaseUser::Instance().teamForce;
  Open("AccessoryScene");
  Tap("wrapList/0/wearBtn");
  // Here Btn0_0 is the hero in the list; further down it is the shell picked as food.
  TapAndLoseTheAnswer("Btn0_0", "area.pageAccessoriesHandler.addAccessoriesToCharacter");
  EXPECT_TRUE(IsShown("wrapList/0/Gobtn"));
  EXPECT_GT(BaseUser::Instance().teamForce, force);

  Tap("wrapList/0/upLevelBtn");
  Tap("Btn0_0");
  TapAndLoseTheAnswer("upLevelBtn", "area.pageAccessoriesHandler.upLevelAccessories");
  EXPECT_EQ(Owned(Accessory, kShell), 0);
  EXPECT_GT(pearl->level, 0);
  EXPECT_EQ(Read("currentLevel"), Text("treasure_level", OnServer(pearl)["level"].Int()));
}

TEST_F(TreasuresTest, FeedingReachesTheLevelOfThePreview) {
  const TreasurePtr pearl = Get(kPearl);
  const TreasurePtr shells[] = {Get(kShell), Get(kShell), Get(kShell)};
  Open("UpLevelAccessory", pearl);
  for (const char* cell : {"Btn0_0", "Btn0_1", "Btn0_2", "Btn0_1"}) Tap(cell);
  // The second shell is tapped twice and so is dropped. The other two are numbered anew as 1 and
  // 2, giving 3; without that the third would keep its 3 and the sum would be 4.
  EXPECT_EQ(shells[0]->accessoryNum + shells[1]->accessoryNum + shells[2]->accessoryNum, 1 + 2);
  const std::string promised = Read("nextLevel");
  Tap("upLevelBtn");
  Run(5);
  EXPECT_GT(pearl->level, 0);
  EXPECT_EQ(Read("currentLevel"), promised);
  EXPECT_EQ(OnServer(pearl)["level"].Int(), pearl->level);
  // The dropped shell wasn't eaten.
  EXPECT_EQ(Owned(Accessory, kShell), 1);

  Tap("Btn0_0");
  Tap("BackBtn");
  // The marks sit on the treasures themselves, so leaving the screen has to wipe them.
  for (const TreasurePtr& shell : shells) EXPECT_FALSE(shell->isSelected || shell->accessoryNum);
}

TEST_F(TreasuresTest, NoFoodIsTakenBeyondTheTopLevel) {
  const TreasurePtr rope = Get(kRope);
  // One point short of the top level, so the first coral is accepted and already reaches the top,
  // and the second is turned away. This is set on the client alone, as nothing is sent.
  rope->level = BaseConfig::Instance().MaxLevelAccessory() - 1;
  rope->curExpLevel = AccessoryUtil::LevelToExp(*rope, rope->level + 1) - 1;
  Give(Accessory, 2, kGoldenCoral);
  Open("UpLevelAccessory", rope);
  Tap("Btn0_0");
  Tap("Btn0_1");
  EXPECT_EQ(Notice(), Text("msg_bao_vat_da_dat_gioi_han_cap_do"));
}

TEST_F(TreasuresTest, ATreasureThatIsComposedWithoutItsRecordIsFetched) {
  Give(AccessoryPiece, DataManager::Instance().GetAccessoryById(kPearl)->requirePieces, kPearl);
  Open("AccessoryController");
  // Put straight into the server's data, and the reply below says just that composing worked. The
  // uid 900 can thus reach the client only by fetching the collection.
  JsonNode(player->user["collection_accessories"]).Add({{"uacces_id", 900}, {"acces_id", kPearl}});
  Console("trick refuse area.pageAccessoriesHandler.composeAccessoriesPieces 1 compose=1");
  Tap("=Mảnh");
  Tap("accesPieceGrid/0/button");
  Tap("btnGhep");
  const auto& owned = BaseUser::Instance().accessories.items;
  ASSERT_EQ(owned.size(), 1u);
  EXPECT_EQ(owned.front()->UItemID(), 900);
}

TEST_F(TreasuresTest, PiecesMakeOneTreasureOfTheirOwn) {
  const int needed = DataManager::Instance().GetAccessoryById(kPearl)->requirePieces;
  // Two more than needed, to see that composing takes the required number and not the whole pile.
  Give(AccessoryPiece, needed + 2, kPearl);
  Open("AccessoryController");
  Tap("=Mảnh");
  Tap("accesPieceGrid/0/button");
  Tap("btnGhep");
  EXPECT_EQ(Read("textLb"), Text("treasure_composed"));
  Tap("CloseBtn");
  EXPECT_EQ(Owned(AccessoryPiece, kPearl), 2);
  ASSERT_EQ(Owned(Accessory, kPearl), 1);
  EXPECT_TRUE(OnServer(BaseUser::Instance().accessories.GetItemWithId<AccessoryItem>(kPearl)));
  Tap("accesPieceGrid/0/button");
  EXPECT_FALSE(IsEnabled("btnGhep"));
  Screens().CloseAllPopUp();

  // Brings the pile to exactly the required number, the least that is accepted, and composes
  // through the other screen this time.
  Give(AccessoryPiece, needed - 2, kPearl);
  Open("InventoryScene");
  Tap("=Mảnh");
  Tap("inventoryWrapList/=" + DataManager::Instance().GetNameOfItem({AccessoryPiece, kPearl}));
  Tap("ui_ghep_manh");
  EXPECT_EQ(Owned(Accessory, kPearl), 2);
  EXPECT_EQ(Owned(AccessoryPiece, kPearl), 0);
}

}  // namespace
