#pragma once
// A player without a screen, for the tests that hold the balance. All goes through the routes of the practice server,
// with nothing but what the world gives. The crew begins with two, and gets its three friends back as their places
// open.

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "practice/PracticeServer.h"

class Sailor {
 public:
  enum class Habit {
    OnlyFights,     // in the story
    FollowsAdvice,  // and spends what the story brings as the badges advise
    DoesEverything,
  };
  Sailor(PracticeServer& server, Habit habit);

  void Visit();  // plays until the hearts are gone

  JsonNode Ask(std::string_view route, const JsonNode& body = {});
  // Returns the reply when its member `result` says that it was done, and none after a refusal.
  JsonNode Try(std::string_view route, std::string_view result, const JsonNode& body = {});
  void Wait(int seconds);
  bool IsOpen(std::string_view feature) const;
  // The stars that a battle at a gate or a match brought; none when it could not begin.
  std::optional<int> Fight(const JsonNode& gate);
  int FreeSlots() const;   // of the bag
  int FreeBerths() const;  // for heroes and cards

  Account& a;
  const Habit habit;
  std::vector<JsonNode> gates;  // of the story
  int won = 0, battles = 0;
  std::map<int, int> defeats;                     // by map, from 0
  std::map<std::string, int, std::less<>> deeds;  // by every route that was tried, how often it was done

 private:
  void FillTeam();
  void SailOn();
  void FightBehind(int tries);
  void ClaimBoxes();

  int detour = 0;
};

// Growing.cpp
void FollowAdvice(Sailor& s);  // levels, stars, breakthroughs, equipment, a treasure each, and the first beast
void GrowEveryWay(Sailor& s);  // also supporters, skills, cultivation, gems, the beast's things and the furnace
void MakeRoom(Sailor& s);      // sells, melts and feeds what is spare, and buys more room when that is not enough

// Rounds.cpp
void TakeChallenges(Sailor& s);  // the tower, the great sea battle and the challenges of the day
void MakeRounds(Sailor& s);      // the fair, events, games, arenas, robbery, the boss, the league, the guild, the mail
