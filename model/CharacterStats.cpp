// The formulas of hero stats. The server computes the same numbers, so the order of steps is part of the rules.

#include "model/BaseCharacter.h"
#include "model/BaseConfig.h"
#include "model/CharacterUtil.h"
#include "model/DataFault.h"

namespace {
// Each level and each breakthrough adds a twentieth.
float Growth(float stat) { return stat * 0.05f; }
}  // namespace

// "multiple" adds a share of the stat, so 200 with 0.1 becomes 220. Any other operator adds the
// number as it is, so 200 with 50 becomes 250.
float CharacterUtil::CalcuAttrWithOperator(float stat, std::string_view oper, float number) {
  return stat + (oper == "multiple" ? stat * number : number);
}

// The equations chain, each working on the result of the one before. If star 2 adds a tenth and
// star 3 adds 50, then 100 becomes 110 and then 160. A star without an equation changes nothing.
float CharacterUtil::AttrWithStar(float base, int star, AttributeType type) {
  for (int s = 2; s <= star; ++s) {
    if (const UpStartBaseObject* equation = BaseConfig::Instance().GetUpStartBaseObject(s, type)) {
      base = equation->Apply(base);
    }
  }
  return base;
}

// Growth is linear on the value at the star: 200 at level 3 is 200 + 2 * 10 = 220. Level 1 adds
// nothing.
float CharacterUtil::AttrAtLevelStar(float base, int star, int level, AttributeType type) {
  const float atStar = AttrWithStar(base, star, type);
  return atStar + static_cast<float>(level - 1) * Growth(atStar);
}

// Just the part that the levels add, 20 in the example of AttrAtLevelStar.
float CharacterUtil::BaseLevelStar(float base, int star, int level, AttributeType type) {
  return static_cast<float>(level - 1) * Growth(AttrWithStar(base, star, type));
}

// Breakthroughs grow from the value at the level, not from the base: 220 after two of them is 220
// + 2 * 11 = 242.
float CharacterUtil::AttrItem(const BaseCharacter& hero, float base, AttributeType type) {
  const float atLevel = AttrAtLevelStar(base, hero.star, hero.level, type);
  return atLevel + static_cast<float>(hero.levelUpgrade) * Growth(atLevel);
}

float CharacterUtil::AttrAtLevelUpgrade(float stat, int levelUpgrade) {
  return BaseLevelUpgrade(stat, levelUpgrade) + stat;
}

float CharacterUtil::BaseLevelUpgrade(float stat, int levelUpgrade) {
  return Growth(stat) * static_cast<float>(levelUpgrade);
}

void CharacterUtil::UpdateForce(BaseCharacter& hero) { hero.force = hero.attribute.Force(); }

// The hero passed in stays as it is. The reset comes after the new value is set, so that the
// copy's stats are counted with it.
std::shared_ptr<BaseCharacter> CharacterUtil::BaseCharAtLevelUpgrade(const BaseCharacter& hero, int levelUpgrade) {
  auto copy = hero.Clone();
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

// Adds only the difference, so whatever else the hero's attributes hold is kept.
void CharacterUtil::BaseCharAtStarUpgrade2(BaseCharacter& hero, const BaseCharacter& before,
                                           const BaseCharacter& after) {
  CharacterAttribute change = after.attribute;
  change.Subtract(before.attribute);
  hero.attribute.Add(change);
}

void CharacterUtil::ResetCharacterOutTeam(BaseCharacter& hero) {
  if (const BaseCharacter* resource = hero.Resource()) hero.attribute = resource->attribute;
  hero.ResetCharacter();
  // The flat upgrades go on after the reset, and the force is counted once they are in.
  hero.attribute.hp += hero.hpUpgrade;
  hero.attribute.attack += hero.attackUpgrade;
  hero.attribute.defense += hero.defenseUpgrade;
  hero.attribute.hpRegeneration += hero.hpregUpgrade;
  hero.UpdateForce();
  hero.AttributeBaseCore();
}
