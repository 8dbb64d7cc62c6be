// Guilds.

#include "practice/PracticeServer.h"

namespace {

constexpr int kNoGuild = -1;

JsonNode GetUserGuildManager(Account& a, const JsonNode&) {
  JsonNode member = a.Part("guild");
  if (!member.Has("uguild_id"))
    member.Set("uguild_id", kNoGuild).Set("regency", 4).Set("collection_acceding", JsonNode::NewList());
  const int captain = a.user["captain_pos"].Int();
  member.Set("uid", a.user["uid"]).Set("name", a.user["team_name"]).Set("level", a.user["level"]).Set("vip", a.Vip());
  member.Set("id_captain", a.user["collection_team"][std::max(0, captain - 1)]["char_id"].Int());
  return {{"userguild", member}};
}

JsonNode GetCollectionGuildCondition(Account&, const JsonNode&) {
  JsonNode icons = JsonNode::NewList();
  for (int icon = 1; icon <= 12; ++icon) icons.Add({{"id", icon}});
  return {{"collection_guild_condtion",
           {{"collection_icon", icons},
            {"type_guild", JsonNode::ListOf(std::vector{1, 0})},
            {"user_level", JsonNode::ListOf(std::vector{20, 30, 40, 50, 60})},
            {"user_vip", JsonNode::ListOf(std::vector{1, 2, 3, 4, 5})}}}};
}

const Routes routes = {
    {"area.pageUserGuildManagerHandler.getUserGuildManager", GetUserGuildManager},
    {"area.pageUserGuildManagerHandler.getCollectionGuildCondition", GetCollectionGuildCondition},
};

}  // namespace
