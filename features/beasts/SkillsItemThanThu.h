#pragma once
// One of a beast's skills. A beast takes only the chosen one into a battle.

#include <string>

#include "engine/JsonNode.h"

struct SkillsItemThanThu {
  int itemId = 0;
  std::string name, desc;
  int num_star = 0;  // The star from which the skill can be chosen.
  bool used = false;

  void ParseData(const JsonNode& data) {
    *this = {data["id"].Int(), data["name"].Text(" "), data["desc"].Text(), data["num_star"].Count(),
             data["used"].Int() == 1};
  }
};
