#pragma once
// A slot of the furnace. It holds one hero or treasure, or a number of pieces.

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/items/IBaseItem.h"

class Label;
class WrapContentRowItem;

class LuyenHoaItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Set(ItemPtr thing);                          // Null empties the slot.
  void ThrowInto(const Object& fire, float delay);  // The thing flies there, and the slot is empty.
  const ItemPtr& data() const { return held; }

  std::function<void()> pressed, removed;

 private:
  ItemPtr held;
  Bound<WrapContentRowItem> cell{"cell"};
  Bound<Label> numberLabel{"numberLabel"};
  Bound<Object> closeBtn{"closeBtn"};
};
