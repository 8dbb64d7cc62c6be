#pragma once
// The screens that hold a battle. The manager in each one's layout fights it; the screen tidies the stack below, and
// gives the ground.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Stage;

class CombatScene : public ScreenController {
 protected:
  void OnStart() override;

  Bound<Stage> cManager{"cManager"};
};
