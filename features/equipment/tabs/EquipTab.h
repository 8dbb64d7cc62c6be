#pragma once
// The base of the tabs that improve the worn piece. The screen calls Show whenever anything has changed.

#include "engine/scene/Component.h"
#include "features/equipment/EquipService.h"

class EquipTab : public Component {
 public:
  void Show(const EquipPtr& worn) {
    const bool isSameItem = std::exchange(item, worn) == worn;
    UpdateContent(isSameItem);
  }

 protected:
  virtual void UpdateContent(bool isSameItem) = 0;
  void OnDisable() override { item = nullptr; }

  EquipPtr item;  // It is null while the tab is hidden.
};
