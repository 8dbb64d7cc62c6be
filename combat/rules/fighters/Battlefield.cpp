/*
 * Holds what both sides of a battle share: which team is whose, the steps of a round, and the wait
 * for fighters that rise. Revive counts those under way, and the last one to stand releases the
 * step left with WhenAllStand. Callbacks handed to the stage go through WhileThisLasts, so they do
 * nothing once the battle is over or gone.
 */
#include "combat/rules/fighters/Battlefield.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"

TeamItem& Battlefield::OwnTeam(const SlotItem& fighter) const { return fighter.isLeft ? *Team1 : *Team2; }
TeamItem& Battlefield::OtherTeam(const SlotItem& fighter) const { return fighter.isLeft ? *Team2 : *Team1; }

SlotItem* Battlefield::GetSkillOwn(const SkillItem& effect) const {
  // Skills carry 1 for the right side and 2 for the left, as UpdateMySkillOwn sets them.
  return (effect.ownTeam == 1 ? Team2 : Team1)->GetSlotItemByPos(effect.ownSlot);
}

bool Battlefield::BeginTurn() {
  Team1->ResetTurn();
  Team2->ResetTurn();
  // Kept in a variable so that || can't skip either side's EndTurn.
  const bool leftRises = Team1->EndTurn();
  return Team2->EndTurn() || leftRises;
}

void Battlefield::ClearFallen() {
  Team1->ClearDieHero();
  Team2->ClearDieHero();
}

void Battlefield::RecInfo(int turn) {
  auto info = std::make_shared<InfoCmd>();
  info->turn = turn;
  info->team1 = InfoCmd::GetTeamData(*Team1);
  info->team2 = InfoCmd::GetTeamData(*Team2);
  Rec(std::move(info));
}

void Battlefield::RunTurnEffects() {
  TeamItem* const sides[] = {Team1, Team2};
  // Both sides heal before any change of hit points runs.
  for (TeamItem* team : sides) team->RunRestoreEffect();
  for (TeamItem* team : sides) team->RunChangeEffect();
}

void Battlefield::Revive(SlotItem& fighter, Step revived) {
  // Nothing to raise, or already rising: the step runs at once and the fighter isn't counted
  // twice.
  if (!fighter.IsDie() || fighter.isRising) {
    if (revived) revived();
    return;
  }
  fighter.isRising = true;
  ++rising;
  stage->PlayRevive(fighter, WhileThisLasts([this, &fighter, revived = std::move(revived)] {
                      fighter.StandUp();
                      --rising;
                      if (revived) revived();
                      // The waiting step is taken out before it runs, so it can leave a new one.
                      if (rising == 0 && whenAllStand) std::exchange(whenAllStand, {})();
                    }));
}

void Battlefield::WhenAllStand(Step step) {
  if (rising == 0) step();
  else whenAllStand = std::move(step);
}

Battlefield::Step Battlefield::WhileThisLasts(Step step) {
  // Life is asked first, because isOver belongs to a battlefield that may no longer exist.
  return [this, life = Life(this), step = std::move(step)] {
    if (!life.IsOver() && !isOver) step();
  };
}
