/*
 * Plays the hero screens against the practice server by taps and drags, then checks the labels,
 * the client's model and the server's records. `player` is the server's side and User() the
 * client's. What a test writes straight into `player` reaches the model when Reload reads the
 * player anew, and Recount comes before it where forces depend on the change. Most changes end in
 * ExpectServerAgrees, which shows that what the client worked out by itself is what the server
 * would have sent. Places count from 0 in the model and on the screens, and from 1 in the records.
 */
#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "dev/Inspect.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Window.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Grid.h"
#include "features/heroes/lists/PopupData.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Growth.h"
#include "model/heroes/HeroWorth.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/EquipmentHelper.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "practice/LocalPractice.h"
#include "practice/PracticeServer.h"
#include "tests/ScreenTest.h"

namespace {

// Of the first crew, by place; and two who make a bond with Phi Hoả.
constexpr int kHaiVan = 24, kThietTam = 29, kPhiHoa = 35, kKhoiDen = 5, kHoaMi = 27;
// The draw test also takes kPlainPirate as the lowest id of the plainest heroes.
constexpr int kPlainPirate = 86, kGreenSailor = 1;

// Each test starts with a crew of five in the battle team, Hải Vân in place 0 as captain.
class HeroesTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    EnterWithCrew();
    // Starting without pieces lets the tests compare exact counts.
    player->user.Set("collection_character_pieces", JsonNode::NewList());
    Reload();
  }

  static BaseUser& User() { return BaseUser::Instance(); }
  static std::shared_ptr<BaseCharacter> Hero(int id) { return User().characters.GetItemWithId<BaseCharacter>(id); }
  // The server's record of the same hero, matched by uCharID. A node refers to the data it was
  // taken from, so Set on it changes the record itself.
  JsonNode Record(int id) { return player->Find(GiftItemType::Hero, Hero(id)->uCharID); }

  // The first hero of the bench.
  void Put(const std::string& button) {
    // Tapping a place opens the choice of heroes, and Btn0_0 is its first cell.
    Tap(button);
    Tap("Btn0_0");
    Run();
  }
  void TakeOut(const std::string& slot) {
    Tap(slot);
    Tap("unslotBtn");
    Run();
  }
  void DragOnto(const std::string& from, const std::string& to) {
    // The way is measured on the screen as it stands, so a drag still ends on its target when the
    // layout moves.
    const Vec2 way = Hand::Find(to)->WorldPoint() - Hand::Find(from)->WorldPoint();
    Drag(from, way.x, way.y);
    Run();
  }

  // On the server: all equipment that a new player has, and a treasure.
  void Dress(int heroId) {
    JsonNode bag = player->user["user_bag"], used = player->user["user_bag_used"];
    std::set<int> taken;
    // Going backwards, Remove(i) shifts just the entries already visited, so none is skipped.
    for (size_t i = bag.Size(); i-- > 0;) {
      const int pos = player->tables.Find(GiftItemType::Equip, bag[i]["equip_id"].Int())["pos"].Int();
      // One item for each position: a second one for the same position stays in the bag, as does
      // anything whose position is 0.
      if (pos == 0 || !taken.insert(pos).second) continue;
      // Equipment is recorded by place and not by hero: for a hero in place 1 the group is 2. The
      // treasure below is recorded by the hero's uchar_id instead.
      used.Add(JsonNode(bag[i]).Set("ugroup_id", Hero(heroId)->teamPos + 1));
      bag.Remove(i);
    }
    JsonNode(player->user["collection_accessories"][0]).Set("uchar_id", Hero(heroId)->uCharID).Set("char_pos", 1);
    player->Recount();
    Reload();
  }

  // Who stands where, with what, as the model has it.
  static std::string Picture() {
    std::string text =
        fmt::format("force {}, captain {}, bag {}:", User().teamForce, User().captain_pos, User().bag.Count());
    // A copy is sorted, so the model's own order stays as it is and two pictures don't differ
    // merely in the order of their lists.
    for (const auto& hero : CollectionModel(User().characters).OrderCharacter()) {
      text += fmt::format(" {}@{} force {} treasures {};", hero->charID, hero->teamPos, hero->force,
                          AccessoryUtil::GetAccessoryByUCharId(hero->uCharID).size());
    }
    // One position is looked at for each battle place, enough to see where a set of equipment has
    // gone, since Dress puts on whole sets.
    for (int slot = 0; slot < 5; ++slot)
      text += EquipmentHelper::Instance().GetHeroEquip(slot, EquipPos::weapon) ? " armed" : " bare";
    return text;
  }
  void ExpectServerAgrees() {
    // The picture has to be taken before Reload, which replaces the state that is being checked.
    const std::string shown = Picture();
    Reload();
    EXPECT_EQ(shown, Picture());
  }
};

