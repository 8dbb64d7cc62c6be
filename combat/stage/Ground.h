#pragma once
// Where the battle takes place: a picture that covers any window, and the weather and life of that place, which the
// template "Ground_NAME" holds.

#include <memory>
#include <string>
#include <vector>

#include "engine/widgets/Widget.h"

class Texture;
struct Sprite;

class Ground : public Widget {
 public:
  void Show(std::shared_ptr<Texture> texture, std::string_view name);
  bool isDimmed = false;  // while a skill plays

  void Draw(Painter& painter) override;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  std::shared_ptr<Texture> picture;
  float shade = 0;
};

// Things that cross their place for ever, each at a size and pace of its own; the larger ones are nearer and faster.
//   <Drift sprite="stage_cloud" size="1500,160" count="5" way="-9,0" grain="120,240" sway="0,4" twinkle="2"/>
class Drift : public Widget {
 public:
  void Read(const Element& element) override;
  void Draw(Painter& painter) override;

 private:
  struct Thing {
    Vec2 start;  // shares of the place
    float near, phase;
  };

  const Sprite* sprite = nullptr;
  std::vector<Thing> things;
  Vec2 way;    // units a second
  Vec2 grain;  // least and most width
  Vec2 sway;
  float tilt = 0, spin = 0;     // degrees, and degrees a second
  float twinkle = 0, flap = 0;  // beats a second
  bool isGlowing = false;
};
