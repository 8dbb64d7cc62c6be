/*
 * Turns the JSON rules of the beasts into lists and into maps keyed by star, and computes a stat
 * for a level. Reading the rules again replaces all earlier ones, since the object is emptied
 * first.
 */
#include "model/tables/ConfigThanThu.h"

#include "engine/Numbers.h"

void ConfigGodPetEquip::ParseData(const JsonNode& node) {
  godpet_equip_id = node["godpet_equip_id"].Int();
  name = node["name"].Text();
  desc = node["desc"].Text();
  color = node["color"].Int();
  for (const JsonNode& step : node["star_up_config"]["lists"].Items()) {
    star_up_config[step["num_star"].Count()] = ParseList<GiftItem>(step["require"]);
  }
}

void GodPetStarTerm::ParseData(const JsonNode& node) {
  attribute = ItemValue::GetTypeByName(node["attribute"].Text());
  // An operator without "multiple" in its text counts as an addition.
  isMultiple = node["operator"].Text().find("multiple") != std::string::npos;
  number1 = node["number1"].Float();
  number2 = node["number2"].Float();
}

// With stat 200, number1 1.5, number2 10 and level 3, multiplying gives 200 * 1.5 + 2 * 10 = 320.
// Level 1 adds nothing from `number2`.
int GodPetStarTerm::Apply(int stat, int level) const {
  const auto base = static_cast<float>(stat);
  return ToInt((isMultiple ? base * number1 : base + number1) + static_cast<float>(level - 1) * number2);
}

void ConfigThanThu::ParseData(const JsonNode& config) {
  *this = {};
  collection_godpet = ParseList<GodPet>(config["collection_godpet"]);
  collection_godpet_equipment = ParseList<ConfigGodPetEquip>(config["collection_godpet_equipment"]);
  for (const JsonNode& level : config["collection_godpet_levels"].Items()) {
    collection_godpet_levels.push_back(level["exp"].Int());
  }
  // Sorted here because the place in the list stands for the level, whatever order the file has.
  std::ranges::sort(collection_godpet_levels);
  for (const auto& [star, node] : config["collection_godpet_upgrade_star"].Members()) {
    collection_godpet_upgrade_star[star.Int()] = {node["godpet_level"].Count(),
                                                  ParseList<GiftItem>(node["conditions"])};
  }
  for (const JsonNode& equation : config["collection_godpet_up_star_equation"].Items()) {
    // If a star occurs twice, its last entry stands.
    collection_godpet_up_star_equation[equation["star"].Int()] = ParseList<GodPetStarTerm>(equation["base"]);
  }
}
