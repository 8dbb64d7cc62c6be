#pragma once
// How the stage is seen: it shakes, draws nearer, and slows down. It alone sets the speed of the game.

#include "engine/drawing/Geometry.h"
#include "engine/scene/Component.h"

class StageCamera : public Component {
 public:
  void Shake(float units) { shake = std::max(shake, units); }
  void LookAt(Vec2 place, float nearer);  // A zoom of 1 shows the whole stage.
  void SetGameSpeed(float value);
  float GameSpeed() const { return gameSpeed; }  // A slow moment does not change it.
  bool IsHurried() const;                        // too fast for slow moments, and for banners
  void SlowMoment(Vec2 place);

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;
  void OnDisable() override { SetGameSpeed(1); }

 private:
  float gameSpeed = 1;
  float slowLeft = 0;  // real seconds
  float shake = 0;
  Vec2 focus, slowFocus, shift;
  float zoom = 1;
};
