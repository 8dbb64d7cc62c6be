#pragma once
// One stat that an item gives: which, how much, and how it grows.

#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"
#include "model/items/EquipPos.h"

struct ItemValue {
  enum Type {
    Hp,
    Attack,
    Defense,
    HpRegen,
    AtkSpeed,
    Crit,
    CritDamage,
    Enduring,
    Accuracy,
    Dodges,
    ArmorPenetration,
    Armor,
    Haunting,
    BattleRoar,
    Roar,
    None
  };
  enum OperatorType { Number, Percent };

  ItemValue() = default;
  ItemValue(std::string_view key, float value, std::string_view operatorText, float addValuePerLevel = 0);
  ItemValue(Type type, float value, OperatorType operatorType) : type(type), value(value), operatorType(operatorType) {}

  static Type GetTypeByName(std::string_view key);  // "hp", "attack", ...
  static std::string_view KeyOf(Type type);         // The other way round. Empty for those without a key.
  static std::string GetNameByType(Type type);      // what a player reads; no text for those without a name
  static std::string GetNameAt(EquipPos pos);       // of the stat that equipment gives there
  static std::vector<ItemValue> ParseValues(const JsonNode& list);

  bool IsPercent() const;                // rates are, whatever the operator says
  std::string GetValueAsString() const;  // "HP +100", "Bạo +5%"

  Type type = None;
  float value = 0;
  OperatorType operatorType = Number;
  float addValuePerLevel = 0;  // of treasures
};
