// The shared widgets and popups, as a player meets them.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Window.h"
#include "engine/scene/World.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "model/heroes/CharacterPiece.h"
#include "model/tables/DataManager.h"
#include "tests/ScreenTest.h"
#include "ui/DHelper.h"
#include "ui/cells/GiftCells.h"
#include "ui/cells/HeroSlotUI.h"
#include "ui/cells/ShowItems.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/popups/BoxNotifyPopup.h"
#include "ui/popups/GiftPopup.h"
#include "ui/popups/SelectPopup.h"
#include "ui/scroll/MyScrollViewControl.h"
#include "ui/tooltips/PopupMenu.h"
#include "ui/tooltips/SetContentToolTip.h"
#include "ui/widgets/MovingText.h"
#include "ui/widgets/UIBadge.h"
#include "ui/widgets/UIStarGrid.h"

namespace {

// Drives widgets and popups with taps, touches and wheel turns, then reads back what they show.
// The fixture loads the tables and starts EmptyScene before a test body runs; popups open above
// that scene, and single widgets are mostly built below its root, which Stage returns. Tests that
// open popups close them again, and several check that EmptyScene is back on top. The tests of
// tooltip places and count texts work on plain values and do without the fixture.
class KitTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    ASSERT_TRUE(DataManager::Instance().ReadResourceDataDB());
    Start("EmptyScene");
  }
  Object& Stage() { return *Screens().GetRoot("EmptyScene"); }

  // The amounts run from 1, so gifts can be told apart: Gifts(3) holds 1, 2 and 3 silver. Gifts(0)
  // is empty.
  static std::vector<GiftItem> Gifts(int count) {
    std::vector<GiftItem> gifts;
    for (int i = 0; i < count; ++i) gifts.push_back({GiftItemType::Silver, 0, i + 1});
    return gifts;
  }
};

TEST_F(KitTest, RewardsReceivedArePagedAndTellWhatTheyAre) {
  Open("GiftPopup", Gifts(4));
  EXPECT_TRUE(IsShown("item_4"));
  // Four gifts still fit on one page, so neither arrow is needed.
  EXPECT_FALSE(IsShown("btnLeft") || IsShown("btnRight"));
  Tap("btnOk");

  Open("GiftPopup", Gifts(3));
  EXPECT_FLOAT_EQ(Hand::Find("item_2")->WorldPoint().x, 0);  // a few stand in the middle
  Tap("btnOk");

  // Nine gifts take three pages. The first tap to the right reaches the middle page, where both
  // arrows show; the second reaches the last, where item_9 stands and the right arrow is gone.
  Open("GiftPopup", Gifts(9));
  EXPECT_FALSE(IsShown("btnLeft"));
  Tap("btnRight");
  EXPECT_TRUE(IsShown("btnLeft") && IsShown("btnRight"));
  Tap("btnRight");  // no further than the last
  EXPECT_TRUE(IsShown("item_9"));
  EXPECT_FALSE(IsShown("btnRight"));
  Tap("item_8");
  EXPECT_EQ(Read("lName"), DataManager::Instance().GetGiftInfo({GiftItemType::Silver}).name);
  Tap("btnOk");
  EXPECT_EQ(Top(), "EmptyScene");

  Open("GiftPopup", std::vector<GiftItem>{{GiftItemType::HeroPiece, 1, 3}});
  Tap("item_1");
  EXPECT_TRUE(IsShown("InfoHeroPiece"));  // pieces tell of their whole hero
  Tap("btnOk");

  Open("GiftPopup", Gifts(0));
  EXPECT_FALSE(IsShown("item_1"));
  Tap("btnOk");
}

