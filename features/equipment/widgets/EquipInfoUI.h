#pragma once
// Describes a piece in two lines. The first has its name and stats. The second has its amulet and gems, or its
// description when it carries neither.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class EquipItem;
class Label;

class EquipInfoUI : public Component {
 public:
  void SetContent(const EquipItem& equip);

 private:
  Bound<Label> lEquipName{"lEquipName"}, lSetOn{"lSetOn"};
};