// Thiết Tâm wears the equipment in place 1. Hoả Mi takes the place and with it both equipment and
// treasure, and when she leaves, the place is bare.
TEST_F(HeroesTest, ANewcomerInheritsWhatThePlaceWoreAndLeavesItBehind) {
  Dress(kThietTam);
  Give(GiftItemType::Hero, 1, kHoaMi);
  Open("TeamScene");
  Put("HSlot1");
  EXPECT_EQ(Read("HSlot1/nameLb"), "Hoả Mi");
  EXPECT_EQ(Hero(kThietTam)->teamPos, -1);
  EXPECT_EQ(AccessoryUtil::GetAccessoryByUCharId(Hero(kHoaMi)->uCharID).size(), 1u);
  // The force on the screen was worked out by the client, the other by the server.
  EXPECT_EQ(Read("forceLb"), Grouped(player->user["team_force"].Int()));
  ExpectServerAgrees();

  TakeOut("HSlot1");
  EXPECT_TRUE(IsShown("HeroTeamSlotB1"));
  EXPECT_FALSE(EquipmentHelper::Instance().GetHeroEquip(1, EquipPos::weapon));
  ExpectServerAgrees();

  // The last place needs level 8. Once its hero has left, it shows as locked, though it was filled
  // before.
  TakeOut("HSlot4");
  EXPECT_EQ(Read("HSlot4/lockLb"), "Cấp 8 mở");
}

// The server carries out the change but its answer is lost. The client still has to arrive at the
// changed state, without doing or paying anything twice.
TEST_F(HeroesTest, ChangesOutliveALostAnswer) {
  SetLevel(15);
  Open("TeamScene");
  Console("trick drop area.pageTeamHandler.moveCharToCollection");
  TakeOut("HSlot1");
  // Leaves time for the client to get over the missing answer.
  Run(30);
  EXPECT_TRUE(IsShown("HeroTeamSlotB1"));
  ExpectServerAgrees();

  const int rice = User().rice;
  Console("trick drop area.pageTeamHandler.openSupportSlot");
  Tap("SHSlot0");
  Tap("acceptBtn");
  Run(30);
  EXPECT_TRUE(IsShown("SupportTeamSlotB0"));
  // Exactly one price of 2000 is gone; a repeated request that paid again would take 4000.
  EXPECT_EQ(User().rice, rice - 2000);
}

// The parameter is the kind of trouble that the practice server makes for one route at a time.
class TroubledCrewTest : public HeroesTest, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(Tricks, TroubledCrewTest, testing::Values("cut", "drop", "silent", "late", "twice", "refuse"));

TEST_P(TroubledCrewTest, EveryChangeEndsAsTheServerHasIt) {
  player->user.Set("team_name", "Ann");
  SetLevel(15);
  Dress(kThietTam);
  for (const int id : {kHoaMi, kKhoiDen}) Give(GiftItemType::Hero, 1, id);
  Open("TeamScene");
  // The changes run one after another on the same crew, so each starts from what the one before
  // has left. The second drags a hero onto the captain's place, which makes it a swap.
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"moveCharToTeam", [&] { Put("HSlot1"); }},
      {"moveCharToTeam", [&] { DragOnto("HSlot1", "HSlot0"); }},
      {"moveCharToCollection", [&] { TakeOut("HSlot4"); }},
      {"setCaptain", [&] { Tap("SelectCaptainWG"), Tap("HSlot2"); }},
  };
  for (const auto& [route, change] : changes) {
    // Names the route in a failure, since all changes share the same checks.
    SCOPED_TRACE(route);
    // Set anew for each change, so the trouble meets the route that is about to be used.
    Console(fmt::format("trick {} area.pageTeamHandler.{}", GetParam(), route));
    change();
    Run(60);
    // A refusal or a lost connection may leave a popup open, which would catch the taps of the
    // next change.
    Screens().CloseAllPopUp();
    Run();
    // Whether the change went through isn't asked, as that depends on the trick. What counts is
    // that both sides agree.
    ExpectServerAgrees();
  }
}

