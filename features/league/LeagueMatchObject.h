#pragma once
// A league between two servers: its matches follow each other by the server's clock. Times are seconds since 1970.

#include <memory>
#include <string>
#include <vector>

#include "model/rivals/GiftLeagueItem.h"

class BaseCharacter;

struct CombatServerObject {
  void ParseData(const JsonNode& data);
  double EndTime() const { return timeBeginMatch + static_cast<double>(blockRound) * numberGamer; }
  bool HasBegun() const;
  bool isLeagueFinish() const;

  std::string keyEvent, title, desc;
  int numberGamer = 0;  // The number of matches.
  std::string s1, s2;   // the servers; screens show the first on the right, where its fighters stand
  double startDate = 0, endDate = 0;
  double timeBeginMatch = 0;
  int blockRound = 1;  // seconds from one match to the next
  int serverWin = 0;
  int beatLevel = 0;               // The level from which a player may bet.
  std::vector<int> listBeatValue;  // The amounts of gold that can be bet.
  std::vector<GiftLeagueItem> listBet, listAllServer, listUserWin, listUserLose;
};

enum class TeamResult { NA, Win, Lose };

struct UserCombatObject {
  void ParseData(const JsonNode& data);
  std::string GetNameServer() const;

  int uid = 0;
  int serverID = 0, rivalServerID = 0;
  int vip = 0;
  std::string name;
  int totalCoin = 0;  // What all players have bet on this fighter.
  TeamResult teamResult = TeamResult::NA;
  int team_force = 0;
  int armorial = -1;
  std::vector<std::shared_ptr<BaseCharacter>> collectionTeam;
};

struct LeagueCombatObject {
  void ParseData(const JsonNode& data);
  void SetTeamWin(int index);
  bool IsDecided() const { return teamWin == 1 || teamWin == 2; }
  // Two servers may use the same uid.
  bool isBetUser1() const { return uidBet == user1.uid && serverBetWin == user1.serverID; }
  TeamResult BetResult() const { return coinBet > 0 ? (isBetUser1() ? user1 : user2).teamResult : TeamResult::NA; }

  std::string keyEvent;
  int matchID = 0, combatID = 0, totalCoin = 0;
  UserCombatObject user1, user2;                  // on the right, on the left
  int uidBet = 0, coinBet = 0, serverBetWin = 0;  // The player's bet. There is none while `coinBet` is 0.
  std::vector<int> listBeatValue;
  bool allowBet = false;
  int teamWin = 0;
};

enum class MatchStatus { Over = -1, Live, ToCome };

struct LeagueMatchObject {
  double GetTimeMatch(int index) const;     // when it begins
  double GetTimeToMatch(int index) const;   // Seconds since it began, or negative before that.
  int GetCurrentMatchIndex() const;         // 0 before the league begins, and past the last match after its end.
  int GetCurrentMatchIndexNonZero() const;  // The same, but -1 before the league begins.
  MatchStatus GetStatusMatch(int matchId) const;
  LeagueCombatObject* GetLeagueCombatObject(int index);  // Null for an index beyond the list.
  LeagueCombatObject* Find(int matchId);
  bool isDataFinished() const;  // Whether the winner of every match is known.
  bool isFinished() const;
  bool LacksAWinner() const;   // Whether a match is over whose winner isn't known.
  double LastBetTime() const;  // when the last match begins
  bool TakesBets() const;

  CombatServerObject combatServerObject;
  std::vector<LeagueCombatObject> listLeagueCombat;  // empty until somebody has asked for them
  bool isSeen = false;  // the player has looked at the leagues since it was announced, maybe before this login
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
