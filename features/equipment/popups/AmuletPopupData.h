#pragma once
// "AmuletPopup" lists the amulets of the bag. It calls back when one is chosen, and closes.

#include <functional>
#include <memory>

#include "model/items/EquipPos.h"

class AmuletItem;

struct AmuletPopupData {
  EquipPos pos = EquipPos::None;  // The rows name the stat that each amulet gives at this place.
  std::function<void(std::shared_ptr<AmuletItem>)> callback;
};