// The captain is held back by the place's index. After the command has passed to place 2, the same
// tap on place 0 takes the hero out.
TEST_F(HeroesTest, TheCaptainStaysUntilAnotherIsChosen) {
  Open("TeamScene");
  TakeOut("HSlot0");
  // A leading "=" finds a widget by its text instead of its name.
  EXPECT_TRUE(IsShown("=" + Text("captain_cannot_leave")));
  Tap("CloseBtn");
  Tap("SelectCaptainWG");
  Tap("HSlot2");
  Tap("CaptainWG");
  EXPECT_TRUE(IsShown("HSlot2/captainSprite"));
  EXPECT_FALSE(IsShown("HSlot0/captainSprite"));
  TakeOut("HSlot0");
  EXPECT_EQ(Hero(kHaiVan)->teamPos, -1);
  ExpectServerAgrees();
}

// A second Hải Vân waits on the bench while the first stands in place 0, so the server refuses to
// add the twin.
TEST_F(HeroesTest, ARefusedTwinChangesNothing) {
  Give(GiftItemType::Hero, 1, kHaiVan);
  Open("TeamScene");
  const std::string before = Picture();
  Put("HSlot1");
  EXPECT_TRUE(IsShown("=" + Text("add_character_not_success")));
  // The whole picture is compared, because Replace must not have run even in part.
  EXPECT_EQ(Picture(), before);
}

// In a swap within the team the equipment and the captaincy go along with the hero. That differs
// from a newcomer off the bench, who takes over what the place already wears.
TEST_F(HeroesTest, DraggedHeroesTakeEquipmentAndCommandAlong) {
  Dress(kHaiVan);
  Open("TeamScene");
  DragOnto("HSlot0", "HSlot2");
  EXPECT_EQ(Read("HSlot0/nameLb"), "Phi Hoả");
  EXPECT_TRUE(IsShown("HSlot2/captainSprite"));
  EXPECT_TRUE(EquipmentHelper::Instance().GetHeroEquip(2, EquipPos::weapon));

  const std::string before = Picture();
  // Neither a locked place nor a label takes a hero, so both drags must end where they began.
  DragOnto("HSlot1", "SHSlot0");  // locked
  DragOnto("HSlot1", "forceLb");
  // Another window takes over while the hero hangs over the next place.
  Touch::Handle({.kind = InputEvent::Kind::TouchDown, .point = Hand::Find("HSlot1")->WorldPoint()});
  Touch::Handle({.kind = InputEvent::Kind::TouchMove, .point = Hand::Find("HSlot2")->WorldPoint()});
  // Losing the window ends the drag without a drop, although the finger is over a place that would
  // accept it.
  Touch::Handle({.kind = InputEvent::Kind::Away});
  Run();
  EXPECT_EQ(Picture(), before);
}

