/*
 * Hands out the actions of one side and calls `completed` when no further one can begin. RunOnce
 * goes through the fighters, GiveAction schedules a move for each, and the end of a move comes
 * back through CheckEndTurnAttack. Nobody else keeps the object, so the scheduled steps hold it
 * alive through shared_from_this, and it must be created as a shared_ptr.
 */
#include "combat/rules/AutoAttackAction.h"

#include "combat/rules/Battle.h"
#include "combat/rules/BattleMove.h"
#include "combat/rules/fighters/BossSlotItem.h"

AutoAttackAction::AutoAttackAction(Battle& battle, TeamItem& heroTeam, TeamItem& targetTeam, bool attackNormal,
                                   BattleStage::Step completed)
    : battle(battle),
      heroTeam(heroTeam),
      targetTeam(targetTeam),
      attackNormal(attackNormal),
      completed(std::move(completed)),
      turn(battle.TurnNumber()) {}

void AutoAttackAction::RunOnce() {
  const bool isEnemy = &heroTeam == battle.Team1;
  bool started = false;
  for (SlotItem* fighter : heroTeam.member) {
    if (!fighter) continue;
    // A stunned enemy gives up its turn here, or the side would wait for it.
    if (isEnemy && fighter->isStun) fighter->PassTurn();
    if (!fighter->CanAttack()) continue;
    SlotItem* target = isEnemy ? targetTeam.ActiveHeroRandomByMi() : battle.GetTargetForAttack();
    if (!target) break;
    started = true;
    if (GiveAction(*fighter, *target)) break;
  }
  // Without this call a side that found nobody to act, or no target, would never end its turn.
  if (!started) completed();
}

bool AutoAttackAction::GiveAction(SlotItem& fighter, SlotItem& target) {
  // Must come before CanSkill is read, which then judges the newly loaded skill.
  if (auto* boss = dynamic_cast<BossSlotItem*>(&fighter); boss && boss->mana >= 1) boss->LoadNextSkill();
  const bool isSkill = !attackNormal && fighter.CanSkill() && fighter.mana >= 1;
  const std::shared_ptr<BattleMove> move = battle.MakeMove(fighter, target, isSkill);
  fighter.TakeTurn();

  const bool hasBanner = isSkill && battle.stage->HasBanners();
  auto run = [self = shared_from_this(), move, hasBanner] {
    BattleMove::Run(move, [self, hasBanner] { self->CheckEndTurnAttack(hasBanner); });
  };
  if (hasBanner) {
    // Delays start at 0 and grow by 0.1; after a banner they restart, so the next one is 0.1.
    attackPos = 0;
    battle.stage->PlayBanner(fighter, battle.WhileThisTurnLasts(std::move(run)));
  } else {
    battle.LaterInTurn(GetAttackDelay(), std::move(run));
  }
  return hasBanner;
}

void AutoAttackAction::CheckEndTurnAttack(bool needClearDieHero) {
  // A move may end after its turn has closed; it must not start actions in a later one.
  if (turn != battle.TurnNumber()) return;
  const bool somebodyWaits = heroTeam.CanAttack();
  if (needClearDieHero) targetTeam.ClearDieHero();
  if (!somebodyWaits || targetTeam.NumOfLiveHero() == 0) return completed();
  battle.LaterInTurn(GetAttackDelay(), [self = shared_from_this()] { self->RunOnce(); });
}