TEST_F(KitTest, AllRewardsShowAfterTheLastOnesWerePutAwayInHaste) {
  // The first popup is put away after 0.3 seconds, and the same number of gifts is shown again at
  // once. After 3 seconds the last of them must be fully opaque, so nothing of the showing that
  // was cut short may hold it back.
  for (const int count : {4, 10, 15}) {
    SCOPED_TRACE(count);
    ShowGiftPopup(Gifts(count));
    Run(0.3);
    Tap("btnOk");
    ShowGiftPopup(Gifts(count));
    Run(3);
    EXPECT_EQ(Hand::Find(fmt::format("item_{}", count))->alpha, 1);
    Tap("btnOk");
  }
}

TEST_F(KitTest, OneThingIsChosenOfTheListsInTabs) {
  // Clones the first `count` heroes of the table. A second call gives the same heroes in the same
  // order, which is why heroes(1) can serve below as the expected answer.
  const auto heroes = [](size_t count) {
    std::vector<ItemPtr> list;
    for (const auto& hero : *DataManager::Instance().Characters) {
      if (list.size() < count) list.push_back(hero->Clone());
    }
    return list;
  };
  std::string answer;
  SelectPopupData data;
  data.title = {"Tướng", "Mảnh", "Bảo vật"};
  // A long list, an empty one and a single hero. Going through the tabs in this order shows that
  // the rows of the long list don't linger in the short one.
  data.items = {heroes(30), {}, heroes(1)};
  data.selectType = PopSelectType::CharUpStar;
  data.callback = [&](const ItemPtr& item, PopSelectType type) {
    answer = fmt::format("{} {}", item->name, static_cast<int>(type));
  };
  Open("SelectPopup", data);
  auto* list = Screens().GetRoot("SelectPopup")->GetBelow<RecycleList>();
  EXPECT_LT(list->Rows().size(), 30u);  // only those that are seen
  Tap("Tab1");
  EXPECT_EQ(Read("noData"), Text("ui_khong_co") + " Mảnh");
  Tap("Tab2");
  EXPECT_EQ(list->Rows().size(), 1u);  // and not the same again and again
  // The first cell of the first row. The answer joins the hero's name with the number of the type
  // handed in, which is 1 for CharUpStar, and the popup closes by itself after the choice.
  Tap("Btn0_0");
  EXPECT_EQ(answer, heroes(1).front()->name + " 1");
  EXPECT_EQ(Top(), "EmptyScene");
}

TEST_F(KitTest, AChestAnswersOnlyWhenItIsOpened) {
  int opened = 0;
  for (const auto& [status, isOpen, caption] :
       {std::tuple(0, false, "ui_nhan"), {1, true, "ui_nhan"}, {2, false, "ui_da_nhan"}}) {
    // Adding the bool counts only calls with true, so closing the popup may call back with false
    // or not at all. Of the three states only 1 enables the button; 0 has the same caption but
    // stays disabled.
    Open("BoxNotifyPopup", BoxNotifyPopupData{"Rương", status, Gifts(5), [&](bool yes) { opened += yes; }});
    EXPECT_EQ(IsEnabled("Btn"), isOpen);
    EXPECT_EQ(Read("Btn"), Text(caption));
    Tap("CloseBtn");
    EXPECT_EQ(opened, 0);
  }
  Open("BoxNotifyPopup", BoxNotifyPopupData{"Rương", 1, Gifts(5), [&](bool yes) { opened += yes; }});
  Tap("Btn");
  EXPECT_EQ(opened, 1);
  EXPECT_EQ(Top(), "EmptyScene");
}

TEST_F(KitTest, AlertsWaitForEachOtherAndANoticeClosesOnlyItself) {
  for (const char* text : {"một", "hai"}) ShowAlertPopup("", text);
  ShowNoticePopup("gió lên");
  Run(0.8);
  std::vector<std::string> seen;
  // At most six rounds, so a popup that never closes makes the test fail rather than hang.
  for (int i = 0; i < 6 && Top() != "EmptyScene"; ++i) {
    if (Top() == "NoticePopup") Run(3);
    // The top is asked for anew, because a notice may have gone while time ran and an alert may
    // now be on top. That alert is then read in the same round.
    if (Top() != "TextPopupScene") continue;
    seen.push_back(Read("textLb"));
    Tap("CloseBtn");
  }
  // Both alerts were seen once and in the order they were asked for, so the notice took neither of
  // them with it.
  EXPECT_EQ(seen, (std::vector<std::string>{"một", "hai"}));
  EXPECT_EQ(Top(), "EmptyScene");
}

