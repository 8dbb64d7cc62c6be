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
JsonNode VipPacks(Account& account);  // the shop's list of them, by level

void SendMail(Account& account, std::string_view title, std::string_view text, const JsonNode& gifts = {});
// A captain writes one of `letters` in content/practice/captains.json.
void SendLetter(Account& account, const JsonNode& letter, int captain);
std::vector<int> InvitingGuilds(Account& account);  // whose letters wait for an answer
void DeliverMissedLines(Account& account);          // private ones, which came while the player was away
void CountFreeDraws(Account& account);              // writes what the player's record says of them
void CountMission(Account& account, MissionType type, int times = 1);  // for the missions of the day
// For the events that count it: "gates", "recruits", "visits", and gold that is "spent" or "topped_up".
void CountForEvents(Account& account, std::string_view counter, int amount);
// The gems on a piece of equipment go back to the bag; its amulet is lost.
void StripEquipment(Account& account, int uid);

// A short league beside the calendar, without bets or prizes; below 0 it began so long ago.
// Returns its "league" and its "matches".
JsonNode BeginTrialLeague(Account& account, int inSeconds);

bool IsGameServer(int id);
