#pragma once
// The bet on one of two ships: a few fights a day, with a wait after each.

#include "engine/JsonNode.h"
#include "features/activities/hub/state/Cooldown.h"

enum class ShipSide { Blade = 1, Sword };

struct KnifeAndSwordData {
  static int MaxTurn();  // How many fights a day allows.

  void ParseData(const JsonNode& node);
  bool HasMaxTurn() const { return total_fight_in_day >= MaxTurn(); }
  bool HasTurn() const { return nextTurn.IsOver() && !HasMaxTurn(); }

  int total_fight_in_day = 0;
  Cooldown nextTurn;
};
