#pragma once
// Words above a fighter. Each pops in, stays a moment, fades and is gone.

#include "engine/scene/Component.h"

class BaseUIText : public Component {
 protected:
  void OnCreate() override;
  Object& Piece(size_t index) const;
  void Hide(float delay);
};

// A critical hit, in two pieces.
class BaoKichUIText : public BaseUIText {
 protected:
  void OnStart() override;
};

// A miss.
class TruotUIText : public BaseUIText {
 protected:
  void OnStart() override;
};
