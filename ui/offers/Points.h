#pragma once
// The points that a feature pays in. They aren't in the player's purse: each feature knows its own.

#include <string_view>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class Label;

enum class Points { Fame, Arena, Boss, Guild, Event, Martial, Elite };

std::string_view PointsSprite(Points kind);
std::string PointsName(Points kind);
Points ReadPoints(const Element& element);  // kind="fame", "arena", "boss", "guild" or "event"

// How many the player has, 150 by 36.   <PointsChip id="fame" kind="fame"/>      fame->Show(1200);
class PointsChip : public Component {
 public:
  void Read(const Element& element) override { SetKind(ReadPoints(element)); }
  void SetKind(Points kind);
  void Show(int points);  // counts to it

 private:
  Bound<Image> icon{"icon"};
  Bound<Label> amount{"amount"};
};
