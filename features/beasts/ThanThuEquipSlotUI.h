#pragma once
// One item of a beast's equipment, or the place for one.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class ItemFrame;
class UIStarGrid;
struct GodPetEquip;

class ThanThuEquipSlotUI : public Component {
 public:
  void Bind(Binder& b) override;
  void SetContent(const GodPetEquip* equip);  // None empties the slot.
  void SetSelected(bool selected);
  void SetNoticeEnabled(bool show);
  void SetOnClick(std::function<void()> callback) { onClickCallback = std::move(callback); }

 private:
  std::function<void()> onClickCallback;
  Bound<ItemFrame> equipTex{"equipTex"};
  Bound<UIStarGrid> starGrid{"starGrid"};
  Bound<Object> highlight{"highlight"}, notice{"notice"};
};
