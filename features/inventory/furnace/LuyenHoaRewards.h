#pragma once
// The preview of what melting or rebirth would give. Gold in the list is the price, so it is left out.

#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/items/GiftItem.h"

class RecycleList;

class LuyenHoaRewards : public Component {
 public:
  void Bind(Binder& b) override;
  void SetItems(std::vector<GiftItem> items);

 private:
  Bound<RecycleList> grid{"grid"};
  Bound<Object> hint{"hint"};
  float widest = 0;
};
