#pragma once
// One piece of equipment in its frame, 96 by 96: with its level, the light of its amulet and the stars of a legend.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class AmuletItem;
class EquipItem;
class Image;
class ItemFrame;
class Label;
class UIStarGrid;

class EquipSlotUI : public Component {
 public:
  void SetContent(const EquipItem* item);              // Without an item it shows an empty place.
  void ShowAmuletAnimation(const AmuletItem* amulet);  // Null hides the glow.

 protected:
  void OnCreate() override;

 private:
  Bound<ItemFrame> frame{"frame"};
  Bound<Image> amuletEffectSprite{"amuletEffectSprite"};
  Bound<Label> lLevel{"lLevel"};
  Bound<UIStarGrid> starGrid{"starGrid"};
  Bound<Object> sDefault{"sDefault"};
};
