#pragma once
// Whom a player can meet: the other players, and the captains who people the world (content/sheets/others.mjs).
// Captains grow with each day on which somebody plays. Strangers are captains of other game servers, met only in fights
// across servers.

#include <string>
#include <vector>

#include "engine/JsonNode.h"

class PracticeServer;

// The record of a player's or a captain's team, none for an unknown number: "uid", "team_name", "level", "vip",
// "armorial", "rank_pk", "team_force", "captain_pos", "last_time_online", "collection_team" as it goes into a battle,
// and for members of a guild its "uguild_id", "name" and "icon".
JsonNode PersonOf(PracticeServer& server, int uid);
JsonNode PersonAt(PracticeServer& server, int uid, int64_t at);  // a captain as grown by then; a player as of now

// What a row of a ranking shows of somebody: "uid", "team_name", "level", "vip", "armorial", and the hero who leads
// as "captain_character". A stranger's record and card also name the "server".
JsonNode CardOf(PracticeServer& server, int uid);

struct Named {
  int uid;
  std::string name;
};
std::vector<Named> Everybody(PracticeServer& server);  // who has a name: the players, then the captains

JsonNode CaptainOf(const PracticeServer& server, int uid);  // a captain or a stranger as of today; none for a player
// All captains, the nearest in level first.
std::vector<JsonNode> CaptainsNear(const PracticeServer& server, int level);

struct Rival {
  int uid;
  int level;
};
// The levels at a time in UTC seconds, the highest first. These are quick, because they build no teams.
std::vector<Rival> CaptainLevels(const PracticeServer& server, int64_t at);
std::vector<Rival> StrangerLevels(const PracticeServer& server, int64_t at);
// Runs when a world is opened. In a world saved before captains grew, they begin at a level that suits its best player.
void SettleCaptains(PracticeServer& server);
void LetCaptainsGrow(PracticeServer& server);  // Runs when a player comes for the first time on a day.
// Whether somebody has played in the week before that time. When nobody has, the captains rest.
bool IsAnybodyAbout(const PracticeServer& server, int64_t at);
