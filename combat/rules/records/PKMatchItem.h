#pragma once
// A fight that the server has decided: both teams, and the record to replay.

#include "combat/rules/records/MatchItem.h"

enum class PKCombatType { Normal = 1, Friend, Replay };

// The banner of one side.
struct PKTeamInfoItem {
  int uid = 0;
  int server = 0;
  std::string team_name;
  std::string team_force;

  void ParseData(const JsonNode& data);
};

struct PKMatchItem : BaseMatchItem {
  void ParseData(const JsonNode& data) override;

  int team_win = 0;  // 1: the right side, the player's; 2: the left
  bool isLienServer = false;
  std::shared_ptr<TeamItem> enemy;
  PKTeamInfoItem teamUser;
  PKTeamInfoItem teamEnemy;
  std::vector<std::shared_ptr<BaseCmd>> dataPlay;
  PKCombatType combatType = PKCombatType::Normal;
};

struct BossTGMatchItem : PKMatchItem {
  void ParseData(const JsonNode& data) override;
  int bossHp = 0;
};

struct RobMatchItem : PKMatchItem {
  bool revenge = false;
};
