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
  bool GiveAction(SlotItem& fighter, SlotItem& target);  // true when a banner is shown first: the others wait
  void CheckEndTurnAttack(bool needClearDieHero);
  float GetAttackDelay() { return static_cast<float>(++attackPos) * 0.1f; }

  Battle& battle;
  TeamItem& heroTeam;
  TeamItem& targetTeam;
  bool attackNormal;  // no skills
  BattleStage::Step completed;
  int turn;  // that it plays
  int attackPos = -1;
};
