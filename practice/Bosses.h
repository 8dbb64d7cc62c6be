#pragma once
// What the bosses of the world and of the guilds have in common (content/sheets/bosses.mjs).

#include "combat/rules/Duel.h"

class PracticeServer;

JsonNode BossFighter(const PracticeServer& server, int id);  // a copy, as it goes into a battle
// The damage that a captain's team of today deals to that boss in one fight. The fight is really simulated, which
// takes time, so a caller keeps the result.
int CaptainsBlow(PracticeServer& server, int uid, int id, int mostActions = DuelSettings().mostActions);

// The id of the world's boss that is up. While there is none, the clock moves on to the next one.
int RaiseWorldBoss(PracticeServer& server);
