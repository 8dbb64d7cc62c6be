#pragma once
// What "MakeRobCombatScene" opens with. A text alone does too: the target of a plain robbery.

#include <string>

struct MakeRobCombatSceneData {
  std::string uid_enemy;
  bool revenge = false;
};
