#pragma once
// The texts that several screens show for a treasure.

#include <string>

class AccessoryItem;

std::string TreasureLevel(int level);
// A line for each stat at the treasure's level. For a treasure without stats, the experience that it gives as food.
std::string TreasureStats(const AccessoryItem& treasure);
