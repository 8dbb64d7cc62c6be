#pragma once
// The rules of the divine beasts: which there are, how they grow, and what they can wear.

#include "model/items/GiftItem.h"
#include "model/player/GodPet.h"

// A kind of equipment for beasts.
struct ConfigGodPetEquip {
  void ParseData(const JsonNode& node);

  int godpet_equip_id = 0;
  std::string name, desc;
  int color = 0;                                        // quality
  std::map<int, std::vector<GiftItem>> star_up_config;  // What rising to each star takes.
};

// What a beast needs to rise to a star.
struct ConfigGodPetStar {
  int godpet_level = 0;
  std::vector<GiftItem> conditions;
};

// One step in counting a stat at some star: the stat of the beast's kind is multiplied by `number1`, or raised by it.
// Each level beyond the first adds `number2`.
struct GodPetStarTerm {
  void ParseData(const JsonNode& node);
  int Apply(int stat, int level) const;

  ItemValue::Type attribute = ItemValue::None;
  bool isMultiple = false;
  float number1 = 0, number2 = 0;
};

struct ConfigThanThu {
  void ParseData(const JsonNode& config);

  std::vector<GodPet> collection_godpet;
  std::vector<ConfigGodPetEquip> collection_godpet_equipment;
  std::vector<int> collection_godpet_levels;  // The experience at which each level begins, ascending.
  std::map<int, ConfigGodPetStar> collection_godpet_upgrade_star;                 // by star
  std::map<int, std::vector<GodPetStarTerm>> collection_godpet_up_star_equation;  // by star
};
