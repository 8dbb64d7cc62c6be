#pragma once
// Sprites that cross an area for ever: clouds, gulls, rain. Each has its own size and speed, and the larger ones are
// nearer and faster.
//   <Drift sprite="stage_cloud" size="1500,160" count="5" way="-9,0" grain="120,240" sway="0,4" twinkle="2"/>

#include <vector>

#include "engine/widgets/Widget.h"

struct Sprite;

class Drift : public Widget {
 public:
  void Read(const Element& element) override;
  void Draw(Painter& painter) override;

 private:
  struct Thing {
    Vec2 start;  // as shares of the area
    float near, phase;
  };

  const Sprite* sprite = nullptr;
  std::vector<Thing> things;
  Vec2 way;    // units a second
  Vec2 grain;  // least and most width
  Vec2 sway;
  float tilt = 0, spin = 0;     // degrees, and degrees a second
  float twinkle = 0, flap = 0;  // times a second
  bool isGlowing = false;
};