TEST_F(KitTest, AnAlertIsAsHighAsItsTextAndNoHigherThanASmallWindow) {
  // Holds the height of the sheet before. Starting from 0, one line needs a sheet above 80, and
  // after that each longer text must add more than 80 to the last height.
  float lower = 0;
  for (int lines : {1, 5, 40}) {
    std::string text;
    for (int i = 0; i < lines; ++i) text += "gió lên\n";
    ShowAlertPopup("", text);
    Run();
    ASSERT_EQ(Top(), "TextPopupScene");
    Object& sheet = *World::Find("Sheet");
    const float height = sheet.Get<Widget>()->size.y;
    EXPECT_GT(height, lower + 80) << lines;
    EXPECT_LT(height, 800) << lines;
    const auto& view = *World::Find("textLb")->Get<ScrollView>();
    // One and five lines fit without scrolling. Forty would make the sheet too high, so it stays
    // below 800 and the text scrolls inside it.
    EXPECT_EQ(view.Range() > 0, lines == 40);
    const Object& button = *World::Find("CloseBtn");
    // Measured from the middle of the sheet with y upwards: the button lies below the lower edge
    // of the text, and the next check keeps it above the sheet's bottom at -height / 2.
    EXPECT_LT(sheet.LocalPoint(button.WorldPoint()).y, view.GetObject().position.y - view.size.y / 2) << lines;
    EXPECT_GT(sheet.LocalPoint(button.WorldPoint()).y, -height / 2) << lines;
    lower = height;
    Tap("CloseBtn");
  }
}

