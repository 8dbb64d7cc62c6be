#pragma once
// How screens write of a treasure.

#include <string>

class AccessoryItem;

std::string TreasureLevel(int level);
std::string TreasureStats(const AccessoryItem& treasure);  // a line each, with what its level adds
