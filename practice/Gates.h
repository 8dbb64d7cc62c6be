#pragma once
// The gates of the story and the matches of the day's challenges, for the routes that list, fight and sweep them.

#include <string>

#include "engine/JsonNode.h"

class Account;

// Two kinds of places to fight, with the same rules and a progress of their own.
struct GateKind {
  const char* battles;  // in the table of that name
  const char* stars;    // what the player keeps by gate: stars, and of today the plays used and bought
  const char* plays;
  const char* bought;
  const char* boughtKey;  // in a gate's record
};
inline constexpr GateKind kStory = {"story", "story_stars", "story_plays", "story_bought", "daily_elite_mission_count"};
inline constexpr GateKind kActivity = {"activity", "activity_stars", "activity_plays", "activity_bought",
                                       "daily_activity_mission_count"};

inline constexpr int kSweepAllLevel = 60, kSweepAllVip = 4;  // either lets a player sweep the whole tower

std::string GateKey(const JsonNode& gate);  // "map.point.gate", also of a request
std::string MatchKey(int activity, int match);

// A gate's record of the tables, with what belongs to the player.
JsonNode WithProgress(Account& a, const GateKind& kind, const std::string& key, const JsonNode& source);
// The same; none when the way to it isn't open yet or today, or when there is no such gate.
JsonNode FindGate(Account& a, const std::string& key);
JsonNode FindMatch(Account& a, int activity, int match);
bool IsClosedToday(const Account& a, int activity);
JsonNode LastOpenGate(Account& a);  // of the story

// A battle that was begun before the new day, and is won after it, belongs to the old one.
void RecordLateWin(Account& a, const GateKind& kind, const std::string& key, int stars);

// What victories at a gate bring, by chance: first silver, then food, then the things that fell.
JsonNode RollWinnings(Account& a, const GateKind& kind, const std::string& key, const JsonNode& gate, int times = 1);
void RecordWin(Account& a, const GateKind& kind, const std::string& key, int stars, int times = 1);
void CountGateMission(Account& a, const GateKind& kind, const std::string& key, int times = 1);
JsonNode ResultOf(Account& a, int stars, int exp);                   // what the result screen reads
void WinFirstGates(Account& a, int activity, int count, int stars);  // without using plays; activity 0: the story

// The player's side of a battle, with the hero that the captain `lender` lends, if that is one of those on offer.
JsonNode FightersWithSupport(Account& a, int lender);
JsonNode SupportOffers(Account& a);
