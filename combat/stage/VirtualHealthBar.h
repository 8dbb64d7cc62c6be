#pragma once
// A bar of hit points that keeps what was just lost in sight, in white, and lets it run out.

#include "engine/widgets/Slider.h"

class SlotItem;

class VirtualHealthBar : public ProgressBar {
 public:
  void Read(const Element& element) override;
  void Show(const SlotItem& fighter);
  void Draw(Painter& painter) override;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  float trail = 0;
  float rest = 0;  // seconds until the trail follows
};
