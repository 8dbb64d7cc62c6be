// The league between servers.

#include "practice/PracticeServer.h"

namespace {

// A world without such a list still answers with an empty one, so the client finds a list under
// its key either way.
JsonNode ListOfWorld(Account& a, const char* feature) {
  const JsonNode& list = a.server.Part(feature)["list"];
  return list ? list : JsonNode::NewList();
}

JsonNode GetLeagueCombatServer(Account& a, const JsonNode&) {
  return {{"collection_league_combat_server", ListOfWorld(a, "league")}};
}

const Routes routes = {
    {"serversleague.leagueHandler.getLeagueCombatServer", GetLeagueCombatServer},
};

}  // namespace
