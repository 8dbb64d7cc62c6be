#pragma once
// The texts that several screens show for a treasure.

#include <string>

class AccessoryItem;
class BaseCharacter;
struct RelationshipParameter;

std::string TreasureLevel(int level);
// A line for each stat at the treasure's level. For a treasure without stats, the experience that it gives as food.
std::string TreasureStats(const AccessoryItem& treasure);
// Says who gains by wearing it, and what. With such a hero as its wearer, only what that one gains.
std::string TreasureBonds(const AccessoryItem& treasure, const BaseCharacter* wearer);
std::string BondGain(const RelationshipParameter& gives);  // "Công +12%"
