/*
 * Copies a boss out of the tables and measures a team's damage to it by a simulated duel.
 */
#include "practice/Bosses.h"

#include "combat/rules/Duel.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

JsonNode BossFighter(const PracticeServer& server, int id) {
  return server.tables.OfServer("bosses")["fighters"][std::to_string(id)].Clone();
}

int CaptainsBlow(PracticeServer& server, int uid, int id, int mostActions) {
  const JsonNode boss = BossFighter(server, id);
  // The player's number is the seed, so the same team repeats the same fight.
  const DuelResult duel = FightDuel(PersonOf(server, uid)["collection_team"], ListWith(boss),
                                    {.seed = static_cast<uint64_t>(uid), .mostActions = mostActions});
  // Damage beyond the boss's last hit point isn't counted, and a fight without a hit still yields
  // 1.
  return std::max(1, boss["attribute"]["hp"].Int() - std::max(0, duel.enemy->slots.front()->hp));
}
