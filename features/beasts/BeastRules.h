#pragma once
// What the tables say of a beast's growth. Beasts and their equipment are records of ThanThuManager.

#include <optional>
#include <vector>

#include "model/items/GiftItem.h"
#include "ui/growth/StatList.h"

constexpr int kStarterBeast = 5;

// The nine stats of an "attribute" object that screens show. With an `after`, each also says what it becomes.
std::vector<StatChange> BeastStats(const JsonNode& before, const JsonNode& after = {});

// Only those of the nine that differ.
std::vector<StatChange> BeastGrowth(const JsonNode& before, const JsonNode& after);
// The stats of that beast at another level, worn equipment included. Empty if the tables don't say how it grows.
JsonNode BeastAttributeAt(const JsonNode& beast, int level);

// A beast's experience is counted from its birth, not from its last level.
int BeastLevelAt(int exp);
int BeastExpAt(int level);  // The experience at which the level begins. Levels above the highest count as that.
int HighestBeastLevel();

struct BeastStar {
  int level = 0;  // The level that the beast needs for it.
  std::vector<GiftItem> costs;
  JsonNode attribute;  // Its stats with that star, worn equipment included.
};
std::optional<BeastStar> NextStar(const JsonNode& beast);  // None at the highest star.

int EquipBonus(const JsonNode& equip, int star);  // What the item adds to its stat at that star.
// The materials for the next star of the item, or none if the tables have no such star.
std::optional<std::vector<GiftItem>> EquipStarCosts(const JsonNode& equip);
