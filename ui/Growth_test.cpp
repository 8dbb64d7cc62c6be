// Growth and reward, and how screens take a wide window: played on the gallery's page of them.

#include "core/NumberText.h"
#include "core/PerPlayer.h"
#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "dev/Inspect.h"
#include "engine/scene/Layout.h"
#include "engine/scene/World.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/RecycleList.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "tests/ScreenTest.h"
#include "ui/growth/ExpBar.h"
#include "ui/growth/Sources.h"
#include "ui/rewards/Moment.h"
#include "ui/rewards/RewardRow.h"

namespace {

// Plays on the page GalleryGrowth, whose parts are found by their names, such as exp, cost1 and
// chest. Samples made by Build are added to the same page.
class GrowthTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Enter();
    Start("GalleryGrowth");
  }
  void TearDown() override {
    // The size of the world outlives a test, so it goes back before the next one counts on 640 by
    // 960.
    World::SetSize({640, 960});
    ScreenTest::TearDown();
  }
  Object& Build(std::string_view xml) {
    Layout::Load(fmt::format("<Template name='Sample'>{}</Template>", xml), "Sample.xml");
    return Layout::Create("Sample", *Screens().GetRoot("GalleryGrowth"));
  }
};

TEST_F(GrowthTest, ExperienceOverflowsLevelByLevelAlsoWhenSkipped) {
  ExpBar& bar = *Hand::Find("exp")->Get<ExpBar>();
  EXPECT_EQ(Read("exp"), "Cấp 11   +2   200/1.300");
  std::vector<int> levels;
  bar.levelled.Add(&bar, [&](int level) { levels.push_back(level); });
  // 200 held and 2,100 gained leave 200 again, so levels 11 and 12 take 2,100 together.
  bar.Gain(2100);
  Run(2);
  EXPECT_EQ(Read("exp"), "Cấp 13   200/1.300");

  bar.Gain(1'000'000);
  // Skipping jumps to the end, yet the listener has to hear of every level: 12 and 13 came with
  // the first gain, 14 to 20 come with this one, and 20 is the last.
  bar.Skip();
  EXPECT_EQ(levels, (std::vector{12, 13, 14, 15, 16, 17, 18, 19, 20}));
  EXPECT_EQ(Read("exp"), "Cấp 20   " + Text("ui_toi_da"));

  // 125 is more than the 120 that the level needs, yet the level stays, and the bar shows itself
  // full instead of 125.
  bar.Show(5, 125, [](int) { return 120; });  // a hero who waits for the captain
  EXPECT_EQ(Read("exp"), "Cấp 5   120/120");
}

TEST_F(GrowthTest, WhatIsMissingIsNamedWithItsSource) {
  Tap("cost1");
  EXPECT_EQ(Read("countLb"), Text("ui_dang_co_can", 0, 20));
  Tap("recruit/goBtn");
  EXPECT_EQ(Top(), "RecruitScene");
  Tap("BackBtn");

  // Feeding costs 1,200, so 1,000 are missing. The 200 have to be there still after the refusal.
  BaseUser::Instance().SetSilver(200);
  Tap("feed");
  EXPECT_TRUE(Read("messageLabel").starts_with("Còn thiếu 1.000 Bạc")) << Read("messageLabel");
  EXPECT_EQ(Read("amount"), "200");

  const GiftItem timber{GiftItemType::Item, 17};
  EXPECT_TRUE(WhereToGet(timber).starts_with("Có ở: Ra khơi, Hoạt động")) << WhereToGet(timber);
  BaseConfig::Instance().itemSources = {};  // an operator's tables may not have them
  EXPECT_EQ(WhereToGet(timber), Text("ui_nguon_ai"));
}

TEST_F(GrowthTest, RewardsLandOneByOneUntilAPressLandsTheRest) {
  Hand::Tap("chest");
  // Long enough for the first reward to land, and too short for the third.
  Run(0.7);
  EXPECT_TRUE(IsShown("item_1") && !IsShown("item_3"));
  // The press lands the remaining rewards at once, while the coins are still in flight and go by
  // themselves later.
  Hand::Tap("model/figure");
  EXPECT_EQ(Read("item_1"), "125.000");
  EXPECT_TRUE(IsShown("item_3") && IsShown("FlyingCoin"));
  Run(2);
  EXPECT_FALSE(IsShown("FlyingCoin"));
}

TEST_F(GrowthTest, RewardsWithoutRoomAreInAHeapThatLandsLast) {
  RewardRow& row = *Hand::Find("rewards")->Get<RewardRow>();
  // Thirty rewards for twenty places: after the skip 19 stand singly, and the heap in the last
  // place counts the other 11. Before that its label stays hidden, as those have not landed.
  row.Land(std::vector<GiftItem>(30, {GiftItemType::Silver, 0, 5}));
  Run(0.2);
  EXPECT_TRUE(IsShown("item_1") && !IsShown("restLb"));
  row.Skip();
  EXPECT_EQ(Read("restLb"), "+11");
  EXPECT_TRUE(IsShown("item_19") && !IsShown("item_20"));

  row.size.y *= 2;
  // Twice the height has room for all thirty, so the heap is taken apart again.
  row.OnResize();
  EXPECT_TRUE(IsShown("item_30") && !IsShown("restLb"));
}

