#pragma once
// What the tables say of a beast's growth. Beasts and their equipment are records of ThanThuManager.

#include <optional>
#include <vector>

#include "model/items/GiftItem.h"
#include "ui/growth/StatList.h"

constexpr int kStarterBeast = 5;

// The nine stats that screens show, of an "attribute"; with what they become, if there is an `after`.
std::vector<StatChange> BeastStats(const JsonNode& before, const JsonNode& after = {});

// A beast's experience is counted from its birth, not from its last level.
int BeastLevelAt(int exp);
int BeastExpAt(int level);  // where it begins; of the highest level for any above it
int HighestBeastLevel();

struct BeastStar {
  int level = 0;  // that it takes
  std::vector<GiftItem> costs;
  JsonNode attribute;  // with what the beast wears
};
std::optional<BeastStar> NextStar(const JsonNode& beast);  // none at the highest

int EquipBonus(const JsonNode& equip, int star);
std::optional<std::vector<GiftItem>> EquipStarCosts(const JsonNode& equip);  // none when the tables know no next star

void MarkUsed(const JsonNode& records, std::string_view key, int value);  // that one, and no other
