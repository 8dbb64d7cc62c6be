// Into battles of every kind, and out of them with what they bring.

#include "combat/rules/TestMatch.h"
#include "combat/rules/records/PKMatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/rules/records/ResultItem.h"
#include "combat/screens/BattleNews.h"
#include "combat/screens/CombatPKResultData.h"
#include "combat/screens/MakeCombatSceneData.h"
#include "combat/screens/MakeRobCombatSceneData.h"
#include "combat/screens/before/CombatPKInfoScene.h"
#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "model/player/BaseUser.h"
#include "model/rivals/BossTGService.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "model/rivals/ObjectBoss.h"
#include "model/story/GateItem.h"
#include "model/tables/BaseConfig.h"
#include "practice/Bosses.h"
#include "practice/Duels.h"
#include "practice/Gates.h"
#include "practice/LocalPractice.h"
#include "practice/People.h"
#include "tests/ScreenTest.h"

namespace {

// The uid of a practice opponent, for the duel and for the popup before an arena fight.
constexpr int kWeakestCaptain = 9040;

// Gives each test a player with a crew and an empty record, plus helpers that build a gate, fight
// it to the end and read what the screens say.
class SpoilsTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    EnterWithCrew();
    // Many tests ask whether RecModel holds a match, so nothing may be left in it from before.
    record.Reset();
  }

  // Parses twice: the three ids first, so that a gate the player's data doesn't know still has an
  // identity to ask the server with, then the known data over them.
  std::shared_ptr<GateItem> Gate(int map, int point, int number) {
    auto gate = std::make_shared<StoryGateItem>();
    gate->ParseData({{"map_id", map}, {"point_id", point}, {"gate_id", number}});
    if (const JsonNode known = FindGate(*player, fmt::format("{}.{}.{}", map, point, number))) gate->ParseData(known);
    return gate;
  }

  // On the real stage, by itself, until the result shows.
  void FightAt(const std::shared_ptr<GateItem>& gate) {
    Open("MakeCombatScene", MakeCombatSceneData{.gateItem = gate});
    // A failed ASSERT leaves only this helper, not the test that called it, so the expectations
    // after FightAt run all the same.
    ASSERT_TRUE(record.Match());
    Open("CombatScene");
    Run(2);
    Tap("autoBtn");
    // The limit of 400 rounds lets a fight that never ends fail at the assertion below instead of
    // hanging the run.
    for (int i = 0; i < 400 && Top() != "FinishCombatScene"; ++i) Run();
    ASSERT_EQ(Top(), "FinishCombatScene");
    Run(4);
  }

  // The text is read before the popups are closed, since its label goes with them. Closing them
  // also leaves a clear screen for the next case.
  std::string Alert() {
    const std::string text = Read("textLb");
    Screens().CloseAllPopUp();
    Run(0.1);
    return text;
  }

  // What the bar of a result has to come to.
  static std::string ExpShown() {
    // The bar runs towards the next level, so at level 11 the threshold is that of level 12. The
    // table needs an entry one above the player's level.
    const int next = BaseConfig::Instance().ExpOfUserLevel(User().level + 1)->exp;
    return fmt::format("{}   {}/{}", Text("ui_cap_ngan", User().level), Grouped(User().current_exp), Grouped(next));
  }

  static BaseUser& User() { return BaseUser::Instance(); }
  RecModel& record = RecModel::Instance();
};

// The parameter is a console command, to be completed with the route that hands in the victory.
class HandingInTest : public SpoilsTest, public testing::WithParamInterface<const char*> {};

