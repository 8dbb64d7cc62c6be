// The story as a player sails it: charts, gates, gift boxes, sweeps, more plays, support heroes.

#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "engine/Clock.h"
#include "engine/text/TextTable.h"
#include "features/story/StoryService.h"
#include "model/player/BaseUser.h"
#include "practice/LocalPractice.h"
#include "resources/ShortCut.h"
#include "tests/ScreenTest.h"

namespace {

class StoryTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    EnterWithCrew();
  }
  // gatesWon counts through the whole story, with 3 gates to a point and 18 to a map: 18 + 4 is
  // the first map and four gates of the second.
  void OpenStory(int gatesWon, int stars = 3) {
    Console(fmt::format("win all 0 {} {}", gatesWon, stars));
    Open("StoryScene");
    Run(0.2);
  }
  void OpenFirstPoint(int gatesWon, int stars = 3) {
    OpenStory(gatesWon, stars);
    Tap("MPointBtn0");
  }
  // Looks in the first map, which must be loaded by then.
  static StoryPointItem& Point(size_t index) { return *StoryService::Instance().map.maps[0]->points[index]; }
  // A point stores its gates from the last to the first, so the first one to be fought is at the
  // back.
  static GateItem& FirstGate() { return *Point(0).items.back(); }
  // Swipes until the battle ends, for at most 400 turns of 0.1, and taps away the hints that
  // interrupt it. Then it closes what follows, back to the gates or the chart.
  void Fight() {
    for (int i = 0; i < 400 && Top() != "FinishCombatScene"; ++i) {
      Top() == "NotifyTutorial" ? Hand::Tap("anywhere") : Hand::Drag("swipeBand", 200, 0);
      Run(0.1);
    }
    Run(6);
    // A lucky box lies above the result and has to go first.
    if (Top() == "LuckyBoxPopup") Tap("acceptBtn");
    Tap("CloseBtn");
    Run(1);
  }
  // For tests about what follows a victory, which must not depend on how the battle goes.
  void MakeUnbeatable() {
    for (int place = 1; place <= 5; ++place) Console(fmt::format("hero all {} 900 8", place));
    SetLevel(80);
  }
  // All five plays of the first point's commander.
  void SweepCommander() {
    Tap("Item2/clearBtn");
    // The sweep has one button while it is free and another when it costs gold.
    Tap(IsShown("doneBtn") ? "doneBtn" : "buyBtn");
    ASSERT_EQ(Top(), "FinishCombatScene");
    Screens().Close();
    Run();
  }
};

// The first map has one point with two gates, the second a point without any. The gates come in
// the order of the story but are stored the other way round, so items[1] is gate 1.
TEST(StoryModelTest, VictoriesFinishPointsAndMapsOnce) {
  MapCollectionModel story;
  story.ParseData(JsonNode::Parse(R"([{"collection_point":[{"map_id":1,"state_receive_gifts_win":1,"collection_gate":[
      {"gate_id":1,"match_id":9,"level_user":4,"num_play_daily":-1},{"gate_id":2,"level_user":6,"num_play_daily":2}]}]},
      {"collection_point":[{}]}])"));
  const StoryPointItem& point = *story.maps[0]->points[0];
  GateItem &first = *point.items[1], &last = *point.items[0];
  EXPECT_EQ(first.gateId, 1);
  EXPECT_EQ(point.LevelUser(), 4);
  EXPECT_TRUE(story.maps[1]->points[0]->IsUnlockPerfect()) << "a point without gates";

  // The point still has a gate to win, so this victory doesn't finish it.
  EXPECT_FALSE(first.RecordVictory(3));
  // -1 isn't counted down, unlike the 2 plays of the other gate.
  EXPECT_EQ(first.num_play_daily, -1);
  // An index into the reversed list: the last gate is now open.
  EXPECT_EQ(GetLastOpenGate(point.items), 0);
  EXPECT_FALSE(point.HasGiftToClaim());
  // This victory finishes the point, and with it the map. Five of six stars are enough for the
  // gift and for the next map.
  EXPECT_TRUE(last.RecordVictory(2));
  EXPECT_TRUE(point.HasGiftToClaim());
  EXPECT_EQ(story.LastOpenMapIndex(), 1);
  // A finished point isn't finished again, and a worse result doesn't lower the stars: they stay
  // at 3 + 2.
  EXPECT_FALSE(last.RecordVictory(1));
  EXPECT_EQ(point.GetCurrentStar(), 5);
  // Both victories used a play, 2 - 2.
  EXPECT_EQ(last.num_play_daily, 0);
}

