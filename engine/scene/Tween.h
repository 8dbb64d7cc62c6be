#pragma once
// Motion from one value to another. Runs in game time, eased quadratic out unless told otherwise, and ends with its
// object.
//
//   MoveTo(panel, {0, 40}, 0.5f).By(Ease::OutBack).Wait(0.2f).Then([this] { Fill(); });

#include <functional>
#include <memory>
#include <vector>

#include "engine/drawing/Geometry.h"

class Object;
class Referable;

enum class Ease : uint8_t {
  Linear,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InSine,
  OutSine,
  InOutSine,
  InExpo,
  OutExpo,
  InBack,
  OutBack,
  InOutBack,
  InBounce,
  OutBounce,
  OutElastic,
};
float Eased(Ease ease, float part);  // part from 0 to 1

// A curve through keys, held at both ends.
class Curve {
 public:
  struct Key {
    float time, value, slopeIn = 0, slopeOut = 0;
  };
  Curve() = default;
  Curve(std::initializer_list<Key> k) : keys(k) {}
  float At(float time) const;
  float Length() const { return keys.empty() ? 0 : keys.back().time; }
  std::vector<Key> keys;
};

// A handle on a running tween. Reads as ended when the tween or its object is gone.
class Tween {
 public:
  Tween& By(Ease ease);
  Tween& By(Curve curve);      // of the part done: time 0 to 1
  Tween& Wait(float seconds);  // before it begins
  Tween& InRealTime();
  Tween& BackAndForth();  // for ever
  Tween& Repeat();        // for ever, from the start each time
  Tween& Then(std::function<void()> action);
  void Stop();    // where it is, without `Then`
  void Finish();  // at its end, with `Then`
  bool IsRunning() const;

  struct State;
  std::shared_ptr<State> state;
};

// Any number: `step` gets each value on the way.
Tween Animate(const Referable& owner, float from, float to, float seconds, std::function<void(float)> step);

Tween MoveTo(Object& object, Vec2 place, float seconds);
Tween MoveBy(Object& object, Vec2 way, float seconds);
Tween MoveXTo(Object& object, float x, float seconds);
Tween MoveYTo(Object& object, float y, float seconds);
Tween ScaleTo(Object& object, float scale, float seconds);  // keeps a mirrored object mirrored
Tween FadeTo(Object& object, float alpha, float seconds);
Tween RotateTo(Object& object, float angle, float seconds);
Tween Shake(Object& object, Vec2 strength, float seconds, int swings = 10);
Tween Pulse(Object& object, float scale, float seconds);  // to that scale and back

void StopTweens(const Referable& owner);
void AdvanceTweens();  // by the world, once a frame
void ClearTweens();
