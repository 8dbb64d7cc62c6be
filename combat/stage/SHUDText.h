#pragma once
// The numbers above one fighter, in groups of five that climb. They keep real time, so that they can be read at any
// speed of the game.

#include <vector>

#include "engine/text/TextStyle.h"
#include "engine/widgets/Widget.h"

class SHUDText : public Widget {
 public:
  void Add(int number, Color tint, float stayDuration, float fontSize = 0);  // 0: the usual size
  void Clear() { entries.clear(); }

  void Draw(Painter& painter) override;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float) override;

 private:
  struct SEntry {
    TextBlock text;
    Vec2 place;
    Color tint;
    float stay;
    float age = 0;
  };

  std::vector<SEntry> entries;
  int offsetIndex = 0;  // of the next number in its group
  Vec2 fristPos;        // of the group
};