TEST_P(HandingInTest, AVictoryIsPaidOnceAndAsItIsShown) {
  // One exp short of what level 11 takes, so even the smallest gain lifts the player from 10 to
  // 11.
  player->user.Set("level", 10).Set("current_exp", BaseConfig::Instance().ExpOfUserLevel(11)->exp - 1);
  Reload();
  int levelsGained = 0;
  // Sums the steps instead of counting the calls, so 1 at the end means exactly one level, however
  // it was announced.
  BattleNews::Instance().levelGained.Add(&Screens(), [&](int from, int to) { levelsGained += to - from; });
  const auto gate = Gate(1, 1, 1);
  // Taken before the fight, because creating the battle already charges hearts, and the result
  // changes the other two.
  const int silver = User().silver, hearts = User().num_heart, plays = gate->num_play_daily;
  // Only the call that finishes the battle is interfered with; creating it goes through normally.
  Console(fmt::format("{} area.mapHandler.finishedCombatByMap", GetParam()));

  FightAt(gate);
  // ReadMatch put this same gate object into RecModel, so stars and plays show up here without
  // reading the gate again.
  EXPECT_EQ(gate->star, 3);
  EXPECT_EQ(gate->num_play_daily, plays - 1);
  EXPECT_EQ(User().num_heart, hearts - gate->num_heart);
  // Compares the player's model with the practice server's own books: if the victory were paid
  // twice on one side, they would differ.
  EXPECT_EQ(User().silver, player->Count(GiftItemType::Silver));
  // The label shows the gain, not the total.
  EXPECT_EQ(Read("silverLb"), Grouped(User().silver - silver));
  EXPECT_EQ(levelsGained, 1);
  EXPECT_EQ(Read("levelLb"), Text("spoils_level_up", 11));
  EXPECT_EQ(User().current_exp, player->user["current_exp"].Int());
  EXPECT_EQ(Read("expSlider"), ExpShown());
  EXPECT_FALSE(record.Match());

  Tap("CloseBtn");
  EXPECT_EQ(Top(), "EmptyScene");
  EXPECT_EQ(Audio::CurrentMusic(), "Home");
}

// The expectations are the same for all three values, so a disturbed line must not change what the
// player gets or sees.
INSTANTIATE_TEST_SUITE_P(Lines, HandingInTest, testing::Values("calm", "trick twice", "trick drop"));

// After a broken line the player was read anew, and holds what the battle has brought.
TEST_F(SpoilsTest, AGainThatWasCountedAlreadyIsShownOnce) {
  player->user.Set("level", 11).Set("current_exp", 5);
  Reload();
  // With 24 exp gained and only 5 held at level 11, the gain must have crossed over from level 10.
  // The screen has to announce the level although the model already stands at 11, and must not add
  // the 24 again.
  Open("FinishCombatScene", ResultItem{.isWin = true, .star = 3, .add_exp = 24, .current_exp = 5, .level = 11});
  Run(4);
  EXPECT_EQ(Read("levelLb"), Text("spoils_level_up", 11));
  EXPECT_EQ(Read("expSlider"), ExpShown());
}

TEST_F(SpoilsTest, ADefeatChangesNothingAndShowsWhatWouldHelp) {
  // Level 60 and a win on every story gate clear the way to map 7, whose first gate this crew is
  // expected to lose.
  SetLevel(60);
  for (const JsonNode& map : player->tables.OfServer("story")["collection_map"].Items()) {
    for (const JsonNode& point : map["collection_point"].Items()) {
      for (const JsonNode& gate : point["collection_gate"].Items()) RecordWin(*player, kStory, GateKey(gate), 1);
    }
  }
  // Fetched after the loop, so that it reflects the wins recorded there.
  const auto gate = Gate(7, 1, 1);
  const int silver = User().silver, plays = gate->num_play_daily;
  FightAt(gate);
  EXPECT_FALSE(IsShown("starGrid"));
  EXPECT_TRUE(IsShown("HMenuBtn"));
  // A defeat takes no play from the gate. Hearts aren't compared, because ReadMatch charged them
  // when the battle was created.
  EXPECT_EQ(gate->num_play_daily, plays);
  EXPECT_EQ(User().silver, silver);
  EXPECT_EQ(User().level, 60);
}

