/*
 * Holds FightDuel and Replay against each other: a duel is fought, sent through JSON, replayed
 * from its record, and the hit points of both sides are compared place by place. The cases are a
 * whole replay, one joined late through CatchUp, and one of a boss whose record comes in two
 * parts.
 */
#include "combat/rules/Duel.h"

#include <gtest/gtest.h>

#include "combat/rules/EmptyStage.h"
#include "combat/rules/Replay.h"
#include "combat/rules/TestMatch.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/PKMatchItem.h"

namespace {

using test::Effect;
using test::RichTeam;

std::string Standing(const TeamItem& team) {
  std::string text;
  // An empty place becomes a dash, and hit points below 0 count as 0, so two fallen fighters
  // compare equal however hard the last blow was.
  for (const SlotItem* fighter : team.member) text += fighter ? fmt::format(" {}", std::max(fighter->hp, 0)) : " -";
  return text;
}

// What a client gets to see of a duel.
std::shared_ptr<PKMatchItem> MatchOf(const DuelResult& duel, const JsonNode& allies, const JsonNode& enemies,
                                     int bossHp = 0) {
  JsonNode waves = JsonNode::NewList();
  waves.Add({{"team_ally", allies}, {"team_enemy", enemies}, {"data_play", duel.GetDataPlay()}});
  auto match = bossHp ? std::make_shared<BossTGMatchItem>() : std::make_shared<PKMatchItem>();
  // Writing and parsing again leaves the replay with only what the JSON carries, and with no
  // objects shared with the duel.
  match->ParseData(JsonNode::Parse(JsonNode{
      {"combat_type", bossHp ? 5 : 2}, {"collection_match", waves}, {"combat_info", {{"bossglobal", {{"hp", bossHp}}}}}}
                                       .WriteForServer()));
  return match;
}

TEST(Duel, ItsReplayEndsWithTheSameHitPoints) {
  int won = 0;
  for (uint64_t seed = 1; seed <= 300; ++seed) {
    const JsonNode allies = RichTeam(3000, seed), enemies = RichTeam(3000, seed + 1000);
    const DuelResult duel = FightDuel(allies, enemies, {.seed = seed});
    const auto match = MatchOf(duel, allies, enemies);
    EmptyStage stage;
    Replay replay(match, stage);
    ASSERT_TRUE(stage.Play(replay));
    ASSERT_EQ(Standing(*match->myTeam), Standing(*duel.myTeam)) << seed;
    ASSERT_EQ(Standing(*match->enemy), Standing(*duel.enemy)) << seed;
    for (int place = 0; place < 6; ++place) {
      ASSERT_EQ(match->myTeam->member[place]->totalDamage, duel.myTeam->member[place]->totalDamage);
    }
    won += duel.team_win == 1;
    duel.myTeam->Reset();  // the fighters outlive their fight
  }
  // Both results have to turn up often, or the loop would have compared mostly one kind of ending.
  EXPECT_GT(won, 50);
  EXPECT_LT(won, 250);
}

// A league match is joined while it goes on: part of it is caught up with, the rest is played.
TEST(Duel, JoinedLateItEndsTheSame) {
  struct SlowRisers : EmptyStage {
    // A revival takes half a second here, where EmptyStage ends it at once, so the replay has to
    // wait for the riser.
    void PlayRevive(SlotItem&, Step revived) override { After(0.5f, std::move(revived)); }
  };
  const JsonNode allies = RichTeam(3000, 5), enemies = RichTeam(3000, 6);
  const DuelResult duel = FightDuel(allies, enemies, {.seed = 5});
  for (const float late : {0.0f, 3.0f, 40.0f, 120.0f, 100000.0f}) {
    const auto match = MatchOf(duel, allies, enemies);
    SlowRisers stage;
    Replay replay(match, stage);
    ASSERT_TRUE(replay.Start());
    const float left = replay.CatchUp(late, [](const SlotItem&) { return 1.5f; });
    // Time is left over only when the whole record fits into it, which is expected of 100000
    // seconds but not of 120.
    EXPECT_EQ(left > 0, late > 10000);
    // turnCount counts commands here. An attack costs 1.5 + 1 seconds, so of 3 seconds the first
    // leaves 0.5 and the second uses them up.
    EXPECT_EQ(replay.turnCount <= 2, late < 10);
    for (const auto& fighter : match->myTeam->slots) EXPECT_EQ(fighter->totalDamage, 0);
    // CatchUp schedules nothing, so the rest has to be set going here.
    replay.RunPKTurn();
    while (stage.RunNext()) {
    }
    EXPECT_TRUE(replay.isOver);
    EXPECT_EQ(Standing(*match->myTeam), Standing(*duel.myTeam));
    EXPECT_EQ(Standing(*match->enemy), Standing(*duel.enemy));
  }
}

// The record of a world boss comes in parts, and its wounds are everybody's.
TEST(Duel, AWorldBossIsReplayedPartByPart) {
  const std::string strike = "[" + Effect(2, 1, R"("calculation":6,"operator":"percent","value":150)") + "]";
  const std::string stun = "[" + Effect(2, 4, R"("calculation":4)", 2, 2) + "]";
  JsonNode boss = test::Hero{.hp = 9'000'000, .attack = 900}.Json();
  boss.Set("char_id", 0).Set("boss_id", 9).Set("boss_skills", JsonNode::Parse("[" + strike + "," + stun + "]"));
  const JsonNode allies = RichTeam(9000, 3), enemies = JsonNode::ListOf(std::vector{boss});
  constexpr int kBossHp = 700'000;
  const DuelResult duel = FightDuel(allies, enemies, {.seed = 3, .bossHp = kBossHp});

  const auto match = MatchOf(duel, allies, enemies, kBossHp);
  std::vector<std::shared_ptr<BaseCmd>> later(match->dataPlay.begin() + 20, match->dataPlay.end());
  match->dataPlay.resize(20);
  EmptyStage stage;
  Replay replay(match, stage);
  // Makes the replay pause after the 20 commands instead of finishing.
  replay.isComplete = false;
  ASSERT_TRUE(replay.Start());
  replay.RunPKTurn();
  while (stage.RunNext()) {
  }
  EXPECT_FALSE(replay.isOver);
  EXPECT_EQ(replay.turnCount, 20);
  replay.Append(std::move(later), true);
  while (stage.RunNext()) {
  }
  EXPECT_TRUE(replay.isOver);
  EXPECT_EQ(Standing(*match->myTeam), Standing(*duel.myTeam));
  // No snapshot sets the boss's hit points in the replay, so they agree only if blows and effects
  // come out the same.
  EXPECT_EQ(Standing(*match->enemy), Standing(*duel.enemy));
  EXPECT_LT(match->enemy->member[0]->hp, kBossHp);
}

}  // namespace
