/*
 * Plays the beast screens by tapping their widgets against a practice server, then checks what is
 * drawn and what that server holds for the player. Most setup is written straight into the
 * server's records before a screen opens, so that loading the screen finds it. ExpectRecordsAgree
 * then shows whether the client's copy has kept up with those records. Console tricks refuse a
 * named request or lose its answer, to try the paths where the two could drift apart.
 */
#include "core/DisplayTables.h"
#include "engine/text/TextTable.h"
#include "features/beasts/BeastRules.h"
#include "model/player/BaseUser.h"
#include "model/player/ThanThuManager.h"
#include "model/tables/BaseConfig.h"
#include "practice/LocalPractice.h"
#include "tests/ScreenTest.h"

namespace {

using enum GiftItemType;

// The first two are kinds of beast, the rest are item ids.
constexpr int kTurtle = 1, kDragon = 4, kAnchovy = 70, kSquid = 71, kLobster = 72, kStarfish = 14, kFitting = 17;

class BeastsTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Enter();
  }
  // The beast is given before the screen opens, so that loading finds it. `tab` may be any widget
  // of the screen, also a button such as BackBtn.
  void OpenWithStarter(std::string_view tab) {
    player->Give(GodPet, 1, kStarterBeast);
    Open("ThanThuScene");
    Tap(tab);
  }
  // Puts the alert away, if it is that one.
  bool Alerts(const std::string& text) {
    // A leading "=" looks for the shown text instead of a widget's name.
    if (!IsShown("=" + text)) return false;
    Tap("CloseBtn");
    return true;
  }
  // Parses the server's lists into the client's record types and compares whole records. The "::"
  // is needed because the using enum above makes the bare names mean GiftItemType values.
  void ExpectRecordsAgree() {
    const ThanThuManager& beasts = ThanThuManager::Instance();
    EXPECT_TRUE(beasts.collection_user_godpet == ParseList<::GodPet>(player->Beasts(GodPet)));
    EXPECT_TRUE(beasts.collection_user_godpet_pieces == ParseList<::GodPetPiece>(player->Beasts(GodPetPiece)));
    EXPECT_TRUE(beasts.collection_user_godpet_equipment == ParseList<::GodPetEquip>(player->Beasts(GodPetEquip)));
  }
};

TEST_F(BeastsTest, TheStarterIsComposedFromEnoughPiecesAndCountsTowardTheForce) {
  // One piece short of the 10 that are needed, so composing must stay disabled.
  player->Give(GodPetPiece, 9, kStarterBeast);
  player->Recount();
  // Taken before there is a beast; at the end the team must have gained exactly the new beast's
  // force.
  const int force = player->user["team_force"].Int();
  Open("ThanThuScene");
  EXPECT_EQ(Read("lbManhThanThu"), "9/10");
  EXPECT_FALSE(IsEnabled("ghepBtn"));
  EXPECT_FALSE(IsEnabled("changeNameBtn"));
  Tap("Tab2");
  EXPECT_FALSE(IsShown("upStarBtn"));
  Tap("phuTheBtn");
  EXPECT_TRUE(Alerts(Text("msg_tinh_nang_dang_hoan_thien")));
  Tap("BackBtn");

  // 9 and 3 make 12, which is enough for the 10.
  player->Give(GodPetPiece, 3, kStarterBeast);
  Open("ThanThuScene");
  Tap("ghepBtn");
  Tap("Moment");
  EXPECT_FALSE(IsShown("ghepBtn"));
  EXPECT_TRUE(IsShown("changeBtn"));
  ExpectRecordsAgree();
  Tap("changeNameBtn");  // covered, not closed
  EXPECT_EQ(BaseUser::Instance().teamForce, force + player->ActiveBeast()["force"].Int());
}

TEST_F(BeastsTest, ABeastWhoseAnswerWasLostIsThereAllTheSame) {
  player->Give(GodPetPiece, 10, kStarterBeast);
  Open("ThanThuScene");
  // The server composes the beast and only the answer is lost. The long run leaves time for the
  // client's records to catch up without another tap.
  Console("trick drop area.pageGodPetHandler.composeGodPet");
  Tap("ghepBtn");
  Run(30);
  EXPECT_EQ(player->Beasts(GodPet).Size(), 1u);
  ExpectRecordsAgree();
}