TEST_F(SpoilsTest, LuckyGiftsComeOneByOneAndATapEndsTheShowBeforeItCloses) {
  ResultItem result{.isWin = true, .star = 1, .level = 1, .silverBonus = 1200};
  // The last number is the count, which the popups show as x5 and x2 in this order.
  result.luckyGifts = {{GiftItemType::Gold, 0, 5}, {GiftItemType::Item, 1, 2}};
  Open("FinishCombatScene", result);
  // Each gift has a popup of its own, and the stars wait until the last one has been accepted.
  for (const char* count : {"x5", "x2"}) {
    Run();
    EXPECT_EQ(Read("box/countLb"), count);
    EXPECT_FALSE(IsShown("starGrid/0/star")) << "it would land behind the popup";
    Tap("acceptBtn");
  }
  // The result has one star, so the place at index 0 is lit and the one at index 1 stays dark.
  EXPECT_TRUE(IsShown("starGrid/0/star"));
  EXPECT_FALSE(IsShown("starGrid/1/star"));
  Tap("CloseBtn");

  Screens().AddScreen("FinishCombatScene",
                      ResultItem{.isWin = true, .star = 3, .level = 1, .gifts = result.luckyGifts});
  // Short enough that the stars and gifts are still on their way when the taps come.
  Run(0.4);
  Hand::Tap("CloseBtn");
  Run(0.2);
  EXPECT_EQ(Hand::Tap("skipBtn"), "");
  Run(0.1);
  // Skipping must leave the same picture as waiting: all three stars, the gifts, and nothing left
  // to skip.
  EXPECT_TRUE(IsShown("starGrid/2/star"));
  EXPECT_TRUE(IsShown("item_2"));
  EXPECT_FALSE(IsShown("skipBtn"));
  Run();
  TapAt({0, 440}, 1);
  EXPECT_EQ(Top(), "FinishCombatScene") << "only its button closes it";
}

TEST_F(SpoilsTest, ABattleThatCannotBeSaysWhyAndLeavesNoPanel) {
  const auto boss = std::make_shared<ObjectBoss>();
  boss->boss_id = 511;
  const int hearts = User().num_heart;
  // This route is refused outright, so the activity below ends with its errorKey,
  // make_match_error, and not with a text chosen by a flag.
  Console("trick refuse area.activitiesHandler.createCombatByActivity");
  // A row holds the popup, its data and the key of the expected text. Most keys end in the flag of
  // the reply: a guild boss refused with 5 gives "make_match_boss_" and 5. The empty wish asks for
  // the stored battle -1 and ends at make_match_0.
  const std::tuple<const char*, ScreenData, const char*> cases[] = {
      {"MakeCombatScene", MakeCombatSceneData{.gateItem = Gate(1, 1, 3)}, "make_match_4"},
      {"MakeCombatScene", MakeCombatSceneData{.gateItem = std::make_shared<GateItem>()}, "make_match_error"},
      {"MakeCombatScene", MakeCombatSceneData{.bossObj = boss}, "make_match_boss_5"},
      {"MakeCombatScene", MakeCombatSceneData{}, "make_match_0"},
      {"MakePKCombatScene", PKRankItem{}, "msg_sai_thong_tin_giao_dau"},
      {"MakePKCombatScene", "777", "make_pk_5"},
      {"MakePKCombatScene", PKRankItem{.uid = 777, .isLienServer = true}, "league_make_combat_4"},
      {"MakeRobCombatScene", "777", "make_stealing_4"},
      {"MakeBossTGCombatScene", JsonNode{{"boss_id", 1}}, "make_wb_2"},
  };
  for (const auto& [scene, data, why] : cases) {
    SCOPED_TRACE(why);
    // BattleService leaves RecModel alone when it fails, so a match from earlier would survive and
    // could be taken for the new one. The popup has to clear it, which the last check of the loop
    // proves.
    record.SetMatch(std::make_shared<PKMatchItem>());  // left by a battle that ended with an error
    Open(scene, data);
    Run();
    EXPECT_FALSE(Screens().IsSceneActive(scene));
    EXPECT_EQ(Alert(), Text(why));
    EXPECT_FALSE(record.Match() || record.PKMatch());
  }
  // ReadMatch charges hearts only at its end, so none of these refusals may cost one.
  EXPECT_EQ(User().num_heart, hearts);

  // Without an answer the request ends as unknown, not as refused, and that has a text of its own.
  Console("trick silent area.mapHandler.createCombatByMap -1");
  Open("MakeCombatScene", MakeCombatSceneData{.gateItem = Gate(1, 1, 1)});
  // Waits for the popup to give up, for at most 120 rounds.
  for (int i = 0; i < 120 && Screens().IsSceneActive("MakeCombatScene"); ++i) Run();
  Run();
  EXPECT_EQ(Alert(), Text("battle_answer_lost"));
}

