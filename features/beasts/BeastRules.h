#pragma once
// What the tables say of a beast's growth.

#include <optional>
#include <vector>

#include "model/items/GiftItem.h"
#include "model/player/GodPet.h"
#include "ui/growth/StatList.h"

constexpr int kStarterBeast = 5;

// The nine stats that screens show, each with what it becomes.
std::vector<StatChange> BeastStats(const GodPetAttribute& before, const GodPetAttribute& after);
inline std::vector<StatChange> BeastStats(const GodPetAttribute& now) { return BeastStats(now, now); }

// Only those of the nine that differ.
std::vector<StatChange> BeastGrowth(const GodPetAttribute& before, const GodPetAttribute& after);
// The stats of that beast at another level, worn equipment included. They stay if the tables don't say how it grows.
GodPetAttribute BeastAttributeAt(const GodPet& beast, int level);

// A beast's experience is counted from its birth, not from its last level.
int BeastLevelAt(int exp);
int BeastExpAt(int level);  // The experience at which the level begins. Levels above the highest count as that.
int HighestBeastLevel();

struct BeastStar {
  int level = 0;  // The level that the beast needs for it.
  std::vector<GiftItem> costs;
  GodPetAttribute attribute{};  // Its stats with that star, worn equipment included.
};
std::optional<BeastStar> NextStar(const GodPet& beast);  // None at the highest star.

// The materials for the next star of the item, or none if the tables have no such star.
const std::vector<GiftItem>* EquipStarCosts(const GodPetEquip& equip);
