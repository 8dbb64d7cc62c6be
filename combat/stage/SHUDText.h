#pragma once
// The numbers and words of one fighter. They take turns on a few fixed lines, from the lowest upwards, so that none
// leaves its fighter and none covers another. They keep real time, and can be read at any speed of the game.

#include <array>
#include <string_view>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;

class SHUDText : public Component {
 public:
  void Bind(Binder& b) override;

  void Add(int number, Color tint, float stayDuration);
  void AddCritical(int number);  // larger, under a word that lasts as long as the number
  void AddMiss();
  void Clear();

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float) override;

 private:
  struct SEntry {
    Label* label;
    float stay = 0, age = 0;
    bool isCritical = false;
  };

  SEntry& Show(std::string_view text, Color tint, float stayDuration);
  void Arrange();

  std::array<SEntry, 3> entries;
  BoundRow<Label, 3> lines{"line{}"};
  Bound<Object> critWord{"critWord"};
  size_t offsetIndex = 0;  // the line of the next text
};
