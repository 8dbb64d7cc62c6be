#pragma once
// One side's turn without a player: each fighter that may act does so once, in the order of the places, a tenth of a
// second after the one before. It uses its skill when it can.

#include <memory>

#include "combat/rules/fighters/Battlefield.h"

class Battle;
class BattleMove;

class AutoAttackAction : public std::enable_shared_from_this<AutoAttackAction> {
 public:
  AutoAttackAction(Battle& battle, TeamItem& heroTeam, TeamItem& targetTeam, bool attackNormal,
                   BattleStage::Step completed);

  // `completed` is called whenever an action ends and nobody is left to begin one.
  void Run() { RunOnce(); }

 private:
  void RunOnce();
  // True when a banner comes first, for which the other fighters wait.
  bool GiveAction(SlotItem& fighter, SlotItem& target);
  void CheckEndTurnAttack(bool needClearDieHero);
  float GetAttackDelay() { return static_cast<float>(++attackPos) * 0.1f; }

  Battle& battle;
  TeamItem& heroTeam;
  TeamItem& targetTeam;
  bool attackNormal;  // Plain attacks only, as after a swipe.
  BattleStage::Step completed;
  int turn;  // the number of the turn that it plays
  int attackPos = -1;
};
