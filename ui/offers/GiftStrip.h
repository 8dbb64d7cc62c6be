#pragma once
// Rewards in one line, each with its count and its details at a press. They are as high as the strip, and smaller when
// they are many; those that would be too small to read are in a heap at its end.
//   <GiftStrip id="gifts" size="340,72" align="left"/>      gifts->Show(list);

#include <vector>

#include "engine/widgets/Widget.h"
#include "model/items/GiftItem.h"

class HeapCell;
class SuKienGiftItem;

class GiftStrip : public Widget {
 public:
  void Read(const Element& element) override;
  void Show(const std::vector<GiftItem>& gifts);  // the cells are named "gift0", "gift1", ...

  float align = 0.5f;  // 0 at the left, 1 at the right

 private:
  std::vector<Ref<SuKienGiftItem>> cells;
  Ref<HeapCell> heap;
};
