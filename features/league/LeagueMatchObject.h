#pragma once
// A day of the league between two servers: its matches follow each other by the clock.

#include <memory>
#include <string>
#include <vector>

#include "model/items/GiftItem.h"

class BaseCharacter;

struct CombatServerObject {
  void ParseData(const JsonNode& data);

  std::string keyEvent;
  double timeBeginMatch = 0;  // seconds since 1970
  int blockRound = 1;         // seconds from one match to the next
};

struct UserCombatObject {
  void ParseData(const JsonNode& data);
  std::string GetNameServer() const;

  int serverID = 0;
  std::string name;
  int team_force = 0;
  std::vector<std::shared_ptr<BaseCharacter>> collectionTeam;
};

struct LeagueCombatObject {
  void ParseData(const JsonNode& data);
  bool IsDecided() const { return teamWin == 1 || teamWin == 2; }

  int matchID = 0;
  UserCombatObject user1, user2;  // on the right, on the left
  int teamWin = 0;
};

struct LeagueMatchObject {
  int GetCurrentMatchIndex() const;
  double GetTimeToMatch(int index) const;  // seconds since it began; below 0 before
  bool isFinished() const;

  CombatServerObject combatServerObject;
  std::vector<LeagueCombatObject> listLeagueCombat;
};

struct ServerLeagueInfo {
  void ParseData(const JsonNode& data);
  int server_id = 0, number_win = 0, number_loss = 0, total_damage = 0;
};

struct LeagueResultObject {
  void ParseData(const JsonNode& data);

  int server_win = 0;
  std::vector<ServerLeagueInfo> listServer;
  std::vector<GiftItem> gifts;
};
