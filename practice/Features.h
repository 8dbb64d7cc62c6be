#pragma once
// What the features of the practice server do for each other, for tests and for the console.

#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"
#include "model/missions/MissionType.h"

class Account;
class PracticeServer;

// Credits gold that was paid for, tells the player, and returns the number of the order.
std::string Purchase(Account& account, int gold);
JsonNode VipRights(int level);        // the "vip" member of the player's record
JsonNode VipPacks(Account& account);  // the shop's list of VIP packs, by level

void SendMail(Account& account, std::string_view title, std::string_view text, const JsonNode& gifts = {});
// A captain writes one of `letters` in content/practice/captains.json.
void SendLetter(Account& account, const JsonNode& letter, int captain);
std::vector<int> InvitingGuilds(Account& account);  // The guilds whose invitations are not answered yet.
void DeliverMissedLines(Account& account);          // Pushes the private chat lines that came while offline.
void CountFreeDraws(Account& account);              // Updates the free recruit draws in the player's record.
void CountMission(Account& account, MissionType type, int times = 1);  // Advances a daily mission.
// Advances the events that watch a counter: "gates", "recruits", "visits", and gold that is "spent" or "topped_up".
void CountForEvents(Account& account, std::string_view counter, int amount);
// The gems on a piece of equipment go back to the bag; its amulet is lost.
void StripEquipment(Account& account, int uid);

// Starts a short league outside the calendar, without bets or prizes. With negative `inSeconds` it has begun already.
// Returns its "league" and its "matches".
JsonNode BeginTrialLeague(Account& account, int inSeconds);

bool IsGameServer(int id);  // Whether the web API lists a game server with that id.
