#pragma once
// The screens that hold a battle. The manager in each one's layout fights it; the screen tidies the stack below, and
// gives ground and music.

#include "core/ScreenController.h"

class Stage;

class CombatScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnShow() override;

 protected:
  void OnStart() override;
  void OnEnable() override;

  Ref<Stage> cManager;
};

// Of fights between players: the music ends with it.
class PKCombatScene : public CombatScene {
 protected:
  void OnDisable() override;
};
