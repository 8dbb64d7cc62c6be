#pragma once
// What the popup "HeroListPopup" offers: heroes for a place, and the way to empty it.

#include <functional>
#include <vector>

#include "model/items/IBaseItem.h"

struct HeroListPopupData {
  int slotIndex = 0;  // handed back to the callbacks
  std::function<void(int slot, ItemPtr hero)> callback;
  std::function<void(int slot)> unslotCallback;  // none: the place can't be emptied
  std::vector<ItemPtr> items;                    // in the order shown
};
