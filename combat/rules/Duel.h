#pragma once
// A fight of two teams that nobody steers: the operator decides it here, and the player's client replays its record.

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
  int mostActions = 99;  // what the turn counter of the replay shows; then the left side has held out
  int bossHp = 0;        // what a wounded boss in the left side's first place has left; 0: not wounded
};

// The teams as a match carries them: "team_ally" and "team_enemy".
DuelResult FightDuel(const JsonNode& allies, const JsonNode& enemies, const DuelSettings& settings = {});
