/*
 * Turns the server's JSON records of beasts, skills, pieces and equipment into plain structs, and
 * works out what an item gives at a chosen star. A beast's record hands its stats and its skills
 * on to parsers of their own.
 */
#include "model/player/GodPet.h"

#include "engine/Numbers.h"
#include "model/tables/Lookup.h"

GodPetAttribute ParseGodPetAttribute(const JsonNode& node) {
  GodPetAttribute attribute{};
  // The array has one place more than this loop fills: the one at None stays 0, so that None is
  // still a valid index.
  for (int stat = 0; stat < ItemValue::None; ++stat) {
    attribute[static_cast<size_t>(stat)] = node[ItemValue::KeyOf(static_cast<ItemValue::Type>(stat))].Int();
  }
  return attribute;
}

void SkillsItemThanThu::ParseData(const JsonNode& node) {
  itemId = node["id"].Int();
  name = node["name"].Text(" ");
  desc = node["desc"].Text();
  num_star = node["num_star"].Count();
  used = node["used"].Int() == 1;
}

void GodPet::ParseData(const JsonNode& node) {
  godpet_uid = node["godpet_uid"].Int();
  godpet_id = node["godpet_id"].Int();
  name = node["name"].Text();
  used = node["used"].Int() == 1;
  level = node["level"].Count();
  curr_exp = node["curr_exp"].Int();
  star = node["star"].Count();
  max_star = node["max_star"].Count();
  force = node["force"].Int();
  color = node["color"].Int();
  class_type = node["class_type"].Int();
  number_require = node["number_require"].Int();
  attribute = ParseGodPetAttribute(node["attribute"]);
  skills = ParseList<SkillsItemThanThu>(node["skills"]);
}

void GodPetPiece::ParseData(const JsonNode& node) {
  godpet_id = node["godpet_id"].Int();
  number_pieces = node["number_pieces"].Int();
}

void GodPetEquip::ParseData(const JsonNode& node) {
  godpet_equip_uid = node["godpet_equip_uid"].Int();
  godpet_equip_id = node["godpet_equip_id"].Int();
  type = node["type"].Int();
  used = node["used"].Int() == 1;
  name = node["name"].Text();
  attribute = ItemValue::GetTypeByName(node["attribute"].Text());
  value_up = node["value_up"].Int();
  value = node["value"].Int();
  star = node["star"].Count();
  max_star = node["max_star"].Count();
  // emplace keeps an entry that is already there, so without this a second parse would leave old
  // percentages.
  star_up_value.clear();
  for (const JsonNode& step : node["star_up_value"].Items()) {
    star_up_value.emplace(step["star"].Int(), step["pecent"].Int());
  }
}

int GodPetEquip::ValueAt(int atStar) const {
  // A star without an entry gives 0. The product comes before the division, which drops the
  // fraction: 50 at 15 percent is 750 / 100 = 7.
  const int* percent = Find(star_up_value, atStar);
  return percent ? TimesClamped(value, *percent) / 100 : 0;
}
