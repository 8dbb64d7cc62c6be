// Heroes are raised on the screens, and model and server have to agree on what came of it.

#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "features/progression/TrainingService.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Growth.h"
#include "model/tables/BaseConfig.h"
#include "tests/CrewTest.h"
#include "ui/growth/Chances.h"

namespace {

constexpr int kStarfish = 14, kNails = 17, kSecondBook = 24, kTonic = 26, kStone = 27;
constexpr int kFerryman = 1, kAxeman = 86;

// Raises one hero, the pupil, whose row on the server is `record` and whose model on the client is
// Pupil(). Tests change the row, act on the screens and then compare the two.
class TrainingTest : public CrewTest {
 protected:
  // On the bench, where no bond or captain adds to its stats.
  void SetUp() override {
    // The base has to run first, since it prepares the `player` used below.
    CrewTest::SetUp();
    player->Give(Hero, 1, kFerryman);
    record = RowWith(player->user["collection_character"], "char_id", kFerryman);
    // This is the level of the player, which limits how far a hero can rise. Set("level", ...)
    // changes the hero's own.
    SetLevel(30);
    Reload();
  }
  static HeroPtr Pupil() { return BaseUser::Instance().characters.GetItemWithId<BaseCharacter>(kFerryman); }
  // Writes to the server's row, lets the server count its sums again and then loads the client
  // anew. Without Reload the model would keep the old value.
  void Set(const char* key, int value) {
    record.Set(key, value);
    player->Recount();
    Reload();
  }
  // Reads the server's row into a fresh hero and compares it with the one on the client. Stats may
  // differ by 1 and the force by 5, but levels, experience, stars and cultivation have to be
  // equal.
  void ExpectAgreement() {
    BaseCharacter stored;
    stored.ParseData(record);
    const BaseCharacter& hero = *Pupil();
    for (size_t i = 0; i < kMainStats.size(); ++i)
      EXPECT_NEAR(StatsOf(hero)[i], StatsOf(stored)[i], 1) << kMainStats[i];
    EXPECT_EQ(CultivatedOf(hero), CultivatedOf(stored));
    EXPECT_EQ(CapsOf(hero), CapsOf(stored));
    const auto progress = [](const BaseCharacter& one) {
      return std::array{one.level,       one.currentExp,         one.star, one.levelUpgrade, one.levelSkill,
                        one.upgradeTime, one.percentUplevelSkill};
    };
    EXPECT_EQ(progress(hero), progress(stored));
    EXPECT_NEAR(hero.force, stored.force, 5);
    EXPECT_EQ(BaseUser::Instance().rice, player->Count(Food));
  }

  // The captain gets five pieces with a legend among them, a set of two amulets with a gem each, a treasure, and the
  // pupil as a cultivated supporter.
  void DressTheCaptain() {
    constexpr int kLegendWeapon = 291, kOctopus = 4, kBloodGem = 11, kFireGem = 21, kTreasure = 122;
    // The pupil is to support the captain, so its own stats are raised first.
    for (const char* stat : kMainStats) Set(fmt::format("{}_upgrade", stat).c_str(), 70);
    Give(Silver, 1'000'000);
    Give(Equip, 1, kLegendWeapon);
    Give(Amulet, 10, kOctopus);
    for (const int gem : {kBloodGem, kFireGem}) Give(Gem, 1, gem);
    Give(Accessory, 1, kTreasure);
    Open("Equipment");
    Tap("BtnWearBest");
    Run();
    // Both amulets go through the same ten taps. Their order matters, because later buttons are on
    // the tabs and lists that earlier taps open.
    for (const char* place : {"EquipSlot", "EquipSlot (1)"}) {
      for (const char* button : {place, "TabBtnCuongHoa", "BtnMaxCompose", "TabBtnPL", "btnLinhPhu", "grid/0",
                                 "btnAddAmulet", "TabBtnNgoc", "grid/0", "=Khảm"})
        Tap(button);
    }
    Open("AccessoryScene");
    for (const char* button : {"wrapList/0/wearBtn", "Btn0_0"}) Tap(button);
    Open("TeamScene");
    for (const char* button : {"SHSlot0", "acceptBtn", "SupportTeamSlotB0", "Btn0_0"}) Tap(button);
  }