TEST_F(HeroesTest, SupportersAreBoughtPlacesInOrderAndCompleteBonds) {
  SetLevel(26);
  // Brings the food to exactly 7000, the price of the first two places together, so the third
  // can't be paid.
  Give(GiftItemType::Food, 7000 - User().rice);
  Give(GiftItemType::Hero, 1, kKhoiDen);
  Give(GiftItemType::Hero, 1, kHoaMi);
  Open("TeamScene");
  // At this level the fourth place can't be bought yet, and the tap opens nothing.
  Tap("SHSlot3");
  EXPECT_EQ(Top(), "TeamScene");
  // The second place can't be opened before the first.
  Tap("SHSlot1");
  EXPECT_TRUE(IsShown("=" + Text("you_need_open_slot")));
  Tap("CloseBtn");
  for (const char* slot : {"SHSlot0", "SHSlot1", "SHSlot2"}) {
    Tap(slot);
    Tap("acceptBtn");
  }
  // The third purchase is turned down: two places are open and the food is at 0, not below.
  EXPECT_EQ(Notice(), Text("not_enough_ham_open_slot"));
  EXPECT_EQ(User().support_slot_open, 2);
  EXPECT_EQ(User().rice, 0);

  const int force = User().teamForce;
  Tap("DuyenBtn");
  // Hoả Mi comes first from the bench. The bond of the hero in place 2 then still lacks Khói Đen,
  // who follows into the next place.
  Put("SupportTeamSlotB0");
  EXPECT_EQ(Read("HSlot2/bonds/1/missing"), "Thiếu: Khói Đen");
  Put("SupportTeamSlotB1");
  EXPECT_FALSE(IsShown("HSlot2/bonds/1/missing"));
  // Supporters don't fight themselves, so the gain in force shows that the completed bond counts.
  EXPECT_GT(User().teamForce, force);
  ExpectServerAgrees();

  // Dropping a supporter on a filled battle place changes the two over: Lôi Chấn, who stood there,
  // becomes the supporter.
  DragOnto("SHSlot0", "HSlot4");
  EXPECT_EQ(Read("HSlot4/nameLb"), "Hoả Mi");
  EXPECT_EQ(Read("SHSlot0/nameLb"), "Lôi Chấn");
}

// Half of 105 is 52.5 and has to show as 52, the even neighbour, where rounding halves up would
// give 53. One level earlier the same supporter lends nothing.
TEST_F(HeroesTest, SupportersLendFromTheLastPlacesLevelOnAndHalvesGoToEven) {
  JsonNode(player->user["collection_support"])
      .Add(player->Make(GiftItemType::Hero, kHoaMi).Set("team_pos", 1).Set("star", 5).Set("hp_upgrade", 105));
  for (const auto& [level, lent] : {std::pair{49, "0"}, {50, "52"}}) {
    SetLevel(level);
    Open("TeamScene");
    EXPECT_EQ(Read("hpLb"), lent);
    // Goes back, so that the next round opens the scene anew with the new level.
    Tap("BackBtnTuto");
  }
}

// Covers the page of a hero in the team and then of one on the bench, with the ways that are
// closed to each.
TEST_F(HeroesTest, ThePageShowsWhatGearAddsAndGuardsItsWays) {
  Dress(kHaiVan);
  Record(kHaiVan).Set("level", 5);
  player->Recount();
  Reload();
  Give(GiftItemType::Hero, 1, kHoaMi);
  // Taken before the page opens. Working out what the equipment adds must not change the team's
  // own force.
  const int teamForce = User().teamForce;
  Open("CharacterDetail");
  EXPECT_EQ(Read("titleLb"), "Hải Vân");
  EXPECT_TRUE(Read("Att_AttackSpeed/more").starts_with("("));
  EXPECT_EQ(User().teamForce, teamForce);
  Tap("accessPieceGrid/1");
  EXPECT_EQ(Notice(), Text("msg_chua_du_sao_mo_o"));
  Tap("UpgradeBtn");
  EXPECT_FALSE(IsEnabled("BoiDuongBtn"));
  EXPECT_FALSE(IsEnabled("KhamBtn"));
  Tap("ThangCapBtn");
  EXPECT_EQ(Notice(), Text("ui_msg_thang_cap_thuyen_vien"));
  Tap("BackBtn");

  // Hoả Mi is on the bench. At level 40 the first way is open to her, while the other still asks
  // for a hero in the team.
  SetLevel(40);
  Open("CharacterDetail", Hero(kHoaMi));
  EXPECT_FALSE(IsShown("LinhBtn"));
  Tap("UpgradeBtn");
  EXPECT_TRUE(IsEnabled("BoiDuongBtn"));
  Tap("KhamBtn");
  EXPECT_EQ(Notice(), Text("msg_tv_chua_ra_tran"));
}

