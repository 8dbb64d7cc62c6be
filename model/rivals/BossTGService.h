#pragma once
// What the player knows of the world's boss.

#include "core/PerPlayer.h"

struct BossWolrdModel {
  int timeForNextMatch = 0;  // seconds until the player may attack again
};

class BossTGService : public PerPlayer<BossTGService> {
 public:
  BossWolrdModel bossInfo;
};
