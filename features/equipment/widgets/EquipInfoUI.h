#pragma once
// A piece of equipment in two lines: its name and stats, then its amulet and gems, or what is said of it.

#include "engine/scene/Component.h"

class EquipItem;
class Label;

class EquipInfoUI : public Component {
 public:
  void Bind(Binder& b) override;
  void SetContent(const EquipItem& equip);

 private:
  Ref<Label> lEquipName, lSetOn;
};