TEST_F(HeroesTest, TheSheetScrollsDownToTheBonds) {
  Open("CharacterDetail");
  const float before = Hand::Find("RelationshipItem")->WorldPoint().y;
  Drag("summary", 0, 150);
  // Asks for 100 of the 150 dragged, so the test doesn't depend on the exact distance that the
  // list follows.
  EXPECT_GT(Hand::Find("RelationshipItem")->WorldPoint().y, before + 100);
}

TEST_F(HeroesTest, ThePageFollowsTheChooserAndBadgesWhatCanBePaid) {
  SetLevel(10);
  Give(GiftItemType::Hero, 1, kHoaMi);
  Open("CharacterDetail");
  // The crew of five has indices 0 to 4 in the chooser, so the new hero is at 5.
  Tap("listCharWrap/5");
  EXPECT_EQ(Read("titleLb"), "Hoả Mi");
  EXPECT_FALSE(IsShown("UpgradeBtn/dot"));
  // Experience can now be paid for, so the dot appears on the open page without opening it again.
  // The star's dot stays off, as there are no pieces.
  Give(GiftItemType::EXP, 100);
  Run();
  EXPECT_TRUE(IsShown("UpgradeBtn/dot"));
  Tap("UpgradeBtn");
  EXPECT_TRUE(IsShown("ThangCapBtn/dot"));
  EXPECT_FALSE(IsShown("UpStarBtn/dot"));
}

TEST_F(HeroesTest, HomeAndTheNextBattleAgreeWithTheNewTeam) {
  Give(GiftItemType::Hero, 1, kHoaMi);
  // Home is opened first and stays beneath, so it has to take up the new force when the player
  // returns to it.
  Start("Home");
  Open("TeamScene");
  Put("HSlot0");
  // Hoả Mi goes on from place 0 to place 3, which the server calls team_pos 4.
  DragOnto("HSlot0", "HSlot3");
  const std::string force = Read("forceLb");
  Tap("BackBtnTuto");
  Run(3);
  EXPECT_EQ(Read("teamForce"), force);

  const JsonNode fighters = player->Fighters();
  int sum = 0;
  for (const JsonNode& fighter : fighters.Items()) sum += fighter["force"].Int();
  // The force on the screen must equal the sum over the fighters whom the server would send into
  // battle.
  EXPECT_EQ(Grouped(sum), force);
  EXPECT_EQ(RowWith(fighters, "team_pos", 4)["char_id"].Int(), kHoaMi);
}

TEST_F(HeroesTest, AmuletsOfOneKindAreCountedTogether) {
  Dress(kHaiVan);
  Open("CharacterDetail");
  // Tried first at too low a level, where a notice answers, and then at level 40, where a popup
  // opens.
  Tap("LinhBtn");
  EXPECT_TRUE(Notice().starts_with("Phụ linh mở ở cấp"));
  SetLevel(40);
  Tap("LinhBtn");
  EXPECT_EQ(Top(), "ConfirmPopupScene");
  Tap("cancelBtn");

  JsonNode used = player->user["user_bag_used"];
  const auto set = [&](int amulet, std::vector<int> items) {
    // Turns indices into the ids of the items that Dress has put on, since an amulet names its
    // pieces by uequip_id.
    for (int& item : items) item = used[item]["uequip_id"].Int();
    used.Add(
        {{"amulets_id", amulet}, {"uamulets_id", 900 + amulet}, {"collection_uequip_id", JsonNode::ListOf(items)}});
  };
  set(1, {0, 1, 2});
  set(2, {3, 4});
  Reload();
  Run();
  Tap("LinhBtn");
  std::set<std::string> counts = {Read("amuletNum")};
  Tap("amuletGrid/1");
  counts.insert(Read("amuletNum"));
  // Amulet 1 has three pieces and amulet 2 has two. Collecting both texts in a set leaves open
  // which of them the page lists first.
  EXPECT_EQ(counts, (std::set<std::string>{"(2/5)", "(3/5)"}));
}

