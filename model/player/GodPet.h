#pragma once
// A divine beast, its skills and what it wears. Members are named as in the server's records.

#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/JsonNode.h"
#include "model/items/ItemValue.h"

// A beast's stats in whole numbers: attribute[ItemValue::Hp].
using GodPetAttribute = std::array<int, ItemValue::None + 1>;
GodPetAttribute ParseGodPetAttribute(const JsonNode& node);

// A beast takes only the chosen one of its skills into a battle.
struct SkillsItemThanThu {
  void ParseData(const JsonNode& node);
  bool operator==(const SkillsItemThanThu&) const = default;

  int itemId = 0;
  std::string name, desc;
  int num_star = 0;  // The star from which the skill can be chosen.
  bool used = false;
};

// A kind of beast, or one that the player owns.
struct GodPet {
  void ParseData(const JsonNode& node);
  bool operator==(const GodPet&) const = default;
  bool IsOwned() const { return godpet_uid > 0; }

  int godpet_uid = 0;  // 0 for a kind
  int godpet_id = 0;
  std::string name;
  bool used = false;  // Only the active beast is.
  int level = 0;
  int curr_exp = 0;  // It is counted from the beast's birth, not from its last level.
  int star = 0, max_star = 0;
  int force = 0;
  int color = 0;  // quality
  int class_type = 0;
  int number_require = 0;  // The pieces that make a beast of this kind.
  GodPetAttribute attribute{};
  std::vector<SkillsItemThanThu> skills;
};

struct GodPetPiece {
  void ParseData(const JsonNode& node);
  bool operator==(const GodPetPiece&) const = default;

  int godpet_id = 0;
  int number_pieces = 0;
};

// An item of the player that a beast can wear.
struct GodPetEquip {
  void ParseData(const JsonNode& node);
  bool operator==(const GodPetEquip&) const = default;
  int ValueAt(int atStar) const;  // What the item adds to its stat at that star.

  int godpet_equip_uid = 0;
  int godpet_equip_id = 0;
  int type = 0;  // The slot that it fits, 1 to 4.
  bool used = false;
  std::string name;
  ItemValue::Type attribute = ItemValue::None;  // The stat that it raises,
  int value_up = 0;                             // by so much now.
  int value = 0;
  int star = 0, max_star = 0;
  std::map<int, int> star_up_value;  // How many percent of `value` each star gives.
};
