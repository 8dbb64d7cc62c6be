#pragma once
// A red banner with the version, over the top right corner of whatever shows.

#include "engine/scene/Component.h"

class Label;

class FPSDisplay : public Component {
 protected:
  void OnCreate() override;
  void OnFrame(float seconds) override;

 private:
  Ref<Label> label;
};
