/*
 * Reads, adds up and grows the stats of a hero. ParseData fills them from JSON, while most
 * Calcular methods that take a hero start from its template, hero.Resource(), and so give the same
 * result when repeated. CalcularBaseCore fills a second group of fields, the star values with
 * their cores and caps, which Add and Force leave alone. CalcularUpgradeLevelAttr is different: it
 * grows the values already present, so each further call adds more.
 */
#include "model/heroes/CharacterAttribute.h"

#include "engine/Numbers.h"
#include "model/heroes/BaseCharacter.h"

CharacterAttribute::AttributeType CharacterAttribute::TypeByName(std::string_view name) {
  static constexpr std::string_view names[] = {"hp",   "attack",   "defense",  "hp_regeneration",
                                               "crit", "accuracy", "enduring", "dodges"};
  // The position in names is the enumerator, so both lists must keep the same order. A name that
  // isn't found gives position 8, which is kTypes.
  return static_cast<AttributeType>(std::ranges::find(names, name) - std::begin(names));
}

void CharacterAttribute::ParseData(const JsonNode& node) {
  exp = node["exp"].Int();
  hp = node["hp"].Int();
  attack = node["attack"].Int();
  defense = node["defense"].Int();
  hpRegeneration = node["hp_regeneration"].Int();
  attackSpeed = node["attack_speed"].Int();
  crit = node["crit"].Float();
  critDamage = node["crit_damage"].Float();
  enduring = node["enduring"].Float();
  accuracy = node["accuracy"].Float();
  dodges = node["dodges"].Float();
  armorPenetration = node["armor_penetration"].Int();
  armor = node["armor"].Float();
  haunting = node["haunting"].Int();
}

// A weighted sum, rounded once at the end. With 1000 hp, 200 attack, 100 defense, 50 regeneration
// and nothing else it is 200 + 200 + 100 + 10 = 510. Attack speed and haunting carry no weight.
int CharacterAttribute::Force() const {
  double sum = 0.2 * hp;
  sum += attack;
  sum += defense;
  sum += 0.2 * hpRegeneration;
  sum += 10 * crit;
  sum += 6 * critDamage;
  sum += accuracy;
  sum += 10 * enduring;
  sum += 20 * dodges;
  sum += armorPenetration;
  sum += 5 * armor;
  return ToInt(RoundHalfEven(sum));
}

// Whole-number stats go through AddClamped, the rates are added as plain floats. A new stat must
// join one of the two lists, or Add and Subtract will both pass over it.
void CharacterAttribute::Add(const CharacterAttribute& other, int sign) {
  for (auto stat : {&CharacterAttribute::hp, &CharacterAttribute::attack, &CharacterAttribute::defense,
                    &CharacterAttribute::hpRegeneration, &CharacterAttribute::attackSpeed,
                    &CharacterAttribute::armorPenetration, &CharacterAttribute::haunting}) {
    this->*stat = AddClamped(this->*stat, sign * other.*stat);
  }
  for (auto stat : {&CharacterAttribute::crit, &CharacterAttribute::critDamage, &CharacterAttribute::enduring,
                    &CharacterAttribute::accuracy, &CharacterAttribute::dodges, &CharacterAttribute::armor}) {
    this->*stat += static_cast<float>(sign) * other.*stat;
  }
}

// One levelUpgrade is worth fifteen levels in each case. For attribute 1, level 10 and
// levelUpgrade 2 the cap is 2400 + 800 = 3200.
int CharacterAttribute::CalcularNewMaxAttr(int level, int levelUpgrade, int attribute) {
  switch (attribute) {
    case 1:
      return 1200 * levelUpgrade + 80 * level;
    case 2:
      return 480 * levelUpgrade + 32 * level;
    case 3:
    case 4:
      return 240 * levelUpgrade + 16 * level;
    default:
      return 0;
  }
}

float CharacterAttribute::CoreOf(float base) {
  const double core = base * 0.05f;
  // Scaling by ten keeps one decimal: a base of 1234 gives 61.7.
  return static_cast<float>(RoundHalfEven(core * 10) / 10);
}

float CharacterAttribute::BaseAttributeWithStar(float base, int star) {
  // A star outside 1 to 5, zero included, is treated as the fifth.
  const int last = star >= 1 && star <= 5 ? star : 5;
  // The fifth compounds: 100 at star 3 goes to 120, then to 144.
  for (int s = 2; s <= last; ++s) base = base + base * 0.05f * 4;
  return base;
}

