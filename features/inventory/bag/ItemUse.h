#pragma once
// Where "use" leads for each kind of item in the bag.

#include "model/items/OtherItem.h"

bool HasUse(ItemTypeOther kind);  // Whether the bag offers "use" for items of this kind.
// Whether the entry is a box to open, or enough gems or pieces to compose something.
bool IsReadyNow(const IBaseItem& entry);

// Whether the player's level is checked before a hero's training opens. BagItemDetail doesn't check it.
enum class LevelCheck { On, Off };

// Opens the screen where the item is spent. If it is spent on a hero, the player chooses that hero first.
void GoToUse(const BaseItem& item, ItemTypeOther kind, LevelCheck check = LevelCheck::On);