TEST_F(BeastsTest, ReadingAnewAfterABrokenLineDisturbsNoOtherScreen) {
  // Opens the screen and leaves it at once, so the beast records have been read before the line
  // breaks.
  OpenWithStarter("BackBtn");
  Open("InventoryScene");
  // This refusal is meant for the reading that follows the cut. Were it still waiting at the end,
  // the last Open would run into it and the screen would close.
  Console("trick refuse area.pageGodPetHandler.getGodPet");
  Console("trick cut area.pageBagHandler.getPageBagInfo");
  BaseUser::Instance().UpdateBag();
  Run(20);
  EXPECT_EQ(Top(), "InventoryScene");
  Open("ThanThuScene");
  EXPECT_EQ(Top(), "ThanThuScene") << "the refusal went to the reading in the background";
}

TEST_F(BeastsTest, WithoutItsRecordsTheScreenSaysSoAndCloses) {
  Console("trick refuse area.pageGodPetHandler.getGodPet");
  Open("ThanThuScene");
  EXPECT_TRUE(Alerts(Text("msg_ko_the_lay_thong_tin")));
  EXPECT_NE(Top(), "ThanThuScene");
}

TEST_F(BeastsTest, TheListComposesAndChoosesAlsoWhenNoBeastIsActive) {
  player->Give(GodPet, 1, kStarterBeast);
  // The beast is owned but not in use, so the list has to work without an active one.
  player->ActiveBeast().Set("used", 0);
  player->Give(GodPetPiece, 12, kDragon);
  player->Give(GodPetPiece, 10, kTurtle);
  Open("ThanThuScene");
  Tap("chooseBeastBtn");
  // 12 of 30 pieces leave the dragon out of reach, while the turtle's 10 are enough.
  EXPECT_EQ(Read("infoGrid/1/lbManhThanThu"), "12/30");
  EXPECT_FALSE(IsEnabled("infoGrid/1/ghepBtn"));
  Drag("infoGrid", 0, 200);
  Tap("infoGrid/2/ghepBtn");
  Tap("Moment");
  // Once composed, the turtle has moved up from cell 2 to cell 1, before the dragon that is still
  // in pieces.
  Tap("infoGrid/1/changeBtn");
  EXPECT_TRUE(Alerts(Text("msg_doi_than_thu_thanh_cong")));
  EXPECT_FALSE(IsShown("infoGrid/1/changeBtn"));
  Tap("CloseBtn");
  EXPECT_EQ(Read("lbName"), "Rùa Lửa");
}

TEST_F(BeastsTest, StarsUnlockSkillsAndTheChosenOneGoesIntoBattle) {
  practice->server.Handle(*player, "area.userHandler.selectionUserCharacter");
  player->Give(GodPet, 1, kStarterBeast);
  // Three stars open the skills at 0 and 1; the one at 2 opens at five.
  player->ActiveBeast().Set("star", 3);
  Open("ThanThuScene");
  EXPECT_EQ(Read("skillGrid/2/unLockLb"), "5 sao mở");
  EXPECT_FALSE(IsShown("skillGrid/2/chooseBtn"));
  Tap("skillGrid/1/chooseBtn");
  EXPECT_TRUE(IsShown("skillGrid/1/useLb"));
  EXPECT_TRUE(IsShown("skillGrid/0/chooseBtn"));
  // The beast comes last among the fighters, and skills are counted from 0.
  EXPECT_EQ(player->Fighters().Items().back()["skill_name"].Text(), "Tiếng Gọi Bão");
  EXPECT_EQ(player->Fighters().Items().back()["skill_index"].Int(), 1);
}