// Four gates into the second map, point 0 is finished and point 1 has begun, so point 2 is still
// hidden.
TEST_F(StoryTest, TheChartEndsAtTheFrontierAndTurnsOnlyPastFinishedMaps) {
  OpenStory(18 + 4);
  EXPECT_TRUE(IsShown("MPointBtn1"));
  EXPECT_FALSE(IsShown("MPointBtn2"));
  // A drag of -200 finds no open map ahead, 60 is too short to turn, the first 200 goes back and
  // the second finds nothing earlier. The last drag returns to the second map, which is open.
  for (const auto& [way, map] : {std::pair(-200.0f, 1), {60, 1}, {200, 0}, {200, 0}, {-200, 1}}) {
    Drag("mainPanel", way, 0);
    Run(0.5);
    EXPECT_EQ(Read("titleLb"), StoryService::Instance().map.maps[static_cast<size_t>(map)]->name) << way;
    EXPECT_EQ(IsShown("earlierGifts"), map == 1);
  }
}

TEST_F(StoryTest, FinishingAMapLeadsToTheNext) {
  MakeUnbeatable();
  OpenStory(17);
  // 17 gates are won, 5 * 3 + 2, so the last one of the map is gate 2 of point 5.
  Tap("MPointBtn5");
  Tap("GateBtn2");
  Fight();
  Run(4);
  EXPECT_EQ(Read("titleLb"), StoryService::Instance().map.maps[1]->name);
  // Just the first point of the new map is open.
  EXPECT_FALSE(IsShown("MPointBtn1"));
}

TEST_F(StoryTest, TheEndOfTheStoryIsCelebratedOnce) {
  MakeUnbeatable();
  // One victory short of the end of all eight maps.
  OpenStory(8 * 18 - 1);
  for (const bool isFirst : {true, false}) {
    Tap("MPointBtn5");
    Tap("GateBtn2");
    Fight();
    // Winning a finished point again leaves the player at its gates, so the way back to the chart
    // has to be tapped.
    if (!isFirst) Tap("BackBtn");
    EXPECT_EQ(IsShown("Moment"), isFirst);
    Run(5);
  }
}

TEST_F(StoryTest, AStoryThatDoesNotLoadSaysSoAndIsAskedForAgain) {
  Console("trick refuse area.mapHandler.getAllMap");
  OpenStory(0);
  EXPECT_EQ(Read("textLb"), Text("msg_ko_tai_duoc_du_lieu_thu_lai"));
  // Closing the message closes the screen too, as there is no chart to show. Nothing was loaded,
  // so the next opening asks again.
  Tap("CloseBtn");
  Run();
  EXPECT_EQ(Top(), "EmptyScene");
  OpenStory(0);
  EXPECT_TRUE(IsShown("MPointBtn0"));
}