TEST_F(HeroesTest, TheCatalogueOpensOnlyWhatThePlayerHas) {
  Open("ThuyenVienScene");
  size_t heroes = 0;  // and the card of experience, which the catalogue leaves out
  for (const auto& quality : DataManager::Instance().GetAllCharacters()) heroes += quality.size();
  // The crew's five heroes are the ones the player has.
  EXPECT_EQ(Read("share"), fmt::format("Đã có 5/{}", heroes - 1));
  Tap("list/3");  // a heading
  // A hero whom the player lacks: the tap must leave the catalogue on top.
  Tap("list/4/Btn4");
  EXPECT_EQ(Top(), "ThuyenVienScene");
  Tap("list/1/Btn3");
  EXPECT_EQ(Top(), "CharacterDetail");
  // The catalogue opens the page in its simple form, for looking and not for raising the hero.
  EXPECT_TRUE(IsShown("SimpleScene"));
  EXPECT_FALSE(IsShown("UpgradeBtn"));
  Tap("BackBtn");
  Tap("tabs/1");
  Tap("list/1/Btn0");
  EXPECT_EQ(Top(), "AccessoryDetailPopup");
}

TEST_F(HeroesTest, PickedHeroesAreSoldForWhatWasShown) {
  Give(GiftItemType::Hero, 1, kHoaMi);
  Give(GiftItemType::Hero, 1, kGreenSailor);
  Give(GiftItemType::Hero, 1, kPlainPirate);
  // More stars make a hero worth more, so the total depends on the record and not just on the
  // template.
  Record(kHoaMi).Set("star", 3);
  Reload();
  Give(GiftItemType::EXP, 100);
  const int rice = User().rice;
  Open("CharacterWrap");
  Tap("sellButton");
  Tap("sellBtn");
  EXPECT_EQ(Notice(), Text("need_select_character"));
  // Btn0_1 is tapped twice, so it is picked and dropped again. One of the cells holds the card of
  // experience, which answers with a notice instead of being picked.
  for (const char* cell : {"Btn0_1", "Btn0_0", "Btn0_2", "Btn0_1", "Btn0_3"}) Tap(cell);
  EXPECT_EQ(Notice(), Text("exp_info_sell_scene", Hero(kExpCardId)->name));
  EXPECT_EQ(Hero(kPlainPirate)->heroNumber, 2);
  // The point groups thousands: "3.050" is 3050, the sum that the sale must then bring.
  EXPECT_EQ(Read("riceReceived"), "3.050");
  Tap("sellBtn");
  EXPECT_EQ(Notice(), Text("sell_character_success", "3.050"));
  EXPECT_EQ(User().rice, rice + 3050);
  EXPECT_EQ(User().characterUnUse.Count(), 2);
  ExpectServerAgrees();
}

// A picked hero stays picked while still in the crew. If the hero is gone after the next reading,
// the pick goes too, and a sale finds nobody.
TEST_F(HeroesTest, NobodyIsPickedUnseenAfterTheCrewIsReadAnew) {
  Give(GiftItemType::Hero, 1, kHoaMi);
  Open("CharacterWrap");
  Tap("sellButton");
  Tap("Btn0_0");
  Reload();
  Run();
  EXPECT_TRUE(Hero(kHoaMi)->isSelected);
  // Taken on the server alone, as if it had happened elsewhere; the client learns of it at the
  // next Reload.
  player->TakeOne(GiftItemType::Hero, Hero(kHoaMi)->uCharID);
  Reload();
  Run();
  Tap("sellBtn");
  EXPECT_EQ(Notice(), Text("need_select_character"));
}

TEST_F(HeroesTest, ThePlusBuysRoomAndOffersGoldWhenItIsShort) {
  Give(GiftItemType::Gold, 1000);
  Open("Characters");
  Tap("characterWrapList/5");
  Tap("acceptBtn");
  EXPECT_EQ(Notice(), Text("add_slot_success"));
  // Five heroes, with room for 60 after the purchase.
  EXPECT_EQ(Read("titleLb"), Text("team_title_name", 5, 60));

  // Without gold the same tap leads to a question, and the room stays at 60.
  player->user.Set("coin", 0);
  Reload();
  Tap("characterWrapList/5");
  Tap("acceptBtn");
  EXPECT_EQ(Top(), "ConfirmPopupScene");
  EXPECT_EQ(User().max_bag_characters, 60);
}

