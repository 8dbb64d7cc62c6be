#pragma once
// Sparks, smoke, stars: many small pictures that fly, turn and fade. Bursts and streams.

#include <string>
#include <vector>

#include "engine/Random.h"
#include "engine/drawing/Geometry.h"

class Painter;

struct ParticleStyle {
  struct Span {  // each particle gets a value between the two
    float from = 0, to = 0;
  };
  std::string sprite;              // by name
  int burst = 0;                   // at once
  float rate = 0;                  // a second
  float duration = 0;              // seconds of the stream; 0: until it is stopped
  Vec2 area;                       // where they begin: anywhere in a rectangle of that size
  Span life{0.4f, 0.8f};           // seconds
  Span angle{0, 360};              // of flight, in degrees: 0 to the right, 90 upwards
  Span speed{80, 160};             // units a second
  Vec2 gravity;                    // units a second, gained each second
  Span size{12, 20};               // units, the sprite's longer side
  std::vector<float> sizes{1, 0};  // over life, times the size; evenly spaced
  std::vector<Color> colors{Color{1, 1, 1, 1}, Color{1, 1, 1, 0}};  // over life
  Span rotation{0, 360};                                            // degrees at the start
  Span spin;                                                        // degrees a second
  bool isGlowing = false;                                           // adds light
};

class Particles {
 public:
  explicit Particles(ParticleStyle style);

  void Play();          // a new burst; the stream begins again
  void StopEmitting();  // what flies goes on to its end
  void Clear();
  bool IsOver() const;  // nothing flies and nothing will

  void Advance(float seconds);
  void Draw(Painter& painter) const;

  float speed = 1;  // of playback
  Vec2 origin;      // where new ones begin; those that fly stay behind when it moves
  size_t Count() const { return flying.size(); }

 private:
  struct Particle {
    Vec2 place, motion;
    float age, life, size, rotation, spin;
  };
  void Emit(int count);

  ParticleStyle style;
  std::vector<Particle> flying;
  bool isEmitting = false;
  float emitted = 0;  // seconds of the stream
  float due = 0;      // of the next particle: parts of one
};