TEST_F(BeastsTest, ANameHasThreeToTwentyLetters) {
  OpenWithStarter("changeNameBtn");
  // Names are judged without their outer blanks: the first is then empty, the second has 2 letters
  // and the third has 21.
  for (const auto& [name, notice] : {std::pair("   ", "setting_msg_not_entered_team_name"),
                                     {" Âu ", "msg_ten_than_thu_it_nhat_3_ki_tu"},
                                     {"Hải Âu Của Bão Tố Lớn", "only_max_20_characters"}}) {
    Type("inputTeamName", name);
    Tap("acceptBtn");
    EXPECT_EQ(Notice(), Text(notice));
  }
  // Without the outer blanks this is exactly 20 long, with the three signs of "[b]" counted, and
  // those must be shown as typed.
  Type("inputTeamName", " Hải Âu [b]Của Bão Tố ");
  Tap("acceptBtn");
  EXPECT_TRUE(Alerts(Text("msg_doi_ten_than_thu_thanh_cong")));
  Tap("BackBtn");
  EXPECT_EQ(Read("lbName"), "Hải Âu [b]Của Bão Tố");

  Tap("changeNameBtn");
  Type("inputTeamName", "Sấm Con");
  // The server takes the name, but `done` does not run. The stand gets the name from the records,
  // and the field, which only ShowRenamed would empty, keeps its text.
  Console("trick drop area.pageGodPetHandler.selectGodPetName");
  Tap("acceptBtn");
  Run(5);
  EXPECT_EQ(Read("lbName"), "Sấm Con") << "although the answer was lost";
  EXPECT_EQ(Read("inputTeamName"), "Sấm Con") << "what was typed stays";
}

TEST_F(BeastsTest, PlatesShareAStackAndPreviewWhatFeedingBrings) {
  Give(Item, 12, kAnchovy);
  OpenWithStarter("Tab1");
  Tap("feedBtn");
  EXPECT_TRUE(Alerts(Text("msg_chua_chon_nguyen_lieu")));
  Tap("plate0/addBtn");
  Tap("=Cá Cơm Khô");
  // Ten of the 12 go on plate 0, so the quick button finds 2 for plate 1 and nothing is left for
  // plate 2.
  Tap("tenBtn");
  Tap("acceptBtn");
  EXPECT_EQ(Read("levelLabel"), "Cấp 2");
  Tap("quickBtn");
  EXPECT_EQ(Read("plate1/numberLabel"), "x2");
  Tap("plate2/addBtn");
  EXPECT_TRUE(Alerts(Text("msg_ko_co_vat_lieu_phu_hop")));
  Tap("plate1/closeBtn");
  Tap("quickBtn");
  EXPECT_EQ(Read("levelLabel"), "Cấp 3");
  // Read before feeding, because the preview goes away with the meal.
  const std::string promised = Read("growth/HP/after");

  // A refused meal stays on its plates, so the second tap can send it again.
  Console("trick refuse area.pageGodPetHandler.upLevelGodPet");
  Tap("feedBtn");
  EXPECT_TRUE(Alerts("Lỗi: 500"));
  Tap("feedBtn");
  Run(2);
  Tap("Moment");
  Run(3);
  EXPECT_EQ(Read("lbLevel"), "Cấp 3");
  EXPECT_TRUE(IsShown("=240/480"));
  EXPECT_EQ(Read("stats/HP/before"), promised);
  EXPECT_FALSE(IsShown("plate0/itemWidget"));
  EXPECT_EQ(player->Count(Item, kAnchovy), 0);
  ExpectRecordsAgree();
}

TEST_F(BeastsTest, FoodBeyondTheHighestLevelIsAskedAboutAndThenRefused) {
  Give(Item, 1200, kLobster);
  OpenWithStarter("Tab1");
  Tap("quickBtn");
  Tap("feedBtn");
  EXPECT_EQ(Top(), "ConfirmPopupScene");
  Tap("acceptBtn");
  Run(6);
  EXPECT_EQ(Read("lbLevel"), "Cấp 40");
  // With food in the bag again, the notices below can only come from the highest level, not from a
  // lack of food.
  Give(Item, 1, kLobster);
  EXPECT_FALSE(IsShown("plate0")) << "no more food is asked for";
  Tap("quickBtn");
  EXPECT_EQ(Notice(), Text("msg_than_thu_da_dat_cap_toi_da"));
  Tap("feedBtn");
  EXPECT_TRUE(Alerts(Text("msg_than_thu_da_dat_cap_toi_da")));
}