TEST_F(StoryTest, AGiftBoxOpensOnceAndOnlyWhenEarned) {
  // Three gates with two stars each finish the point, but don't earn the box for all stars.
  OpenStory(3, 2);
  Tap("MPointGiftBtn0");
  EXPECT_FALSE(IsShown("perfectBtn"));
  Console("trick refuse area.mapHandler.receiveGiftsPoint");
  Tap("winBtn");
  EXPECT_EQ(Read("textLb"), Text("msg_loi_may_chu_ko_the_nhan_qua"));
  Tap("CloseBtn");

  const GiftItem gift = Point(0).win_game.front();
  const int before = player->Count(gift.type, gift.itemId);
  // The refusal didn't use up the box, so the same button works again.
  Tap("winBtn");
  Run(2);
  EXPECT_TRUE(IsShown("winRecived"));
  EXPECT_FALSE(Point(0).HasGiftToClaim());
  // Asks the server directly, past the checks of the screen: the first box has been given and the
  // second isn't earned, so neither may be granted.
  for (const int box : {1, 2}) {
    const JsonNode body = {{"map_id", 1}, {"point_id", 1}, {"type_recieve_gifts", box}};
    EXPECT_NE(practice->server.Handle(*player, "area.mapHandler.receiveGiftsPoint", body)["recieve_gifts"].Int(), 1);
  }
  EXPECT_EQ(player->Count(gift.type, gift.itemId), before + gift.number);
}

TEST_F(StoryTest, TheChecksComeInTheirOrder) {
  // One victory with two stars opens the next gate, but a sweep needs three.
  OpenFirstPoint(1, 2);
  EXPECT_TRUE(IsShown("GateBtn1"));
  EXPECT_FALSE(IsShown("GateBtn2"));
  EXPECT_FALSE(IsShown("Item0/clearBtn")) << "two stars";

  BaseUser& user = BaseUser::Instance();
  // Gate 0 now fails on the bag, the level and the hearts at once, so each notice shows which
  // check comes first. The bag and then the level are put out of the way in turn; gate 1 has a
  // level of its own.
  FirstGate().level_user = 9;
  user.num_heart = 0;
  const int room = std::exchange(user.max_bag_characters, 1);
  Tap("GateBtn0");
  EXPECT_EQ(Read("msgLb"), Text("add_slot_to_get_more_character", user.coin_require_next_bag_character));
  Tap("cancelBtn");
  user.max_bag_characters = room;
  Tap("GateBtn0");
  EXPECT_EQ(Notice(), Text("msg_ko_du_cap"));
  Tap("GateBtn1");
  EXPECT_EQ(Notice(), Text("msg_ko_du_the_luc"));
}

TEST_F(StoryTest, TheFirstBattleIsToldOfAndARefusedOneCanBeTriedAgain) {
  OpenFirstPoint(0);
  Tap("SupportBtn");
  Console("trick refuse area.mapHandler.createCombatByMap");
  // The refused battle doesn't count as the first, so the tutorial has to come again at the second
  // try.
  for (const bool isCreated : {false, true}) {
    Tap("GateBtn0");
    ASSERT_EQ(Top(), "NotifyTutorial") << "also with support";
    Run(2);
    Tap("nextBtn");
    Run(3);
    EXPECT_EQ(Top() == "CombatScene", isCreated);
    if (Top() == "TextPopupScene") Tap("CloseBtn");
  }
}

// With no skill used and no hero raised; after a defeat, with another captain's help.
TEST_F(StoryTest, ANewcomerSailsTheFirstMapToItsEnd) {
  OpenStory(0);
  RecModel::Instance().speedmatch = true;
  // A defeat doesn't advance `gate`, so the same one is tried again. Gate 7, for example, is gate
  // 1 of point 2.
  for (int gate = 0, defeats = 0; gate < 18;) {
    ASSERT_LT(defeats, 5) << "at gate " << gate;
    if (Top() == "StoryScene") Tap(fmt::format("MPointBtn{}", gate / 3));
    Tap(fmt::format("GateBtn{}", gate % 3));
    if (Top() == "SelectSupportScene") Tap("SupportHero0");
    Fight();
    // The list runs from the last gate to the first, so counting from its end gives the order of
    // the story.
    const bool isWon = Point(static_cast<size_t>(gate / 3)).items.rbegin()[gate % 3]->star > 0;
    // Winning the third gate finishes a point and leads back to the chart; otherwise the player
    // stays among the gates.
    ASSERT_EQ(Top(), isWon && gate % 3 == 2 ? "StoryScene" : "GateScene") << gate;
    // Help is switched on once, at the first defeat, and stays on for the battles after it.
    if (isWon) ++gate;
    else if (++defeats == 1) Tap("SupportBtn");
  }
  EXPECT_EQ(Read("titleLb"), StoryService::Instance().map.maps[1]->name);
}

