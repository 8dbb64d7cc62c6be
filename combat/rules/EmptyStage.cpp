#include "combat/rules/EmptyStage.h"

#include "combat/rules/Battle.h"
#include "combat/rules/BattleMove.h"
#include "combat/rules/Replay.h"

void EmptyStage::After(float seconds, Step step) {
  calls.push_back({now + seconds, made++, std::move(step)});
  std::push_heap(calls.begin(), calls.end());
}

void EmptyStage::PlayMove(std::shared_ptr<BattleMove> move) { move->PlayAtOnce(); }

bool EmptyStage::RunNext() {
  if (calls.empty()) return false;
  std::pop_heap(calls.begin(), calls.end());
  const Call next = std::move(calls.back());
  calls.pop_back();
  now = next.time;
  next.step();
  return true;
}

bool EmptyStage::Play(Battle& battle, int mostTurns) {
  battle.autoMatch = true;
  if (!battle.Start()) return false;
  while (!battle.isOver && RunNext()) {
    if (battle.turnCount >= mostTurns) battle.TimeOut();
  }
  calls.clear();
  return true;
}

bool EmptyStage::Play(Replay& replay) {
  if (!replay.Start()) return false;
  replay.RunPKTurn();
  while (!replay.isOver && RunNext()) {
  }
  calls.clear();
  return true;
}
