#pragma once
// What falls from struck enemies lies here until the turn ends, and then flies to whoever gets it.

#include <vector>

#include "engine/drawing/Geometry.h"
#include "engine/scene/Component.h"

struct DropItem;

class DropLand : public Component {
 public:
  void DoDrop(const DropItem& drop, Vec2 feet);
  void Collect(const DropItem& drop, Vec2 place, float seconds);
  void Remove(const DropItem& drop);

 private:
  struct BaseDropItem {
    const DropItem* item;  // Only compared, never followed.
    Ref<Object> object;
  };

  std::vector<Ref<Object>> Take(const DropItem& drop);
  std::vector<BaseDropItem> lying;
};