TEST_F(StoryTest, ALentHeroJoinsTheBattle) {
  OpenFirstPoint(1);
  Tap("SupportBtn");
  Tap("GateBtn1");
  // The hero wanted here is reached by turning the page.
  Tap("btnNextPage");
  Run();
  Tap("SupportHero6");
  Run(3);
  ASSERT_EQ(Top(), "CombatScene");
  // The lent hero is added to the player's own fighters and replaces none of them.
  EXPECT_EQ(RecModel::Instance().Match()->myTeam->slots.size(), player->Fighters().Size() + 1);
}

TEST_F(StoryTest, WithoutAnybodyToLendTheBattleBeginsAllTheSame) {
  OpenFirstPoint(1);
  Tap("SupportBtn");
  // A refused request gives an empty list, and the battle then begins without a choice of heroes.
  Console("trick refuse area.pageSupportCombatHandler.getSupportCombat");
  Tap("GateBtn1");
  Run(3);
  EXPECT_EQ(Top(), "CombatScene");
}

TEST_F(StoryTest, SweepsUsePlaysThatGoldAndANewDayBringBack) {
  // Gives two free sweeps a day and three plays to a purchase. The player's data is read again so
  // that the client knows of it.
  JsonNode(player->user["vip"]).Set("mission_count", 2).Set("elite_mission_count", 3);
  Reload();
  OpenFirstPoint(3);
  const BaseUser& user = BaseUser::Instance();
  const int hearts = user.num_heart, gold = user.coin, price = Point(0).items.front()->num_heart;
  SweepCommander();
  EXPECT_EQ(user.scanFree, 0) << "never below";
  // Each of the five plays costs its hearts, though the sweep was free.
  EXPECT_EQ(user.num_heart, hearts - 5 * price);
  // Two free sweeps were enough for all five plays to cost no gold.
  EXPECT_EQ(user.coin, gold);
  EXPECT_GT(user.level, 1);

  const std::string priceOfThree = std::to_string(3 * GateItem::turnPrice);
  Tap("Item2/buyBtn");
  Tap("acceptBtn");
  EXPECT_EQ(Read("buyBtn/price"), priceOfThree);
  Tap("buyBtn");
  EXPECT_EQ(Read("Item2/countLb"), Text("ui_con_lan", 3));
  // No free sweep is left, so sweeping the three bought plays costs as much as buying them did.
  Tap("Item2/clearBtn");
  EXPECT_EQ(Read("buyBtn/price"), priceOfThree);
  Tap("CloseBtn");
  SweepCommander();
  EXPECT_EQ(user.coin, gold - 2 * 3 * GateItem::turnPrice) << "plays and sweeps";
  // The one purchase allowed today has been made.
  Tap("GateBtn2");
  EXPECT_EQ(Read("msgLb"), Text("purchase_story_notify_limit"));
  Tap("cancelBtn");

  Clock::Step(24 * 3600);
  Run(10);
  EXPECT_EQ(Read("Item2/countLb"), Text("ui_con_lan", 5)) << "while the screen is open";
  EXPECT_EQ(user.scanFree, 30);
  SweepCommander();
  // The maps were read again at the new day. The open screen must have taken the new gates, or the
  // sweep would count down old ones.
  EXPECT_EQ(Point(0).items.front()->num_play_daily, 0) << "still the gates of the story";

  Tap("Item2/buyBtn");
  Tap("acceptBtn");
  const int left = user.coin;
  // The day changes while the purchase is open. The plays are back by themselves, so the button
  // must not take gold for them.
  Clock::Step(24 * 3600);
  Run(10);
  Tap("PurchaseTurnScene/buyBtn");
  EXPECT_EQ(Notice(), Text("purchase_story_free_again"));
  EXPECT_EQ(user.coin, left);
}

