#pragma once
// One blow of an attack, with what falls from the struck enemy.

#include <vector>

#include "model/heroes/ICombatItem.h"
#include "model/tables/ConfigRecords.h"

// First: the first blow of each ten of a fighter, so that the server can count its critical hits ten by ten.
enum class Hit { Normal, First };

struct DropItem {
  DropItemType type{};
  int count = 0;
  int parentIndex = 0;  // place of the fighter whose blow made it fall
  int targetIndex = 0;  // place of the fighter that picked it up

  void ParseData(const JsonNode&) {}
  JsonNode GetData() const;
};

struct HitItem {
  int damage = 0;
  Hit type = Hit::Normal;
  bool crit = false;
  bool dodge = false;
  int rdamage = 0;     // thrown back at the attacker
  bool fatal = false;  // on the last blow of an attack: the target has fallen
  std::vector<DropItem> drops;

  void AddDropItem(const DropItem& drop) { drops.push_back(drop); }
  void AddDropItem(DropItem drop, int count);  // so many drops of one unit each

  void ParseData(const JsonNode& data);
  JsonNode GetData() const;
};
