// The formulas of hero stats. The server computes the same numbers, so the order of steps is part of the rules.

#include "engine/Numbers.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataFault.h"

namespace {
// Each level and each breakthrough adds a twentieth.
float Growth(float stat) { return stat * 0.05f; }

// Applies the equation of each star from the second on to the result of the star before, so the
// growth compounds. A star without an equation for this stat leaves the value as it is, and star 1
// returns the base.
float WithStar(const BaseConfig& rules, float base, int star, CharacterAttribute::AttributeType type) {
  for (int s = 2; s <= star; ++s) {
    if (const UpStartBaseObject* equation = rules.GetUpStartBaseObject(s, type)) base = equation->Apply(base);
  }
  return base;
}

float Current(const BaseConfig& rules, const CharacterProgress& progress, float base,
              CharacterAttribute::AttributeType type) {
  const float atStar = WithStar(rules, base, progress.star, type);
  const float atLevel = atStar + static_cast<float>(progress.level - 1) * Growth(atStar);
  // Breakthroughs grow the value that already includes the levels, so the two steps can't be
  // swapped or merged. A base of 100 at star 1, level 21 and levelUpgrade 2 gives 100 + 20 * 5 =
  // 200, then 200 + 2 * 10 = 220.
  return atLevel + static_cast<float>(progress.levelUpgrade) * Growth(atLevel);
}
}  // namespace

float CharacterUtil::CalcuAttrWithOperator(float stat, std::string_view oper, float number) {
  // With "multiple", 200 and 0.5 give 300; any other operator adds the number itself and gives
  // 200.5.
  return stat + (oper == "multiple" ? stat * number : number);
}

float CharacterUtil::AttrWithStar(float base, int star, AttributeType type) {
  return WithStar(BaseConfig::Instance(), base, star, type);
}

// Leaves breakthroughs out; AttrAtLevelUpgrade can be applied to the result to add them.
float CharacterUtil::AttrAtLevelStar(float base, int star, int level, AttributeType type) {
  const float atStar = AttrWithStar(base, star, type);
  return atStar + static_cast<float>(level - 1) * Growth(atStar);
}

float CharacterUtil::BaseLevelStar(float base, int star, int level, AttributeType type) {
  // Level 1 gives 0, because the star's own value isn't part of the result.
  return static_cast<float>(level - 1) * Growth(AttrWithStar(base, star, type));
}

float CharacterUtil::AttrItem(const BaseCharacter& hero, float base, AttributeType type) {
  // The hero serves as its own CharacterProgress: Current reads just star, level and levelUpgrade
  // from it.
  return Current(BaseConfig::Instance(), hero, base, type);
}

void CharacterUtil::CountStats(const BaseConfig& rules, const BaseCharacter& resource,
                               const CharacterProgress& progress, CharacterAttribute& stats) {
  const CharacterAttribute& base = resource.attribute;
  const auto current = [&](int stat, AttributeType type) {
    // The fraction is dropped once, after star, level and breakthrough; cutting between the steps
    // would change the result.
    return static_cast<int>(Current(rules, progress, static_cast<float>(stat), type));
  };
  stats.hp = current(base.hp, CharacterAttribute::kHp);
  stats.attack = current(base.attack, CharacterAttribute::kAttack);
  stats.defense = current(base.defense, CharacterAttribute::kDefense);
  stats.hpRegeneration = current(base.hpRegeneration, CharacterAttribute::kHpRegeneration);

  // The rates restart from the template, so counting again doesn't stack the star bonuses. They
  // depend on star and class, not on level or breakthrough.
  stats.crit = base.crit;
  stats.accuracy = base.accuracy;
  stats.enduring = base.enduring;
  stats.dodges = base.dodges;
  for (int s = 2; s <= progress.star; ++s) {
    for (const UpStartBaseObject* equation : rules.GetListUpStartBase(s, resource.classType)) {
      switch (equation->type) {
        case CharacterAttribute::kCrit:
          stats.crit = equation->Apply(stats.crit);
          break;
        case CharacterAttribute::kAccuracy:
          stats.accuracy = equation->Apply(stats.accuracy);
          break;
        case CharacterAttribute::kEnduring:
          stats.enduring = equation->Apply(stats.enduring);
          break;
        case CharacterAttribute::kDodges:
          stats.dodges = equation->Apply(stats.dodges);
          break;
        // Equations for the four main stats are passed over here, because Current has applied them
        // above.
        default:
          break;
      }
    }
  }
}

float CharacterUtil::AttrAtLevelUpgrade(float stat, int levelUpgrade) {
  // Expects a stat that already includes star and level, as in the last step of Current: 200 with
  // levelUpgrade 2 gives 220.
  return BaseLevelUpgrade(stat, levelUpgrade) + stat;
}

float CharacterUtil::BaseLevelUpgrade(float stat, int levelUpgrade) {
  return Growth(stat) * static_cast<float>(levelUpgrade);
}

std::shared_ptr<BaseCharacter> CharacterUtil::BaseCharAtLevelUpgrade(const BaseCharacter& hero, int levelUpgrade) {
  auto copy = hero.Clone();
  // The new value has to be in place before ResetCharacter, and the hero passed in stays as it
  // was.
  copy->levelUpgrade = levelUpgrade;
  copy->ResetCharacter();
  return copy;
}

std::shared_ptr<BaseCharacter> CharacterUtil::BaseCharAtStarUpgrade(const BaseCharacter& hero, int star) {
  auto copy = hero.Clone();
  copy->star = star;
  copy->ResetCharacter();
  return copy;
}

void CharacterUtil::BaseCharAtStarUpgrade2(BaseCharacter& hero, const BaseCharacter& before,
                                           const BaseCharacter& after) {
  // Only the difference reaches the hero, so whatever else its stats contain is kept. If hp is 500
  // before and 600 after, a hero with 750 ends at 850.
  CharacterAttribute change = after.attribute;
  change.Subtract(before.attribute);
  hero.attribute.Add(change);
}

void CharacterUtil::ResetCharacterOutTeam(BaseCharacter& hero) {
  // Overwrites the whole attribute, which drops what had been added to it. Without a template the
  // old stats remain as the starting point.
  if (const BaseCharacter* resource = hero.Resource()) hero.attribute = resource->attribute;
  hero.ResetCharacter();
  // The hero's own upgrades go on top after the reset, and before UpdateForce so that they are in
  // place by then.
  hero.attribute.hp = AddClamped(hero.attribute.hp, hero.hpUpgrade);
  hero.attribute.attack = AddClamped(hero.attribute.attack, hero.attackUpgrade);
  hero.attribute.defense = AddClamped(hero.attribute.defense, hero.defenseUpgrade);
  hero.attribute.hpRegeneration = AddClamped(hero.attribute.hpRegeneration, hero.hpregUpgrade);
  hero.UpdateForce();
  hero.AttributeBaseCore();
}
