#pragma once
// How a screen comes and goes. Sits on the screen's "Animation" object; without one the screen changes at once.

#include <functional>

#include "engine/scene/Component.h"

enum class AnimType { NO_ANIM, SHOW, SHOW_BACK, HIDE, HIDE_BACK };

class ScreenMotion : public Component {
 public:
  virtual void Reset(AnimType type) = 0;  // into the pose in which that motion begins
  virtual float Time(AnimType type) = 0;  // real seconds
  virtual void Play(AnimType type) = 0;
  virtual void Settle() = 0;  // into the pose of a screen that stands
};

// Popups spring open.
class PopupMotion : public ScreenMotion {
 public:
  void Reset(AnimType type) override;
  float Time(AnimType type) override;
  void Play(AnimType type) override;
  void Settle() override;
};

// The old screen gives way to the new one behind a veil, so that the two are never seen together.
class FadeMotion : public ScreenMotion {
 public:
  void Reset(AnimType type) override;
  float Time(AnimType type) override;
  void Play(AnimType type) override;
  void Settle() override;
};

// Fades in a screen that has opened without a motion. The fade begins when `isReady` holds, or after a second at most.
void FadeInScreen(std::function<bool()> isReady = {});
