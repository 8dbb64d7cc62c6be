#pragma once
// The fight against a guild boss, which follows a script of turns and keeps its wounds from fight to fight.

#include "combat/rules/Battle.h"

struct BossResultItem;
struct BossTurnItem;

class BossBattle : public Battle {
 public:
  BossBattle(RecModel& record, BattleStage& stage, uint64_t seed);
  std::string_view FinishRoute() const override { return "area.pageUserGuildManagerHandler.finishedCombatByBossGuild"; }
  int TotalDamage() const;  // of the player's side
  BossResultItem Result() const;

 protected:
  void PrepareWave() override;
  void StartMyTurn() override;
  void StartYourTurn() override;
  void RunEnemyTurn() override;
  void CloseRecord() override {}  // This record gets no closing snapshot.

 private:
  const BossTurnItem* GetCurrentTurn() const;

  int bossTurn = -1;  // The index in the script, or -1 before the boss has acted.
};