TEST_F(GrowthTest, MomentsFollowEachOtherAndEndWithThePlayer) {
  std::string ended;
  // The loop changes big at each turn, so it is captured by value, while all three callbacks write
  // into the one ended.
  for (const char* big : {"1", "2", "3"}) Celebrate({.big = big, .ended = [&ended, big] { ended += big; }});
  // The press ends the first moment and the second takes its place. That one runs out within the
  // three seconds, which leaves the third on show when the session ends.
  Hand::Tap("Moment");
  EXPECT_EQ(Read("big"), "2");
  Run(3);
  EXPECT_EQ(ended, "12");
  PlayerSession::End();
  EXPECT_FALSE(IsShown("Moment"));
}

TEST_F(GrowthTest, AWideWindowGetsOtherPlacesAndMoreColumnsAndGivesThemBack) {
  Open("GalleryScene");
  Tap("listTab");
  RecycleList& list = *Hand::Find("rows")->Get<RecycleList>();
  const float narrow = list.Range();
  const auto first = [&] { return list.IndexOf(*list.Rows().front()); };
  // An even index begins a line with one column as well as with two, so 20 can stay first in both
  // windows.
  list.ScrollToIndex(20);
  World::SetSize({2400, 960});
  EXPECT_EQ(first(), 20);
  EXPECT_EQ(list.perLine, 2);
  // Two in a line halve the length to scroll, with a hundredth to spare.
  EXPECT_LT(list.Range(), narrow * 0.51f);
  Tap("BackBtn");
  // This page was covered while the window grew, and has to have its wide places all the same.
  EXPECT_EQ(Hand::Find("model")->position, (Vec2{-300, -140}));
  World::SetSize({640, 960});
  EXPECT_EQ(Hand::Find("model")->position, (Vec2{0, 170}));
  // The list's screen has been left by now, but its list is still read: it has to get its old
  // length and place back while out of sight.
  EXPECT_EQ(list.Range(), narrow);
  EXPECT_EQ(first(), 20);
}

TEST_F(GrowthTest, OverlapsAreFoundAndWhatIsMeantIsLetBe) {
  // Each sample stands with the number of faults to find. Labels are judged by their words and not
  // their boxes: two boxes of 400 at one place pass, as the words stand at opposite ends. A button
  // on a row and words behind a shield are meant. The button at 280 reaches 280 + 95 = 375, beyond
  // the window's edge at 320. The caption below a small button passes with a size of its own and
  // touch.
  const std::pair<const char*, size_t> cases[] = {
      {"<Label raw='Hải Âu Đỏ'/><Label raw='Mây Biển' at='40,6'/>", 1},
      {"<Label raw='Hải' size='400,30' align='left'/><Label raw='Âu' size='400,30' align='right'/>", 0},
      {"<Button size='190,58'/><Button size='190,58' at='120,0'/>", 1},
      {"<Button style='row' size='500,90'/><Button size='120,50' at='170,0'/>", 0},
      {"<Button size='190,58'/><Label raw='Một câu khá dài' at='110,0'/>", 1},
      {"<Label raw='Ở dưới'/><Shield sprite='panel' size='300,200'/><Label raw='Ở trên'/>", 0},
      {"<Label raw='Một câu dài hơn chỗ của nó' size='80,24'/>", 1},
      {"<Button size='190,58' at='280,0'/>", 1},
      {"<Button size='64,64'><Label raw='Hộp thư' at='0,-44'/></Button>", 1},
      {"<Button size='64,64'><Label raw='Hộp thư' size='90,24' at='0,-44' touch='true'/></Button>", 0}};
  // Only the sample just built is searched, so those built before it do not add to the count.
  for (const auto& [xml, faults] : cases) EXPECT_EQ(Untidy(Build(xml)).size(), faults) << xml;
}

TEST(NumberText, HasPointsBetweenThousandsAndACommaBeforeDecimals) {
  // Rounding to two decimals comes before the grouping, so 999.999 turns into a thousand, written
  // with its point. Zeros at the end are dropped, and so is the minus when only 0 is left.
  const std::pair<double, const char*> cases[] = {{1'254'300, "1.254.300"}, {42.75, "42,75"},   {4.5, "4,5"},
                                                  {-0.05, "-0,05"},         {999.999, "1.000"}, {-0.001, "0"}};
  for (const auto& [number, text] : cases) EXPECT_EQ(NumberText(number), text);
}

}  // namespace
