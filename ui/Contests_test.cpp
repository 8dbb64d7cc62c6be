// What the contests share: countdown, ranking, offers, and the words of other players.

#include "core/SceneConfig.h"
#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/text/PlayerWords.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "tests/ScreenTest.h"
#include "ui/offers/Offers.h"
#include "ui/offers/RewardTiers.h"
#include "ui/rivals/Ranking.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/TabBar.h"

namespace {

// Each test starts with a player who has a crew, sets the element it needs on the top screen with
// Put, and then reads and taps it by name.
class ContestsTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    EnterWithCrew();
  }
  // One element of a layout, on the screen that is on top.
  template <class T>
  T& Put(const std::string& element) {
    Layout::Load(fmt::format("<Template name='Probe'>{}</Template>", element), "probe.xml");
    // The element belongs to the tree of that screen, so the reference is good only as long as the
    // screen keeps it.
    return *Layout::Create("Probe", *Screens().GetRoot(Top())).GetBelow<T>();
  }
};

TEST_F(ContestsTest, ACountdownFollowsTheServersClockAndActsOnce) {
  auto& time = Put<Countdown>("<Countdown name='time' text='ui_con_thoi_gian' ended='ui_da_ket_thuc'/>");
  int ends = 0;
  // 86,400 + 3,600 + 60 + 1 seconds, one of each unit, so a wrong carry would show in the text.
  time.For(90'061, [&] { ++ends; });
  EXPECT_EQ(Read("time"), "Còn 1 ngày 1:01:01");
  // Leaves 61 seconds, with which the day and the hour go from the text.
  Clock::Step(90'000);
  Run(0.1);
  EXPECT_EQ(Read("time"), "Còn 01:01");
  Run(63);
  EXPECT_EQ(Read("time"), "Đã kết thúc");
  EXPECT_EQ(ends, 1);

  // Until takes seconds, while the server's clock gives milliseconds. This moment is five seconds
  // ago, and a countdown that is already over when it is set may not call its action.
  time.Until(static_cast<double>(ServerTime::NowMs()) / 1000 - 5, [&] { ++ends; });
  Run();
  EXPECT_EQ(ends, 1) << "a screen that reloads at zero would spin";
  EXPECT_EQ(Countdown::Write(65, Countdown::Format::Words), "1 phút 05 giây");
}

TEST_F(ContestsTest, ACountdownWaitsWhileItsScreenIsCoveredAndEndsWithIt) {
  const char* screen = "InventoryScene";
  ASSERT_TRUE(SceneConfig::IsKept(screen)) << "or the countdown would be gone with it anyway";
  Open(screen);
  const Ref<Countdown> time = &Put<Countdown>("<Countdown/>");
  int ends = 0;
  time->For(2, [&] { ++ends; });
  Open("XaGiaoScene");
  // More than the two seconds pass under the cover. The action that was due has to arrive, and
  // only once, by the time the screen is back.
  Run(3);
  Tap("BackBtn");
  Run();
  EXPECT_EQ(ends, 1);

  // The same countdown again, but now its screen is left before the end. Opening the kept screen
  // later may not bring the action after all.
  time->For(2, [&] { ++ends; });
  Tap("BackBtn");
  Run(3);
  Open(screen);
  EXPECT_EQ(ends, 1);
}

TEST_F(ContestsTest, NothingThatAPlayerTypesGrowsBeyondBounds) {
  std::string lines;
  for (int i = 0; i < 150; ++i) lines += "a\n";
  auto& notice = Put<Label>("<PlayerText size='400,0' fit='wrap'/>");
  // Many lines, one long word without a place to break, and a wide gap of empty lines: each tries
  // to stretch the label in its own way.
  for (const std::string& typed : {lines, std::string(6000, 'x'), "a" + std::string(148, '\n') + "b"}) {
    notice.SetText(typed);
    EXPECT_LT(notice.PrintedSize().y, 1100);
  }
  // The last text of the loop is still set, and its 148 line breaks are shown as one.
  EXPECT_EQ(notice.ShownText(), "a\nb");
  notice.SetText("[FF0000]đỏ[-]");
  // Colour marks that a player types are shown as plain text.
  EXPECT_EQ(notice.ShownText(), "[FF0000]đỏ[-]");
  // Blanks at the start go, a run of them becomes one space, and square brackets become round.
  // Nine characters are kept, counted as letters and not as bytes, and the ellipsis is added to
  // them.
  EXPECT_EQ(PlayerWords(" [b]Hải\r\n\tÂu Đỏ", 9), "(b)Hải Âu…");
}

TEST_F(ContestsTest, TheOwnLineIsPinnedAndCannotBeChosen) {
  auto& ranking = Put<RankingList>("<RankingList size='540,170'/>");
  std::vector<size_t> chosen;
  ranking.chosen.Add(nullptr, [&](size_t index) { chosen.push_back(index); });
  // At a height of 170 the own line is pinned in ownRow. At 600, further down, the list has room
  // for it and the pin goes.
  ranking.Show({{.rank = 1, .name = "Bob"}, RankLine::Own(2)});
  EXPECT_EQ(Read("ownRow/rankLabel"), "2");
  // The own line is pressed first and may leave nothing in chosen; the other line then adds its
  // index 0.
  Tap("rows/1/rowBtn");
  Tap("rows/0/rowBtn");
  EXPECT_EQ(chosen, std::vector<size_t>{0});
  ranking.size.y = 600;
  ranking.OnResize();
  EXPECT_FALSE(IsShown("ownRow")) << "the list shows it";

  // Rank 0 means that there is no rank yet. An own line that is given apart from the list is
  // pinned even when the list is empty.
  ranking.Show({}, RankLine::Own(0));
  EXPECT_EQ(Read("ownRow/detailLabel"), "Chưa xếp hạng");
  ranking.Show({{.rank = 1, .name = "Bob"}});
  EXPECT_FALSE(IsShown("ownRow"));
}

TEST_F(ContestsTest, TheEleventhTierStandsAfterTheTenth) {
  std::vector<GiftLeagueItem> list(12);
  // Tier i runs from 2i to 2i + i % 2, so the first three are 0 to 0, 2 to 3 and 4 to 4: one
  // without a title, one range and one single rank.
  for (int i = 0; i < 12; ++i) list[static_cast<size_t>(i)] = {i * 2, i * 2 + i % 2};
  auto& tiers = Put<RewardTiers>("<RewardTiers size='590,1400'/>");
  tiers.Add("", list);
  const auto title = [&](const char* row) { return tiers.GetObject().Find(row)->Find("titleLb"); };
  // Sorted as text, item_10 would come before item_9. The smaller y is further down.
  EXPECT_LT(title("item_10")->WorldPoint().y, title("item_9")->WorldPoint().y);
  EXPECT_EQ(title("item_0")->Get<Label>()->GetText(), "");
  EXPECT_EQ(title("item_1")->Get<Label>()->GetText(), "Hạng 2-3");
  EXPECT_EQ(title("item_2")->Get<Label>()->GetText(), "Hạng 4");
}

TEST_F(ContestsTest, AnOfferCanBePressedWhenItsConditionsAreMet) {
  // Each row is shown with 50 points in hand, so a price of 50 can be paid and 51 cannot. Of two a
  // day, one received leaves a turn and two leave none. The last row differs from the sixth only
  // by its vip of 0, and with that the used turns do not stop it.
  const std::pair<JsonNode, bool> cases[] = {
      {{{"point", 50}}, true},
      {{{"point", 51}}, false},
      {{{"boss_ticket", 51}}, false},
      {{{"point", 1}, {"vip", 15}}, false},
      {{{"point", 1}, {"number_in_day", 2}, {"number_received", 1}}, true},
      {{{"point", 1}, {"number_in_day", 2}, {"number_receive_in_day", 2}}, false},
      {{{"point", 1}, {"number_in_day", 20'000}, {"number_received", 15'000}}, true},
      {{{"point", 1}, {"vip", 0}, {"number_in_day", 2}, {"number_receive_in_day", 2}}, true},
  };
  auto& cell = Put<OfferCell>("<OfferCell/>");
  int number = 0;
  for (const auto& [row, isOn] : cases) {
    SCOPED_TRACE(++number);
    // A new offer for each row, so that nothing is left over from the row before.
    PointOffer offer;
    offer.ParseData(row);
    cell.Show(offer, Points::Fame, 50, {});
    EXPECT_EQ(IsShown("buyButton") && IsEnabled("buyButton"), isOn);
  }
  PointOffer taken;
  // The two counts differ here, 0 and 2, and the one that is used up decides.
  taken.ParseData({{"number_in_day", 2}, {"number_received", 0}, {"number_receive_in_day", 2}});
  EXPECT_EQ(taken.left, 0) << "no turn is promised that the button refuses";
}

TEST_F(ContestsTest, ATabThatHasToBeLoadedWaitsForItsContent) {
  auto& tabs = Put<TabBar>("<TabBar size='400,48'/>");
  int asked = 0;
  // With this set, a tap only asks for the tab, and the old one stays on until Select is called.
  tabs.asked = [&](int tab) { asked = tab; };
  tabs.Show({"Ngày", "Tuần"});
  Tap("Tab1");
  EXPECT_EQ(std::pair(asked, tabs.Index()), std::pair(1, 0));
  asked = 0;
  Tap("Tab1");
  EXPECT_EQ(asked, 1) << "it can be tried again";
  tabs.Select(1);
  EXPECT_EQ(tabs.Index(), 1);
}

TEST_F(ContestsTest, TabsThatWouldBeTooNarrowShowAroundTheOneThatIsOn) {
  auto& tabs = Put<TabBar>("<TabBar size='400,48' narrowest='94'/>");
  // Joins the numbers of the visible tabs, which is clear as long as each has one digit, and
  // checks their widths on the way.
  const auto shown = [&] {
    std::string numbers;
    for (const auto& tab : tabs.GetObject().Children()) {
      if (!tab->IsActive()) continue;
      numbers += std::to_string(tab->Index());
      EXPECT_NEAR(tab->Get<Toggle>()->size.x, 94, 0.1);
    }
    return numbers;
  };
  tabs.Show(std::vector<std::string>(9, "Gian hàng"));
  // Four tabs of 94 take 376 of the 400 units; a fifth would need 470.
  EXPECT_EQ(shown(), "0123");
  tabs.Select(3);
  // The view moves until the chosen tab has a neighbour on both sides, here 2 and 4. At the last
  // tab it stops with 5 to 8.
  EXPECT_EQ(shown(), "1234");
  tabs.Select(8);
  EXPECT_EQ(shown(), "5678");

  // Fewer at a time, so that the whole of each can be read.
  tabs.Show(std::vector<std::string>(9, "Nguyên Liệu Hiếm Của Thương Hội"), 4);
  int count = 0;
  for (const auto& tab : tabs.GetObject().Children()) {
    count += tab->IsActive() ? 1 : 0;
    // Hidden tabs are checked too, so a caption fits before its tab comes into view.
    EXPECT_FALSE(tab->Child("Label")->Get<Label>()->IsCut());
  }
  EXPECT_EQ(count, 2);
  tabs.Show({"", "Gian hàng"});
  EXPECT_EQ(tabs.Index(), 0);
}

TEST_F(ContestsTest, TabBarsSideBySideHaveATabEach) {
  auto& pages = Put<TabBar>("<TabBar name='pages' size='400,48'/><TabBar name='filters' size='400,48'/>");
  auto& filters = *pages.GetObject().Parent()->Child("filters")->Get<TabBar>();
  pages.Show({"Vật phẩm", "Ngọc"});
  filters.Show({"Tất cả", "Khác"});
  // The filters were shown last. If both bars shared one group of toggles, their first tab would
  // have switched off that of the pages.
  for (const TabBar* bar : {&pages, &filters}) EXPECT_TRUE(bar->GetObject().Children()[0]->Get<Toggle>()->IsOn());
}

}  // namespace