  // It refers to the row inside the player's data and is no copy. What Set writes reaches the
  // server, and what the server changes can be read here.
  JsonNode record;
};

TEST_F(TrainingTest, AMealGivesWhatItsPreviewPromised) {
  Give(EXP, 100);
  Give(EXP, 250);
  Give(Hero, 1, kAxeman);
  Open("UpLevelCharacter", Pupil());
  Tap("UpLevelBtn");
  EXPECT_EQ(Notice(), Text("msg_can_chon_thuyen_vien_nguyen_lieu_truoc"));
  // The second tap on Btn2 takes it out again. Btn0 was second and Btn1 third, so they move up to
  // 1 and 2.
  for (const char* cell : {"Btn2", "Btn0", "Btn1", "Btn2"}) Tap(cell);
  EXPECT_EQ(FoodFor(*Pupil())[1]->heroNumber, 2) << "numbers close up";
  // The two cards give 100 + 250 = 350 experience, and each point costs ten rice.
  EXPECT_EQ(Read("riceLabel"), "3.500/5.000");
  const std::string promised = Read("stats/after");

  Tap("UpLevelBtn");
  EXPECT_EQ(Top(), "LevelUpInfo");
  EXPECT_EQ(Read("stats/after"), promised);
  Tap("CloseBtn");
  EXPECT_GT(Pupil()->level, 1);
  ExpectAgreement();
  // Both cards are eaten, and only the axeman is left as food.
  EXPECT_EQ(FoodFor(*Pupil()).size(), 1u);

  // Leaving the screen has to clear the choice, or the card would still be marked the next time.
  Tap("Btn0");
  Tap("BackBtnTuto");
  EXPECT_FALSE(FoodFor(*Pupil())[0]->isSelected);
}

TEST_F(TrainingTest, ExperienceBeyondTheCapWaitsForThePlayer) {
  // At this level of the player a hero can reach level 5 and no more.
  SetLevel(3);
  Give(EXP, 2000);
  Give(EXP, 10);
  Open("UpLevelCharacter", Pupil());
  Tap("Btn0");
  // The first card alone already fills the hero up to the limit, so a second one is turned away.
  Tap("Btn1");
  EXPECT_EQ(Notice(), Text("msg_cap1_chi_tang_thuyen_vien_len5"));
  Tap("UpLevelBtn");
  // At ten rice a point, 2000 experience need 20,000, and the player starts with 5,000.
  EXPECT_TRUE(Tells(Text("msg_thieu_thit")));
  Give(Food, 20'000);
  Tap("UpLevelBtn");
  Tap("CloseBtn");
  EXPECT_EQ(Pupil()->level, 5);
  Tap("Btn0");
  EXPECT_EQ(Notice(), Text("ui_msg_thang_cap_thuyen_vien"));
  Tap("BackBtnTuto");

  // With the player at level 8 the limit moves up. A card of only 10 is then enough for level 8,
  // because the experience left over from the first meal counts now.
  SetLevel(8);
  Open("UpLevelCharacter", Pupil());
  Tap("Btn0");
  Tap("UpLevelBtn");
  Tap("CloseBtn");
  EXPECT_EQ(Pupil()->level, 8);
  EXPECT_TRUE(IsShown("VaoGiangHo"));
  ExpectAgreement();
}

TEST_F(TrainingTest, ACultivationCountsOnlyWhenSavedAndOnlyForItsHero) {
  Give(Item, 40, kTonic);
  Open("UpdateCharacter", Pupil());
  Tap("up100TimeBtn");
  EXPECT_NE(Top(), "UpdateCharacter") << "too early for a hundred";
  Screens().CloseAllPopUp();
  Run();
  Tap("up1TimeBtn");
  Tap("cancelBtn");
  // Cancelling throws the outcome away, so no stat has been cultivated.
  EXPECT_EQ(CultivatedOf(*Pupil()), MainStats());

  Tap("advanceCheck");
  Tap("up10TimeBtn");
  // Ten advanced ones cost 50 of the 500 gold.
  EXPECT_EQ(BaseUser::Instance().coin, 450);
  // The first save is refused. The outcome has to stay on the screen so that the second tap can
  // save it.
  Console("trick refuse area.pageCharacterHandler.saveUpgradeCharacter");
  Tap("confirmBtn");
  EXPECT_NE(Notice(), "");
  Tap("confirmBtn");
  EXPECT_EQ(Pupil()->hpUpgrade, CapsOf(*Pupil())[0]) << "ten of them pass the cap of the first level";
  ExpectAgreement();

  Set("level", 20);  // room for more
  Tap("up1TimeBtn");
  // The outcome is neither saved nor cancelled, and it has to be there again when the screen opens
  // for the same hero.
  Back();
  Open("UpdateCharacter", Pupil());
  EXPECT_TRUE(IsShown("confirmBtn")) << "it waits";
  // Another hero is chosen, and the pupil's outcome must not be offered for it.
  Tap("listCharWrap/Btn4_0");
  EXPECT_FALSE(IsShown("confirmBtn"));
  Tap("up10TimeBtn");
  EXPECT_EQ(Top(), "ConfirmPopupScene") << "the outcome that waits would be lost";
  Tap("acceptBtn");
  Tap("cancelBtn");
  Tap("up10TimeBtn");
  EXPECT_TRUE(Tells(Text("ui_thieu")));
}

TEST_F(TrainingTest, WithoutAPriceListNothingIsCultivated) {
  BaseConfig::Instance().configUpdateChar.clear();  // an operator may have none
  Open("UpdateCharacter", Pupil());
  for (const char* button : {"up1TimeBtn", "up10TimeBtn"}) {
    Tap(button);
    EXPECT_EQ(Notice(), Text("msg_boi_duong_ko_thanh_cong"));
  }
  // The client itself turns the taps down, so no request has been carried out.
  EXPECT_EQ(TimesCarriedOut("area.pageCharacterHandler.UpgradeCharacter"), 0);
}

TEST_F(TrainingTest, ACultivationWhoseAnswerIsLostCanStillBeSaved) {
  Give(Item, 40, kTonic);
  Set("level", 20);
  Open("UpdateCharacter", Pupil());
  Tap("advanceCheck");
  TapAndLoseTheAnswer("up10TimeBtn", "area.pageCharacterHandler.UpgradeCharacter");
  // The server holds an outcome whose numbers the client never got. It shows a question mark and
  // still lets the player save.
  EXPECT_EQ(Read("hp/change"), "?");
  Tap("confirmBtn");
  EXPECT_FALSE(IsShown("confirmBtn"));
  EXPECT_NE(CultivatedOf(*Pupil()), MainStats());
  ExpectAgreement();
}

TEST_F(TrainingTest, AStarNeedsOwnPiecesAndALevel) {
  Set("star", 2);
  Give(Item, 20, kStarfish);
  Open("UpStar", Pupil());
  Tap("UpStarBtn");
  EXPECT_TRUE(Tells(Text("msg_ko_tang_vi_thieu_nguyen_lieu")));
  // The first of the costs is the hero's own pieces. With them only the level is missing, and the
  // notice has to change accordingly.
  Give(HeroPiece, StarCosts(*Pupil())[0].number, kFerryman);
  EXPECT_FALSE(CanStarUp(*Pupil()));
  Tap("UpStarBtn");
  EXPECT_EQ(Notice(), Text("msg_ko_the_tang_vi_tv_chua_du_cap"));
  Tap("BackBtnTuto");

  Set("level", LevelForNextStar(*Pupil()));
  EXPECT_TRUE(CanStarUp(*Pupil()));
  Open("UpStar", Pupil());
  // Read before the tap, because afterwards the star is part of the hero and these numbers move to
  // the "before" column, where they are compared below.
  const std::string promised = Read("stats/after");
  Tap("UpStarBtn");
  Run(2);
  EXPECT_EQ(Read("charName"), Pupil()->name);
  Tap("CloseBtn");
  EXPECT_EQ(Pupil()->star, 3);
  EXPECT_EQ(Read("stats/before"), promised);
  ExpectAgreement();
}

TEST_F(TrainingTest, ABreakthroughArrivesEvenWhenItsScreenHasGone) {
  // The stones are there but the nails are not, so the message has to name the nails.
  Give(Item, 3, kStone);
  Open("UpgradeLevelCharacter", Pupil());
  Tap("upgradeLevelBtn");
  EXPECT_TRUE(Tells(Text("ui_thieu_nguyen_lieu") + "Đinh Đồng"));
  Give(Item, 3, kNails);
  Console("trick late area.pageCharacterHandler.upUpgradeLevelCharacter");
  Tap("upgradeLevelBtn");
  // The screen closes while the answer is on its way. The popup belongs to the screen and stays
  // away, but the hero has to change all the same.
  Screens().CloseScene("UpgradeLevelCharacter");
  Run(4);
  EXPECT_NE(Top(), "LevelUpInfo");
  EXPECT_EQ(Pupil()->levelUpgrade, 1);
  ExpectAgreement();
}

TEST_F(TrainingTest, AfterALostAnswerTheScreenShowsWhatTheServerMade) {
  Give(Item, 50, kStone);
  Give(Item, 50, kNails);
  Give(Item, 50, kTonic);
  const HeroPtr held = Pupil();
  Open("UpgradeLevelCharacter", held);
  Console("trick drop area.pageCharacterHandler.upUpgradeLevelCharacter");
  Tap("upgradeLevelBtn");
  Run(10);
  // Loading anew updates the same object. Screens hold a HeroPtr, and a replaced object would
  // leave them with an old hero.
  EXPECT_EQ(Pupil(), held);
  EXPECT_EQ(held->levelUpgrade, 1);
  EXPECT_EQ(Read("stand/charName"), fmt::format("{} +{}", held->name, record["level_upgrade"].Int()));
  ExpectAgreement();

  Open("UpdateCharacter", held);
  Tap("up10TimeBtn");
  Console("trick drop area.pageCharacterHandler.saveUpgradeCharacter");
  Tap("confirmBtn");
  Run(10);
  // The save was carried out although its answer was lost, so nothing may be left to confirm.
  EXPECT_FALSE(IsShown("confirmBtn"));
  ExpectAgreement();
}

TEST_F(TrainingTest, LookingAtAPreviewLeavesTheTeamsForce) {
  Console("hero all 1 25 2");
  SetLevel(60);
  DressTheCaptain();
  Give(EXP, 3000);
  const HeroPtr captain = BaseUser::Instance().myteam.GetItemNotNull()[0];
  // Previews work on a copy of the captain. If one of them wrote to the team, this number would
  // move.
  const int force = BaseUser::Instance().teamForce;
  const std::pair<const char*, const char*> previews[] = {{"UpLevelCharacter", "Btn0"},
                                                          {"UpStar", nullptr},
                                                          {"UpgradeLevelCharacter", nullptr},
                                                          {"UpdateCharacter", nullptr}};
  for (const auto& [screen, button] : previews) {
    Open(screen, captain);
    if (button) Tap(button);
    EXPECT_EQ(BaseUser::Instance().teamForce, force) << screen;
  }
}

TEST_F(TrainingTest, AFighterGrowsWithWhatTheTeamAdds) {
  Give(EXP, 3000);
  Give(Food, 30'000);
  const HeroPtr fighter = BaseUser::Instance().myteam.GetItemNotNull()[0];
  Open("UpLevelCharacter", fighter);
  Tap("Btn0");
  Tap("UpLevelBtn");
  Tap("CloseBtn");
  // The row among the fighters holds the stats with what the team adds, which is what `attribute`
  // of a fighter has to match.
  const JsonNode stored = RowWith(player->Fighters(), "uchar_id", fighter->uCharID);
  EXPECT_EQ(fighter->attribute.hp, stored["attribute"]["hp"].Int());
  EXPECT_EQ(fighter->attribute.attack, stored["attribute"]["attack"].Int());
  EXPECT_EQ(BaseUser::Instance().teamForce, player->user["team_force"].Int());
}

TEST_F(TrainingTest, PreviewAndPopupCountWhatTheDressedCaptainGetsFromTheTeam) {
  Console("hero all 1 25 2");
  SetLevel(60);
  Give(Food, 1'000'000);
  DressTheCaptain();
  const HeroPtr captain = BaseUser::Instance().myteam.GetItemNotNull()[0];
  // Without a share from the supporters the comparison below would prove nothing about them.
  ASSERT_GT(LentBySupporters()[0], 0);
  Give(EXP, 3000);
  // Covers one star and one breakthrough, so that neither fails for want of material.
  for (const auto& costs : {StarCosts(*captain), BreakthroughCosts(*captain)}) {
    for (const GiftItem& cost : costs) Give(cost.type, cost.number, cost.itemId);
  }
  for (const auto& [scene, button] : {std::pair("UpLevelCharacter", "UpLevelBtn"),
                                      {"UpgradeLevelCharacter", "upgradeLevelBtn"},
                                      {"UpStar", "UpStarBtn"}}) {
    SCOPED_TRACE(scene);
    Open(scene, captain);
    // Only a screen that lists food has this cell, and there the card has to be chosen before the
    // preview shows any gain.
    if (IsShown("Btn0")) Tap("Btn0");
    const auto readStats = [this] {
      std::vector<std::string> shown;
      for (size_t i = 0; i < kMainStats.size(); ++i) shown.push_back(Read(fmt::format("stats/{}/after", i)));
      return shown;
    };
    // Taken before the button is tapped, so these are numbers of the preview and not of the
    // result.
    const auto promised = readStats();
    Tap(button);
    Run(2);
    // Read after the step, so it holds what the server counted for the captain.
    const JsonNode counted = RowWith(player->Fighters(), "uchar_id", captain->uCharID);
    for (size_t i = 0; i < kMainStats.size(); ++i)
      EXPECT_EQ(promised[i], Grouped(counted["attribute"][kMainStats[i]].Int())) << kMainStats[i];
    // Not each step has to end in this popup. Where it does, its rows and its force have to agree
    // with the server too.
    if (Top() == "LevelUpInfo") {
      EXPECT_EQ(readStats(), promised);
      EXPECT_EQ(Read("heroItem/force"), Text("training_force", captain->level, Grouped(counted["force"].Int())));
    }
    Tap("CloseBtn");
  }
}

TEST_F(TrainingTest, CultivationShowsWhatSavingWouldKeepAndStopsAtTheCaps) {
  Give(Item, 40, kTonic);
  const MainStats caps = CapsOf(*Pupil());
  // All stats stand at their caps except the first, which is one short. Ten cultivations can then
  // add no more than 1 in all, and the screen has to say "+1" whatever was rolled.
  for (size_t i = 0; i < caps.size(); ++i) Set(fmt::format("{}_upgrade", kMainStats[i]).c_str(), caps[i] - (i == 0));
  Open("UpdateCharacter", Pupil());
  Tap("advanceCheck");
  Tap("up10TimeBtn");
  EXPECT_EQ(Read("hp/change"), "+1");
  Tap("confirmBtn");
  ASSERT_EQ(CultivatedOf(*Pupil()), caps);
  Tap("up10TimeBtn");
  EXPECT_EQ(Notice(), Text("training_caps_reached"));
  // The one request is the earlier one. With all caps reached the client refuses without asking
  // the server.
  EXPECT_EQ(TimesCarriedOut("area.pageCharacterHandler.UpgradeCharacter"), 1);
}

TEST_F(TrainingTest, RaisedFoodComesLastAndIsWarnedOf) {
  player->Give(Hero, 1, kAxeman);
  // The row is changed on the server directly, so the client learns of it only through Reload.
  RowWith(player->user["collection_character"], "char_id", kAxeman).Set("level", 60).Set("star", 6);
  Give(EXP, 10);
  Reload();
  Open("UpLevelCharacter", Pupil());
  // The plain card comes first and gives no warning. The raised hero is behind it as Btn1.
  Tap("Btn0");
  EXPECT_FALSE(IsShown("warningLb"));
  Tap("Btn1");
  EXPECT_TRUE(Read("warningLb").ends_with("cấp 60, 6 sao!"));
}

TEST_F(TrainingTest, APlainHeroIsNoFoodForItself) {
  Give(Hero, 1, kAxeman);
  // The axeman would be food for others, but here he is the one who eats, so the list is empty.
  Open("UpLevelCharacter", BaseUser::Instance().characterUnUse.GetItemWithId<BaseCharacter>(kAxeman));
  EXPECT_FALSE(IsShown("Btn0"));
  // The screen is still open and has to add the new card by itself.
  Give(EXP, 10);
  EXPECT_TRUE(IsShown("Btn0"));
}

TEST_F(TrainingTest, RiceIsDearerBeyondLevel35) {
  SetLevel(50);
  Give(Food, 30'000);
  // 100 experience cost 10 rice a point at level 35 and 15 a point at level 36.
  for (const auto& [level, rice] : {std::pair(35, 1000), {36, 1500}}) {
    Set("level", level);
    Give(EXP, 100);
    // Read in each round, because the round before has spent some.
    const int owned = Owned(Food);
    Open("UpLevelCharacter", Pupil());
    Tap("Btn0");
    EXPECT_EQ(Read("riceLabel"), fmt::format("{}/{}", Grouped(rice), Grouped(owned)));
    Tap("UpLevelBtn");
    EXPECT_EQ(Owned(Food), owned - rice);
    Screens().CloseAllPopUp();
  }
}

TEST_F(TrainingTest, AHeroWhoHasLeftGivesWayToTheFirstOfTheCrew) {
  Open("UpStar", Pupil());
  // The hero leaves while its screen is open, so the screen has to notice and start again with the
  // first one.
  player->TakeOne(Hero, record["uchar_id"].Int());
  Reload();
  EXPECT_EQ(Read("stand/charName"), BaseUser::Instance().myteam.items[0]->name);
}

TEST_F(TrainingTest, FailuresBringLuckUntilTheSkillRises) {
  Set("level_skill", 4);
  Give(Item, 500, kSecondBook);
  // The service is called without a screen and with an empty callback. From skill level 4 on it
  // asks for six stars, which the pupil does not have yet.
  TrainingService::Instance().UpSkill(Pupil(), {});
  Run(0.5);
  EXPECT_EQ(Notice(), Text("msg_tv_chua_dat_6sao"));

  Set("star", 6);
  Set("percent_uplevel_skill", -76);  // the first try has no chance
  Open("UpSkillCharacter", Pupil());
  Tap("upLevelBtn");
  EXPECT_EQ(Read("alertLb"), Text("ui_try_failed"));
  // A failure adds 5 to the luck, -76 + 5 = -71.
  EXPECT_EQ(Pupil()->percentUplevelSkill, -71);
  // Each further failure adds 5 as well, so twenty of them would lift the luck from -71 to 29.
  for (int tries = 0; tries < 20 && Pupil()->levelSkill == 4; ++tries) Tap("upLevelBtn");
  EXPECT_EQ(Read("alertLb"), Text("ui_try_done"));
  // Success sets the luck back to 0, and the chance shown is that of the next level.
  EXPECT_EQ(Read("tileLabel"), "Tỷ lệ thành công: 68% (may mắn +0%)");
  ExpectAgreement();
}

TEST_F(TrainingTest, AtTheTopNothingIsAskedFor) {
  // Each value is put at its highest, so that all three screens have no next step to offer.
  for (const auto& [key, top] : {std::pair("star", Pupil()->maxStar), {"level_upgrade", 99}, {"level_skill", 10}})
    Set(key, top);
  Open("UpStar", Pupil());
  Tap("UpStarBtn");
  EXPECT_EQ(Notice(), Text("msg_tv_da_dat_so_sao_cao_nhat"));
  Open("UpgradeLevelCharacter", Pupil());
  Tap("upgradeLevelBtn");
  EXPECT_EQ(Notice(), Text("ui_thuyen_vien_dat_gioi_han_dot_pha"));
  Open("UpSkillCharacter", Pupil());
  // This screen hides its button at the top, while the other two answer the tap with a notice.
  EXPECT_FALSE(IsShown("upLevelBtn"));
}

TEST_F(TrainingTest, TheChooserRefusesCardsAndSellsRoom) {
  Give(EXP, 70);
  Open("UpStar", Pupil());
  Tap("ExpandBtn");
  // This cell holds the experience card, which is not a hero that can be raised.
  Tap("listRowWrap/Btn1_2");
  EXPECT_EQ(Notice(), Text("exp_info_character_scene", "Thẻ Kinh Nghiệm", 70));
  const int room = BaseUser::Instance().max_bag_characters;
  Tap("listRowWrap/7/button");
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), Text("add_slot_success"));
  // Five heroes of the first crew, the pupil and the card make seven, and the purchase adds ten
  // places.
  EXPECT_EQ(Read("bagCount"), fmt::format("7/{}", room + 10));

  Tap("listRowWrap/Btn0_1");
  EXPECT_FALSE(IsShown("listRowWrap"));
  const ItemPtr second = BaseUser::Instance().myteam.items[1];
  EXPECT_EQ(Read("stand/charName"), second->name);
  // Choosing a hero to train must not leave it marked, since the same flag marks food.
  EXPECT_FALSE(second->isSelected);
}

TEST_F(TrainingTest, TheServerTakesNoFighterAndNoCardTwiceAsFood) {
  player->Give(EXP, 100);
  // The row with this id is the experience card that was just given.
  const JsonNode card = RowWith(player->user["collection_character"], "char_id", 102)["uchar_id"];
  // A good card is paired in turn with itself, with a fighter and with the hero who is to eat. The
  // server has to refuse the whole meal each time.
  for (const JsonNode& second : {card, player->user["collection_team"][0]["uchar_id"], record["uchar_id"]}) {
    const JsonNode body = {{"uchar_id", record["uchar_id"]},
                           {"arr_uchar_id", JsonNode::NewList().Add(card).Add(second)}};
    EXPECT_EQ(
        practice->server.Handle(*player, "area.pageUpLevelCharacterHandler.pageUpLevelChar", body)["up_level"].Int(),
        4);
  }
  // The pupil is still at its first level, so none of the three meals was counted.
  EXPECT_EQ(record["level"].Int(), 1);
}

}  // namespace
