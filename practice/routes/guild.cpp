// Guilds.

#include "practice/PracticeServer.h"
#include "practice/Guilds.h"
#include "practice/People.h"

namespace {

JsonNode GetUserGuildManager(Account& a, const JsonNode&) { return {{"userguild", Guilds::OwnRecord(a)}}; }

JsonNode GetCollectionGuildCondition(Account& a, const JsonNode&) {
  return {{"collection_guild_condtion", a.tables.OfServer("guilds")["conditions"]}};
}

JsonNode GetDetailMember(Account& a, const JsonNode& body) {
  const int uid = body["uid_member"].Int();
  const JsonNode page = PersonOf(a.server, uid);
  if (!page) return BadRequest();
  JsonNode member = {{"regency", Guilds::RankOf(a.server, uid)}};
  for (const char* key : {"vip", "team_name", "level", "team_force", "captain_pos", "collection_team"})
    member.Set(key, page[key]);
  return {{"member", member}};
}

const Routes routes = {
    {"area.pageUserGuildManagerHandler.getUserGuildManager", GetUserGuildManager},
    {"area.pageUserGuildManagerHandler.getCollectionGuildCondition", GetCollectionGuildCondition},
    {"area.pageUserGuildManagerHandler.getDetailMember", GetDetailMember},
};

}  // namespace
