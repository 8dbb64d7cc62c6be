#pragma once
// Shows one attack or skill: the fighter runs out, strikes and runs home. Its model says how long each part takes.

#include <memory>
#include <string>

#include "combat/rules/BattleMove.h"
#include "combat/stage/HeroAniConfig.h"

class Slot;
class Stage;

class MoveAction : public Referable {
 public:
  static void Play(Stage& stage, const std::shared_ptr<BattleMove>& move);
  static BattleMove::Pace PaceOf(const BattleMove& move);  // the times at which Play would run its steps

  MoveAction(Stage& stage, std::shared_ptr<BattleMove> move);

 private:
  bool StrikesSide() const;
  Vec2 StopPoint() const;
  float LowestGround() const;
  Vec2 PointBeforeSide() const;
  void ClearPlace(Vec2 place, float seconds) const;
  void Dash(Vec2 place);
  void Stop(Vec2 place);
  void Strike(const std::string& animation);
  void Shoot();
  void ShowEffects(std::string_view names);

  Stage& stage;
  std::shared_ptr<BattleMove> move;
  Slot& hero;
  Slot& target;
  HeroAniConfig config;
};
