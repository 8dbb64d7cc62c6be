#pragma once
// What the result screens tell the features above them. The model is up to date by then.

#include "core/PerPlayer.h"
#include "engine/Signal.h"

class BattleNews : public PerPlayer<BattleNews> {
 public:
  Signal<int, int> levelGained;  // the player's: from, to
  Signal<> robbed;               // a robbery has succeeded
};
