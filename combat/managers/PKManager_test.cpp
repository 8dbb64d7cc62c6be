/*
 * Plays recorded fights on the real battle scenes and checks where they end: in hit points, in the
 * scene that follows and in what the player is told. MatchOf builds a match from two teams and a
 * record, and Watch puts it into RecModel and opens a scene on it. Trial instead asks the console
 * for a fight of a given kind, for the tests in which the server's replies matter. Both hand back
 * the Replay of the opened manager, which the tests poll while RunUntil or WaitFor moves time on.
 * The last two tests also enter a guild boss battle, to see what a fight leaves behind for the
 * next.
 */
#include "combat/managers/PKManager.h"

#include "combat/managers/StageTest.h"
#include "combat/rules/Duel.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/Replay.h"
#include "combat/rules/TestMatch.h"
#include "combat/rules/records/PKMatchItem.h"
#include "core/ServerTime.h"
#include "engine/Clock.h"
#include "engine/text/TextTable.h"
#include "model/guild/GuildUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/rivals/BossTGService.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "tests/Possessions.h"

namespace {

class PKManagerTest : public StageTest {
 protected:
  // Wraps the one fight in the list that PKMatchItem parses, then sets the type by hand. A Friend
  // match ends in DuelResultScene; tests that want another ending change the type before they call
  // Watch.
  static std::shared_ptr<PKMatchItem> MatchOf(const JsonNode& allies, const JsonNode& enemies,
                                              const JsonNode& dataPlay) {
    const JsonNode fought = {{"team_ally", allies}, {"team_enemy", enemies}, {"data_play", dataPlay}};
    auto match = std::make_shared<PKMatchItem>();
    match->ParseData({{"collection_match", JsonNode::ListOf(std::vector{fought})}});
    match->combatType = PKCombatType::Friend;
    return match;
  }

  // The match must be in RecModel before the scene opens. The manager owns the returned Replay, so
  // the reference is good for as long as the scene exists, and Clear ends it.
  Replay& Watch(const std::shared_ptr<PKMatchItem>& match, const char* scene = "PKCombatScene") {
    RecModel::Instance().SetMatch(match);
    return *Stage<PKManager>(scene, {match->myTeam, match->enemy}).GetReplay();
  }

