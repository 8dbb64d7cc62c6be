// The league between servers, the world's boss, and the divine beasts that help against them.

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

JsonNode GetGodPet(Account& a, const JsonNode&) {
  JsonNode beasts;
  for (const char* list :
       {"collection_user_godpet", "collection_user_godpet_pieces", "collection_user_godpet_equipment"}) {
    const JsonNode& own = a.Part("beasts")[list];
    beasts.Set(list, own ? own : JsonNode::NewList());
  }
  return {{"godpetinterface", beasts}};
}

const Routes routes = {
    {"serversleague.leagueHandler.getLeagueCombatServer", GetLeagueCombatServer},
    {"globalboss.bossHandler.getTopGlobalBoss", GetTopGlobalBoss},
    {"area.pageGodPetHandler.getGodPet", GetGodPet},
};

}  // namespace
