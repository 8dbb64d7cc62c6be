#include "model/heroes/Growth.h"

#include <algorithm>

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/HeroWorth.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"

namespace {

const ConfigStar* NextStar(const BaseCharacter& hero) {
  return HasTopStar(hero) ? nullptr : BaseConfig::Instance().StarConfigAtStar(hero.star + 1);
}

}  // namespace

int HeroLevelCap() { return std::max(kLowestLevelCap, BaseUser::Instance().level); }

std::vector<HeroPtr> FoodFor(const BaseCharacter& hero) {
  auto food = BaseUser::Instance().characterUnUse.ConvertType<BaseCharacter>();
  std::erase_if(food, [&](const HeroPtr& one) { return one->color != kPlainColor || one->uCharID == hero.uCharID; });
  return food;
}

int ExpAsFood(const BaseCharacter& food) {
  if (!food.Resource()) return 0;
  return (food.addExp != 0 ? food.addExp : CharacterUtil::AddExp(food)) + food.currentExp + food.additionalExp;
}

int ExpAsFood(const std::vector<HeroPtr>& food) {
  int exp = 0;
  for (const HeroPtr& one : food) exp += ExpAsFood(*one);
  return exp;
}

GiftItem RiceFor(const BaseCharacter& hero, int exp) {
  constexpr int kLastCheapLevel = 35, kCheap = 10, kDear = 15;  // for each point
  return {GiftItemType::Food, 0, exp * (hero.level <= kLastCheapLevel ? kCheap : kDear)};
}

bool HasTopStar(const BaseCharacter& hero) { return hero.star >= hero.maxStar; }

bool HasTopBreakthrough(const BaseCharacter& hero) {
  return hero.levelUpgrade >= BaseConfig::Instance().NumOfLevelUpgrade();
}

bool HasTopSkill(const BaseCharacter& hero) { return hero.levelSkill >= static_cast<int>(hero.dataLevelSkills.size()); }

bool SkillWaitsForStar(const BaseCharacter& hero) {
  constexpr int kWaitingLevel = 4, kAwaitedStar = 6;
  return hero.levelSkill == kWaitingLevel && hero.star < kAwaitedStar;
}

int LevelForNextStar(const BaseCharacter& hero) { return NextStar(hero) ? NextStar(hero)->charLevel : 0; }

std::vector<GiftItem> StarCosts(const BaseCharacter& hero) {
  if (!NextStar(hero)) return {};
  std::vector<GiftItem> costs = NextStar(hero)->conditions;
  for (GiftItem& cost : costs) {
    if (cost.type == GiftItemType::HeroPiece) cost.itemId = hero.charID;
    else if (cost.type != GiftItemType::Food) cost.type = GiftItemType::Item;
  }
  return costs;
}

std::vector<GiftItem> BreakthroughCosts(const BaseCharacter& hero) {
  const ConfigUpgradeLevel* rule = BaseConfig::Instance().LevelDotPha(hero.levelUpgrade + 1);
  return rule ? rule->require : std::vector<GiftItem>();
}

std::vector<GiftItem> SkillCosts(const BaseCharacter& hero) {
  const ConfigUpLevelSkill* rule = BaseConfig::Instance().LevelSkillAtLevel(hero.levelSkill + 1);
  if (!rule || HasTopSkill(hero)) return {};
  return {{GiftItemType::Item, rule->items_id, rule->number_require}};
}

std::vector<GiftItem> CultivationCosts(int times, bool withGold) {
  const ConfigUpdateChar* rule = BaseConfig::Instance().BoiDuong();
  if (!rule) return {};
  std::vector<GiftItem> costs = {{GiftItemType::Item, rule->items_id, times * rule->number_require}};
  if (withGold) costs.push_back({GiftItemType::Gold, 0, times * rule->coin});
  return costs;
}

MainStats StatsOf(const BaseCharacter& hero) {
  return {hero.attribute.hp, hero.attribute.attack, hero.attribute.defense, hero.attribute.hpRegeneration};
}

MainStats CultivatedOf(const BaseCharacter& hero) {
  return {hero.hpUpgrade, hero.attackUpgrade, hero.defenseUpgrade, hero.hpregUpgrade};
}

MainStats CapsOf(const BaseCharacter& hero) {
  const CharacterAttribute& stats = hero.attribute;
  return {stats.maxHPUpdate, stats.maxAttackUpdate, stats.maxDefenseUpdate, stats.maxHPRegUpdate};
}

void RaiseLevel(BaseCharacter& hero, int level) {
  const int before = std::exchange(hero.level, level);
  if (before == level) return;
  hero.UpdateAttrFrom(before);
  hero.AttributeBaseCore();
}

void RaiseStar(BaseCharacter& hero) {
  CharacterUtil::BaseCharAtStarUpgrade2(hero, *CharacterUtil::BaseCharAtStarUpgrade(hero, hero.star),
                                        *CharacterUtil::BaseCharAtStarUpgrade(hero, hero.star + 1));
  ++hero.star;
  hero.AttributeBaseCore();
}

void RaiseBreakthrough(BaseCharacter& hero) {
  hero.AttributeUpgrade(*CharacterUtil::BaseCharAtLevelUpgrade(hero, hero.levelUpgrade),
                        *CharacterUtil::BaseCharAtLevelUpgrade(hero, hero.levelUpgrade + 1));
  ++hero.levelUpgrade;
  hero.AttributeBaseCore();
}

void AddCultivation(BaseCharacter& hero, const MainStats& change) {
  const MainStats caps = CapsOf(hero);
  const auto add = [&](size_t index, int& cultivated, int& stat) {
    const int before = std::exchange(cultivated, std::clamp(cultivated + change[index], 0, caps[index]));
    stat += cultivated - before;
  };
  add(0, hero.hpUpgrade, hero.attribute.hp);
  add(1, hero.attackUpgrade, hero.attribute.attack);
  add(2, hero.defenseUpgrade, hero.attribute.defense);
  add(3, hero.hpregUpgrade, hero.attribute.hpRegeneration);
}