TEST_F(HeroesTest, EveryHeroFitsThePageAndAPlace) {
  SetLevel(40);
  const auto expectTidy = [&](const std::string& who) {
    // Untidy lists what doesn't fit the screen, so a failure prints the complaints and the hero's
    // name.
    EXPECT_EQ(Untidy(*Screens().GetRoot(Top())), std::vector<std::string>()) << who;
  };
  for (const auto& quality : DataManager::Instance().GetAllCharacters()) {
    for (const BaseCharacter* hero : quality) {
      // The page gets a clone, as the templates are shared by the whole game and must stay
      // unchanged.
      Open("CharacterDetail", hero->Clone());
      expectTidy(hero->name);
      Tap("BackBtn");
      // Writes the hero straight into place 1 of the record, so that no rule about adding heroes
      // gets in the way.
      JsonNode(player->user["collection_team"][1]).Set("char_id", hero->charID);
      Reload();
      Open("TeamScene");
      Tap("DuyenBtn");
      expectTidy(hero->name);
      const auto& lines = *Hand::Find("HSlot1/bonds")->Get<TableView>();
      // The table of bonds could scroll, so an overflow wouldn't count as untidy by itself. Its
      // content has to fit its height.
      EXPECT_LE(lines.Height(), lines.size.y) << hero->name;
      Tap("BackBtnTuto");
    }
  }
}

TEST_F(HeroesTest, TheGreatestNumbersFit) {
  SetLevel(100);
  JsonNode supporters = player->user["collection_support"];
  // Six supporters are written into the record directly; the same hero six times is enough for a
  // test of widths.
  for (int pos = 1; pos <= 6; ++pos) supporters.Add(player->Make(GiftItemType::Hero, kHoaMi).Set("team_pos", pos));
  for (const char* list : {"collection_team", "collection_support"}) {
    for (JsonNode hero : player->user[list].Items()) hero.Set("level", 100).Set("star", 8).Set("hp_upgrade", 20000);
  }
  // Dress comes last because it recounts and reloads, which brings the changes above into the
  // model too.
  Dress(kHaiVan);
  Open("TeamScene");
  Tap("ChiSoBtn");
  EXPECT_EQ(Untidy(*Screens().GetRoot(Top())), std::vector<std::string>());
  Open("CharacterDetail");
  EXPECT_EQ(Untidy(*Screens().GetRoot(Top())), std::vector<std::string>());
}

TEST_F(HeroesTest, PiecesMakeOneHeroAndThenItsStars) {
  // The number needed is read from the tables, so the test holds for any price.
  const int needed = DataManager::Instance().GetCharacterById(kHoaMi)->requirePieces;
  Give(GiftItemType::HeroPiece, needed - 1, kHoaMi);
  Open("Characters");
  Tap("tabs/1");
  Tap("MergePiece");
  EXPECT_EQ(Notice(), Text("msg_thieu_manh_tv_vao_giang_ho_lay"));
  // One piece was missing, so 4 more leave 3 after the hero is made: needed - 1 + 4 - needed = 3.
  Give(GiftItemType::HeroPiece, 4, kHoaMi);
  Run();
  Tap("MergePiece");
  EXPECT_EQ(User().characters.GetItemsWithId<BaseCharacter>(kHoaMi).size(), 1u);
  EXPECT_EQ(User().character_pieces.QuantityOf(kHoaMi), 3);
  Screens().CloseAllPopUp();
  Run();
  // With the hero in the crew, the same button now offers a star.
  EXPECT_EQ(Read("MergePiece"), Text("up_star_character"));
}

// The cell goes and comes back on one page: a hero with all stars needs no more pieces.
TEST_F(HeroesTest, ThePageOfATemplateCountsThePiecesOfTheNextStep) {
  constexpr int kAxeman = 86;  // of the plainest kind, which is composed anew each time
  Give(GiftItemType::Hero, 1, kAxeman);
  Record(kPhiHoa).Set("star", 8);
  Reload();
  const std::string toStar = fmt::format("0/{}", PiecesFor(*Hero(kHaiVan)));
  // Four cases: a hero not yet in the crew counts towards being made, one with all stars has no
  // cell, one in the crew counts towards the next star, and the plainest still counts towards
  // being made though the player has one.
  for (const auto& [id, count] :
       {std::pair{kHoaMi, std::string("0/40")}, {kPhiHoa, ""}, {kHaiVan, toStar}, {kAxeman, "0/1"}}) {
    Open("CharacterDetail", DataManager::Instance().GetCharacterById(id)->Clone());
    // A missing cell is read as an empty text, which is what the hero with all stars expects.
    EXPECT_EQ(IsShown("pieces") ? Read("pieces/count") : "", count) << id;
    Tap("BackBtn");
  }
}

