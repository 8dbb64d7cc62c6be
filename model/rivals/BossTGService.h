#pragma once
// What the player knows of the world's boss.

#include "core/PerPlayer.h"
#include "engine/Signal.h"

class JsonNode;

struct BossWolrdModel {
  int timeForNextMatch = 0;  // seconds until the player may attack again
  int second_between_turn = 0;
  int curr_hp = 0;  // of the boss
  int point = 0;    // of the player
};

class BossTGService : public PerPlayer<BossTGService> {
 public:
  void EndAttack(const JsonNode& reply);
  void ScheduleForNextMatch(int nextTime);  // `timeForNextMatch` counts down from there

  BossWolrdModel bossInfo;
  Signal<> attackEnded;  // the ranking is out of date
};
