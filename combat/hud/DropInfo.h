#pragma once
// The counter of the silver, or the food, that was picked up in this battle.

#include "engine/scene/Component.h"

class Label;

class DropInfo : public Component {
 public:
  void Bind(Binder& b) override;
  Object& Icon() const { return *icon; }  // Collected drops fly to it.
  void SetValue(int value);

 private:
  Ref<Object> icon;
  Ref<Label> numLb;
};
