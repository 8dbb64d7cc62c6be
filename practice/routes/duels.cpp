// Duels of friends, which bring nothing and cost nothing.

#include "practice/Duels.h"

#include "practice/PracticeServer.h"

namespace {

constexpr int kDone = 1, kNoOpponent = 5;

JsonNode CreateDuel(Account& a, const JsonNode& body) {
  const JsonNode opponent = OpponentOf(a, body);
  if (!opponent) return {{"create", kNoOpponent}};
  return {{"create", kDone}, {"usercombat", OpenDuel(a, "duel", opponent)}};
}

const Routes routes = {{"area.pagePKHandler.createAutoPlayCombat", CreateDuel}};

}  // namespace
