#pragma once
// The counter of the silver, or the food, that was picked up in this battle.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;

class DropInfo : public Component {
 public:
  Object& Icon() const { return *icon; }  // Collected drops fly to it.
  void SetValue(int value);

 private:
  Bound<Object> icon{"icon"};
  Bound<Label> numLb{"numLb"};
};