float CharacterAttribute::CurrentAttributeAtLevel(float base, int star, int level) {
  const float atStar = BaseAttributeWithStar(base, star);
  // Levels grow in a straight line from the star's value, and level 1 adds nothing. A base of 100
  // at star 1 and level 11 gives 100 + 10 * 5 = 150.
  return atStar + static_cast<float>(level - 1) * (atStar * 0.05f);
}

void CharacterAttribute::CalcularBaseAttribute(const BaseCharacter& hero) {
  const BaseCharacter* resource = hero.Resource();
  if (!resource) return;
  const auto current = [&](int base) {
    // The fraction is cut off, not rounded, and only after star and level have both been applied.
    return static_cast<int>(CurrentAttributeAtLevel(static_cast<float>(base), hero.star, hero.level));
  };
  hp = current(resource->attribute.hp);
  attack = current(resource->attribute.attack);
  defense = current(resource->attribute.defense);
  hpRegeneration = current(resource->attribute.hpRegeneration);
}

void CharacterAttribute::CalcularBaseCore(const BaseCharacter& hero) {
  level = hero.level;
  star = hero.star;
  const BaseCharacter* resource = hero.Resource();
  if (!resource) return;
  baseHP = BaseAttributeWithStar(resource->attribute.hp, star);
  baseAttack = BaseAttributeWithStar(resource->attribute.attack, star);
  baseDefense = BaseAttributeWithStar(resource->attribute.defense, star);
  baseHPRegeneration = BaseAttributeWithStar(resource->attribute.hpRegeneration, star);
  // The cores are taken from the four base values, so those must be set first.
  SetCores();
  SetCaps(hero.level, hero.levelUpgrade);
}

void CharacterAttribute::CalcularOtherAttr(const BaseCharacter& hero) {
  const BaseCharacter* resource = hero.Resource();
  // A hero at the first star keeps the rates it has; nothing is copied from the template.
  if (!resource || hero.star < 2 || hero.star > 5) return;

  struct Growth {  // for each star above the first; below 0: the stat stays
    float crit, enduring, accuracy, dodges;
  };
  static constexpr Growth byClass[] = {
      {5, -1, 5, -1}, {-1, 5, 2.5f, 2.5f}, {-1, 2, 3, 3.5f}, {-1, 7, 2, 2}, {3, -1, 5, 1}};
  if (resource->classType < 1 || resource->classType > 5) return;
  const Growth& growth = byClass[resource->classType - 1];
  const CharacterAttribute& base = resource->attribute;
  // Growth is linear in the stars. Class 1 at star 3 gets 5 * 2 = 10 more crit and 10 more
  // accuracy than its template, while enduring and dodges stay.
  const auto stars = static_cast<float>(hero.star - 1);
  if (growth.crit >= 0) crit = base.crit + growth.crit * stars;
  if (growth.enduring >= 0) enduring = base.enduring + growth.enduring * stars;
  if (growth.accuracy >= 0) accuracy = base.accuracy + growth.accuracy * stars;
  if (growth.dodges >= 0) dodges = base.dodges + growth.dodges * stars;
}

void CharacterAttribute::CalcularUpgradeLevelAttr() {
  // Cutting the fraction each time makes repeated calls differ from one larger step: 100 becomes
  // 105, then 110 from 110.25. A stat from 0 to 19 doesn't grow at all.
  for (int* stat : {&hp, &attack, &defense, &hpRegeneration}) *stat = static_cast<int>(*stat + *stat * 0.05);
}

void CharacterAttribute::SetCores() {
  coreHP = CoreOf(baseHP);
  coreAttack = CoreOf(baseAttack);
  coreDefense = CoreOf(baseDefense);
  coreHPRegeneration = CoreOf(baseHPRegeneration);
}

void CharacterAttribute::SetCaps(int heroLevel, int levelUpgrade) {
  maxHPUpdate = CalcularNewMaxAttr(heroLevel, levelUpgrade, 1);
  maxAttackUpdate = CalcularNewMaxAttr(heroLevel, levelUpgrade, 2);
  maxDefenseUpdate = CalcularNewMaxAttr(heroLevel, levelUpgrade, 3);
  maxHPRegUpdate = CalcularNewMaxAttr(heroLevel, levelUpgrade, 4);
}
