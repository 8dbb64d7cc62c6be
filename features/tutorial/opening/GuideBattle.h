#pragma once
// The rules of the guided battle: two heroes, two waves, fixed blows, and a turn that can be held for a lesson.

#include "combat/rules/Battle.h"

class GuideBattle : public Battle {
 public:
  static std::shared_ptr<MatchItem> MakeMatch();
  GuideBattle(RecModel& record, BattleStage& stage) : Battle(record, stage, 0) {}

  void AttackTogether();
  // Keeps the player's turn open after the next blows, until Resume. `struck` is called when they have landed.
  void HoldTurn(Step struck) { held = std::move(struck); }
  void Resume();

  std::shared_ptr<BattleMove> MakeMove(SlotItem& fighter, SlotItem& target, bool isSkill) override;

 protected:
  void EndAttack() override;
  TeamItem::Fighters ManaTakers() override;

 private:
  Step held;
  bool isTogether = false;
};
