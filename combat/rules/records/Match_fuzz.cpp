// Damaged matches are played to their end, damaged records are replayed.

#include "combat/rules/Battle.h"
#include "combat/rules/Duel.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/Replay.h"
#include "combat/rules/TestMatch.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/PKMatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "engine/Fuzz.h"

namespace {

// Counts the calls, so that a second end of the same battle shows up as well as a missing one.
struct CountingStage : EmptyStage {
  void EndBattle() override { ++ends; }
  int ends = 0;
};

void PlayMatch(const JsonNode& data, int combatType) {
  auto match = combatType == 4 ? std::make_shared<BossMatchItem>() : std::make_shared<MatchItem>();
  // Must precede ParseData, which picks the class of the enemy teams by it.
  match->combat_type = combatType;
  match->ParseData(data);
  RecModel record;
  record.SetMatch(match);
  CountingStage stage;
  const auto battle = Battle::Make(record, stage, 1);
  if (!stage.Play(*battle, 30)) return;
  Require(battle->isOver && stage.ends == 1, "a battle ends once");
  // The result is thrown away: what counts is that a report can be written from whatever state the
  // damaged match led to.
  battle->FinishBody().WriteForServer();
}

void PlayReplay(const JsonNode& data) {
  auto match = std::make_shared<PKMatchItem>();
  match->ParseData(data);
  CountingStage stage;
  Replay replay(match, stage);
  if (stage.Play(replay)) Require(replay.isOver && stage.ends == 1, "a replay ends once");
}

// Fights a real duel and stores its commands beside the same two teams, so the replay fits its
// fighters until Damage changes it. There is exactly one wave, because PKMatchItem reads no teams
// otherwise.
std::string SoundReplay() {
  const JsonNode allies = test::FullTeam(900, 300), enemies = test::FullTeam(800, 300);
  JsonNode match{{"combat_type", 2}};
  JsonNode waves = JsonNode::NewList();
  waves.Add({{"team_ally", allies}, {"team_enemy", enemies}, {"data_play", FightDuel(allies, enemies).GetDataPlay()}});
  return match.Set("collection_match", waves).Write();
}

}  // namespace

FUZZ_TARGET(input) {
  // Both samples are built on the first run and kept, so later inputs don't pay for another duel.
  static const std::string match =
      test::Match(test::FullTeam(900, 300), {test::FullTeam(500, 200), test::FullTeam(500, 200)}).Write();
  static const std::string replay = SoundReplay();
  if (input.empty()) return;
  // The low two bits choose the run: 0 a damaged story match, 1 the same as a guild boss fight, 2
  // the input itself parsed as a match, 3 a damaged replay. A first byte of 7 gives 3, one of 6
  // gives 2.
  const int kind = input[0] & 3;
  input.remove_prefix(1);
  if (kind == 3) return PlayReplay(JsonNode::Parse(Damage(replay, input)));
  const JsonNode data = JsonNode::Parse(kind == 2 ? std::string(input) : Damage(match, input));
  PlayMatch(data, kind == 1 ? 4 : 1);
}
