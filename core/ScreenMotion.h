#pragma once
// How a screen comes and goes. Sits on the screen's "Animation" object; without one the screen changes at once.

#include "engine/scene/Component.h"

enum class AnimType { NO_ANIM, SHOW, SHOW_BACK, HIDE, HIDE_BACK };

class ScreenMotion : public Component {
 public:
  virtual void Reset(AnimType type) = 0;  // into the pose in which that motion begins
  virtual float Time(AnimType type) = 0;  // real seconds
  virtual void Play(AnimType type) = 0;
  virtual void Settle() = 0;  // into the pose of a screen that stands
};

// Popups grow out of the middle; screens slide a little and fade.
class PopupMotion : public ScreenMotion {
 public:
  void Reset(AnimType type) override;
  float Time(AnimType type) override;
  void Play(AnimType type) override;
  void Settle() override;
};

class SlideMotion : public ScreenMotion {
 public:
  void Reset(AnimType type) override;
  float Time(AnimType type) override;
  void Play(AnimType type) override;
  void Settle() override;
};
