#include "core/ScreenManager.h"
#include "engine/Object.h"
#include "engine/TextTable.h"
#include "engine/World.h"
#include "entry/home/HeroSlideSlot.h"
#include "entry/home/MenuScene.h"
#include "model/BaseConfig.h"
#include "model/BaseUser.h"
#include "practice/Account.h"
#include "resources/GlobalShared.h"
#include "tests/ScreenTest.h"

namespace {

class HomeSceneTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Enter();
  }
  void GoHome() {
    Start("Home");
    Run(1);
  }
};

TEST_F(HomeSceneTest, TheCrewStandsOnDeckAndTheBarTellsWhatThereIs) {
  BaseUser& user = BaseUser::Instance();
  user.name = "Hải_Âu";
  user.SetSilver(1254300);
  GoHome();
  EXPECT_EQ(Read("nameLb"), "Hải_Âu");
  EXPECT_EQ(Read("silverLb"), "1.254.300");
  size_t heroes = 0;
  for (const char* name : {"slot0", "slot1", "slot2", "slot3", "slot4"}) {
    heroes += World::Find(name)->Get<HeroSlideSlot>()->GetPuppet() != nullptr;
  }
  EXPECT_EQ(heroes, user.myteam.GetItemNotNull().size());
  user.SetSilver(12);
  Run(0.1);
  EXPECT_EQ(Read("silverLb"), "12");
}

TEST_F(HomeSceneTest, FeaturesOpenAtTheirLevelAndOnlyWhenTheyAreBuilt) {
  GoHome();
  BaseUser::Instance().level = 1;
  const int level = BaseConfig::Instance().LevelFeatureByKey("PK");
  ASSERT_GT(level, 1);
  Tap("PKBtn");
  EXPECT_EQ(Read("messageLabel"), Text("equip_notenoughlevel_activity", level));
  Run(3);
  EXPECT_EQ(Top(), "Home");

  BaseUser::Instance().level = 99;
  Tap("PKBtn");
  EXPECT_EQ(Read("messageLabel"), Text("home_not_charted"));
}

TEST_F(HomeSceneTest, TheMenuMakesWayAndComesBack) {
  GoHome();
  MenuController* menu = Screens().GetMenu();
  ASSERT_TRUE(menu);
  EXPECT_TRUE(IsShown("SettingBtn"));
  const Object* bar = World::Find("topObj");
  const float shown = bar->position.y;
  menu->Hide();
  menu->Hide();
  Run(1);
  EXPECT_GT(bar->position.y, shown);
  Open("TextPopupScene");
  Tap("CloseBtn");  // home is on top again
  EXPECT_EQ(bar->position.y, shown);
}

}  // namespace
