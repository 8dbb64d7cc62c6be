/*
 * Fills the numbers of a skill's effect from its JSON node, with BossSkillObject handing the
 * nested "parameter" node on to ParameterObject.
 */
#include "features/bosses/guild/BossSkillObject.h"

#include "engine/JsonNode.h"

void ParameterObject::ParseData(const JsonNode& node) {
  calculation = node["calculation"].Int();
  type = node["type"].Text();
  value = node["value"].Int();
  operators = node["operators"].Text();
  icon = node["icon"].Int();
}

void BossSkillObject::ParseData(const JsonNode& node) {
  team = node["team"].Int();
  affect = node["affect"].Int();
  num_random = node["num_random"].Count();
  num_turn = node["num_turn"].Count();
  parameter.ParseData(node["parameter"]);
}
