#pragma once
// The gates of the story and the matches of the day's challenges, for the routes that list, fight and sweep them.

#include <string>

#include "engine/JsonNode.h"

class Account;

// The story and the activities follow the same rules, but keep their progress under different keys.
struct GateKind {
  const char* battles;  // its key in the table "battles"
  const char* stars;    // These three name the player's records: stars, and today's plays used and bought.
  const char* plays;
  const char* bought;
  const char* boughtKey;  // the member of a gate's record that tells the bought plays
};
inline constexpr GateKind kStory = {"story", "story_stars", "story_plays", "story_bought", "daily_elite_mission_count"};
inline constexpr GateKind kActivity = {"activity", "activity_stars", "activity_plays", "activity_bought",
                                       "daily_activity_mission_count"};

inline constexpr int kSweepAllLevel = 60, kSweepAllVip = 4;  // either lets a player sweep the whole tower

std::string GateKey(const JsonNode& gate);  // "map.point.gate", also of a request
std::string MatchKey(int activity, int match);

// A gate's record from the tables, with the player's stars and plays added.
JsonNode WithProgress(Account& a, const GateKind& kind, const std::string& key, const JsonNode& source);
// The same, by its key. None when there is no such gate, or when the player can't enter it yet or today.
JsonNode FindGate(Account& a, const std::string& key);
JsonNode FindMatch(Account& a, int activity, int match);
bool IsClosedToday(const Account& a, int activity);
JsonNode LastOpenGate(Account& a);  // of the story

// A battle that was begun before the new day, and is won after it, belongs to the old one.
void RecordLateWin(Account& a, const GateKind& kind, const std::string& key, int stars);

// Rolls what victories at a gate bring: first silver, then food, then the things that fell.
JsonNode RollWinnings(Account& a, const GateKind& kind, const std::string& key, const JsonNode& gate, int times = 1);
void RecordWin(Account& a, const GateKind& kind, const std::string& key, int stars, int times = 1);
void CountGateMission(Account& a, const GateKind& kind, const std::string& key, int times = 1);
JsonNode ResultOf(Account& a, int stars, int exp);                   // what the result screen reads
void WinFirstGates(Account& a, int activity, int count, int stars);  // without using plays; activity 0: the story

// The player's side of a battle, with the hero that the captain `lender` lends, if that is one of those on offer.
JsonNode FightersWithSupport(Account& a, int lender);
JsonNode SupportOffers(Account& a);  // The heroes that captains lend for a battle, the strongest first.
