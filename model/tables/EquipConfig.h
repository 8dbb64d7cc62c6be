#pragma once
// What the next form, the next star and the next legend attribute of an equipment cost.

#include <map>
#include <string>
#include <vector>

#include "engine/JsonNode.h"

// A material that the player must hold.
struct RequireObject {
  void ParseData(const JsonNode& node);

  int itemID = 0;
  int value = 0;  // how many
  int type = 0;   // GiftItemType
};

struct LegendAttribute {
  void ParseData(const JsonNode& node);

  std::string type;
  std::string valueMin, valueMax;  // shown as they are
  int step = 0;
};

struct UpdateRequireAndAttribute {
  void ParseData(const JsonNode& node);
  const LegendAttribute* getLegendAttribute(const std::string& type) const;

  std::vector<RequireObject> requireObject;
  std::map<std::string, LegendAttribute> dictLegendAttribute;  // by type
};

// Legend upgrades by their number.
struct UpdateLegendConfig {
  void ParseData(const JsonNode& node);
  const UpdateRequireAndAttribute* GetUpdateRequireAndAttribute(int number) const;
  const std::vector<RequireObject>& getLegendRequire(int number) const;
  // An empty attribute when there is no such upgrade, none when the upgrade doesn't change this type.
  const LegendAttribute* getLegendAttribute(int number, const std::string& type) const;

  int maxUpdate = 0;
  std::map<int, UpdateRequireAndAttribute> dicUpdateLegend;
};

struct UpStarRequirements {
  void ParseData(const JsonNode& node);
  std::vector<RequireObject> requireObjects;
};

// Stars of a legend equipment by their number.
struct UpdateStarConfig {
  void ParseData(const JsonNode& node);
  const UpStarRequirements* GetUpstarRequirements(int star) const;
  const std::vector<RequireObject>& getLegendRequire(int star) const;

  std::map<int, UpStarRequirements> dicUpStarLegend;
};
