#pragma once
// The name, level, stats and bonds of a treasure, as its popups and its tooltip show them.

#include "engine/scene/Component.h"

class AccessoryItem;
class Grid;
class Label;

struct TreasureSheet {
  void Bind(Binder& b);
  void Show(const AccessoryItem& treasure) const;

  bool showsPortraits = true;  // Without it each bond is a line of text.
  Ref<Label> lName, accessLevel, accessInfo;
  Ref<Grid> charGrid;
  Ref<Object> noRelationshipItem;
};
