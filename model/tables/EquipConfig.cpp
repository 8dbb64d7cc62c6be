/*
 * Reads from JSON what legend upgrades and stars cost, into maps keyed by their number, and
 * answers questions about them. Each ParseData fills its own record and hands lists down to the
 * records inside. The getters point into these maps, so what they return holds only until the
 * config is parsed again or destroyed. A number that isn't there gives none or an empty list.
 */
#include "model/tables/EquipConfig.h"

#include "model/tables/Lookup.h"

namespace {
// Shared by the getters that return a reference, which needs a list that outlives the call even
// when the number is unknown.
const std::vector<RequireObject> nothing;
}  // namespace

void RequireObject::ParseData(const JsonNode& node) {
  itemID = node["id"].Int();
  value = node["number"].Int();
  type = node["type"].Int();
}

void LegendAttribute::ParseData(const JsonNode& node) {
  type = node["type"].Text();
  valueMin = node["value_min"].Text();
  valueMax = node["value_max"].Text();
  step = node["step"].Count();
}

void UpdateRequireAndAttribute::ParseData(const JsonNode& node) {
  requireObject = ParseList<RequireObject>(node["require"]);
  for (const JsonNode& attribute : node["attribute"].Items()) {
    dictLegendAttribute[attribute["type"].Text()].ParseData(attribute);
  }
}

const LegendAttribute* UpdateRequireAndAttribute::getLegendAttribute(const std::string& type) const {
  return Find(dictLegendAttribute, type);
}

void UpdateLegendConfig::ParseData(const JsonNode& node) {
  maxUpdate = node["max_update"].Count();
  dicUpdateLegend.clear();
  for (const JsonNode& update : node["lists"].Items()) {
    // A fresh record for each entry, because its ParseData adds attributes without clearing the
    // old ones. A repeated num_update thus replaces the earlier upgrade instead of mixing with it.
    UpdateRequireAndAttribute record;
    record.ParseData(update);
    dicUpdateLegend[update["num_update"].Count()] = std::move(record);
  }
}

const UpdateRequireAndAttribute* UpdateLegendConfig::GetUpdateRequireAndAttribute(int number) const {
  return Find(dicUpdateLegend, number);
}

const std::vector<RequireObject>& UpdateLegendConfig::getLegendRequire(int number) const {
  const auto* update = GetUpdateRequireAndAttribute(number);
  return update ? update->requireObject : nothing;
}

const LegendAttribute* UpdateLegendConfig::getLegendAttribute(int number, const std::string& type) const {
  static const LegendAttribute empty;
  const auto* update = GetUpdateRequireAndAttribute(number);
  return update ? update->getLegendAttribute(type) : &empty;
}

void UpStarRequirements::ParseData(const JsonNode& node) { requireObjects = ParseList<RequireObject>(node["require"]); }

void UpdateStarConfig::ParseData(const JsonNode& node) {
  dicUpStarLegend.clear();
  // Parsing in place is enough here: the list is assigned whole, so of two entries with one
  // num_star the later counts.
  for (const JsonNode& star : node["lists"].Items()) dicUpStarLegend[star["num_star"].Count()].ParseData(star);
}

const UpStarRequirements* UpdateStarConfig::GetUpstarRequirements(int star) const {
  return Find(dicUpStarLegend, star);
}

const std::vector<RequireObject>& UpdateStarConfig::getLegendRequire(int star) const {
  const auto* requirements = GetUpstarRequirements(star);
  return requirements ? requirements->requireObjects : nothing;
}
