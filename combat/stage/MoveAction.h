#pragma once
// Plays one attack or skill: the fighter runs out, strikes and runs home, and tells the rules when it gets there.

#include <memory>
#include <string>

#include "combat/stage/HeroAniConfig.h"
#include "engine/Ref.h"
#include "engine/scene/Routine.h"

class BattleMove;
class Slot;
class Stage;

class MoveAction : public Referable {
 public:
  static Routine Play(Stage& stage, std::shared_ptr<BattleMove> move);

 private:
  MoveAction(Stage& stage, BattleMove& move);

  Vec2 StopPoint() const;
  std::string Animation() const;
  Routine Pose(const char* animation);
  Routine RunTo(Vec2 place);
  Routine Strike();
  void OnAniEvent(const std::string& name, const std::string& data);
  void Deliver(std::function<void()> action);
  void ShowEffects(std::string_view names);

  Stage& stage;
  BattleMove& move;
  Slot& hero;
  Slot& target;
  HeroAniConfig config;
  bool shoots = false;  // its blows have a way to fly
  int flying = 0;
};
