#pragma once
// Small behaviours for layouts. Each is an element that moves what stands inside of it:
//   <Rotate axis="0,40"><Image sprite="glow"/></Rotate>

#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"

// Turns all the time: `axis` is degrees a second about the vertical, and in the plane.
class Rotate : public Component {
 public:
  void Read(const Element& element) override;

  Vec2 axis;
  float rate = 1;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;
};

// A flame or a lamp: its light never rests.
class LightFlicker : public Component {
 public:
  static float Intensity(Vec2 place, double time);  // from 1.5 to 1.85

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;
};

// Grows out of nothing whenever it is shown; its "CloseBtn" shrinks it away.
class UIScaleAnimation : public Component {
 public:
  void Read(const Element& element) override;

  float duration = 0.2f, startDelay = 0.2f;  // seconds
  float scaleTo = 1;
  Curve animationCurve{{0, 0, 0, 1}, {0.7f, 1.2f, 1, 1}, {1, 1, 1, 0}};

  void open();
  void closeAnimation();

 protected:
  void OnCreate() override;
  void OnEnable() override { open(); }
};

// A puppet that plays once and is gone.
class LevelUpObject : public Component {
 protected:
  void OnStart() override;
};

// Stacks its children without a gap, the last one at the bottom, or at the left.
class UIHome : public Component {
 public:
  void OrderAllY() { OrderAll(true); }
  void OrderAllX() { OrderAll(false); }

 private:
  void OrderAll(bool upwards);
};
