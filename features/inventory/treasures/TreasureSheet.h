#pragma once
// The name, level, stats and bonds of a treasure, as its popups and its tooltip show them.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class AccessoryItem;
class Grid;
class Label;

struct TreasureSheet {
  void Show(const AccessoryItem& treasure) const;

  bool showsPortraits = true;  // Without it each bond is a line of text.
  Bound<Label> lName{"lName"}, accessLevel{"accessLevel"}, accessInfo{"accessInfo"};
  Bound<Grid> charGrid{"charGrid"};
  Bound<Object> noRelationshipItem{"noRelationshipItem"};
};
