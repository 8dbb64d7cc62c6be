#pragma once
// The stats of one hero. Arithmetic is single precision, rounded at each step, in the order written: the server
// computes the same numbers.

#include <string_view>

#include "engine/JsonNode.h"

class BaseCharacter;

class CharacterAttribute {
 public:
  // Stats that rise with a star, by the names that the rules use.
  enum AttributeType { kHp, kAttack, kDefense, kHpRegeneration, kCrit, kAccuracy, kEnduring, kDodges, kTypes };
  static AttributeType TypeByName(std::string_view name);  // kTypes for an unknown one

  void ParseData(const JsonNode& node);
  int Force() const;  // combat power

  void Add(const CharacterAttribute& other, int sign = 1);  // the thirteen stats
  void Subtract(const CharacterAttribute& other) { Add(other, -1); }

  // What a player can still reach by cultivation. `attribute`: 1 hit points, 2 attack, 3 defense, 4 regeneration.
  static int CalcularNewMaxAttr(int level, int levelUpgrade, int attribute);
  static float CoreOf(float base);  // a twentieth, to one decimal

  // The fixed star rule: a fifth more for each star up to the fifth.
  static float BaseAttributeWithStar(float base, int star);
  static float CurrentAttributeAtLevel(float base, int star, int level);
  void CalcularBaseAttribute(const BaseCharacter& hero);
  void CalcularBaseCore(const BaseCharacter& hero);
  void CalcularOtherAttr(const BaseCharacter& hero);  // rates by class and star
  void CalcularUpgradeLevelAttr();                    // a twentieth more

  int exp = 0;
  int hp = 0, attack = 0, defense = 0, hpRegeneration = 0;
  int attackSpeed = 0;
  float crit = 0, critDamage = 0, enduring = 0, accuracy = 0, dodges = 0;
  int armorPenetration = 0;
  float armor = 0;
  int haunting = 0;  // draws attacks

  // The template's value at the hero's star, a twentieth of it, and how far cultivation can raise the stat.
  float baseHP = 0, baseAttack = 0, baseDefense = 0, baseHPRegeneration = 0;
  float coreHP = 0, coreAttack = 0, coreDefense = 0, coreHPRegeneration = 0;
  int maxHPUpdate = 0, maxAttackUpdate = 0, maxDefenseUpdate = 0, maxHPRegUpdate = 0;
  int level = 0, star = 0;  // what these were computed for

 private:
  void SetCaps(int heroLevel, int levelUpgrade);
  void SetCores();
  friend class BaseCharacter;
};
