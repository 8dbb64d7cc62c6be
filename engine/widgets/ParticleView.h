#pragma once
// Particles in the scene, around their object. They begin when it is shown.

#include <optional>

#include "engine/drawing/Particles.h"
#include "engine/widgets/Widget.h"

class ParticleView : public Widget {
 public:
  void SetStyle(const ParticleStyle& style);
  void Play();
  void StopEmitting();  // what flies goes on to its end
  bool IsOver() const { return !particles || particles->IsOver(); }
  bool playsWhenShown = true;

  void Draw(Painter& painter) override;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnEnable() override;
  void OnFrame(float seconds) override;

 private:
  std::optional<Particles> particles;
};
