#pragma once
// Takes the last place of a row that has no room for all of its things: "+5". A press shows all of them in a popup.

#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/items/GiftItem.h"

class Label;

class HeapCell : public Component {
 public:
  // Of `count` things in a row with `room` places, so many are shown; the others are in the heap.
  static size_t Shown(size_t count, size_t room) { return count <= room ? count : std::max<size_t>(room, 1) - 1; }

  void Bind(Binder& b) override;
  void Show(const std::vector<GiftItem>& list, size_t shown, bool areCosts = false);

 private:
  void ShowAll();

  std::vector<GiftItem> all;
  bool isOfCosts = false;
  Bound<Label> restLb{"restLb"};
};
