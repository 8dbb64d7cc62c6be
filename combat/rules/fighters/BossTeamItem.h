#pragma once
// The enemy side of a boss battle, with the script that the boss follows.

#include <vector>

#include "combat/rules/fighters/TeamItem.h"

// One turn of a guild boss's script.
struct BossTurnItem {
  int turn = 0;
  int use_skill = 0;
  int skill_index = 0;  // from 0
  int autonext = 0;     // 1 means that the boss acts again and the player's turn is left out.

  void ParseData(const JsonNode& data);
  JsonNode GetData() const { return {}; }
};

class BossTeamItem : public TeamItem {
 public:
  void ParseData(const JsonNode& heroes, TeamUse use, int& skillIndex) override;
  std::vector<BossTurnItem> dataTurn;
};
