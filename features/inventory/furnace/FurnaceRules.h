#pragma once
// Which of the player's things the furnace takes. Each list begins with the least valuable one.
// Pieces come as copies of their stacks, so their quantity may be changed.

#include <vector>

#include "model/items/IBaseItem.h"

bool IsPiece(const IBaseItem& thing);  // True for pieces of heroes and of treasures.

std::vector<ItemPtr> HeroesToMelt();  // Benched heroes who were never raised, except those of the lowest quality.
std::vector<ItemPtr> HeroPiecesToMelt();
std::vector<ItemPtr> TreasuresToMelt();  // Unworn treasures, except the lowest quality and experience treasures.
std::vector<ItemPtr> TreasurePiecesToMelt();
std::vector<ItemPtr> HeroesForRebirth();  // Benched heroes who were raised in any way.
