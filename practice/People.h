#pragma once
// Whom a player can meet: the other players, and the captains who people the world (content/sheets/others.mjs).

#include <string>
#include <vector>

#include "engine/JsonNode.h"

class PracticeServer;

// The page of a player's or a captain's team, none for an unknown number: "uid", "team_name", "level", "vip",
// "armorial", "rank_pk", "team_force", "captain_pos", "last_time_online", "collection_team" as it goes into a battle,
// and for members of a guild its "uguild_id", "name" and "icon".
JsonNode PersonOf(PracticeServer& server, int uid);

struct Named {
  int uid;
  std::string name;
};
std::vector<Named> Everybody(PracticeServer& server);  // who has a name: the players, then the captains

JsonNode CaptainOf(const PracticeServer& server, int uid);  // as the tables have one; none for a player
std::vector<JsonNode> CaptainsNear(const PracticeServer& server, int level);  // all, the nearest to it first
JsonNode GuildOf(const PracticeServer& server, int id);  // with its "chat_room_id"; none for an unknown one
