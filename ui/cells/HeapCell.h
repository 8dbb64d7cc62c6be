#pragma once
// Rows of things that may be too many for their box. They get smaller until they could hardly be read; the rest is then
// in a heap in the last place: "+5". A press on it shows all of them in a popup.
//   const RowFit fit(gifts.size(), size, {.cell = {86, 80}, .smallest = 0.62f});

#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/items/GiftItem.h"

class Label;

struct RowFit {
  struct Limits {
    Vec2 cell;
    float smallest;  // the scale at which a cell can still be read
    float largest = 1;
    float align = 0.5f;     // 0 at the left, 1 at the right
    bool hasLines = false;  // It may stand in several lines.
    float picture = 0;      // how far a cell's picture is above its middle: the heap stands beside the pictures
  };
  RowFit(size_t count, Vec2 box, const Limits& limits);
  // Gives a cell its place and size. What is in the heap has the place of the heap.
  void Put(Object& cell, size_t index) const;

  Limits limits;
  float scale = 0;
  size_t shown = 0;  // without those in the heap
  bool hasHeap = false;

 private:
  Vec2 box;
  size_t places, lines = 1, perLine = 1;
};

class HeapCell : public Component {
 public:
  void Bind(Binder& b) override;
  // Hides when the row has room for all.
  void Show(const std::vector<GiftItem>& list, const RowFit& fit, bool areCosts = false);

 private:
  void ShowAll();

  std::vector<GiftItem> all;
  bool isOfCosts = false;
  Bound<Label> restLb{"restLb"};
};
