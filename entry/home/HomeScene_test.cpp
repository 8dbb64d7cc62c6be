/*
 * Plays the home screen as a player would and checks what is then shown. Each test enters through
 * the fixture, prepares the account, taps or drags, and lets time pass with Run before it reads
 * labels, buttons and places. Beyond the home screen itself, the tests cover the menu overlay, the
 * carousel, the locks on features and the bars that each layout asks for.
 */
#include "entry/home/HomeScene.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "engine/Log.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/ScrollView.h"
#include "entry/home/HeroSlideSlot.h"
#include "entry/home/MenuScene.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "practice/Account.h"
#include "resources/ShortCut.h"
#include "tests/ScreenTest.h"

namespace {

// SetUp enters but doesn't go home. Each test calls GoHome itself, so it can change the user or
// the switches before the screen arrives.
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
  // Empty places in the team are left out, so the test holds for a crew of any size that fits the
  // five slots.
  EXPECT_EQ(heroes, user.myteam.GetItemNotNull().size());
  user.SetSilver(12);
  Run(0.6);
  EXPECT_EQ(Read("silverLb"), "12");
}

TEST_F(HomeSceneTest, FeaturesOpenAtTheirLevelAndOnlyWhenTheOperatorOffersThem) {
  GoHome();
  BaseUser::Instance().level = 1;
  const int level = BaseConfig::Instance().LevelFeatureByKey("ACTIVITY");
  // If the feature opened at level 1, the tap below would meet no lock and the test would prove
  // nothing.
  ASSERT_GT(level, 1);
  Tap("ActivityBtn");
  EXPECT_EQ(Read("messageLabel"), Text("equip_notenoughlevel_activity", level));
  Run(3);
  EXPECT_EQ(Top(), "Home");

  Tap("PKBtn");
  EXPECT_TRUE(IsShown(fmt::format("PKBtn/={}", FeatureLevel("PKScene"))));
  EXPECT_EQ(Read("messageLabel"), Text("equip_notenoughlevel_activity", FeatureLevel("PKScene")));
  Run(3);

  // The player is still at level 1, yet the message must say that the feature isn't offered, and
  // name no level.
  BaseConfig::Instance().configFeatureGame.eventOn = 0;
  OpenFeature("ShopScene");  // as a mission would
  Run(1);
  EXPECT_EQ(Read("messageLabel"), Text("home_not_offered"));
}

TEST_F(HomeSceneTest, AClosedWayShowsItsLevelUntilThePlayerHasIt) {
  GoHome();
  for (const char* scene : {"ActivityScene", "UpdateCharacter", "UpgradeLevelCharacter", "UpSkillCharacter", "PKScene",
                            "PirateScene", "JoinGuild"}) {
    EXPECT_GT(FeatureLevel(scene), 1) << scene;
    EXPECT_NE(WhyClosed(scene).find(std::to_string(FeatureLevel(scene))), std::string::npos) << scene;
  }
  // Checks both sides of the limit: one level below it the button still carries the number, and at
  // the level itself the number is gone.
  const int level = FeatureLevel("ActivityScene");
  SetLevel(level - 1);
  EXPECT_TRUE(IsShown(fmt::format("ActivityBtn/={}", level)));
  SetLevel(level);
  EXPECT_FALSE(IsShown(fmt::format("ActivityBtn/={}", level)));
}

TEST_F(HomeSceneTest, ANameThatNobodyKnowsAndDataOfAnotherTypeAreErrorsInTheLog) {
  GoHome();
  // The name has to stay misspelt, as the log is expected to repeat it.
  OpenFeature("Equipmnet");
  Run(4);
  Open("TextPopupScene", 7);
  EXPECT_EQ(TakeErrors(),
            (std::vector<std::string>{"no scene is called 'Equipmnet'",
                                      "TextPopupScene wants data of the type JsonNode, and was given int"}));
}

TEST_F(HomeSceneTest, TheCarouselGoesRoundAndRestsWithACardInTheMiddle) {
  GoHome();
  const auto middle = [](const char* card) { return std::abs(World::Find(card)->WorldPoint().x) < 1; };
  EXPECT_TRUE(middle("StoryBtn"));
  // 5 stands for all numbers other than 0 and 2, which lead to the story card.
  for (const auto& [index, card] : {std::pair{0, "ActivityBtn"}, {2, "PKBtn"}, {5, "StoryBtn"}}) {
    dynamic_cast<HomeScene*>(Screens().GetController("Home"))->ScrollToBtn(index);
    EXPECT_TRUE(middle(card)) << index;
  }
  // With the default cardWidth of 170 the story card rests at offset 340. The drag leads to -120,
  // which rounds to card -1, and in an endless row that is the last card.
  EXPECT_EQ(Hand::Drag("StoryBtn", 460, 0), "");  // further than there are cards before it
  Run(2);
  EXPECT_TRUE(middle("TeamBtn"));
}

