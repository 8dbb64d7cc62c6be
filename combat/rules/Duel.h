#pragma once
// Decides a fight of two teams without a player, for the practice server. The client replays the record.

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/JsonNode.h"

class TeamItem;
struct BaseCmd;

struct DuelResult {
  int team_win = 0;  // 1: the right side, which has challenged; 2: the left
  std::vector<std::shared_ptr<BaseCmd>> dataPlay;
  std::shared_ptr<TeamItem> myTeam;  // as the fight has left them
  std::shared_ptr<TeamItem> enemy;

  JsonNode GetDataPlay() const;  // "data_play" of a match, as clients read it
};

struct DuelSettings {
  uint64_t seed = 1;     // the same seed gives the same fight
  int mostActions = 99;  // After so many actions the left side has held out, and wins.
  int bossHp = 0;        // The hit points of a wounded boss on the left side. 0 means unhurt.
};

// The teams as a match carries them: "team_ally" and "team_enemy".
DuelResult FightDuel(const JsonNode& allies, const JsonNode& enemies, const DuelSettings& settings = {});
