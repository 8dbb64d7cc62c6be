#pragma once
// One effect of a skill of a guild's boss, in numbers. The screens show a skill by its words alone.

#include <string>

class JsonNode;

struct ParameterObject {
  int calculation = 0;
  std::string type;
  int value = 0;
  std::string operators;  // the world's boss has this under "operator"
  int icon = 0;

  void ParseData(const JsonNode& node);
};

struct BossSkillObject {
  int team = 0, affect = 0, num_random = 0, num_turn = 0;
  ParameterObject parameter;

  void ParseData(const JsonNode& node);
};
