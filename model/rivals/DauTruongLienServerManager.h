#pragma once
// The player's standing in the arena across servers.

#include "core/PerPlayer.h"

class DauTruongLienServerManager : public PerPlayer<DauTruongLienServerManager> {
 public:
  int freeTurns = 0;
  int64_t nextMatchTime = 0;  // by ServerTime::NowMs
  int buyTurnCost = 0;        // gold
  int arenaPoint = 0;         // as the arena's screens last loaded it: a fight leaves it alone
};
