#pragma once
// The screens that hold a battle. The manager in each one's layout fights it; the screen tidies the stack below, and
// gives the ground.

#include "core/ScreenController.h"

class Stage;

class CombatScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnShow() override;

 protected:
  void OnStart() override;

  Ref<Stage> cManager;
};
