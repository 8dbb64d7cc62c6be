#pragma once
// Where the things of the bag are spent.

#include "model/items/OtherItem.h"

bool HasUse(ItemTypeOther kind);          // that begins in the bag
bool IsReadyNow(const IBaseItem& entry);  // a box to open, enough gems or pieces to make something of them

enum class Gates { Kept, Passed };  // whether a hero's training waits for the player's level

// Opens the screen that takes the thing, after the choice of a hero where it takes one.
void GoToUse(const BaseItem& item, ItemTypeOther kind, Gates gates = Gates::Kept);