TEST_F(SpoilsTest, OnlyTheArenaCountsDownItsFights) {
  const int fights = User().arena_count;
  // A bare uid asks for a duel with a friend; a PKRankItem asks for an arena fight.
  Open("MakePKCombatScene", std::to_string(kWeakestCaptain));
  EXPECT_EQ(record.PKMatch()->combatType, PKCombatType::Friend);
  const int stranger = ReadySeason(*player), server = CardOf(practice->server, stranger)["server"].Int();
  Open("MakePKCombatScene", PKRankItem{.uid = stranger, .server = server, .isLienServer = true});
  EXPECT_TRUE(record.PKMatch()->isLienServer);
  // Neither the duel nor the fight across servers has touched the count; the plain arena fight
  // below takes one.
  EXPECT_EQ(User().arena_count, fights);
  Open("MakePKCombatScene", PKRankItem{.uid = ReadyArena(*player)});
  EXPECT_EQ(User().arena_count, fights - 1);
}

TEST_F(SpoilsTest, RobbersAndThoseWhoAttackTheWorldsBossHaveToRest) {
  const MakeRobCombatSceneData revenge{std::to_string(ReadyRevenge(*player)), true};
  Open("MakeRobCombatScene", revenge);
  // A cast to a reference throws when the match has another type, so a wrong class can't pass
  // unnoticed.
  EXPECT_TRUE(dynamic_cast<RobMatchItem&>(*record.PKMatch()).revenge);
  Open("MakeRobCombatScene", revenge);
  // The second robbery follows at once. Any rest from 61 to 120 seconds is rounded up to 2
  // minutes.
  EXPECT_EQ(Alert(), Text("msg_ko_the_cuop_lien_tuc_cho", 2));

  const int boss = RaiseWorldBoss(practice->server);
  Open("MakeBossTGCombatScene", JsonNode{{"boss_id", boss}, {"type", 0}});
  // The boss's health as the first attack found it, to compare with the paid attack below.
  const int whole = dynamic_cast<BossTGMatchItem&>(*record.PKMatch()).bossHp;
  Open("MakeBossTGCombatScene", JsonNode{{"boss_id", boss}, {"type", 0}});
  EXPECT_EQ(Alert(), Text("make_wb_6"));
  // The refusal has brought the time of the next attack, and ReadWorldBossAttack has scheduled it.
  // The tolerance of 2 absorbs the seconds that pass meanwhile.
  EXPECT_NEAR(BossTGService::Instance().bossInfo.timeForNextMatch(), 119, 2);
  // Type 1 pays to attack without the rest. This battle finds less health than the first, so the
  // damage done there was kept.
  Open("MakeBossTGCombatScene", JsonNode{{"boss_id", boss}, {"type", 1}});
  EXPECT_LT(dynamic_cast<BossTGMatchItem&>(*record.PKMatch()).bossHp, whole);
}

TEST_F(SpoilsTest, WithoutFightsLeftOneIsBoughtAndBeginsAtOnce) {
  // No fights left, but one more may be bought.
  JsonNode(player->user["vip"]).Set("arena_count", 0).Set("buy_arena_count", 1);
  Reload();
  CombatPKInfoObject info{.myrank = 41, .isPk = true};
  info.pkRankItemEnemy.ParseFriendTeam(PersonOf(practice->server, kWeakestCaptain));
  info.pkRankItemMyTeam.ConvertFromBaseUser();
  int begun = 0;
  Screens().AddScreen("CombatPKInfoScene", info, [&](ScreenController& screen) {
    // The callback replaces the real start of the fight: it counts, and only if the enemy handed
    // over is the right one.
    dynamic_cast<CombatPKInfoScene&>(screen).callback = [&](const PKRankItem& enemy) {
      begun += enemy.uid == kWeakestCaptain;
    };
  });
  Run();
  // A win promises the place just above the present one: 41 - 1 = 40.
  EXPECT_EQ(Read("labelNote"), "Hạng hiện tại: 41. Thắng lên hạng 40");
  EXPECT_TRUE(IsShown("enemyTeam/grid/0/hero"));
  EXPECT_TRUE(IsShown("myTeam/grid/0/hero"));
  EXPECT_TRUE(IsShown("myTeam/grid/5/spritePlus"));

  const int gold = User().coin;
  Tap("ButtonStart");
  Tap("acceptBtn");
  EXPECT_EQ(begun, 1);
  // The purchase raised 0 to 1. It stays there because the callback only counts, and no battle is
  // created that would use the fight up.
  EXPECT_EQ(User().arena_count, 1);
  EXPECT_LT(User().coin, gold);

  // Back to no fights, with the only purchase spent: accepting now leads to RechargeScene, and no
  // fight begins.
  User().SetArenaCount(0);
  Tap("ButtonStart");
  Tap("acceptBtn");
  EXPECT_EQ(Top(), "RechargeScene");
  EXPECT_EQ(begun, 1);
}

