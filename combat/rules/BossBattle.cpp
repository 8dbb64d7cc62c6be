/*
 * Runs a battle whose left side, Team1, follows a looping script of turns, with bossTurn as the
 * place in it. PrepareWave puts it before the first entry and StartYourTurn moves it on.
 * RunEnemyTurn reads the entry to choose between skill and hit, and StartMyTurn reads it to see
 * whether the boss goes again at once.
 */
#include "combat/rules/BossBattle.h"

#include "combat/rules/BattleMove.h"
#include "combat/rules/fighters/BossSlotItem.h"
#include "combat/rules/fighters/BossTeamItem.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/ResultItem.h"
#include "engine/Numbers.h"

namespace {
constexpr int kFightSeconds = 180;
}

BossBattle::BossBattle(RecModel& record, BattleStage& stage, uint64_t seed) : Battle(record, stage, seed) {
  matchTime = kFightSeconds;
}

void BossBattle::PrepareWave() {
  bossTurn = -1;
  const auto* bossMatch = dynamic_cast<const BossMatchItem*>(match.get());
  if (SlotItem* boss = Team1->member[0]; boss && bossMatch) boss->SetHp(bossMatch->bossHp);
}

const BossTurnItem* BossBattle::GetCurrentTurn() const {
  const auto& script = static_cast<const BossTeamItem*>(Team1)->dataTurn;
  return bossTurn >= 0 && bossTurn < static_cast<int>(script.size()) ? &script[static_cast<size_t>(bossTurn)] : nullptr;
}

void BossBattle::StartMyTurn() {
  WhenAllStand([this] {
    const BossTurnItem* last = GetCurrentTurn();
    // An entry with autonext 1 skips the player's turn: only Team1 is reset, and no restore
    // effects run. Without a live hero on both sides the usual path is taken.
    if (last && last->autonext == 1 && Team1->NumOfLiveHero() > 0 && Team2->NumOfLiveHero() > 0) {
      Team1->ResetTurn();
      return Later(0.5f, [this] { StartYourTurn(); });
    }
    Team1->RunRestoreEffect();
    Team2->RunRestoreEffect();
    Team2->ResetTurn();
    Team1->ResetTurn();
    BeginPlayerTurn();
  });
}

void BossBattle::StartYourTurn() {
  if (Team1->CanAttack()) {
    const auto& script = static_cast<const BossTeamItem*>(Team1)->dataTurn;
    // With three entries the index runs -1, 0, 1, 2, 0. A side that can't attack leaves it where
    // it is, so no entry is passed over. With an empty script it stays 0, and GetCurrentTurn gives
    // null.
    if (++bossTurn >= static_cast<int>(script.size())) bossTurn = 0;
  }
  Battle::StartYourTurn();
}

// The whole side acts at the same time, the boss by its script.
void BossBattle::RunEnemyTurn() {
  // The moves are all made before the first one starts, so the targets are drawn before a blow
  // falls.
  std::vector<std::shared_ptr<BattleMove>> moves;
  for (SlotItem* fighter : Team1->member) {
    if (!fighter || !fighter->CanAttack()) continue;
    SlotItem* target = Team2->ActiveHeroRandomByMi();
    if (!target) break;
    const BossTurnItem* turn = GetCurrentTurn();
    auto* boss = dynamic_cast<BossSlotItem*>(fighter);
    if (boss && fighter == Team1->member[0] && turn && turn->use_skill == 1) {
      boss->LoadBossSkill(turn->skill_index);
      moves.push_back(std::make_shared<MoveSkillAction>(*this, *fighter, *target));
    } else {
      moves.push_back(std::make_shared<MoveHitAction>(*this, *fighter, *target));
    }
    fighter->TakeTurn();
  }
  // Without a move to run, the attack has to be ended here.
  if (moves.empty()) return EndAttack();
  for (auto& move : moves) RunMove(std::move(move));
}

int BossBattle::TotalDamage() const {
  int total = 0;
  for (const auto& fighter : Team2->slots) total = AddClamped(total, fighter->totalDamage);
  return total;
}

BossResultItem BossBattle::Result() const {
  return {.correct = 1,
          .silverBonus = silverCollect,
          .foodBonus = foodCollect,
          .totalDam = TotalDamage(),
          .hasFelledBoss = IsWon()};
}
