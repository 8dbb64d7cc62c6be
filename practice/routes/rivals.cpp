// The league between servers, and the world's boss.

#include "practice/PracticeServer.h"

namespace {

JsonNode ListOfWorld(Account& a, const char* feature) {
  const JsonNode& list = a.server.Part(feature)["list"];
  return list ? list : JsonNode::NewList();
}

JsonNode GetLeagueCombatServer(Account& a, const JsonNode&) {
  return {{"collection_league_combat_server", ListOfWorld(a, "league")}};
}

JsonNode GetTopGlobalBoss(Account& a, const JsonNode&) { return {{"top_users", ListOfWorld(a, "boss")}}; }

const Routes routes = {
    {"serversleague.leagueHandler.getLeagueCombatServer", GetLeagueCombatServer},
    {"globalboss.bossHandler.getTopGlobalBoss", GetTopGlobalBoss},
};

}  // namespace