TEST_F(HomeSceneTest, TheMenuTurnsByPagesFromTheFourthLevelOn) {
  GoHome();
  const auto* menu = World::Find("mainMenu")->Get<ScrollView>();
  BaseUser::Instance().level = 3;
  // Setting the level alone changes nothing on the screen: the menu looks at its arrows again when
  // it hears this notification.
  NotificationCenter::PostNotification(nullptr, NT::UPDATE_USERINFO);
  EXPECT_FALSE(IsEnabled("btnRight"));
  BaseUser::Instance().level = 4;
  NotificationCenter::PostNotification(nullptr, NT::UPDATE_USERINFO);
  EXPECT_FALSE(IsEnabled("btnLeft"));
  // The limit of five turns makes a menu that never reaches its end fail below instead of looping
  // forever.
  for (int i = 0; i < 5 && IsEnabled("btnRight"); ++i) {
    Tap("btnRight");
    Run(2);
  }
  EXPECT_EQ(menu->Offset(), menu->Range());
  Tap("btnLeft");
  Run(2);
  // One page back from the end, or the start if the rest is shorter than a page.
  EXPECT_FLOAT_EQ(menu->Offset(), std::max(0.0f, menu->Range() - menu->size.x));
}

TEST_F(HomeSceneTest, AnArrowOfTheMenuTellsOfBadgesThatAreOutOfSight) {
  // Below the paging level the dots stay hidden whatever the badges say.
  SetLevel(4);
  GoHome();
  for (const BadgeType type : {BadgeType::KyNgo, BadgeType::Clan, BadgeType::XaGiao}) PostBadge(type, 0);
  // This badge sits on a button in sight, so it must not raise a dot yet.
  PostBadge(BadgeType::Equip, 1);
  Run();
  EXPECT_FALSE(IsShown("leftDot") || IsShown("rightDot"));

  PostBadge(BadgeType::XaGiao, 2);
  Run();
  EXPECT_TRUE(IsShown("rightDot"));
  Tap("btnRight");
  Run(2);
  EXPECT_FALSE(IsShown("rightDot"));
  // The page has turned, so the button with the Equip badge now lies out of sight on the left.
  EXPECT_TRUE(IsShown("leftDot"));
}

TEST_F(HomeSceneTest, TheBarsAreThoseThatTheLayoutOnTopWants) {
  Layout::Load(R"(<Screen name="WithTopBar" class="EmptyScene" menu="top"/>)", "bars.xml");
  const auto bars = [] {
    // A shown bar lies exactly at half the height of the world, hence `<=`. A hidden one lies
    // further out by its own height and 6 more.
    const auto isIn = [](const char* bar) { return std::abs(World::Find(bar)->position.y) <= World::Size().y / 2; };
    return std::pair(isIn("topObj"), isIn("bottomObj"));
  };
  GoHome();
  EXPECT_EQ(bars(), std::pair(true, true));
  Open("WithTopBar");
  EXPECT_EQ(bars(), std::pair(true, false));
  // A popup leaves the bars as the screen beneath it wanted them.
  Open("TextPopupScene");
  EXPECT_EQ(bars(), std::pair(true, false));
  Tap("CloseBtn");
  Open("RechargeScene");
  EXPECT_EQ(bars(), std::pair(false, false));
  Tap("BackBtn");
  EXPECT_EQ(bars(), std::pair(true, false));
  Screens().Close();
  Run();
  EXPECT_EQ(bars(), std::pair(true, true));
}

TEST_F(HomeSceneTest, EachArrivalFollowsTheAccountAndTheOperatorsSwitches) {
  struct Case {
    int account, level;
    bool isTold;
  };
  int isOn = 0;
  for (const Case& c : {Case{0, 5, false}, {1, 1, false}, {1, 2, true}, {2, 1, true}, {3, 9, false}}) {
    SCOPED_TRACE(fmt::format("account {} at level {}", c.account, c.level));
    BaseUser::Instance().type_account = c.account;
    BaseUser::Instance().level = c.level;
    // The switches alternate from case to case, beginning with on, so three cases run with them on
    // and two with them off.
    isOn = !isOn;
    ConfigFeatureGame& features = BaseConfig::Instance().configFeatureGame;
    features.eventOn = features.robItem = features.svs = features.globalBoss = features.recruitOn = isOn;
    GoHome();
    Run(1);
    EXPECT_EQ(Top(), c.isTold ? "TangVangPopup" : "Home");
    Screens().CloseAllPopUp();
    Run(0.1);
    for (const char* name : {"eventsBtn", "robBtn", "svsBtn", "bossBtn", "HeroBtn", "ShopBtn"}) {
      const Object* button = World::Root().Find(name);
      EXPECT_EQ(button && button->IsActive(), isOn == 1) << name;
    }
    // The home screen must be left and destroyed, so that the next GoHome builds it anew and goes
    // through the whole arrival again.
    Screens().Screen("EmptyScene");
    Run(1);
    Screens().DestroyInactiveScenes();  // as a logout does
    Run(0.1);
  }
}

TEST_F(HomeSceneTest, TheMenuStaysWhenAWayIsClosed) {
  GoHome();
  const float shown = World::Find("topObj")->position.y;
  OpenFeature("ActivityScene");
  Run(1);
  EXPECT_EQ(Read("messageLabel"), WhyClosed("ActivityScene"));
  // A second has passed, longer than a bar takes to slide, so a bar that had left would be seen
  // here.
  EXPECT_EQ(World::Find("topObj")->position.y, shown);
}

}  // namespace