TEST_F(StoryTest, WhatWasDoneWhileTheLineDroppedShows) {
  OpenFirstPoint(3);
  const BaseUser& user = BaseUser::Instance();
  // The server carries out the sweep, but its reply is lost. What the screens show then has to
  // come from reading everything again.
  Console("trick drop area.mapHandler.scanMap");
  Tap("Item2/clearBtn");
  Tap("doneBtn");
  Run(15);
  EXPECT_EQ(Read("numLb"), Text("ui_can_quet_lan", 0));
  // Five plays were swept from 30 free ones.
  EXPECT_EQ(Read("freeLb"), Text("msg_con_mien_phi_lan", 25));
  EXPECT_FALSE(IsEnabled("doneBtn"));
  Tap("CloseBtn");
  EXPECT_EQ(Read("Item2/countLb"), Text("ui_con_lan", 0));
  EXPECT_EQ(user.scanFree, 25);
  // The experience from the sweep must have arrived as well, so both sides agree on the level.
  EXPECT_EQ(user.level, player->Level());

  Tap("BackBtn");
  Tap("MPointGiftBtn0");
  // The same for a gift box: it was opened at the server, and the screen must show that without
  // the reply.
  Console("trick drop area.mapHandler.receiveGiftsPoint");
  Tap("winBtn");
  Run(15);
  EXPECT_TRUE(IsShown("winRecived"));
  EXPECT_TRUE(Point(0).HasGiftToClaim()) << "the one for all stars";
  Tap("perfectBtn");
  Run(2);
  EXPECT_FALSE(Point(0).HasGiftToClaim());
}

TEST_F(StoryTest, AnOpenSweepFollowsTheDayAndKeepsWhatWasChosen) {
  // Without free sweeps the popup begins with a price.
  JsonNode(player->user["vip"]).Set("mission_count", 0);
  Reload();
  OpenFirstPoint(3);
  Tap("Item2/clearBtn");
  // Starts from all five plays and goes down to two.
  for (int i = 0; i < 3; ++i) Tap("lessBtn");
  EXPECT_EQ(Read("buyBtn/price"), std::to_string(2 * GateItem::turnPrice));
  // The new day brings 30 free sweeps. The choice of two stays, but the price goes.
  Clock::Step(24 * 3600);
  Run(10);
  EXPECT_EQ(Read("numLb"), Text("ui_can_quet_lan", 2));
  EXPECT_EQ(Read("freeLb"), Text("msg_con_mien_phi_lan", 30));
  EXPECT_FALSE(IsShown("buyBtn"));
  Tap("doneBtn");
  EXPECT_EQ(Point(0).items.front()->num_play_daily, 5 - 2);
}

// Other screens lie above the story when it is asked for again. It must come to the top with a
// chart that still answers taps.
TEST_F(StoryTest, WaysLeadToTheStoryAlsoFromAboveIt) {
  OpenFirstPoint(4);
  for (const char* between : {"Equipment", "Characters"}) {  // the second begins a stack of its own
    OpenFeature(between);
    Run();
    OpenFeature("StoryScene");
    Run();
    ASSERT_EQ(Top(), "StoryScene") << between;
    Tap("MPointBtn1");
    EXPECT_EQ(Read("titleLb"), Point(1).name);
  }
}

TEST_F(StoryTest, ASweepBeyondTheHeartsIsNotSent) {
  OpenFirstPoint(1);
  // Hearts for a single play, while the sweep starts with more than one.
  BaseUser::Instance().num_heart = FirstGate().num_heart;
  Tap("Item0/clearBtn");
  Tap("doneBtn");
  EXPECT_EQ(Notice(), Text("story_scan_not_power"));
  // All ten plays are still there, so nothing was swept.
  EXPECT_EQ(FirstGate().num_play_daily, 10);
}

}  // namespace
