#pragma once
// What flies about on the stage and is only for show: bursts of particles, rings, bolts, beams of light.

#include <vector>

#include "engine/drawing/Particles.h"
#include "engine/widgets/Widget.h"

struct Nature;

class Sparks : public Widget {
 public:
  void Blow(Vec2 place, const Nature& nature, bool toTheRight, bool isCritical);
  void Dust(Vec2 feet, int puffs);
  void Ring(Vec2 feet, Color tint);
  void Gather(Vec2 feet, Vec2 chest, Color tint);  // power rises around a fighter
  void Bolt(Vec2 from, Vec2 to, const Nature& nature, float size, float seconds);
  void Ghost(Vec2 feet);
  void Beam(Vec2 feet);
  void Twinkle(Vec2 place, Color tint);

  void Draw(Painter& painter) override;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  // One picture on its way.
  struct Flight {
    const char* sprite;
    Color tint;
    Vec2 from, to;
    Vec2 size, endSize;
    float seconds;
    float angle = 0;
    bool fades = true;
    bool isGlowing = true;
    float age = 0;  // Below 0 while it waits to begin.
  };

  void Burst(Vec2 place, ParticleStyle style);

  std::vector<Particles> bursts;
  std::vector<Flight> flights;
};
