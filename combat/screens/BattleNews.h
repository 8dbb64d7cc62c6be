#pragma once
// What the result screens tell the features above them. The model is up to date by then.

#include "core/PerPlayer.h"
#include "engine/Signal.h"

class BattleNews : public PerPlayer<BattleNews> {
 public:
  void RaisePlayer(int level, int exp);  // Sets the level that a battle or a sweep has brought.

  Signal<int, int> levelGained;  // the player's old level and the new one
  Signal<> robbed;               // a robbery has succeeded
};
