/*
 * Plays the equipment screen by tapping its widgets against a practice server, and checks what the
 * screen, the model and the server's own records say afterwards. Tests usually begin with Dress,
 * which puts the first hero in five pieces, and many end in ExpectServerAgrees, which logs in
 * again and compares. Model and tables are singletons, while `player` is the server's side: a
 * change made there reaches the model only by a reply or a Reload. Run lets time pass for replies
 * and effects. The table at the end lists the requests that are handed to the shared tests of
 * paying actions.
 */
#include "core/DisplayTables.h"
#include "dev/Hand.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Window.h"
#include "engine/text/TextTable.h"
#include "features/equipment/EquipSceneEnterData.h"
#include "features/equipment/EquipService.h"
#include "features/equipment/Outfit.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/EquipmentHelper.h"
#include "model/items/GemItem.h"
#include "model/tables/BaseConfig.h"
#include "tests/CrewTest.h"
#include "tests/PayingTest.h"

namespace {

// Composing turns a gem into the one with the next id, so three of 11 become one 12, and kFireGem
// + 4 is a fire gem four steps up.
constexpr int kLegendWeapon = 291, kOctopus = 4, kFlyingFish = 1, kBloodGem = 11, kFireGem = 21;
constexpr int kSailcloth = 15, kSteel = 19, kCoral = 20, kScale = 21;

// Asks the store anew on each call, so it can be used across a Reload. Null means an empty place.
EquipPtr Worn(EquipPos pos = EquipPos::hat, int teamSlot = 0) {
  return EquipmentHelper::Instance().GetHeroEquip(teamSlot, pos);
}

// Puts the state of what the heroes wear into text, because it must be comparable after a Reload
// has built the model again. A property that is missing here is not covered by ExpectServerAgrees.
// A 0 stands for no amulet or for an empty socket.
std::string WornInWords() {
  std::string words;
  for (int slot = 0; slot < EquipmentHelper::nSlotHero; ++slot) {
    for (const EquipPtr& one : *EquipmentHelper::Instance().GetItemsInTeamSlot(slot)) {
      if (!one) continue;
      words += fmt::format("\n{}: {} +{} {}* {} next {} spent {} raised {} amulet {} gems", slot, one->name, one->level,
                           one->star, one->GetEquipInfo(), one->silverRequire, one->total_silver_for_up_level,
                           one->num_update_attribute, one->amulet ? one->amulet->itemId : 0);
      for (const auto& gem : one->collection_gems) words += fmt::format(" {}", gem ? gem->itemId : 0);
    }
  }
  return words;
}

class EquipmentTest : public CrewTest {
 protected:
  // The first hero in five pieces, a legend among them, with all that it takes to improve them.
  void Dress() {
    // Level 45 lies above the 30 that opens amulets, and is also the level at which enhancing
    // stops.
    SetLevel(45);
    Give(Silver, 200'000);
    Give(Equip, 1, kLegendWeapon);
    for (const int id : {kSailcloth, kSteel, kCoral, kScale}) Give(Item, 20, id);
    Give(Amulet, 5, kFlyingFish);
    Give(Amulet, 10, kOctopus);
    Open("Equipment");
    // The gifts have to be in the bag by now, or the legend would not be among the best pieces
    // that are put on.
    Tap("BtnWearBest");
    Run();
  }

  // Works on the place that is selected, which must hold a piece, and leaves the amulet tab open;
  // go back to the gem tab before calling SetGem.
  void SetAmulet(std::string_view name) {
    Tap("TabBtnPL");
    Tap("btnLinhPhu");
    Tap(fmt::format("grid/={}", name));
    Tap("btnAddAmulet");
  }

  // Needs the gem tab to be open. Rows shift as gems are used up or added, so a row means the bag
  // as it is at that moment.
  void SetGem(int row) {
    Tap(fmt::format("grid/{}", row));
    Tap("=Khảm");
  }

  // The words of an alert, which is put away; else of the banner.
  std::string Told() {
    // Empty if neither is there, which is how a test can claim that nothing was told.
    if (Top() != "TextPopupScene") return IsShown("alertLb") ? Read("alertLb") : "";
    const std::string text = Read("textLb");
    Tap("CloseBtn");
    return text;
  }

  // What the replies have made of the model is what a new login finds, and what fights.
  void ExpectServerAgrees() {
    // The team's new stats come later than the reply itself, and the numbers on the screen need
    // time to settle.
    Run(4);
    // The server counts places from 1, so this is the hero in slot 0, who must be the one on the
    // screen.
    const JsonNode fighter = RowWith(player->Fighters(), "team_pos", 1);
    EXPECT_EQ(Read("statsBeside/HP/before"), Grouped(fighter["attribute"]["hp"].Int()));
    EXPECT_EQ(Read("statsBeside/Công/before"), Grouped(fighter["attribute"]["attack"].Int()));
    EXPECT_EQ(BaseUser::Instance().teamForce, player->user["team_force"].Int());
    Owned(Silver);
    // Has to be taken before Reload, which replaces the model by what the server has kept.
    const std::string worn = WornInWords();
    Reload();
    EXPECT_EQ(worn, WornInWords());
  }
};

TEST_F(EquipmentTest, TheChosenPieceIsWornAndTakenOffAgain) {
  Give(Equip, 1, 103);
  Open("Equipment");
  const std::string bare = Read("statsBeside/HP/before");
  // The list begins with the strongest piece, the 103 just given, so the second row is the weaker
  // 101. The 103 stays in the bag and lights the sign for a better piece below.
  Tap("itemTable/1");
  const std::string promised = Read("chosenStats/HP/after");
  Tap("BtnWear");
  Run();
  EXPECT_EQ(Worn()->itemId, 101);
  EXPECT_EQ(Owned(Equip, 101), 0);
  // The gain is still on show beside the hero: the old value as `before`, and the promised one as
  // `after`.
  EXPECT_EQ(Read("statsBeside/HP/before"), bare);
  EXPECT_EQ(Read("statsBeside/HP/after"), promised);
  EXPECT_TRUE(IsShown("EquipSlot/better"));

  Tap("BtnTakeOff");
  EXPECT_EQ(Worn(), nullptr);
  EXPECT_EQ(Owned(Equip, 101), 1);
  EXPECT_EQ(Read("statsBeside/HP/before"), promised);  // the loss, though the gain was still to be read
  EXPECT_TRUE(IsShown("EquipSlot/dot"));
  ExpectServerAgrees();
}

TEST_F(EquipmentTest, APieceIsWornThoughTheTotalsHaveTakenItOutOfTheBag) {
  Open("Equipment");
  // The pointer keeps the piece alive and lets the test check that the same object is worn in the
  // end.
  const EquipPtr hat = EquipService::Spare(0, EquipPos::hat).at(0);
  EquipService::Instance().Wear(0, *hat);
  const JsonNode gone = {{"type", static_cast<int>(Equip)}, {"u_id", hat->uItemId}, {"id", hat->itemId}, {"number", 0}};
  // Arrives between the request and its reply. The number is the total that is left, so 0 removes
  // the hat from the bag.
  DataManager::Instance().SyncAS({{"subtract", JsonNode::NewList().Add(gone)}});
  // Makes sure that the hat has really gone from the store; otherwise the rest would pass without
  // testing anything.
  ASSERT_EQ(EquipmentHelper::Instance().GetEquipItemByUID(hat->uItemId), nullptr);
  Run();
  EXPECT_EQ(Worn(), hat);
  // The reply must not leave the hat both worn and among the spare ones.
  EXPECT_EQ(std::ranges::count(EquipService::Spare(0, EquipPos::hat), hat), 0);
  ExpectServerAgrees();
}

TEST_F(EquipmentTest, OnePressWearsTheBestAndFreesWhatIsWeaker) {
  Dress();
  EXPECT_EQ(Worn(EquipPos::weapon)->itemId, kLegendWeapon);
  Give(Equip, 1, 302);
  Tap("BtnWearBest");
  EXPECT_EQ(Worn(EquipPos::coat)->itemId, 302);
  // The 301 that Dress had put on is back in the bag instead of being lost.
  EXPECT_EQ(Owned(Equip, 301), 1);
  Tap("BtnWearBest");
  EXPECT_EQ(Notice(), Text("gear_nothing_better"));
  ExpectServerAgrees();
}

TEST_F(EquipmentTest, EnhancingEndsAtThePlayersLevelAndOpensTheNextForm) {
  Dress();
  // Both are read before the tap, as the reply changes the price of the next level in the same
  // piece.
  const int silver = Owned(Silver), price = Worn()->silverRequire;
  Tap("BtnCompose");
  EXPECT_EQ(Owned(Silver), silver - price);
  EXPECT_GT(Worn()->silverRequire, price);
  EXPECT_FALSE(IsEnabled("BtnUpgrade"));
  Tap("BtnMaxCompose");
  // Silver would allow more; the player's level 45 is the limit, and the button then names 46 as
  // what is needed.
  EXPECT_EQ(Worn()->level, 45);
  EXPECT_FALSE(IsEnabled("BtnCompose"));
  EXPECT_EQ(Read("lComposeRqLevel"), Text("gear_needs_captain", 46));

  const std::string promised = Read("formStats/HP/after");
  Tap("BtnUpgrade");
  Tap("Moment");
  EXPECT_EQ(Worn()->itemId, 102);
  // What the form was said to bring must be what the piece has after evolving, so the preview and
  // the reply are held against each other.
  EXPECT_EQ(Read("levelStats/HP/before"), promised);
  Tap("BtnUpgrade");
  EXPECT_EQ(Told(), Text("equip_notenoughmaterial"));
  Tap("requireGrid/1");
  EXPECT_EQ(Top(), "UpgradeObjectPopup");
  Tap("CloseBtn");

  Tap("EquipSlot (4)");
  EXPECT_FALSE(IsEnabled("BtnCompose"));
  // At the highest level of all there is no further level to name, so the label has to change its
  // text.
  SetLevel(BaseConfig::Instance().MaxLevelUser());
  Tap("EquipSlot");
  Tap("BtnMaxCompose");
  EXPECT_EQ(Read("lComposeRqLevel"), Text("gear_top_level"));
  ExpectServerAgrees();
}

TEST_F(EquipmentTest, GemsGoIntoTheSocketsThatAnAmuletOpens) {
  Dress();
  Give(Gem, 1, kBloodGem);
  Tap("TabBtnNgoc");
  // Without an amulet the piece has no open socket, so the gem is refused with an explanation.
  SetGem(0);
  EXPECT_EQ(Told(), Text("equip_gemSlotRequire"));

  SetAmulet("Phụ Linh Bạch Tuộc");
  Tap("TabBtnNgoc");
  // Tapping a locked socket must not select it: the gem set next lands in socket 0.
  Tap("socket3");  // locked
  SetGem(0);
  ASSERT_TRUE(Worn()->HasGem(0));
  Tap("grid/0");
  EXPECT_FALSE(IsEnabled("Entry1")) << "one of each kind";
  Tap("socket3");  // puts the menu away
  Tap("socket2");
  Tap("grid/1");
  // An unrelated gift makes the screen draw itself again while a gem is only tried on.
  Give(Item, 1, kSteel);
  EXPECT_TRUE(IsShown("socket2/gemImage")) << "it is tried on, whatever else changes";
  Tap("=Khảm");
  EXPECT_EQ(Worn()->GetGem(2)->itemId, kFireGem);

  Tap("socket0");
  Tap("=Ghép");
  // Composing takes three of a kind. The bag began with two blood gems and one was given: one sits
  // in the socket and two lie in the bag, so the socket now holds a 12 and the bag has no 11 left.
  EXPECT_EQ(Worn()->GetGem(0)->itemId, kBloodGem + 1);
  EXPECT_EQ(Owned(Gem, kBloodGem), 0);
  ExpectServerAgrees();
  Tap("socket2");
  Tap("=Gỡ");
  // One had stayed in the bag and one came out of the socket. The third, given next, is enough to
  // compose them in the bag.
  EXPECT_EQ(Owned(Gem, kFireGem), 2);
  Give(Gem, 1, kFireGem);
  Tap("grid/0");
  Tap("=Ghép");
  EXPECT_EQ(Owned(Gem, kFireGem + 1), 1);

  SetAmulet("Phụ Linh Cá Chuồn");
  // Another amulet drives out the gems, so the screen asks first. They return to the bag, and the
  // five flying fish from Dress are used up.
  Tap("acceptBtn");
  EXPECT_FALSE(Worn()->HasGems());
  EXPECT_EQ(Owned(Gem, kBloodGem + 1), 1);
  EXPECT_EQ(Owned(Amulet, kFlyingFish), 0);
  ExpectServerAgrees();
}

TEST_F(EquipmentTest, AMenuThatComposesAGemGoesBeforeItStandsBesideAnother) {
  Dress();
  // Enough kinds to make the grid longer than its window, so that the wheel can move it.
  for (const int id : {13, 14, 15, 22, 23, 24, 25, 31, 32, 33}) Give(Gem, 9, id);
  Tap("TabBtnNgoc");
  const std::function<void()> moves[] = {
      [] {
        const Vec2 gem = Hand::Find("grid/1")->WorldPoint();
        Touch::Handle({.kind = InputEvent::Kind::Wheel, .point = gem, .wheel = {0, -1}});
      },
      [this] { Give(Gem, 1, 12); },  // takes the place of the 13
  };
  // Either move puts something else under the open menu, by scrolling or by a new row. A menu left
  // open would offer to compose a gem that it no longer stands beside.
  for (const auto& move : moves) {
    Tap("grid/1");
    ASSERT_TRUE(IsShown("=Ghép"));
    move();
    Run();
    EXPECT_FALSE(IsShown("=Ghép"));
  }
}

TEST_F(EquipmentTest, TheHerosPageOffersGemsOnlyWhileOneFits) {
  Dress();
  SetAmulet("Phụ Linh Bạch Tuộc");
  Tap("TabBtnNgoc");
  // After the blood gem, a fire gem still fits, so the dot shows. After the fire gem, only kinds
  // that are set already remain in the bag, and it goes out.
  for (const auto& [row, isOneLeft] : {std::pair(0, true), {1, false}}) {
    SetGem(row);
    Open("CharacterDetail");
    Tap("UpgradeBtn");
    EXPECT_EQ(IsShown("KhamBtn/dot"), isOneLeft);
    Screens().CloseScene("CharacterDetail");
    Run();
  }
  EXPECT_GT(Owned(Gem, kBloodGem), 0) << "but its kind is set already";
}

TEST_F(EquipmentTest, AnAmuletCountsWhenPiecesAreCompared) {
  Dress();
  SetAmulet("Phụ Linh Bạch Tuộc");
  // The bare 102 is stronger than a bare 101, but not than the 101 with its amulet; the 106 beats
  // even that.
  Give(Equip, 1, 102);
  EXPECT_FALSE(IsShown("EquipSlot/better"));
  Give(Equip, 1, 106);
  EXPECT_TRUE(IsShown("EquipSlot/better"));
}

TEST_F(EquipmentTest, WearingTheBestNeverLowersTheForce) {
  Dress();
  Give(Gem, 1, kFireGem + 4);
  SetAmulet("Phụ Linh Cá Chuồn");
  Tap("TabBtnNgoc");
  // Looked up by its name, because its row depends on what else is in the bag.
  Tap("grid/=" + DataManager::Instance().GetGemItemById(kFireGem + 4)->name);
  Tap("=Khảm");
  // The force comes after the replies; read too early, it would be the one from before the gem.
  Run(4);
  const int force = BaseUser::Instance().teamForce;
  Give(Equip, 1, 103);
  const EquipPtr plain = EquipService::Spare(0, EquipPos::hat).front();
  // Secures the premise: the new hat beats the worn one with its amulet, so only the gem can tip
  // the scales.
  ASSERT_GT(plain->GetValue(), Worn()->GetValue() + static_cast<float>(Worn()->amulet->GetValue(EquipPos::hat)));
  EXPECT_FALSE(IsShown("EquipSlot/better")) << "the gem adds more than the hat would";
  Tap("BtnWearBest");
  EXPECT_EQ(Notice(), Text("gear_nothing_better"));

  const std::string defense = Read("statsBeside/Thủ/before");
  Give(Equip, 1, 306);
  Give(Equip, 1, 406);
  Tap("BtnWearBest");
  // Long enough for both replies, yet short enough that the list of gains is still on the screen.
  Run(0.5);
  EXPECT_EQ(Read("statsBeside/Thủ/before"), defense) << "the list shows what both pieces have brought";
  EXPECT_TRUE(IsShown("statsBeside/Thủ/after") && IsShown("statsBeside/Hồi phục/after"));
  ExpectServerAgrees();
  EXPECT_GT(BaseUser::Instance().teamForce, force);
}

TEST_F(EquipmentTest, AnAbsurdStarStopsNobody) {
  Dress();
  // The record is a handle, so Set writes into the server's data although the loop variable is a
  // copy. The Reload then brings the value into the model.
  for (JsonNode record : player->user["user_bag_used"].Items()) record.Set("star", INT32_MAX);
  Reload();
  ASSERT_GT(Worn()->star, 0);
  // The model has to cap the number, or the force computed from it could overflow and spoil the
  // comparison of pieces.
  ASSERT_LE(Worn()->star, 10'000);
  Tap("BtnWearBest");
  EXPECT_EQ(Notice(), Text("gear_nothing_better"));
}

// For hat and coat, an amulet goes on one piece, which is taken off, and a slightly stronger plain
// piece replaces it. Changing back just one of them gains nothing; only both amulets together do,
// so a search that goes place by place would miss it.
TEST_F(EquipmentTest, ASetIsWornThoughNoneOfItsPiecesAloneWouldBeBetter) {
  Dress();
  std::map<EquipPos, EquipPtr> carriers;
  for (const auto& [pos, place, plain] :
       {std::tuple(EquipPos::hat, "EquipSlot", 101), {EquipPos::coat, "EquipSlot (2)", 301}}) {
    Tap(place);
    SetAmulet("Phụ Linh Bạch Tuộc");
    carriers[pos] = Worn(pos);
    Tap("BtnTakeOff");
    Give(Equip, 1, plain);
    const auto spare = EquipService::Spare(0, pos);
    // The projection reads the amulet of each spare piece, so this finds the first one that has
    // none.
    const EquipPtr stronger = *std::ranges::find(spare, nullptr, &EquipItem::amulet);
    // One more than the piece and its amulet are worth together: 100 and 20 give 121. This is
    // changed in the model alone.
    stronger->value = static_cast<int>(carriers[pos]->GetValue()) + carriers[pos]->amulet->GetValue(pos) + 1;
    EquipService::Instance().Wear(0, *stronger);
    Run();
  }
  // Checks the premise before the tap: neither carrier is better by itself than what is worn.
  for (const auto& [pos, carrier] : carriers) EXPECT_LE(Outfit(0).With(pos, carrier), Outfit(0).With(pos, Worn(pos)));
  Tap("BtnWearBest");
  Run();
  for (const auto& [pos, carrier] : carriers) EXPECT_EQ(Worn(pos), carrier);
  Tap("BtnWearBest");
  EXPECT_EQ(Notice(), Text("gear_nothing_better"));
}

TEST_F(EquipmentTest, AStarAddsItsPercentOfTheLegendsFirstValue) {
  Dress();
  BaseConfig::Instance().legendStarBonus = {{2, {.value = 15, .isPercent = true}}};
  EquipItem& legend = *Worn(EquipPos::weapon);
  legend.baseValue = 200;
  legend.value = 230;
  Tap("EquipSlot (1)");
  Tap("TabBtnTangSao");
  // The percentage is taken from baseValue: 15 percent of 200 is 30, and 230 + 30 = 260. Taken
  // from the present value of 230 it would be 34.5.
  EXPECT_EQ(Read("starStats/0/after"), "260");
}

TEST_F(EquipmentTest, SellingAPieceReturnsItsGems) {
  Dress();
  SetAmulet("Phụ Linh Bạch Tuộc");
  Tap("TabBtnNgoc");
  SetGem(0);
  // Read while the piece is worn, since Worn() is null after the next tap.
  const int uid = Worn()->uItemId;
  Tap("BtnTakeOff");
  // Goes straight to the server without the client, so the gems are counted on `player` and not in
  // the model: one that had stayed in the bag, and one from the sold piece.
  practice->server.Handle(*player, "area.pageBagHandler.sellElementInBag", {{"uelement_id", uid}, {"number", 1}});
  EXPECT_EQ(player->Count(Gem, kBloodGem), 2);
}

TEST_F(EquipmentTest, ALegendIsRerolledRaisedAndGivenTheStarItWasPromised) {
  Dress();
  Tap("EquipSlot (1)");
  // The legend has to be enhanced before its value may be rolled again.
  EXPECT_FALSE(IsEnabled("BtnReset"));
  Tap("BtnMaxCompose");
  Tap("BtnReset");
  EXPECT_EQ(Owned(Item, kScale), 19);
  const float top = Worn(EquipPos::weapon)->legendInfo.max;
  Tap("BtnUpdate");
  // Kept before the popup closes, to compare the promised range with the one that the reply
  // brings.
  const std::string range = Read("rangeNext");
  Tap("btnOk");
  EXPECT_EQ(Top(), "Equipment");
  EXPECT_EQ(Read("rLegendValueLb"), range);
  EXPECT_GT(Worn(EquipPos::weapon)->legendInfo.max, top);

  Tap("TabBtnTangSao");
  const std::string promised = Read("starStats/0/after");
  Tap("upStarButton");
  Tap("Moment");
  EXPECT_EQ(Read("starStats/0/before"), promised);
  Tap("upStarButton");
  EXPECT_EQ(Told(), Text("msg_ko_du_nguyen_lieu_tang_sao"));
  ExpectServerAgrees();
}

TEST_F(EquipmentTest, WhatHasReachedItsEndOrIsSwitchedOffIsNotOffered) {
  // Given before Dress, so that the best hat is already the last form and has nothing to evolve
  // into.
  Give(Equip, 1, 106);
  Dress();
  EXPECT_TRUE(IsShown("lastForm"));
  // Both counters are put at their end on the server; the Reload makes the screen see it.
  JsonNode(player->Find(Equip, Worn(EquipPos::weapon)->uItemId)).Set("star", 5).Set("num_update_attribute", 5);
  Reload();
  Tap("EquipSlot (1)");
  EXPECT_FALSE(IsEnabled("BtnUpdate"));
  Tap("TabBtnTangSao");
  EXPECT_FALSE(IsEnabled("upStarButton"));
  EXPECT_TRUE(IsShown("onlyItem"));

  ConfigFeatureGame& offered = BaseConfig::Instance().configFeatureGame;
  // Switches both features off in the tables. Nothing announces this, so it shows with the next
  // tap, which draws the tabs again.
  offered.updateLegendItem = offered.upstarLegendItem = 0;
  Tap("TabBtnCuongHoa");
  EXPECT_TRUE(IsShown("rightMsgLabel"));
  EXPECT_FALSE(IsShown("TabBtnTangSao"));
}

TEST_F(EquipmentTest, ALockedTabSaysItsLevelAndAnOpenOneStays) {
  // Opens on hero 2 and his weapon. The gem tab is asked for but still locked, so the enhancing
  // tab appears in its place.
  Open("Equipment", EquipSceneEnterData{2, 1, EquipSceneEnterType::GemUI});
  Tap("BtnWear");
  EXPECT_NE(Worn(EquipPos::weapon, 2), nullptr);
  Tap("TabBtnPL");
  EXPECT_EQ(Notice(), Text("lv_open_amulet", 30));
  EXPECT_TRUE(IsShown("BtnCompose"));

  Tap("TabBtnTangSao");
  // Hero 0 has no remembered place yet and starts at the hat, while the star tab stays open. A
  // plain hat can't get stars, so a message for ordinary pieces shows.
  Tap("hero0");
  Tap("BtnWear");
  EXPECT_TRUE(IsShown("normalItemUI"));
  Tap("hero2");
  // The weapon chosen for hero 2 was kept while the other hero was on the screen.
  EXPECT_TRUE(IsShown("EquipSlot (1)/chosen"));
}

TEST_F(EquipmentTest, ALateReplyChangesThePieceThatItWasSentFor) {
  Dress();
  Console("trick late area.pageEquipmentHandler.composingEquipmentOneLevel");
  EquipService::Instance().RequestComposeEquipment(*Worn(EquipPos::coat));
  // Builds the pieces anew while the reply is on its way, so the reply has to find its coat in the
  // new model and not in the object it was sent with.
  Reload();
  Run(3);
  EXPECT_EQ(Worn(EquipPos::coat)->level, 1);
  // The hat is the piece on the screen when the reply comes, and must not get the level.
  EXPECT_EQ(Worn()->level, 0);
  ExpectServerAgrees();
}

TEST_F(EquipmentTest, ADroppedLineLosesNoPieceAndNoLevel) {
  Dress();
  const int silver = Owned(Silver), price = Worn()->silverRequire;
  // The order matters: the hat has to be worn for the first two and lie in the bag for the third.
  for (const char* button : {"BtnCompose", "BtnTakeOff", "BtnWear"}) {
    Console("trick drop");
    Tap(button);
    // Leaves time to connect again and get the answer, without a word to the player.
    Run(20);
    EXPECT_EQ(Told(), "") << button;
    ExpectServerAgrees();
  }
  ASSERT_NE(Worn(), nullptr);
  // Exactly one level and one price: a request that is sent again must not be carried out twice.
  EXPECT_EQ(Worn()->level, 1);
  EXPECT_EQ(Owned(Silver), silver - price);
}

TEST_F(EquipmentTest, MissingShoesLeadToTheArenaAndAllElseToTheStory) {
  Dress();
  // The second hero wears nothing in these places, and the bag has no spare for them, so the way
  // to win a piece is shown.
  Tap("heroViewGo/1");
  Tap("EquipSlot (2)");
  EXPECT_TRUE(IsShown("RaKhoiButton"));
  EXPECT_FALSE(IsShown("DauTruongButton"));
  Tap("EquipSlot (4)");
  EXPECT_FALSE(IsShown("RaKhoiButton"));
  Tap("DauTruongButton");
  Run();
  EXPECT_EQ(Top(), "PKScene");
}

TEST_F(EquipmentTest, AFullBagKeepsThePieceOn) {
  Dress();
  // A single object already fills the bag, so taking off leads to the question instead of a
  // request.
  BaseUser::Instance().max_bag_objects = 1;
  Tap("BtnTakeOff");
  Tap("acceptBtn");
  EXPECT_EQ(Top(), "InventoryScene");
  EXPECT_NE(Worn(), nullptr);
}

// Asked past the checks of the screen, as when the server knows more than the model.
TEST_F(EquipmentTest, EveryRefusalIsToldAndChangesNothing) {
  Dress();
  SetAmulet("Phụ Linh Bạch Tuộc");
  Give(Gem, 3, 16);
  player->Take(Item, 20, kScale);
  // An amulet costs five. Ten less five for the hat less this one leaves four, too few for the
  // legend.
  player->Take(Amulet, 1, kOctopus);
  // Equal to the player's level, so a further enhancement must be refused.
  JsonNode(player->Find(Equip, Worn(EquipPos::weapon)->uItemId)).Set("level", 45);
  Reload();
  EquipService& service = EquipService::Instance();
  const BagCollectionModel& bag = BaseUser::Instance().bag;
  // Taken after the Reload, because references from before it would point to pieces that have been
  // replaced.
  const EquipItem &hat = *Worn(), &legend = *Worn(EquipPos::weapon),
                  &spare = *EquipService::Spare(0, EquipPos::weapon)[0];
  const GemItem &gem = *bag.GetItemById<GemItem>(kBloodGem), &topGem = *bag.GetItemById<GemItem>(16);
  const auto nothing = [] {};
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"equip_wearfail", [&] { service.Wear(1, hat); }},
      {"equip_unwearfail", [&] { Console("trick refuse"), service.TakeOff(0, EquipPos::hat); }},
      {"ui_try_failed", [&] { service.RequestComposeEquipment(legend); }},
      {"ui_try_failed", [&] { service.RequestMaxComposeEquipment(*Worn(EquipPos::shoes)); }},
      {"equip_error", [&] { service.RequestUpgradeEquipment(hat, nothing); }},
      {"equip_error_notmatch", [&] { service.RequestUpgradeEquipment(legend, nothing); }},
      {"ui_try_failed", [&] { service.RequestUpStarEquipment(legend, nothing); }},
      {"ui_try_failed", [&] { service.RequestReplaceAmulet(bag.GetItemById<AmuletItem>(kOctopus), legend, nothing); }},
      {"ui_try_failed", [&] { service.RequestAddGemToEquipItem(hat, gem, 3); }},
      {"ui_try_failed", [&] { service.RequestRemoveGemToEquipItem(hat, gem); }},
      {"equip_gem_requireGem", [&] { service.RequestComposeGems(gem, nullptr); }},
      {"equip_gem_maxGemLv", [&] { service.RequestComposeGems(topGem, nullptr); }},
      {"msg_trang_bi_chưa_dk_mac", [&] { service.ResetLegendAttribute(spare); }},
      {"msg_trang_bi_ko_phai_do_legend", [&] { service.ResetLegendAttribute(hat); }},
      {"msg_ko_du_so_luong_de_reset", [&] { service.ResetLegendAttribute(legend); }},
      {"msg_ko_tim_thay_trang_bi", [&] { service.ResetLegendAttribute(EquipItem()); }},
      {"msg_trang_bi_ko_phai_do_legend", [&] { service.UpdateLegendAttribute(hat, nothing); }},
      {"msg_chua_co_item_update_do", [&] { service.UpdateLegendAttribute(legend, nothing); }},
  };
  const std::string worn = WornInWords();
  for (int row = 0; const auto& [text, ask] : cases) {
    // The last row's banner has to be gone first: neighbouring rows often expect the same text,
    // and an old one would let a silent failure pass.
    Run(3);
    ask();
    Run();
    EXPECT_EQ(Told(), Text(text)) << "row " << row;
    ++row;
  }
  // Compares after the whole series, so a refusal that altered a piece in the model is caught
  // here, and one that altered the server in the next line.
  EXPECT_EQ(WornInWords(), worn);
  ExpectServerAgrees();
}

// Stops one tap short of setting the amulet, so that the paying action itself is the next press.
void WithAnAmuletChosen(PayingTest& t) {
  t.SetLevel(45);
  t.Give(GiftItemType::Silver, 200'000);
  t.Give(GiftItemType::Amulet, 20, kOctopus);
  t.Open("Equipment");
  t.Tap("BtnWearBest");
  t.Run(2);
  for (const char* name : {"TabBtnPL", "btnLinhPhu", "grid/=Phụ Linh Bạch Tuộc"}) t.Tap(name);
}

std::function<void(PayingTest&)> AtTheSockets(std::vector<const char*> taps) {
  // The list is copied into the function, which is called long after the call that built it has
  // returned.
  return [taps](PayingTest& t) {
    t.Give(GiftItemType::Gem, 6, kBloodGem);
    WithAnAmuletChosen(t);
    t.Tap("btnAddAmulet");
    t.Tap("TabBtnNgoc");
    for (const char* name : taps) t.Tap(name);
    t.Run(2);
  };
}

// Each preparation ends just before the button that sends the named request, and the last function
// checks the result of exactly one success. In the last row the gem in the socket goes from 11 to
// 12; carried out twice, it would differ.
const PayingAction kActions[] = {
    {"SetAmulet", "area.pageEquipmentHandler.addAmuletsToEquipment", "btnAddAmulet", WithAnAmuletChosen,
     [](PayingTest&) { EXPECT_TRUE(Worn()->HasAmulet()); }},
    {"SetGem", "area.pageEquipmentHandler.addGemsToEquipment", "=Khảm", AtTheSockets({"grid/0"}),
     [](PayingTest&) { EXPECT_EQ(Worn()->CountGems(), 1); }},
    {"TakeGemOut", "area.pageEquipmentHandler.removeGemsToEquipment", "=Gỡ",
     AtTheSockets({"grid/0", "=Khảm", "socket0"}), [](PayingTest&) { EXPECT_EQ(Worn()->CountGems(), 0); }},
    {"ComposeInSocket", "area.pageBagHandler.composeGems", "=Ghép", AtTheSockets({"grid/0", "=Khảm", "socket0"}),
     [](PayingTest&) { EXPECT_EQ(Worn()->GetGem(0)->itemId, kBloodGem + 1); }},
};
PAYING_ACTIONS(Equipment, kActions);

}  // namespace