TEST_F(KitTest, ReusedIconsShowNothingOfTheRewardBefore) {
  auto* icon = Layout::Create("SuKienGiftItem", Stage()).Get<SuKienGiftItem>();
  const DataManager& tables = DataManager::Instance();
  const int hero = (*tables.Characters->begin())->charID;
  auto& frame = *icon->GetObject().GetBelow<RecruitGiftItem>();
  // All of these go through the same icon one after another, so the order matters: the piece with
  // id 999999 follows one of a hero from the table, whose picture must not stay behind.
  const GiftItem rewards[] = {{GiftItemType::HeroPiece, hero, 5},      {GiftItemType::HeroPiece, 999999, 5},
                              {GiftItemType::Gold, 0, 2'000'000'000},  {GiftItemType::Hero, hero, 1},
                              {static_cast<GiftItemType>(77), -1, -3}, {GiftItemType::GodPetPiece, 424242, 0}};
  for (const GiftItem& reward : rewards) {
    icon->SetItem(reward);
    // An item that has never held anything else gives the expected look. If the reused frame
    // differs from it, something of an earlier reward was left.
    RecruitGiftItem fresh;
    fresh.SetData(reward);
    EXPECT_EQ(frame.isPiece, fresh.isPiece);
    EXPECT_EQ(frame.quality, fresh.quality);
    EXPECT_EQ(frame.GetTexture(), fresh.GetTexture());
    auto* count = icon->GetObject().Find("itemNumber")->Get<Label>();
    EXPECT_FALSE(count->IsCut()) << count->GetText();
  }
}

TEST_F(KitTest, RowsShowThingsOfEveryKind) {
  auto* row = Layout::Create("ItemRow5", Stage()).Get<WrapContentRowItem>();
  const auto& tables = DataManager::Instance();
  const auto hero = (*tables.Characters->begin())->Clone();
  const auto piece = std::make_shared<CharacterPiece>();
  piece->charID = hero->charID;
  // One piece short of the whole hero: if he takes 30, the label checked below reads 29/30.
  piece->quantity = hero->requirePieces - 1;
  const auto gem = std::make_shared<GemItem>(**tables.Gems->begin());
  gem->quantity = 2;
  const auto equip = std::make_shared<EquipItem>(**tables.Equips->begin());
  equip->level = 12;

  int pressed = 0, more = 0;
  row->callback = [&](GridItem&) { ++pressed; };
  row->plusCallback = [&] { ++more; };
  const auto text = [&](int cell, const char* name) {
    return row->CellAt(cell)->GetObject().Find(name)->Get<Label>()->ShownText();
  };
  // The row index 2 goes into the names of the buttons, hence Btn2_0 below. Filling twice must not
  // add a second handler to a button.
  for (int again = 0; again < 2; ++again)
    row->SetDataWithIndex(2, {hero, piece, gem, equip, std::make_shared<NullItem>()});
  EXPECT_EQ(text(0, "nameLabel"), hero->fullName());
  EXPECT_EQ(text(1, "numLabel"), fmt::format("{}/{}", piece->quantity, hero->requirePieces));
  EXPECT_EQ(text(2, "number"), "x2");
  EXPECT_EQ(text(3, "nameLabel"), equip->name + " +12");
  // The level of a piece of equipment stands behind its name, and its count label is switched off.
  EXPECT_FALSE(row->CellAt(3)->GetObject().Find("number")->IsActive());
  Run(0.1);
  Tap("Btn2_0");
  EXPECT_EQ(pressed, 1);  // however often it was filled
  // The last child of the grid belongs to the NullItem, and its button calls plusCallback.
  row->GetObject().GetBelow<Grid>()->GetObject().Children().back()->GetBelow<Button>()->Click();
  EXPECT_EQ(more, 1);

  // One thing after five: the first cell takes it, and cells that are no longer filled are not
  // found by their index, so CellAt(1) is null.
  row->SetData({gem});
  EXPECT_EQ(row->CellAt(0)->gridItem(), gem);
  EXPECT_EQ(row->CellAt(1), nullptr);
  row->SetRowData({"Thuỷ thủ", {}});
  EXPECT_EQ(Read("labeltitle"), "Thuỷ thủ");
}

TEST_F(KitTest, APressMayFillItsListAnew) {
  auto& list = Stage().NewChild("list").Add<RecycleList>();
  list.size = {500, 400};
  list.row = "ItemCell";
  list.itemSize = 156;
  list.perLine = 4;
  std::string pressed;
  // A std::function with its type written out, since the handlers made inside call `fill` again; a
  // lambda held in an auto variable could not name itself.
  std::function<void()> fill = [&] {
    const auto press = [&](std::string name) {
      // The name is stored in the handler itself and read only after `fill` has put new handlers
      // in place. The text comes out whole only if the running handler outlives its replacement.
      // The open parameter list lets one lambda serve both callbacks, whatever they pass.
      return [&, name = std::move(name)](auto&&...) {
        fill();
        pressed += name;
      };
    };
    const auto hero = DataManager::Instance().GetCharacterById(1)->Clone();
    ShowItems(list, {hero, std::make_shared<NullItem>()}, press("a hero of the crew, "),
              {.plusPressed = press("the plus at the end")});
  };
  fill();
  Run(0.1);
  Tap("Btn0_0");
  Tap("PlusGridItem");
  EXPECT_EQ(pressed, "a hero of the crew, the plus at the end");
}

TEST_F(KitTest, ARowStaysUnderTheFingerWhileItsListIsFilledAnew) {
  using Kind = InputEvent::Kind;
  auto& list = Stage().NewChild("list").Add<RecycleList>();
  list.size = {500, 300};
  list.row = "SuKienGiftItem";
  list.itemSize = 100;
  int pressed = 0;
  const auto fill = [&] {
    list.Fill(Gifts(20), [&](SuKienGiftItem& cell, const GiftItem& gift) {
      cell.SetItem(gift);
      // The handler copies the number, so it doesn't depend on how long `gift` lives.
      cell.GetObject().GetBelow<Button>()->clicked.Add(
          &list, [&pressed, number = gift.number] { pressed = number; }, "test");
    });
  };
  fill();
  for (const int row : {1, 2, 3}) {
    // The list moves in steps before the touch. With rows 100 high in a view of 300, the last
    // offset leaves rows 1 to 3 in sight, which are the ones pressed.
    for (const float offset : {0.0f, 50.0f, 100.0f}) list.SetOffset(offset);
    const Vec2 point = Hand::Find(fmt::format("list/{}", row))->WorldPoint();
    Touch::Handle({.kind = Kind::TouchDown, .point = point});
    // Filled once while the finger is down and once more after it is lifted. The press must still
    // reach the same row, and the details it opened must stay.
    fill();
    Touch::Handle({.kind = Kind::TouchUp, .point = point});
    fill();
    Run();
    // Rows count from 0 and the amounts from 1, so row 1 holds 2 silver.
    EXPECT_EQ(pressed, row + 1);
    EXPECT_TRUE(IsShown("lName")) << "the details beside " << row;
  }
}

TEST_F(KitTest, AMarkStaysWithItsThingWhileCellsAreUsedAgain) {
  auto& list = Stage().NewChild("list").Add<RecycleList>();
  list.size = {200, 312};
  list.row = "ItemCell";
  list.itemSize = 156;
  const DataManager& tables = DataManager::Instance();
  // Each maker returns a new object per call, so the twelve things of a round look alike and only
  // their identity tells them apart.
  const std::function<ItemPtr()> kinds[] = {
      [&] { return tables.GetCharacterById(1)->Clone(); },
      [&] { return std::make_shared<AccessoryItem>(**tables.Accessories->begin()); },
      [&] { return (*tables.Gems->begin())->Clone(); },
      [] { return std::make_shared<CharacterPiece>(); },
      [] { return std::make_shared<AccessoryItemPiece>(); },
  };
  for (const auto& make : kinds) {
    std::vector<ItemPtr> things(12);
    std::ranges::generate(things, make);
    // The distance from the start of the array is the index of the maker, so a failure tells which
    // kind it was.
    SCOPED_TRACE(&make - kinds);
    // Compares pointers, not contents: of twelve equal things only the one in row 9 gets the new
    // caption.
    ShowItems(list, things, [](GridItem& cell) { cell.EnableSelected(true); },
              {.dress = [&](GridItem& cell) { cell.SetCaption(cell.gridItem() == things[9] ? "mới" : "cũ"); }});
    Tap("list/1");
    // Two rows of 156 fill the view of 312, so going to row 9 and back to 1 passes cells from one
    // thing to another. Only the tapped row may show the mark, and it must still have it at the
    // end.
    for (const int row : {9, 10, 5, 0, 1}) EXPECT_EQ(IsShown(fmt::format("list/{}/selected", row)), row == 1) << row;
    EXPECT_EQ(Read("list/9/nameLabel"), "mới");
  }
}

TEST_F(KitTest, TheSheetOfAnAnnouncedGiftShowsNothingOfTheHeroBefore) {
  auto& sheet = *Layout::Create("SetContentToolTip", World::Root()).Get<SetContentToolTip>();
  const auto textOf = [&](const char* name) { return sheet.GetObject().Find(name)->Get<Label>()->GetText(); };
  sheet.SetContentGift({.type = GiftItemType::HeroPiece, .itemId = 24, .number = 1});
  const float withHero = sheet.height;

  sheet.SetContentToolTipChoDen({.type = GiftItemType::Silver, .number = 1200});
  EXPECT_EQ(textOf("Name"), Text("ui_qua_cho_den"));
  EXPECT_EQ(textOf("Uses"), "Gồm 1.200 Bạc");
  // The height was taken while a hero's details were shown. Under half of it is reached only if
  // those details no longer take up room.
  EXPECT_LT(sheet.height, withHero / 2);
  // The sheet hangs from the world's root and not from the stage, so the test removes it itself.
  sheet.GetObject().Destroy();
}

TEST_F(KitTest, StarsTakeAnyNumber) {
  auto& stars = Stage().NewChild("stars").Add<UIStarGrid>();
  // Joins the last letters of the sprite names, so that a whole row can be compared as one short
  // word.
  const auto shown = [&](int count, int most = 5) {
    stars.maxStar = most;
    stars.SetStar(count);
    std::string text;
    for (const std::string& star : stars.Stars()) text += star.back();
    return text;
  };
  stars.StarGray = "star_off";  // f; lit ones end with n, tiers with 1 and 2
  EXPECT_EQ(shown(-1), "fffff");
  EXPECT_EQ(shown(2), "nnfff");
  // A limit of 7 doesn't widen the row: it keeps five places, two of them lit.
  EXPECT_EQ(shown(2, 7), "nnfff");
  // Past five, the row starts again in a second tier. Six is 5 + 1, so one place is raised to 2
  // and four stay at 1; eight raises three, and ten raises all five.
  EXPECT_EQ(shown(6), "21111");
  EXPECT_EQ(shown(8, 8), "22211");
  EXPECT_EQ(shown(10), "22222");
  EXPECT_EQ(shown(9, 0), "");
  // A count this large no longer fits in tiers, so a single star remains and numStar is shown with
  // it.
  EXPECT_EQ(shown(2'000'000'000), "2");
  EXPECT_TRUE(IsShown("numStar"));
  // Without a grey sprite, unlit places are left out: 0 gives an empty row and 3 gives just three
  // stars.
  stars.StarGray.clear();
  EXPECT_EQ(shown(0), "");
  EXPECT_EQ(shown(3), "nnn");
  EXPECT_FALSE(IsShown("numStar"));
}

TEST_F(KitTest, BadgesFollowTheirCounts) {
  // Posted before the badge exists, so the badge has to find the present count when its type is
  // set. The later posts reach it while it is on the stage.
  PostBadge(BadgeType::Mail, 2);
  auto* badge = Layout::Create("UIBadge", Stage()).Get<UIBadge>();
  badge->SetType(BadgeType::Mail);
  EXPECT_EQ(Read("numLb"), "2");
  PostBadge(BadgeType::Mail, 0);
  EXPECT_FALSE(IsShown("numLb"));
  PostBadge(BadgeType::Mail, 2'000'000'000);
  EXPECT_FALSE(badge->GetObject().Find("numLb")->Get<Label>()->IsCut());
}

TEST_F(KitTest, NewsGoRoundAndRound) {
  auto& news = Stage().NewChild("news").Add<MovingText>();
  news.size = {500, 28};
  news.AddNews("một");
  news.AddNews("hai");
  // Runs in steps of 0.02 seconds until another text is shown, for at most 400 steps or 8 seconds.
  // If nothing changes, it returns the old text and the check that called it fails.
  const auto next = [&] {
    const std::string before = news.Shown();
    for (int i = 0; i < 400 && news.Shown() == before; ++i) Run(0.02);
    return news.Shown();
  };
  EXPECT_EQ(news.Shown(), "một");
  EXPECT_EQ(next(), "hai");
  EXPECT_EQ(next(), "một");
  news.HideView();
  Run(10);
  EXPECT_EQ(news.Shown(), "");
  news.ShowView();
  // The round goes on where it was: "một" was shown before hiding, so "hai" is next.
  EXPECT_EQ(news.Shown(), "hai");
  news.ClearNews();
  Run(20);
  EXPECT_EQ(news.Shown(), "");
}

TEST_F(KitTest, AMenuStaysUnderTheFingerThatPressesIt) {
  using Kind = InputEvent::Kind;
  auto& row = Stage().NewChild("row").Add<Widget>();
  row.size = {400, 80};
  row.isTouchable = true;
  row.GetObject().position.x = -110;
  auto* menu = Layout::Create("PopupMenu", Stage()).Get<PopupMenu>();
  int chosen = 0, left = 0;
  row.clicked.Add(&row, [&] {
    menu->Show({{"một", [&] { ++chosen; }}, {"hai", {}}}, row.GetObject(), [&] { ++left; });
  });
  // The finger rests for 0.2 seconds before it is lifted, so a menu that closed on the touch
  // itself would be gone before its entry could be chosen.
  const auto press = [&](const Object& object) {
    const Vec2 point = object.WorldPoint();
    Touch::Handle({.kind = Kind::TouchDown, .point = point});
    Run(0.2);
    Touch::Handle({.kind = Kind::TouchUp, .point = point});
    Run(0.2);
  };
  press(row.GetObject());
  ASSERT_TRUE(menu->IsShowing());
  press(*menu->GetObject().Find("Entry0"));
  EXPECT_EQ(chosen, 1);
  EXPECT_FALSE(menu->IsShowing());

  press(row.GetObject());
  // A touch away from the menu closes it before the finger is lifted. `left` is 1 after both
  // rounds, so choosing an entry did not count as leaving.
  Touch::Handle({.kind = Kind::TouchDown, .point = {0, -400}});
  EXPECT_FALSE(menu->IsShowing());
  EXPECT_EQ(left, 1);
}

TEST_F(KitTest, TheWheelTurnsWholePages) {
  auto& pages = Stage().NewChild("pages").Add<MyScrollViewControl>();
  pages.size = {400, 100};
  for (int i = 0; i < 4; ++i) pages.Content().NewChild();
  pages.Arrange();
  // The turns follow each other on the same pages, so each starts where the last one ended. Three
  // steps of -0.25 make only -0.75 and stay on page 1; the fourth completes a whole step and turns
  // to page 2. Nine full steps back with no time between them turn one page only. Sideways steps
  // do nothing here, and page 0 is the end.
  const struct {
    Vec2 wheel;
    int times, page;
  } turns[] = {
      {{0, -1}, 1, 1},     {{0, -0.25f}, 3, 1},  // a touchpad's small steps
      {{0, -0.25f}, 1, 2}, {{0, 1}, 9, 1},       // and its swipe
      {{1, 0}, 5, 1},      {{0, 1}, 1, 0},      {{0, 1}, 1, 0},
  };
  for (const auto& turn : turns) {
    for (int i = 0; i < turn.times; ++i) Touch::Handle({.kind = InputEvent::Kind::Wheel, .wheel = turn.wheel});
    Run();
    // A page is as wide as the view, so page 2 stands at offset 800.
    EXPECT_EQ(pages.Offset(), static_cast<float>(turn.page) * 400) << &turn - turns;
  }
}

TEST_F(KitTest, TheWheelLeavesAListAloneThatIsDragged) {
  using Kind = InputEvent::Kind;
  auto& list = Stage().NewChild("list").Add<ScrollView>();
  list.size = {400, 400};
  list.SetContentLength(2000);
  Touch::Handle({.kind = Kind::TouchDown});
  for (const float y : {20.0f, 60.0f}) Touch::Handle({.kind = Kind::TouchMove, .point = {0, y}});
  Touch::Handle({.kind = Kind::Wheel, .point = {0, 60}, .wheel = {0, -3}});
  Run();
  Touch::Handle({.kind = Kind::TouchUp, .point = {0, 60}});
  Run();
  // The way from y 20 to y 60. The first move only begins the drag, and the wheel turned in the
  // middle of it adds nothing.
  EXPECT_EQ(list.Offset(), 40);
}

TEST(Tooltip, StandsBesideItsOwnerInsideItsArea) {
  using enum TooltipPosition;
  const struct {
    float top, bottom;  // of the owner
    Vec2 panel;
    // The area reaches from -300 to 300 and the panel is 200 high. For the third row, leaving gaps
    // aside, it would end at 320 above and -305 below, 20 against 5 too far, and above still wins.
    // In the fourth it is 30 against 5, and below is taken.
    TooltipPosition expected;
  } sides[] = {
      {150, 100, {100, 200}, BottomRight},   // no room above
      {50, 0, {100, 200}, TopRight},         // above wins when it fits
      {120, -105, {100, 200}, TopRight},     // both stick out, above hardly more
      {130, -105, {100, 200}, BottomRight},  // above by far more
  };
  for (const auto& side : sides) {
    TooltipPlace place{{400, 600}, side.panel};
    place.ChooseSide(side.top, side.bottom);
    EXPECT_EQ(place.position, side.expected) << side.top;
  }
  // Points near two corners, in the middle and far outside the area. Whatever position is asked
  // for, the panel must be moved back inside.
  for (const Vec2 finger : {Vec2{190, 290}, Vec2{-190, -290}, Vec2{0, 0}, Vec2{9999, -9999}}) {
    for (const TooltipPosition position :
         {TopLeft, TopRight, TopCenter, BottomLeft, BottomRight, BottomCenter, Center}) {
      const TooltipPlace place{{400, 600}, {100, 200}, 10, position};
      const Rect panel = Rect::Around(place.Centre(finger), place.panel);
      // The common part equals the panel only if the panel lies wholly within the area.
      EXPECT_EQ(panel.And(Rect::Around({}, place.area)), panel);
    }
  }
}

TEST(Texts, CountsAreMarkedWhileTheyAreTooSmall) {
  // Only a count below the need gets a colour of its own; 0 of 0 is enough and stays in one
  // colour.
  EXPECT_EQ(DHelper::FormatCountString(3, 5), "[FF8000]3[-]/[FFFFFF]5[-]");
  EXPECT_EQ(DHelper::FormatCountString(7, 5), "[FFFFFF]7/5[-]");
  EXPECT_EQ(DHelper::FormatCountString(0, 0), "[FFFFFF]0/0[-]");
}

TEST_F(KitTest, AHeroAmongOthersIsBrightWhileChosen) {
  auto* slot = Layout::Create("HeroSlotUI", Stage()).Get<HeroSlotUI>();
  const auto hero = DataManager::Instance().GetCharacterById(1)->Clone();
  hero->color = 2;
  hero->star = 3;
  hero->maxStar = 8;
  hero->nature = 5;
  slot->SetContent(hero);
  const auto* ground = slot->GetObject().Find("sBg")->Get<Image>();
  const Color bright = ground->color;
  EXPECT_EQ(bright, CharColor(2, true));
  EXPECT_EQ(slot->GetObject().Find("sNature")->Get<Image>()->SpriteName(), "NguHanh_Moc");
  const auto stars = [&] { return slot->GetObject().Find("starGrid")->Get<UIStarGrid>()->Stars(); };
  // Unlit stars are not drawn here: three names come back although maxStar is 8.
  EXPECT_EQ(stars(), std::vector<std::string>(3, "star_on"));
  hero->star = 8;  // the row begins anew in other colours, as on every cell
  slot->SetContent(hero);
  // Eight stars on five places raise the first three, so the first and the last sprite differ.
  EXPECT_EQ(stars().size(), 5u);
  EXPECT_NE(stars().front(), stars().back());

  slot->SetSelection(false);
  // Switched off a second time on purpose: the colour must be dimmed once from its full value, not
  // once more from the dimmed one.
  slot->SetSelection(false);
  EXPECT_FLOAT_EQ(ground->color.b, bright.b * HeroSlotUI::DEFAULT_BLEND_OFF);
  EXPECT_FALSE(slot->GetObject().Find("sHighlight")->IsActive());
  slot->SetSelection(true);
  EXPECT_FLOAT_EQ(ground->color.b, bright.b);
}

}  // namespace
