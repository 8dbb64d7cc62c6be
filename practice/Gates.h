#pragma once
// The gates of the story and the matches of the day's challenges, for the routes that list, fight and sweep them.

#include <string>

#include "engine/JsonNode.h"

class Account;

// Two kinds of places to fight, with the same rules and a progress of their own.
struct GateKind {
  const char* battles;  // in the table of that name
  const char* stars;    // what the player keeps: stars by gate, and plays by gate, of today
  const char* plays;
  int mission;  // that a victory counts for; 0: none
};
inline constexpr GateKind kStory = {"story", "story_stars", "story_plays", 1};
inline constexpr GateKind kActivity = {"activity", "activity_stars", "activity_plays", 0};

std::string GateKey(const JsonNode& gate);  // "map.point.gate", also of a request
std::string MatchKey(int activity, int match);

// With the player's progress; none when the way to it isn't open yet, or when there is no such gate.
JsonNode FindGate(Account& a, const std::string& key);
JsonNode FindMatch(Account& a, int activity, int match);
