// One press, one price: the actions of the crew, the bag and the story, and what a hasty finger meets around them.

#include "combat/rules/records/ResultItem.h"
#include "dev/Hand.h"
#include "engine/scene/Application.h"
#include "engine/scene/Window.h"
#include "engine/scene/World.h"
#include "features/activities/hub/KyNgoSceneEnterData.h"
#include "features/beasts/BeastRules.h"
#include "features/inventory/furnace/FurnaceService.h"
#include "features/social/mail/MailService.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/EquipmentHelper.h"
#include "model/missions/MissionService.h"
#include "model/player/ThanThuManager.h"
#include "model/story/GateItem.h"
#include "net/Harmless.h"
#include "practice/Duels.h"
#include "practice/Features.h"
#include "practice/Gates.h"
#include "practice/Records.h"
#include "tests/PayingTest.h"
#include "tests/Possessions.h"
#include "ui/rewards/Moment.h"

namespace {

using enum GiftItemType;

// These are ids, each valid within its own GiftItemType: 1 is kFerryman among the heroes and
// kTurtle among the beasts. Give takes the number before the id, so Give(Item, 20, kCloth) is
// twenty of item 15.
constexpr int kStarfish = 14, kCloth = 15, kNails = 17, kSteel = 19, kCoral = 20, kScale = 21;
constexpr int kTonic = 26, kStone = 27, kGemBox = 49;
constexpr int kFerryman = 1, kBlueHero = 8, kVioletHero = 9, kSailor = 98;
constexpr int kLegend = 291, kSmallGem = 11, kPearl = 3, kShell = 122, kAnchovy = 70, kSquid = 71, kTurtle = 1;

using Steps = std::function<void(PayingTest&)>;

// Both arguments are captured by value, since the rows outlive this call. Of the names just the
// pointers are copied, so pass string literals. The taps follow `first` in the order of the list,
// so a popup's button has to come after the button that opens the popup.
Steps Then(Steps first, std::vector<const char*> names) {
  return [=](PayingTest& t) {
    first(t);
    for (const char* name : names) t.Tap(name);
  };
}

void AtRecruiting(PayingTest& t) {
  t.Give(Gold, 10'000);
  t.Open("RecruitScene");
}

void AtHome(PayingTest& t) {
  t.Give(Gold, 10'000);
  t.SetLevel(10);
  t.Start("Home");
  t.Run(2);
}

// The hero is looked up when the steps run, after everything has been given, so the screen gets
// the object that this test's game holds. The rows are globals, and while they are built no test
// has begun its game yet.
Steps InTraining(const char* screen) {
  return [screen](PayingTest& t) {
    t.player->Give(Hero, 1, kFerryman);
    RowWith(t.player->user["collection_character"], "char_id", kFerryman).Set("level", 20);
    for (const int id : {kStarfish, kNails, kTonic, kStone}) t.player->Give(Item, 200, id);
    t.player->Give(HeroPiece, 200, kFerryman);
    t.player->Give(Food, 100'000);
    t.player->Give(EXP, 100);
    t.SetLevel(60);
    t.Open(screen, BaseUser::Instance().characters.GetItemWithId<BaseCharacter>(kFerryman));
  };
}

void AtTheForge(PayingTest& t) {
  t.SetLevel(45);
  t.Give(Silver, 500'000);
  t.Give(Equip, 1, kLegend);
  for (const int id : {kCloth, kSteel, kCoral, kScale}) t.Give(Item, 20, id);
  t.Open("Equipment");
}

// Taking off and enhancing need something worn, so those rows begin here, while Wear begins at
// AtTheForge. The Run after the tap gives the wearing time to be answered before the next button
// is looked for.
void Dressed(PayingTest& t) {
  AtTheForge(t);
  t.Tap("BtnWearBest");
  t.Run();
}

// The entry is tapped by the name it shows, and the tables are asked for that name when the steps
// run, not when the global rows are made. Pieces of a hero are labelled by the phrase ui_manh,
// filled with the hero's name. Without `tab` the thing has to lie on the page the bag opens with,
// as kCloth and kGemBox do.
Steps InTheBag(GiftItemType type, int id, const char* tab = nullptr) {
  return [=](PayingTest& t) {
    t.Give(type, 30, id);
    t.Open("InventoryScene");
    if (tab) t.Tap(tab);
    const DataManager& tables = DataManager::Instance();
    t.Tap("inventoryWrapList/=" +
          (type == HeroPiece ? Text("ui_manh", tables.GetCharacterById(id)->name) : tables.GetNameOfItem({type, id})));
  };
}

void AtTheFurnace(PayingTest& t) {
  // A JsonNode shares its data, so clearing this temporary empties the record itself. With the
  // list empty, [0] is surely the violet hero once he is given, and his star and level are set
  // before the blue one joins him. These edits go past the game, so Reload has to come before the
  // screen opens.
  JsonNode(t.player->user["collection_character"]).Clear();
  t.Give(Hero, 1, kVioletHero);
  JsonNode(t.player->user["collection_character"][0]).Set("star", 3).Set("level", 9);
  t.Give(Hero, 1, kBlueHero);
  t.Give(Martial, 100'000);
  t.Reload();
  t.Open("LuyenHoaScene");
}

void AtTheTreasuresFurnace(PayingTest& t) {
  t.Give(Accessory, 3, kPearl);
  t.Give(Elite, 100'000);
  t.Open("LuyenHoaScene");
  t.Tap("=Bảo vật");
}

void WithTreasures(PayingTest& t) {
  // The rows reach a treasure by its place, such as wrapList/0, so the list is emptied first and
  // then holds just these three. The record is changed behind the game's back, which is why Reload
  // precedes the screen.
  JsonNode(t.player->user["collection_accessories"]).Clear();
  t.Give(Accessory, 1, kPearl);
  t.Give(Accessory, 2, kShell);
  t.Reload();
  t.Open("AccessoryScene");
}

void WithABeast(PayingTest& t) {
  t.player->Give(GodPet, 1, kStarterBeast);
  // The experience is derived from the same 30 as the level. Change both together, or the record
  // contradicts itself when feeding counts on from it.
  t.player->ActiveBeast().Set("level", 30).Set("curr_exp", BeastExpAt(30));
  t.player->Give(GodPetPiece, 100, kStarterBeast);
  t.player->Give(GodPetEquip, 3, 2);
  t.Give(Silver, 100'000);
  for (const int id : {kStarfish, kNails, kAnchovy, kSquid}) t.Give(Item, 30, id);
  t.Open("ThanThuScene");
}

// DifferencesFrom has no phrases for beasts or their equipment, so the rows that change them bring
// this check along. The server's records are parsed into the game's own types and then compared
// whole, not field by field.
void BeastsAgree(PayingTest& t) {
  const ThanThuManager& beasts = ThanThuManager::Instance();
  // The leading :: is needed: `using enum GiftItemType` makes a plain GodPet the enumerator, which
  // is what Beasts takes, while ParseList needs the global type of that name.
  EXPECT_TRUE(beasts.collection_user_godpet == ParseList<::GodPet>(t.player->Beasts(GodPet)));
  EXPECT_TRUE(beasts.collection_user_godpet_equipment == ParseList<::GodPetEquip>(t.player->Beasts(GodPetEquip)));
}

void OnTheChart(PayingTest& t) {
  t.Console("win all 0 3");
  t.Open("StoryScene");
}

// `item` is its place in the list of activities.
Steps InActivity(int id, const char* item, int gatesWon) {
  // InActivity(1, "gridList/0", 0) sends "win all 1 0" and taps the first entry. The id and the
  // place are separate numbers, so a row has to name both. The command goes out before the screen
  // opens, which therefore finds the gates already won.
  return [=](PayingTest& t) {
    t.SetLevel(60);
    t.Console(fmt::format("win all {} {}", id, gatesWon));
    t.Open("ActivityScene");
    t.Tap(item);
  };
}

void AtAFullChest(PayingTest& t) {
  // The count is made on the server's account, so MissionService has to fetch it before the screen
  // opens. Otherwise the game would still hold the old progress when box_0 is tapped.
  CountMission(*t.player, MissionType::RAKHOI, 5);
  MissionService::Instance().UpdateData();
  t.Open("MissionScene");
  t.Tap("box_0");
}

void WithAHeroOnTheBench(PayingTest& t) {
  t.Give(Hero, 1, kVioletHero);
  t.Open("TeamScene");
}

void AtTheVipPacks(PayingTest& t) {
  Purchase(*t.player, 130);
  t.Run();
  // Run lets a popup that the purchase brings arrive, and it is closed here so that it can't lie
  // over the buttons of the next screen.
  t.Screens().CloseAllPopUp();
  t.Open("VipInfoScene");
}

// The name goes into the message because this one line serves many rows. With `isShown` false the
// check demands that a button has gone: after TakeOff, for instance, no BtnTakeOff may be left.
Steps Shows(const char* name, bool isShown = true) {
  return [=](PayingTest& t) { EXPECT_EQ(t.IsShown(name), isShown) << name; };
}

void AtTheGates(PayingTest& t) {
  OnTheChart(t);
  t.Tap("MPointBtn0");
}

// No battle is fought: the result screen is opened over the gates with a win made up for it. The
// gates have to lie beneath, because the tests close the result and then care about what the
// finger, or GateBtn1, meets there.
void AfterABattle(PayingTest& t) {
  AtTheGates(t);
  t.Open("FinishCombatScene", ResultItem{.isWin = true, .star = 3, .level = 1});
}

void AfterAnAttackOnTheBoss(PayingTest& t) {
  t.SetLevel(12);
  t.Give(Gold, 10'000);
  t.Console("jump boss");
  t.Open("BossTGScene");
  t.Open("BossTGResultScene", Text("boss_felled_by_you"));
}

void AtTheMarket(PayingTest& t) {
  t.SetLevel(14);
  t.Give(Gold, 10'000);
  MissionService::Instance().UpdateData();
  t.Open("KyNgoScene", KyNgoSceneEnterData{KyNgoEnterEnum::Choden});
  t.Run();
}

// A letter with gifts on top of many that tell of a robbery.
void AtTheLetters(PayingTest& t) {
  t.SetLevel(15);
  const int robber = ReadyRobbery(*t.player);
  const JsonNode report = t.player->tables.OfServer("captains")["letters"]["robbed"];
  // The reports go out first and the letter with gifts last, which puts it on top. When that
  // letter is done with, these twelve are what a finger tapping on finds.
  for (int i = 0; i < 12; ++i) SendLetter(*t.player, report, robber);
  JsonNode gifts = JsonNode::NewList();
  AddGift(gifts, GiftRecord(Silver, 1));
  SendMail(*t.player, "Quà", "Tặng thuyền trưởng.", gifts);
  MailService::Instance().UpdateData();
  t.Open("MailScene");
  t.Tap("wrapper/=Quà");
}

// There are more of them, of the kind whose buttons lie in the middle.
void WithAnOpenedChest(PayingTest& t) {
  constexpr int kSilverKey = 61, kSilverChest = 64;
  t.SetLevel(14);
  t.Give(Item, 5, kSilverKey);
  t.Give(Item, 5, kSilverChest);
  t.Open("KyNgoScene", KyNgoSceneEnterData{KyNgoEnterEnum::MoRuong});
  t.Run();
  t.Tap("BtnOpenSilver");
  // The popup takes a while to come, so it is waited for, but for ten runs at most. Without that
  // limit a popup that fails to appear would hang the test.
  for (int i = 0; i < 10 && t.Top() != "GiftPopup"; ++i) t.Run();
}

void AtTheGuildsBoss(PayingTest& t) {
  t.SetLevel(25);
  t.Give(Gold, 1000);
  t.Console("guild all 1 2");
  t.Run();
  t.Open("CamDiaScene");
  t.Tap("=" + Text("boss_tab_vip"));
  // This stops one press short of the summoning: the tap brings the question, and its acceptBtn is
  // the press that the test itself makes.
  t.Tap("VipUI/grid/1/btn");
}

// This row and the four after it have names because the tests of refusals use them as well. They
// must stay above kActions, which copies them: globals of one file are initialised in the order of
// their definition.
const PayingAction kMelt = {"Melt", "area.pageFurnaceHandler.furnaceCharacterToMartialPoint", "meltBtn",
                            Then(AtTheFurnace, {"autoBtn"})};
const PayingAction kRebirth = {"Rebirth", "area.pageFurnaceHandler.extractUserCharacter", "rebirthBtn",
                               Then(AtTheFurnace, {"=Trùng sinh", "slotBtn", "Btn0_0"})};
// Here the last field is true, so two quick taps may compose twice. Thirty gems are given, and the
// empty braces before it mean that there is no check of its own.
const PayingAction kComposeGems = {
    "ComposeGems", "area.pageBagHandler.composeGems", "ui_ghep_ngoc", InTheBag(Gem, kSmallGem, "=Ngọc"), {}, true};
const PayingAction kComposeHero = {"ComposeHero", "area.pageCharacterHandler.ComposeCharacter", "acceptBtn",
                                   Then(InTheBag(HeroPiece, kSailor, "=Mảnh"), {"compose_piece_character"})};
const PayingAction kOpenBoxes = {"OpenBoxes", "area.pageBagHandler.usingItems", "acceptBtn",
                                 Then(InTheBag(Item, kGemBox), {"ui_su_dung", "tenBtn"})};

// In a row the preparation ends when `button` can be pressed, and the paying press is left to the
// test. Where the game asks first, the tap that raises the question belongs to the preparation,
// and the button is the popup's acceptBtn.
const PayingAction kActions[] = {
    kMelt,
    kRebirth,
    kComposeGems,
    kComposeHero,
    kOpenBoxes,
    {"DrawFree", "area.recruitCharacterHandler.recruitNormal", "RecruitBtn1", AtRecruiting},
    {"DrawOne", "area.recruitCharacterHandler.recruitAdvance", "RecruitBtn2", AtRecruiting},
    {"DrawTen", "area.recruitCharacterHandler.recruitSpecial", "RecruitBtn3", AtRecruiting},
    {"MoreBerths", "area.pageCharacterHandler.extensionUserBagChar", "acceptBtn",
     [](PayingTest& t) {
       // With room for five, the new crew of five is already at the limit. Pressing a gate then
       // brings up the offer of more room instead of a battle, and acceptBtn takes that offer.
       t.player->user.Set("max_bag_characters", 5);
       t.Reload();
       OnTheChart(t);
       t.Tap("MPointBtn0");
       t.Tap("GateBtn1");
     }},
    {"SellHeroes", "area.pageCharacterHandler.sellCharacterInBagChar", "sellBtn",
     [](PayingTest& t) {
       t.Give(Hero, 3, kFerryman);
       t.Open("CharacterWrap");
       t.Tap("sellButton");
       t.Tap("characterWrapList/0");
     }},
    {"Feed", "area.pageUpLevelCharacterHandler.pageUpLevelChar", "UpLevelBtn",
     Then(InTraining("UpLevelCharacter"), {"Btn0"})},
    {"Star", "area.pageCharacterHandler.upStarCharacter", "UpStarBtn", InTraining("UpStar")},
    {"BreakThrough", "area.pageCharacterHandler.upUpgradeLevelCharacter", "upgradeLevelBtn",
     InTraining("UpgradeLevelCharacter")},
    {"Skill", "area.pageCharacterHandler.upLevelSkillCharacter", "upLevelBtn", InTraining("UpSkillCharacter")},
    {"Cultivate", "area.pageCharacterHandler.UpgradeCharacter", "up1TimeBtn", InTraining("UpdateCharacter")},
    {"SaveCultivation", "area.pageCharacterHandler.saveUpgradeCharacter", "confirmBtn",
     Then(InTraining("UpdateCharacter"), {"up10TimeBtn"}), Shows("confirmBtn", false)},
    {"PlaceOfASupporter", "area.pageTeamHandler.openSupportSlot", "acceptBtn",
     [](PayingTest& t) {
       t.SetLevel(15);
       t.Open("TeamScene");
       t.Tap("SHSlot0");
     }},
    {"PlaceHero", "area.pageTeamHandler.moveCharToTeam", "Btn0_0", Then(WithAHeroOnTheBench, {"HSlot1"})},
    {"PlaceSupporter", "area.pageTeamHandler.moveCharToSupport", "Btn0_0",
     [](PayingTest& t) {
       // With one place already open, the tap on SHSlot0 offers heroes to choose from. In
       // PlaceOfASupporter, where this line is lacking, the same tap asks whether to open the
       // place.
       t.player->user.Set("support_slot_open", 1);
       t.SetLevel(15);
       WithAHeroOnTheBench(t);
       t.Tap("SHSlot0");
     }},
    {"Wear", "area.pageEquipmentHandler.addEquipmentToChar", "BtnWear", AtTheForge, Shows("BtnTakeOff")},
    {"TakeOff", "area.pageEquipmentHandler.removeEquipmentToChar", "BtnTakeOff", Dressed, Shows("BtnTakeOff", false)},
    {"Enhance", "area.pageEquipmentHandler.composingEquipmentOneLevel", "BtnCompose", Dressed, {}, true},
    {"EnhanceToTop", "area.pageEquipmentHandler.composeEquipmentMaxLevel", "BtnMaxCompose", Dressed},
    {"Evolve", "area.pageEquipmentHandler.upgradeEquipmentUser", "BtnUpgrade", Then(Dressed, {"BtnMaxCompose"})},
    {"StarOfALegend", "area.pageEquipmentHandler.upStarEquipment", "upStarButton",
     Then(Dressed, {"EquipSlot (1)", "TabBtnTangSao"})},
    {"RaiseRange", "area.pageEquipmentHandler.updateAttributeEquipment", "btnOk",
     Then(Dressed, {"EquipSlot (1)", "BtnMaxCompose", "BtnUpdate"})},
    {"Reroll", "area.pageEquipmentHandler.resetAttributeEquipment", "BtnReset",
     Then(Dressed, {"EquipSlot (1)", "BtnMaxCompose"})},
    {"Sell", "area.pageBagHandler.sellElementInBag", "acceptBtn",
     Then(InTheBag(Item, kCloth), {"ui_ban_ra", "tenBtn"})},
    {"SellAllFromTheGrid", "area.pageBagHandler.sellElementInBag", "btnRight",
     [](PayingTest& t) {
       // All cloth is taken away and one piece given back, so exactly one is left whatever a new
       // crew starts with. Selling it empties the entry, and that is why btnRight has to be gone
       // afterwards.
       t.player->Take(Item, t.player->Count(Item, kCloth), kCloth);
       t.Give(Item, 1, kCloth);
       t.Open("Bag");
       t.Tap("grid/=Vải Buồm");
     },
     Shows("btnRight", false)},
    {"ComposeGemsQuickly", "area.pageBagHandler.quickComposeGems", "ui_ghep_nhanh", InTheBag(Gem, kSmallGem, "=Ngọc")},
    {"MoreRoom", "area.pageBagHandler.extensionUserBagObj", "acceptBtn", Then(InTheBag(Item, kCloth), {"plusItem"})},
    {"Exchange", "area.pageFurnaceHandler.exchangeMartialPoint", "cells/0/buyButton",
     Then(AtTheFurnace, {"exchangeBtn"}), Shows("cells/0/taken")},
    {"RenewOffers", "area.pageFurnaceHandler.refreshCollectionCharacter", "refreshButton",
     Then(AtTheFurnace, {"exchangeBtn", "refreshButton", "refreshButton"}),
     [](PayingTest& t) {
       // The preparation has already renewed twice, so the press under test is the third. The
       // price the game shows after it is kept, the list is fetched anew, and the two must be
       // equal: a game that failed to follow the server's price would be found out here.
       const auto price = [] { return FurnaceService::Instance().List(DoiDiemType::Martial).renewalPrice; };
       const int shown = price();
       FurnaceService::Instance().GetExchangeList([] {});
       t.Run();
       EXPECT_EQ(shown, price());
     }},
    {"MeltTreasures", "area.pageFurnaceHandler.furnaceAccessoriesToElitePoint", "meltBtn",
     Then(AtTheTreasuresFurnace, {"autoBtn"})},
    {"ExchangeForATreasure", "area.pageFurnaceHandler.exchangeElitePoint", "cells/0/buyButton",
     Then(AtTheTreasuresFurnace, {"exchangeBtn"}), Shows("cells/0/taken")},
    {"RenewTreasures", "area.pageFurnaceHandler.refreshCollectionAccessories", "refreshButton",
     Then(AtTheTreasuresFurnace, {"exchangeBtn", "refreshButton", "refreshButton"})},
    {"ComposeTreasure", "area.pageAccessoriesHandler.composeAccessoriesPieces", "btnGhep",
     [](PayingTest& t) {
       t.Give(AccessoryPiece, 100, kPearl);
       t.Open("AccessoryController");
       t.Tap("=Mảnh");
       t.Tap("accesPieceGrid/0/button");
     }},
    {"ComposeTreasureInTheBag", "area.pageAccessoriesHandler.composeAccessoriesPieces", "ui_ghep_manh",
     InTheBag(AccessoryPiece, kPearl, "=Mảnh")},
    {"WearTreasure", "area.pageAccessoriesHandler.addAccessoriesToCharacter", "Btn0_0",
     Then(WithTreasures, {"wrapList/0/wearBtn"}), Shows("wrapList/0/Gobtn")},
    {"TakeTreasureOff", "area.pageAccessoriesHandler.accessoriesRemoveCharacter", "wrapList/0/Gobtn",
     Then(WithTreasures, {"wrapList/0/wearBtn", "Btn0_0"}), Shows("wrapList/0/Gobtn", false)},
    {"FeedTreasure", "area.pageAccessoriesHandler.upLevelAccessories", "upLevelBtn",
     Then(WithTreasures, {"wrapList/0/upLevelBtn", "Btn0_0"})},
    {"ComposeBeast", "area.pageGodPetHandler.composeGodPet", "ghepBtn",
     [](PayingTest& t) {
       t.player->Give(GodPetPiece, 20, kStarterBeast);
       t.Open("ThanThuScene");
     },
     BeastsAgree},
    {"ChangeBeast", "area.pageGodPetHandler.selectGodPet", "infoGrid/1/changeBtn",
     [](PayingTest& t) {
       // One beast alone would leave nothing to change to, so a second one is given before the
       // usual preparation.
       t.player->Give(GodPet, 1, kTurtle);
       WithABeast(t);
       t.Tap("changeBtn");
     },
     BeastsAgree},
    {"StarOfABeast", "area.pageGodPetHandler.upStarGodPet", "upStarBtn", Then(WithABeast, {"Tab2"}), BeastsAgree},
    {"FeedBeast", "area.pageGodPetHandler.upLevelGodPet", "feedBtn", Then(WithABeast, {"Tab1", "quickBtn"}),
     BeastsAgree},
    {"DressBeast", "area.pageGodPetHandler.addEquipmentToGodPet", "wearBtn",
     Then(WithABeast, {"Tab3", "slot2/slotBtn"}), BeastsAgree},
    {"StarOfABeastsItem", "area.pageGodPetHandler.upstarGodPetEquipment", "upStarButton",
     Then(WithABeast, {"Tab3", "slot2/slotBtn", "wearBtn"}), BeastsAgree},
    {"UndressBeast", "area.pageGodPetHandler.removeEquipmentToGodPet", "takeOffBtn",
     Then(WithABeast, {"Tab3", "slot2/slotBtn", "wearBtn"}), BeastsAgree},
    {"SellBeastsItem", "area.pageGodPetHandler.soldGodPetEquipment", "sellBtn",
     Then(WithABeast, {"Tab3", "slot2/slotBtn"}), BeastsAgree},
    {"Battle", "area.mapHandler.createCombatByMap", "GateBtn1", Then(OnTheChart, {"MPointBtn0"})},
    {"Sweep", "area.mapHandler.scanMap", "doneBtn", Then(OnTheChart, {"MPointBtn0", "Item2/clearBtn"})},
    {"BuyPlays", "area.pageUserVipHandler.buyEliteMissionCount", "PurchaseTurnScene/buyBtn",
     Then(OnTheChart, {"MPointBtn0", "Item2/clearBtn", "doneBtn", "CloseBtn", "Item2/buyBtn", "acceptBtn"})},
    {"Activity", "area.activitiesHandler.createCombatByActivity", "GateBtn0", InActivity(1, "gridList/0", 0)},
    {"BuyPlaysOfAnActivity", "area.pageUserVipHandler.buyActivityMissionCount", "PurchaseTurnScene/buyBtn",
     [](PayingTest& t) {
       // Today's plays are written down as 99, which uses up the day's allowance without playing.
       // BuyPlays gets to the same point by sweeping. The count has to be set before the
       // activity's screen opens and reads it.
       t.player->Today(kActivity.plays).Set(MatchKey(1, 1), 99);
       Then(InActivity(1, "gridList/0", 0), {"Item0/buyBtn", "acceptBtn"})(t);
     }},
    {"SweepFloor", "area.activitiesHandler.scanActivity", "Item1/clearBtn",
     InActivity(kTowerActivity, "gridList/7", 2)},
    {"ChestOfAShip", "area.activitiesHandler.recieveGiftsDisplayActivity", "DHCGateBtn1",
     InActivity(kSeaBattleActivity, "gridList/8", 1)},
    {"GiftOfAPoint", "area.mapHandler.receiveGiftsPoint", "winBtn", Then(OnTheChart, {"MPointGiftBtn0"}),
     Shows("winBtn", false)},
    {"ChestOfMissions", "area.pageUserMissionHandler.receiveGiftsMission", "btnReceive", AtAFullChest},
    {"Buy", "area.pageExchangeHandler.receiveGiftsExchange", "acceptBtn",
     Then([](PayingTest& t) { t.Open("ShopScene"); }, {"btnBuy", "btnAccept"})},
    {"VipPack", "area.pageExchangeHandler.receiveGiftsExchange", "acceptBtn", Then(AtTheVipPacks, {"vip1/btnBuy"}),
     Shows("vip1/btnBuy", false)},
};
PAYING_ACTIONS(Crew, kActions);

// The base class takes a parameter, but these tests are TEST_F and have none, so GetParam() must
// not be called in them.
class Paying : public PayingTest {
 protected:
  // This plays a refusal that comes as a number in the answer. The game has to show the text that
  // belongs to that number and must not book anything on its own: afterwards its model and the
  // server's record have to agree in every phrase that DifferencesFrom knows.
  void ExpectRefusal(const PayingAction& action, const char* result, const char* text) {
    action.prepare(*this);
    // The trick is set after the preparation, so that it meets the press below and not a request
    // on the way there. For gems the command reads "trick refuse area.pageBagHandler.composeGems 1
    // compose=3".
    Console(fmt::format("trick refuse {} 1 {}", action.route, result));
    Tap(action.button);
    EXPECT_TRUE(IsShown("=" + Text(text))) << Top();
    EXPECT_TRUE(DifferencesFrom(*player).empty());
  }
  // A new game each time. The paces are from tap to tap, in seconds; the other windows are there because much of what
  // protects a player is where buttons lie.
  void AtEveryPace(const std::function<void(double pace, const std::string& where)>& play) {
    const auto playIn = [&](int width, int height, std::initializer_list<double> paces) {
      for (const double pace : paces) {
        // googletest calls these two once for a test, so they are called by hand to get a fresh
        // game for each pace. What SetUp itself made the server do is then dropped from
        // carriedOut.
        TearDown();
        SetUp();
        carriedOut.clear();
        // The window is resized after SetUp and before `play`, because `play` measures where
        // buttons lie and the layout depends on this size. World has to be told the design size
        // that results.
        Application::GetWindow().Resize(width, height);
        World::SetSize(Application::GetWindow().DesignSize());
        play(pace, fmt::format("every {} s at {}x{}", pace, width, height));
      }
    };
    playIn(360, 800, {0.8});
    playIn(1366, 768, {0.8});
    // Together with the two windows above this makes nine games for each call.
    playIn(640, 960, {0.15, 0.3, 0.5, 0.8, 1, 1.2, 1.5});
  }
};

// The result has a different field in each feature, such as furnace, extract or using, so a reader
// of one answer can't serve for another. Each of these five tests ties one number to the text it
// must bring.
TEST_F(Paying, MeltingHeedsItsResult) { ExpectRefusal(kMelt, "furnace=2", "msg_thuyen_vien_khong_the_luyen_hoa"); }
TEST_F(Paying, RebirthHeedsItsResult) { ExpectRefusal(kRebirth, "extract=5", "msg_khong_du_vang_de_trung_sinh"); }
TEST_F(Paying, GemsHeedTheirResult) { ExpectRefusal(kComposeGems, "compose=3", "not_find_gem"); }
TEST_F(Paying, PiecesHeedTheirResult) { ExpectRefusal(kComposeHero, "composed=6", "character_bag_full"); }
TEST_F(Paying, BoxesHeedTheirResult) { ExpectRefusal(kOpenBoxes, "using=4", "not_using_item"); }

TEST_F(Paying, OneButtonTakesEveryQuickTap) {
  Dressed(*this);
  const Vec2 point = PointOf("BtnCompose");
  // The point is measured once and the taps follow without a pace of their own. Each must count,
  // as ten presses make ten levels: a single swallowed tap would leave the hat at 9.
  for (int taps = 0; taps < 10; ++taps) TapAt(point);
  EXPECT_EQ(EquipmentHelper::Instance().GetHeroEquip(0, EquipPos::hat)->level, 10);
}

TEST_F(Paying, TappingOnThroughTenDrawsBuysNoMoreUntilTheFingerPauses) {
  AtRecruiting(*this);
  const Vec2 card = PointOf("RecruitBtn3");
  TapAt(card);
  // One tap a second carries the finger through the reveal and onto the result, where again10Btn
  // can then be measured. What these taps pay is not judged, since carriedOut is cleared below.
  for (int taps = 0; taps < 20; ++taps) TapAt(card, 1);
  Run();
  const Vec2 point = PointOf("again10Btn");
  for (const double pause : {0.2, 1.0}) {
    carriedOut.clear();
    TapAt(point);
    // Including the tap before the loop, 21 taps fall on the button that draws ten more, and just
    // the first may pay. That holds for a hasty 0.2 s and for a calm 1 s alike.
    for (int taps = 0; taps < 20; ++taps) TapAt(point, pause);
    EXPECT_EQ(TimesCarriedOut("area.recruitCharacterHandler.recruitSpecial"), 1) << pause;
    // This is the pause that ends the tapping. The next round expects its first tap to pay again,
    // so without these two seconds that tap could still be taken for part of the old series.
    Run(2);
  }
}

TEST_F(Paying, AFingerThatHasSoldAStackSellsNoOther) {
  Give(Equip, 30, kLegend);
  Open("Bag");
  Tap("grid/0");
  const Vec2 point = PointOf("btnRight");
  Run(2);
  // With thirty legends in the bag there is always another one to sell after the first. Fifteen
  // taps on the same spot therefore show whether a new sale could slip in under the finger.
  for (int taps = 0; taps < 15; ++taps) TapAt(point, 1);
  EXPECT_EQ(TimesCarriedOut("area.pageBagHandler.sellElementInBag"), 1);
}

// The celebration is stepped through by tenths of a second, so the first tap falls at most about
// 0.1 s after its end. That tap must be swallowed, while the one a second later must pay: the
// button may be held back briefly, but not for good.
TEST_F(Paying, ATapForACelebrationThatHasJustEndedReachesNothing) {
  InTraining("UpStar")(*this);
  const Vec2 point = PointOf("UpStarBtn");
  Celebrate({.title = "Hoan hô"});
  while (IsShown("Moment")) Run(0.1);
  TapAt(point, 1);
  EXPECT_EQ(TimesCarriedOut("area.pageCharacterHandler.upStarCharacter"), 0);
  TapAt(point, 1);
  EXPECT_EQ(TimesCarriedOut("area.pageCharacterHandler.upStarCharacter"), 1);
}

TEST_F(Paying, APlaceOfTheTeamPicksNobodyByASecondTap) {
  // Twenty more heroes fill the list that opens, so that there is likely somebody right under the
  // finger when the second tap comes.
  Give(Hero, 20, kFerryman);
  WithAHeroOnTheBench(*this);
  for (const char* place : {"HSlot1", "HSlot2", "HSlot3", "HSlot4"}) {
    const Vec2 point = PointOf(place);
    TapAt(point, 0.1);
    while (Screens().IsBusy()) Run(0.02);
    // This is the first moment at which the screens take taps again, and so the hardest one. If
    // the tap picked a hero or closed the list, TeamScene would be on top again.
    TapAt(point, 1);
    EXPECT_NE(Top(), "TeamScene") << place;
    Screens().CloseAllPopUp();
    Run();
  }
  EXPECT_EQ(TimesCarriedOut("area.pageTeamHandler.moveCharToTeam"), 0);
}

// A finger stays where it has pressed a button, and taps on. It may close and skip what comes, but buys nothing that
// lies there in between. Whoever wants the button itself again gets it.
TEST_F(Paying, AFingerThatTapsOnBuysNothingElseAndIsNeverHeldUp) {
  // One of the players below captures this by reference, so it has to live as long as the table
  // does.
  const auto drawsTen = Then(AtRecruiting, {"RecruitBtn3", "SkipReveal"});
  const struct {
    const char* who;
    Steps prepare;
    const char* button;
    // Both bounds are inclusive and count paying requests. 0 and 0 mean that even the button's own
    // press pays nothing, 1 and 1 that the first tap pays and the rest do not. "enhances" asks for
    // 10 of 10, so no tap may be lost there, and "swaps" has a range because one number has to do
    // for all paces.
    int taps, leastPaid, mostPaid;
  } kPlayers[] = {
      {"goes recruiting", AtHome, "HeroBtn", 15, 0, 0},
      {"draws ten", AtRecruiting, "RecruitBtn3", 20, 1, 1},
      {"draws ten more", [&](PayingTest& t) { drawsTen(t), t.Run(2); }, "again10Btn", 20, 1, 1},
      {"sells a stack", [](PayingTest& t) { t.Give(Equip, 30, kLegend), t.Open("Bag"), t.Tap("grid/0"); }, "btnRight",
       15, 1, 1},
      {"takes a letter's gifts", AtTheLetters, "btnOk", 25, 1, 1},
      {"takes what a chest held", WithAnOpenedChest, "btnOk", 15, 0, 0},
      {"summons the guild's boss", AtTheGuildsBoss, "acceptBtn", 15, 1, 1},
      {"takes the first ship's gifts", Then(InActivity(kSeaBattleActivity, "gridList/8", 1), {"DHCGateBtn1"}), "btnOk",
       15, 0, 0},
      {"leaves a battle", AfterABattle, "CloseBtn", 15, 0, 0},
      {"leaves the boss", AfterAnAttackOnTheBoss, "closeBtn", 15, 0, 0},
      {"enhances", Dressed, "BtnCompose", 10, 10, 10},
      {"swaps", AtTheMarket, "BtnRice", 40, 2, 16},
  };
  // Twelve players at nine paces and windows make 108 games.
  for (const auto& player : kPlayers) {
    AtEveryPace([&](double pace, const std::string& where) {
      player.prepare(*this);
      const Vec2 point = PointOf(player.button);
      Run(2);
      // The preparation may have paid too, as the first ten draws do in "draws ten more", so
      // counting starts here. The finger keeps the point measured above and does not look for the
      // button again.
      carriedOut.clear();
      for (int taps = 0; taps < player.taps; ++taps) TapAt(point, pace);
      Run(2);
      // A request counts as paid unless Harmless knows its route. A new route that merely reads
      // something will therefore be counted here until Harmless is told of it.
      const auto paid = std::ranges::count_if(carriedOut, [](auto& route) { return !Harmless::KindOf(route); });
      EXPECT_TRUE(paid >= player.leastPaid && paid <= player.mostPaid)
          << "who " << player.who << ' ' << where << " pays " << paid << " times";
    });
  }
}

// Somebody taps the heroes' cards in turn, and goes on when the battle is over.
TEST_F(Paying, AFingerThatIsStillInTheBattleClosesNoResult) {
  AtEveryPace([&](double pace, const std::string& where) {
    AtTheGates(*this);
    Tap("GateBtn1");
    // The last hero's button is the sign that the battle is ready. It is waited for during 50
    // steps of 0.2 s, that is 10 s at most.
    for (int i = 0; i < 50 && !IsShown("hero4/SkillBtn"); ++i) Run(0.2);
    std::vector<Vec2> cards;
    // Five heroes with two buttons each give ten points. They are measured now because the cards
    // are gone by the time the result shows, while the finger still goes round the same places.
    for (int hero = 0; hero < 5; ++hero) {
      for (const char* button : {"SkillBtn", "AttackBtn"})
        cards.push_back(PointOf(fmt::format("hero{}/{}", hero, button)));
    }
    Tap("autoBtn");
    size_t taps = 0;
    while (Top() != "FinishCombatScene" && taps < 5000) TapAt(cards[taps++ % cards.size()], pace);
    // `taps` runs on from the battle, so the round is not broken off when the result comes. Twenty
    // taps touch each of the ten points twice, and none may close the result or start a second
    // battle.
    for (int after = 0; after < 20; ++after) TapAt(cards[taps++ % cards.size()], pace);
    EXPECT_EQ(Top(), "FinishCombatScene") << where;
    EXPECT_EQ(TimesCarriedOut("area.mapHandler.createCombatByMap"), 1) << where;
  });
}

// "skip" is a tap where the finger already is; each other step is looked for, and pressed half a second later.
TEST_F(Paying, WhoLooksBeforePressingIsNeverHeldUp) {
  const auto inTheShop = [](PayingTest& t) { t.Open("ShopScene"); };
  const auto withThirtyLegends = [](PayingTest& t) {
    t.Give(Equip, 30, kLegend);
    t.Open("Bag");
  };
  const struct {
    Steps prepare;
    std::vector<std::string_view> steps;
    const char* route;
    int times;
  } kRows[] = {
      {AtRecruiting,
       {"RecruitBtn3", "skip", "again10Btn", "skip", "again10Btn", "skip", "CloseBtn"},
       "area.recruitCharacterHandler.recruitSpecial",
       3},
      {AfterABattle, {"skip", "CloseBtn", "GateBtn1"}, "area.mapHandler.createCombatByMap", 1},
      {inTheShop,
       {"btnBuy", "btnAccept", "acceptBtn", "btnOk", "btnBuy", "btnAccept", "acceptBtn", "btnOk"},
       "area.pageExchangeHandler.receiveGiftsExchange",
       2},
      {Then(AtTheFurnace, {"exchangeBtn"}),
       {"cells/0/buyButton", "btnOk", "cells/1/buyButton", "btnOk", "cells/2/buyButton", "btnOk"},
       "area.pageFurnaceHandler.exchangeMartialPoint",
       3},
      {Dressed, {"BtnCompose", "BtnMaxCompose"}, "area.pageEquipmentHandler.composeEquipmentMaxLevel", 1},
      {withThirtyLegends,
       {"grid/0", "btnRight", "grid/12", "btnRight", "grid/13", "btnRight"},
       "area.pageBagHandler.sellElementInBag",
       3},
  };
  // One game serves all these rows, so the popups of the row before are closed first. Counting
  // starts after the preparation, whose own requests are not the row's.
  for (const auto& row : kRows) {
    Screens().CloseAllPopUp();
    row.prepare(*this);
    carriedOut.clear();
    // The point outlives the step, which is how "skip" taps where the last button was. In the row
    // that begins with "skip" it still has its initial value.
    Vec2 point;
    for (const std::string_view step : row.steps) {
      // Locate returns an empty text once the button can be pressed, and puts its place into
      // `point`. After 50 tries, 5 s in all, the tap is made regardless, and the count at the end
      // has to tell that something was amiss.
      for (int i = 0; i < 50 && step != "skip" && !Hand::Locate(step, point).empty(); ++i) Run(0.1);
      Run(0.5);
      TapAt(point);
    }
    Run(2);
    EXPECT_EQ(TimesCarriedOut(row.route), row.times) << row.route;
  }
}

}  // namespace
