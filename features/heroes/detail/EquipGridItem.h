#pragma once
// One of the five places for equipment on a hero's page: the worn piece with its level, the glow of its amulet and the
// stars of a legend, or the outline of what belongs there.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class EquipItem;
class Image;
class ItemFrame;
class Label;
class UIStarGrid;

class EquipGridItem : public Component {
 public:
  void SetData(const EquipItem* item);  // Without an item the place is empty.
  void SetOffered(bool hasSpare);       // An empty place shows a plus while the bag has something for it.

 private:
  Bound<Object> hiddenObject{"empty"}, notifyObj{"canWear"};
  Bound<Image> lightBox{"lightBox"};
  Bound<ItemFrame> equipImage{"equipImage"};
  Bound<Label> level{"level"};
  Bound<UIStarGrid> starGrid{"starGrid"};
};