  // Taps the speed button at once, so whoever calls this starts with the speed switched. EXPECT is
  // used because the fatal assertions of gtest need a function that returns void.
  Replay& Trial(const std::string& kind, const char* scene) {
    Console("fight all " + kind);
    EXPECT_TRUE(WaitFor(scene));
    Tap("speedBtn");
    return *Screens().GetRoot(scene)->GetBelow<PKManager>()->GetReplay();
  }
};

// Shows the same record twice, once on the real scene and once on a stage without pictures, and
// wants equal hit points for every fighter. A difference means that the order or timing of shown
// steps has leaked into the result.
TEST_F(PKManagerTest, RandomRecordsEndAsWhenAppliedAtOnce) {
  for (uint64_t seed = 1; seed <= 200; ++seed) {
    // The offset keeps the two sides apart: allies take seeds 1 to 200, enemies 1001 to 1200.
    const JsonNode allies = test::RichTeam(1200, seed), enemies = test::RichTeam(1200, seed + 1000);
    for (const JsonNode& team : {allies, enemies}) {
      for (JsonNode hero : team.Items()) hero.Set("char_id", hero["team_pos"]);
    }
    const JsonNode record = FightDuel(allies, enemies, {.seed = seed, .mostActions = 24}).GetDataPlay();
    // Playing a record changes the fighters of its match, so each of the two runs needs a match of
    // its own.
    const auto seen = MatchOf(allies, enemies, record), unseen = MatchOf(allies, enemies, record);
    const Replay& replay = Watch(seen);
    // Seeds divisible by 3 run at normal speed and the others at ten times that, so seed 3 gives 1
    // and seed 4 gives 10.
    Clock::SetSpeed(seed % 3 ? 10 : 1);
    ASSERT_TRUE(RunUntil([&] { return replay.isOver; })) << seed;

    EmptyStage stage;
    Replay atOnce(unseen, stage);
    stage.Play(atOnce);
    ASSERT_EQ(Standing(*seen->myTeam) + Standing(*seen->enemy), Standing(*unseen->myTeam) + Standing(*unseen->enemy))
        << seed;
    // Leaving through the result brings back EmptyScene, from which the next seed starts.
    ASSERT_TRUE(WaitFor("DuelResultScene"));
    Tap("acceptBtn");
    ASSERT_EQ(Top(), "EmptyScene");
  }
}

// Sends each bad record through three scenes, since their managers end a fight in different ways.
// It is not enough that the replay is over: a popup must also be on top, or the player would be
// stuck in the scene.
TEST_F(PKManagerTest, BadRecordsEndWithTheirResult) {
  const JsonNode crew = test::FullTeam(3000, 400);
  for (const char* record : kBadRecords) {
    for (const char* scene : {"PKCombatScene", "RobCombatScene", "BossTGCombatScene"}) {
      const Replay& replay = Watch(MatchOf(crew, crew, JsonNode::Parse(record)), scene);
      EXPECT_TRUE(RunUntil([&] { return replay.isOver && Screens().SceneIsPopup(Top()); }, 60)) << scene << record;
      Run();
      Clear();
    }
  }
}

// The skill's own target is place 0, where nobody stands, but the hit nested in it names place 2
// and takes 70, which leaves 900 - 70 = 830. The snapshot then overrules what was played: fighter
// 1 of the first team gets 800 though nobody struck it, and fighter 1 of the second team, absent
// from te2, counts as fallen with 0.
TEST_F(PKManagerTest, ASkillAimedAtNobodyStrikesAndTheClosingSnapshotSaysWhoStands) {
  const JsonNode crew = test::Team({{.place = 1, .hp = 900}, {.place = 2, .hp = 900}});
  const auto match = MatchOf(crew, crew, JsonNode::Parse(R"([
      {"name":"SK","tu":1,"te":1,"in":1,"ta":0,"hi":[{"ta":2,"hi":[{"da":70}]}]},
      {"name":"IN","tu":1,"te1":[{"in":1,"hp":800},{"in":2,"hp":900}],"te2":[{"in":2,"hp":830}]}])"));
  Watch(match);
  ASSERT_TRUE(WaitFor("DuelResultScene"));
  EXPECT_EQ(match->myTeam->slots.front()->totalDamage, 70);
  EXPECT_EQ(Standing(*match->myTeam) + Standing(*match->enemy), " 800 900 0 830");
}

// The automatic button appears at turn 2 and gives way to the pass button at turn 15. The first
// tap on passing finds too low a vip and brings a notice; with vip 3 the hit points jump straight
// to those with which FightDuel ended.
TEST_F(PKManagerTest, PassingWantsAVipAndEndsWhereTheRecordDoes) {
  const JsonNode crew = test::FullTeam(3000, 400);
  const DuelResult duel = FightDuel(crew, crew);
  const auto match = MatchOf(crew, crew, duel.GetDataPlay());
  match->combatType = PKCombatType::Normal;
  const Replay& replay = Watch(match);
  ASSERT_TRUE(RunUntil([&] { return IsShown("autoBtn"); }));
  EXPECT_EQ(replay.turnCount, 2);
  Tap("autoBtn");
  ASSERT_TRUE(RunUntil([&] { return IsShown("passBtn"); }));
  EXPECT_EQ(replay.turnCount, 15);
  EXPECT_FALSE(IsShown("autoBtn"));
  Tap("passBtn");
  EXPECT_EQ(Notice(), Text("msg_vip_de_ket_thuc_ngay", 3));

  BaseUser::Instance().vip = 3;
  Tap("passBtn");
  EXPECT_EQ(Standing(*match->myTeam) + Standing(*match->enemy), Standing(*duel.myTeam) + Standing(*duel.enemy));
  EXPECT_TRUE(IsShown("=" + Text("msg_chua_the_ket_thuc_tran_thu_lai")));  // the server doesn't know this fight
}

// Follows three kinds of fight from the console to their result scenes. Trial has switched the
// speed, so the check for 1 proves that the ending puts it back. Each difference in the player's
// possessions becomes a failure of its own, so one run names them all.
TEST_F(PKManagerTest, EachKindLeadsToItsResultAtTheUsualSpeedAndCountsForTheDay) {
  const struct {
    const char *kind, *scene, *result;
  } kinds[] = {{"arena", "PKCombatScene", "CombatPKResultScene"},
               {"acrossServers", "PKCombatScene", "CombatPKResultScene"},
               {"revenge", "RobCombatScene", "FinishCombatPirateScene"}};
  SetLevel(40);  // all missions are open
  for (const auto& [kind, scene, result] : kinds) {
    MissionService::Instance().UpdateData();
    Run();
    Trial(kind, scene);
    EXPECT_TRUE(WaitFor(result)) << kind;
    EXPECT_EQ(Clock::Speed(), 1);
    for (const auto& [what, sentence] : DifferencesFrom(*player)) ADD_FAILURE() << sentence;
    Clear();
  }
}

// The refusal is planned for the route that finishes the fight, so the fight itself begins and
// plays as usual. The robbery is refused with code 500; the revenge gets code 200 and is turned
// away in ShowResult, because its `correct` isn't 1.
TEST_F(PKManagerTest, ARefusedEndIsToldAndLeadsOut) {
  constexpr const char* kAcross = "arenaleague.arenaleagueHandler.finishCombat";
  const struct {
    const char *kind, *scene, *route, *reply, *text;
  } cases[] = {{"acrossServers", "PKCombatScene", kAcross, R"({"code":200,"finish":2})", "msg_da_het_time_giai_dau"},
               {"acrossServers", "PKCombatScene", kAcross, R"({"code":200,"finish":3})", "msg_ket_qua_tran_da_ton_tai"},
               {"acrossServers", "PKCombatScene", kAcross, R"({"code":200,"finish":4})", "msg_sai_thong_tin_tran_dau"},
               {"robbery", "RobCombatScene", "area.pageStealingEventHandler.finishAutoCombatStealing",
                R"({"code":500})", "error_server"},
               {"revenge", "RobCombatScene", "area.pageStealingEventHandler.finishAutoCombatStealingEnemy",
                R"({"code":200,"correct":0})", "msg_loi_du_lieu"}};
  // As far as the game knows, the player's season goes on.
  DauTruongLienServerManager& season = DauTruongLienServerManager::Instance();
  season.dauTruongAvailable = true;
  // One day ahead, in milliseconds.
  season.endTime = ServerTime::NowMs() + 86'400'000;
  season.myrank = 1;
  for (const auto& [kind, scene, route, reply, text] : cases) {
    // Names the failing case by its text, as the first three share kind, scene and route.
    SCOPED_TRACE(text);
    practice->server.mischief.Plan({.kind = Mischief::Kind::Refuse, .on = route, .refusal = reply});
    Trial(kind, scene);
    ASSERT_TRUE(RunUntil([&] { return IsShown("=" + Text(text)); }));
    Run();
    Tap("CloseBtn");
    Run(130);  // a robber has to rest
    ASSERT_EQ(Top(), "EmptyScene");
  }
}

// Waits beyond turn 16 because a Normal match offers the pass button at turn 15; before that, its
// absence would prove nothing.
TEST_F(PKManagerTest, AMatchWatchedAgainEndsWithItsDamageAndCannotBePassed) {
  const JsonNode crew = test::FullTeam(3000, 400);
  const auto match = MatchOf(crew, crew, FightDuel(crew, crew).GetDataPlay());
  match->combatType = PKCombatType::Replay;
  const Replay& replay = Watch(match);
  ASSERT_TRUE(RunUntil([&] { return replay.turnCount > 16; }));
  EXPECT_FALSE(IsShown("passBtn"));
  ASSERT_TRUE(WaitFor("FinishComBatInfoScene"));
  Tap("CloseBtn");
  EXPECT_EQ(Top(), "EmptyScene");
}

// Two refusals are survived: the rest of the fight still arrives and the crew falls. After six the
// replay ends early with heroes alive. In each case the hit points shown for the boss must equal
// those that BossTGService holds.
TEST_F(PKManagerTest, AWorldBossIsFetchedInBlocksAndEndsEvenWithoutThem) {
  for (const int failures : {0, 2, 6}) {
    SCOPED_TRACE(failures);
    if (failures) Console(fmt::format("trick refuse globalboss.bossHandler.getCombatGlobalBoss {}", failures));
    const Replay& replay = Trial("worldBoss", "BossTGCombatScene");
    ASSERT_TRUE(WaitFor("BossTGResultScene"));
    EXPECT_TRUE(IsShown("=" + Text("wb_finish_match")));
    EXPECT_EQ(replay.Team2->NumOfLiveHero() > 0, failures == 6);
    EXPECT_EQ(BossTGService::Instance().bossInfo.info.boss.curr_hp, replay.Team1->member[0]->hp);
    Tap("closeBtn");
    EXPECT_EQ(Top(), "EmptyScene");
  }
}

// While the block is missing the wait sign shows, and within 11 seconds a popup asks what to do.
// Accepting leads on to the result, cancelling leads out.
TEST_F(PKManagerTest, ABlockThatDoesNotComeIsWaitedForInSightAndMayBeAskedAgainOrGivenUp) {
  for (const bool triesAgain : {true, false}) {
    Console("trick silent globalboss.bossHandler.getCombatGlobalBoss -1");
    Trial("worldBoss", "BossTGCombatScene");
    ASSERT_TRUE(RunUntil([&] { return IsShown("waitSign"); }));
    ASSERT_TRUE(RunUntil([&] { return Top() == "ConfirmPopupScene"; }, 11));
    Run();
    // Must come before the tap, so that a repeated request finds a server that answers.
    Console("calm");
    Tap(triesAgain ? "acceptBtn" : "cancelBtn");
    EXPECT_FALSE(IsShown("waitSign"));
    EXPECT_TRUE(WaitFor(triesAgain ? "BossTGResultScene" : "EmptyScene"));
    Clear();
  }
}

// The button lights up in the replay, yet the guild boss battle after it must start unlit, because
// `speedmatch` was false and a replay may not change it.
TEST_F(PKManagerTest, ReplaysLeaveTheSpeedOfTheNextFightAlone) {
  RecModel::Instance().speedmatch = false;
  Console("fight all arena");
  ASSERT_TRUE(WaitFor("PKCombatScene"));
  Tap("speedBtn");
  EXPECT_TRUE(IsShown("speedLight"));
  Clear();
  Console("fight all guildBoss");
  ASSERT_TRUE(WaitFor("BossCombatScene"));
  EXPECT_FALSE(IsShown("speedLight"));
}

// The first battle plays itself to the end and leaves the boss with less than 100%. The second
// must open with that same percentage, without automatic play, so that it is still at its start
// when the labels are read.
TEST_F(PKManagerTest, AGuildBossKeepsItsWounds) {
  SetLevel(10);
  RecModel::Instance().automatch = RecModel::Instance().speedmatch = true;
  Console("fight all guildBoss");
  ASSERT_TRUE(WaitFor("EndBossCombatScene"));
  const std::string left = Read("hpPercentLb");
  EXPECT_NE(left, "100%");
  Clear();

  RecModel::Instance().automatch = RecModel::Instance().speedmatch = false;
  Console("fight all guildBoss");
  ASSERT_TRUE(WaitFor("BossCombatScene"));
  EXPECT_EQ(Read("hpPercentLb"), left);
  // A limit of 180 seconds reads 2:59 at first, since Battle::TickClock takes one off before it
  // shows the clock.
  EXPECT_EQ(Read("matchTimeLb"), "2:59");
  GuildUtil::Own().RoiGuild();  // expelled during the fight
  Console("trick refuse area.pageUserGuildManagerHandler.finishedCombatByBossGuild");
  Tap("speedBtn");
  EXPECT_TRUE(RunUntil([&] { return IsShown("=" + Text("boss_left_guild")); }));
  EXPECT_FALSE(Screens().IsSceneInAnyStack("BossCombatScene"));
}

}  // namespace
