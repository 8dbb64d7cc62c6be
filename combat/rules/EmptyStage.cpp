/*
 * Plays a battle or a replay without waiting for a clock, by running one timeline step after
 * another until isOver is set or no step is left.
 */
#include "combat/rules/EmptyStage.h"

#include "combat/rules/Battle.h"
#include "combat/rules/BattleMove.h"
#include "combat/rules/Replay.h"

void EmptyStage::PlayMove(std::shared_ptr<BattleMove> move) { move->PlayAtOnce(); }

bool EmptyStage::Play(Battle& battle, int mostTurns) {
  battle.autoMatch = true;
  if (!battle.Start()) return false;
  while (!battle.isOver && RunNext()) {
    if (battle.turnCount >= mostTurns) battle.TimeOut();
  }
  // Steps still waiting belong to the fight that has ended, and must not run during the next one
  // on this stage.
  timeline.Clear();
  return true;
}

bool EmptyStage::Play(Replay& replay) {
  if (!replay.Start()) return false;
  replay.RunPKTurn();
  while (!replay.isOver && RunNext()) {
  }
  timeline.Clear();
  return true;
}