TEST_F(HeroesTest, ThePopupWalksThroughThePieces) {
  Give(GiftItemType::HeroPiece, 1, kPhiHoa);
  // Two kinds of pieces make two pages, so the first has no way back and the last no way on.
  Give(GiftItemType::HeroPiece, 200, kHoaMi);
  Open("CharacterPopup", PopupData{0, PopupType::piece});
  EXPECT_FALSE(IsShown("prevBtn"));
  EXPECT_FALSE(IsEnabled("UpgradeStarBtn"));
  EXPECT_EQ(Read("gathered"), Text("crew_pieces_to_star", 1, PiecesFor(*Hero(kPhiHoa))));
  Tap("nextBtn");
  EXPECT_FALSE(IsShown("nextBtn"));
  player->Give(GiftItemType::Hero, 1, kHoaMi);  // the game doesn't know yet
  // Takes the pending changes away, so that they don't reach the game with the next answer. The
  // client then still offers to make a hero who exists on the server.
  player->TakeChanges();
  Tap("MergeBtn");
  EXPECT_EQ(Read("textLb"), Text("ui_msg_khong_ghep_thuyen_vien_da_ton_tai"));
  Tap("CloseBtn");
  player->TakeOne(GiftItemType::Hero,
                  RowWith(player->user["collection_character"], "char_id", kHoaMi)["uchar_id"].Int());
  player->TakeChanges();
  Tap("MergeBtn");
  EXPECT_EQ(Read("textLb"), Text("ui_msg_ghep_thanh_cong_thuyen_vien"));
  EXPECT_TRUE(Hero(kHoaMi));
}

TEST_F(HeroesTest, PiecesCountTowardsWhatTheyAreGoodFor) {
  Give(GiftItemType::HeroPiece, 3, kPhiHoa);
  Open("CharacterWrap");
  Tap("=" + Text("crew_pieces"));
  // Phi Hoả is already in the crew, so the pieces count towards the next star.
  EXPECT_EQ(Read("pieceWrapList/0/numLabel"), fmt::format("3/{}", PiecesFor(*Hero(kPhiHoa))));

  // No list shows pieces of the plainest heroes, so those come whole however often they are drawn.
  player->Give(GiftItemType::Gold, 1000);
  // Draws directly on the server, without the screens, as the result is checked there.
  for (int draws = 0; draws < 30; ++draws)
    practice->server.Handle(*player, "area.recruitCharacterHandler.recruitNormal", {{"type", 3}});
  const std::vector<int> crew = player->HeroIds();
  // Makes sure that plain heroes were really drawn; otherwise the check for no pieces below would
  // prove nothing.
  EXPECT_GT(std::ranges::count_if(crew, [](int id) { return id >= kPlainPirate; }), 3);
  EXPECT_EQ(player->Count(GiftItemType::HeroPiece, kPlainPirate), 0);
}

TEST_F(HeroesTest, ThePopupRaisesAStar) {
  Record(kPhiHoa).Set("level", 40);
  SetLevel(40);
  // Gives 100 more of each cost than needed, so nothing but the rules could hold the star back.
  for (const GiftItem& cost : StarCosts(*Hero(kPhiHoa))) Give(cost.type, cost.number + 100, cost.itemId);
  Open("CharacterPopup", PopupData{0, PopupType::piece});
  Tap("UpgradeStarBtn");
  EXPECT_TRUE(IsShown("=" + Text("ui_msg_thuyen_vien_da_tang_sao")));
  // The hero had one star, and the client's model must show the second without a Reload.
  EXPECT_EQ(Hero(kPhiHoa)->star, 2);
}

}  // namespace