TEST_F(SpoilsTest, TheDamageTableReadsTheRecord) {
  // The fighters stand at places 1 and 3, and so fill rows 0 and 1 of the table. Place 1 deals 40
  // + 2 = 42, place 3 deals 100 + 500 = 600 over two targets, and the enemy nothing. The closing
  // "IN" entry lists only place 3 as still having health, so place 1 and the enemy count as dead.
  const JsonNode wave = {{"team_ally", test::Team({{.place = 1}, {.place = 3}})},
                         {"team_enemy", test::Team({{.place = 1}})},
                         {"data_play", JsonNode::Parse(R"([
      {"name": "AT", "te": 1, "in": 1, "ta": 1, "hi": [{"da": 40}, {"da": 2}]},
      {"name": "SK", "te": 1, "in": 3, "ta": 1, "hi": [{"ta": 1, "hi": [{"da": 100}]}, {"ta": 2, "hi": [{"da": 500}]}]},
      {"name": "IN", "te1": [{"in": 3, "hp": 5}], "te2": []}])")}};
  CombatPKResultData result{.match = std::make_shared<PKMatchItem>(), .fame_point = 90, .isLienServer = true};
  result.match->ParseData({{"team_win", 1}, {"collection_match", JsonNode::ListOf(std::vector{wave})}});
  // The points before the fight. The result brings 90, so the label shows 90 - 100 = -10.
  DauTruongLienServerManager::Instance().arenaPoint = 100;
  Open("CombatPKResultScene", result);
  EXPECT_EQ(Read("labelDanhVongPerHour"), "-10");
  EXPECT_EQ(Read("teamHeros/0/labelForce"), "42");
  EXPECT_EQ(Read("teamHeros/1/labelForce"), "600");
  EXPECT_EQ(Read("enemyHeros/0/labelForce"), "0");
  EXPECT_FALSE(IsShown("teamHeros/2")) << "empty places are left out";
  EXPECT_TRUE(IsShown("teamHeros/0/die"));
  EXPECT_FALSE(IsShown("teamHeros/1/die"));
  EXPECT_TRUE(IsShown("enemyHeros/0/die"));
}

TEST_F(SpoilsTest, RobberiesAndGuildBossesShowWhatTheyBrought) {
  for (const bool isWin : {true, false}) {
    Open("FinishCombatPirateScene", ResultItem{.isWin = isWin});
    EXPECT_EQ(IsShown("giftWidget"), isWin);
    Tap("CloseBtn");
  }

  const auto boss = std::make_shared<ObjectBoss>();
  boss->boss_id = 511;
  boss->name = "Cua Đá";
  player->Part("guild").Set("uguild_id", 1);
  // The boss has fallen in both rounds; hasFelledBoss alone decides whose doing it was.
  boss->hp_boss = 0;
  for (const bool hasFelledBoss : {false, true}) {
    // The result's data doesn't name a boss, so a match made for this one has to be in RecModel
    // before the screen opens.
    Open("MakeCombatScene", MakeCombatSceneData{.bossObj = boss});
    Open("EndBossCombatScene", BossResultItem{.totalDam = 700, .hasFelledBoss = hasFelledBoss});
    EXPECT_EQ(Read("titleLb"), "Cua Đá");
    EXPECT_EQ(IsShown("=" + Text("spoils_boss_felled")), hasFelledBoss);
    EXPECT_EQ(IsShown("=" + Text("spoils_boss_fallen")), !hasFelledBoss) << "a member was faster";
    Tap("CloseBtn");
  }
  ASSERT_EQ(boss->listUserFight.size(), 1u);
  // Two rounds of 700 add up in the player's one entry, instead of making a second.
  EXPECT_EQ(boss->listUserFight[0].dame, 1400);
}

}  // namespace
