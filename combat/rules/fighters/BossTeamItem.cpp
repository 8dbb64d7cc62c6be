/*
 * Reads the boss's side: its fighters as any team does, then the turn script, which comes from the
 * first hero's record alone.
 */
#include "combat/rules/fighters/BossTeamItem.h"

static_assert(ICombatItem<BossTurnItem>);

void BossTurnItem::ParseData(const JsonNode& data) {
  turn = data["turn"].Count();
  use_skill = data["use_skill"].Int();
  // The record counts from 1.
  skill_index = data["skill_index"].Count() - 1;
  autonext = data["continue"].Int();
}

void BossTeamItem::ParseData(const JsonNode& heroes, TeamUse use, int& skillIndex) {
  TeamItem::ParseData(heroes, use, skillIndex);
  dataTurn = ParseList<BossTurnItem>(heroes[0]["data_turn"]);
}