TEST_F(BeastsTest, TheNextStarIsWorkedOutTermByTerm) {
  const JsonNode rules = JsonNode::Parse(R"({
    "collection_godpet": [{"godpet_id": 5, "attribute": {"attack": 100, "defense": 100, "hp": 400}}],
    "collection_godpet_upgrade_star": {"2": {}},
    "collection_godpet_up_star_equation": [{"star": 2, "base": [
      {"attribute": "attack", "operator": "multiple", "number1": 1.5, "number2": 2},
      {"attribute": "defense", "operator": "plus", "number1": 1.5, "number2": 2},
      {"attribute": "hp", "operator": "multiple", "number1": 2, "number2": 0},
      {"attribute": "hp", "operator": "plus", "number1": 50, "number2": 0}]}]})");
  BaseConfig::Instance().configThanThu.ParseData(rules);
  const GodPetAttribute next = NextStar({.godpet_id = 5, .level = 11, .star = 1})->attribute;
  // 100 × 1.5 is 150, and 2 for each of the 10 levels above the first makes 170.
  EXPECT_EQ(next[ItemValue::Attack], 170);
  // 100 + 1.5 + 20 is 121.5, of which the whole part remains.
  EXPECT_EQ(next[ItemValue::Defense], 121);
  // Both hp terms count, in the order of the table: 400 × 2 is 800, and 50 more is 850. The other
  // order would give 900.
  EXPECT_EQ(next[ItemValue::Hp], 850);
}

TEST_F(BeastsTest, EachStarBringsWhatWasPreviewed) {
  // A worn piece of equipment takes part, so the preview must hold with it too.
  player->Give(GodPetEquip, 1, 2);
  JsonNode(player->Beasts(GodPetEquip)[0]).Set("used", 1);
  player->Give(GodPetPiece, 100, kStarterBeast);
  player->Take(Item, 1, kStarfish);
  Reload();
  OpenWithStarter("Tab2");
  Tap("upStarBtn");
  EXPECT_TRUE(Alerts(Text("msg_khong_du_vat_phan_tang_sao")));
  Give(Item, 30, kStarfish);
  Give(Silver, 200'000);
  // The costs are met now, so the request goes out and it is the server that refuses, because of
  // the level.
  Tap("upStarBtn");
  EXPECT_TRUE(Alerts(Text("msg_than_thu_khong_du_level")));

  // Changes the server's record alone, so the screen is closed and opened again to read it.
  player->ActiveBeast().Set("level", 30);
  Tap("BackBtn");
  Open("ThanThuScene");
  Tap("Tab2");
  const std::string attack = "stats/" + GetNamePromoteType("attack");
  for (int star = 2; star <= 5; ++star) {
    // Has to be read before the tap, since the redraw puts the promise for the following star in
    // its place.
    const std::string promised = Read(attack + "/after");
    Tap("upStarBtn");
    Tap("Moment");
    EXPECT_EQ(Read(attack + "/before"), promised) << star;
  }
  ExpectRecordsAgree();
  EXPECT_TRUE(IsShown("lbmsgMax"));
  Tap("upStarBtn");
  EXPECT_TRUE(Alerts(Text("msg_dat_du_gioi_han_sao")));
}

TEST_F(BeastsTest, EquipmentIsSoldWornRaisedAndTakenOff) {
  player->Give(GodPetEquip, 4, 2);
  JsonNode(player->Beasts(GodPetEquip)[3]).Set("type", 9).Set("used", 1);  // has no slot
  OpenWithStarter("Tab3");
  EXPECT_FALSE(IsShown("wearBtn"));
  EXPECT_TRUE(IsShown("slot2/notice"));
  Tap("slot2/slotBtn");
  // Three pieces are not worn. Two of them are sold, which leaves one to wear.
  Tap("wrapContent/2/slotBtn");
  for (int sold = 0; sold < 2; ++sold) {  // the choice moves on to an item that is still there
    Tap("sellBtn");
    EXPECT_EQ(Notice(), Text("sell_item_success", "2.000"));
  }
  Tap("wearBtn");
  EXPECT_FALSE(IsShown("slot2/notice"));
  // The 72 promised for the next star must be what the piece has once it is raised and taken off.
  EXPECT_EQ(Read("newAttribute"), GetNamePromoteType("attack") + " + 72");

  Tap("upStarButton");
  EXPECT_TRUE(Alerts(Text("msg_ko_du_nguyen_lieu_tang_sao")));
  Give(Item, 4, kFitting);
  Give(Item, 2, kSquid);
  Tap("upStarButton");
  ExpectRecordsAgree();
  Tap("takeOffBtn");
  EXPECT_EQ(Read("equipAttribute"), GetNamePromoteType("attack") + " + 72");
  ExpectRecordsAgree();
}

}  // namespace
