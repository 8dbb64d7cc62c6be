#pragma once
// How a model fights, as its bundle says: where it stops, how it gets there, where the effects of its blows go.

#include "engine/drawing/Geometry.h"

class JsonNode;

enum class EffectTarget { One, All, Team };  // Team: one effect, at the side's first place

struct HeroAniConfig {
  static constexpr int kAttack = -2, kSkill = -1;  // from 0 on: the further skills of a boss
  static HeroAniConfig Read(const JsonNode& config, int skillIndex);

  Vec2 Pos{20, 0};       // in front of the target; 0,0: it strikes from where it stands
  bool NeedMove = true;  // runs there; otherwise it is there at once
  EffectTarget ETarget = EffectTarget::One;
  bool EMyTeam = false;  // effects go to its own side
  float MTime = 0.2f;    // seconds of a run

  bool IsZeroPos() const { return Pos == Vec2{}; }
  float RunTime() const { return NeedMove ? MTime : 0; }
};
