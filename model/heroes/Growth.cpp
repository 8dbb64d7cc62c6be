/*
 * Prices the steps of a hero's growth, applies them to the hero in place, and works out how much
 * the team's bonuses grow with them. Star, breakthrough and skill costs come from the table row
 * after the hero's current one; without such a row the list is empty. For a hero of the battle
 * team, keep a copy, call the raising function, then hand both to GrowTeamShare, which compares
 * the two without the team. The player's level, team and bench are read from BaseUser, so results
 * depend on its current state.
 */
#include "model/heroes/Growth.h"

#include <algorithm>
#include <cmath>

#include "engine/Numbers.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Bonds.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/HeroWorth.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/WornValues.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"

namespace {

const ConfigStar* NextStar(const BaseCharacter& hero) {
  return HasTopStar(hero) ? nullptr : BaseConfig::Instance().StarConfigAtStar(hero.star + 1);
}

// The order is that of kMainStats; code that indexes a MainStats relies on it.
MainStats MainOf(const CharacterAttribute& stats) {
  return {stats.hp, stats.attack, stats.defense, stats.hpRegeneration};
}

// A table tells the hero's pieces and food by their type. Anything else is a thing of the bag, typed or not.
std::vector<GiftItem> CostsFor(const BaseCharacter& hero, std::vector<GiftItem> listed) {
  // The list is passed by value, so the table's own row stays as it is.
  for (GiftItem& cost : listed) {
    if (cost.type == GiftItemType::HeroPiece) cost.itemId = hero.charID;
    else if (cost.type != GiftItemType::Food) cost.type = GiftItemType::Item;
  }
  return listed;
}

// Sums up the plain amounts that a fighter gets from the team, and passes over all percentages.
class FixedBonus {
 public:
  explicit FixedBonus(const BaseCharacter& fighter) {
    // Starts from the supporters' loan, which is already a plain amount for each stat.
    std::ranges::copy(LentBySupporters(), sums.begin());
    if (const auto* worn = EquipmentHelper::Instance().GetItemsInTeamSlot(fighter.teamPos)) {
      for (const ItemValue& value : WornValues(*worn)) Add(value);
    }
    // A treasure's value grows with its level: a growth of 1.25 at level 3 adds 3.75 to the base
    // value.
    for (const auto& treasure : AccessoryUtil::GetAccessoryByUCharId(fighter.uCharID)) {
      for (const ItemValue& value : treasure->values)
        Add(value, AccessoryUtil::AttributeUpLevelAccessory(treasure->level, value));
    }
    for (const CharacterRelationship& bond : fighter.relationship) {
      if (!IsComplete(fighter, bond)) continue;
      for (const RelationshipParameter& one : bond.parameterList)
        Add({one.parType, static_cast<float>(one.parValue), one.parOperator});
    }
  }

  std::array<double, kMainStats.size()> sums{};

 private:
  // ItemValue::Type begins with the main stats, in their order.
  void Add(const ItemValue& value, double more = 0) {
    if (!value.IsPercent() && value.type < sums.size()) sums[value.type] += value.value + more;
  }
};

// The share of its own stat by which the team raises a hero. Only the server knows what the captain's command is worth,
// so the share is worked out from the bonus in the stat that it has sent. That stat is rounded: if a whole percentage
// leads to the same bonus, it is the true share.
double ShareOf(double bonus, int own) {
  // Without an own stat there is nothing to divide by, and a bonus used up by the plain amounts
  // leaves no share.
  if (own < 1 || bonus <= 0) return 0;
  const double share = bonus / own, whole = std::round(share * 100) / 100;
  // Own 333 and bonus 50 give about 0.15015; 15 percent leads to 49.95, which is within 1, so 0.15
  // is taken. Own 1000 and bonus 125 would round to 13 percent, but that gives 130, so 0.125
  // stays.
  return std::abs(whole * own - bonus) <= 1 ? whole : share;
}

}  // namespace

int HeroLevelCap() { return std::max(kLowestLevelCap, BaseUser::Instance().level); }

std::vector<HeroPtr> FoodFor(const BaseCharacter& hero) {
  auto food = BaseUser::Instance().characterUnUse.ConvertType<BaseCharacter>();
  std::erase_if(food, [&](const HeroPtr& one) { return one->color != kPlainColor || one->uCharID == hero.uCharID; });
  // Stable, so both groups keep the order of the bench.
  std::ranges::stable_partition(food, [](const HeroPtr& one) { return !one->CharUpdated(); });
  return food;
}

int ExpAsFood(const BaseCharacter& food) {
  if (!food.Resource()) return 0;
  // An amount set on the food itself goes before the one computed for it.
  const int worth = food.addExp != 0 ? food.addExp : CharacterUtil::AddExp(food);
  return AddClamped(worth, AddClamped(food.currentExp, food.additionalExp));
}

int ExpAsFood(const std::vector<HeroPtr>& food) {
  int exp = 0;
  for (const HeroPtr& one : food) exp = AddClamped(exp, ExpAsFood(*one));
  return exp;
}

GiftItem RiceFor(const BaseCharacter& hero, int exp) {
  constexpr int kLastCheapLevel = 35, kCheap = 10, kDear = 15;  // rice for a point of experience
  // One rate covers the whole amount, chosen by the level passed in: 100 experience costs 1000
  // rice at level 35 and 1500 at level 36.
  return {GiftItemType::Food, 0, TimesClamped(exp, hero.level <= kLastCheapLevel ? kCheap : kDear)};
}

bool HasTopStar(const BaseCharacter& hero) { return hero.star >= hero.maxStar; }

bool HasTopBreakthrough(const BaseCharacter& hero) {
  return hero.levelUpgrade >= BaseConfig::Instance().NumOfLevelUpgrade();
}

bool HasTopSkill(const BaseCharacter& hero) { return hero.levelSkill >= static_cast<int>(hero.dataLevelSkills.size()); }

bool SkillWaitsForStar(const BaseCharacter& hero) {
  constexpr int kWaitingLevel = 4, kAwaitedStar = 6;
  // Holds at exactly level 4, so a hero already past it is not held back.
  return hero.levelSkill == kWaitingLevel && hero.star < kAwaitedStar;
}

int LevelForNextStar(const BaseCharacter& hero) { return NextStar(hero) ? NextStar(hero)->charLevel : 0; }

std::vector<GiftItem> StarCosts(const BaseCharacter& hero) {
  return NextStar(hero) ? CostsFor(hero, NextStar(hero)->conditions) : std::vector<GiftItem>();
}

int PiecesFor(const BaseCharacter& hero) {
  // An id below 1 marks a hero that the player does not own.
  if (hero.uCharID < 1) return hero.requirePieces;
  const std::vector<GiftItem> costs = StarCosts(hero);
  const auto pieces = std::ranges::find(costs, GiftItemType::HeroPiece, &GiftItem::type);
  return pieces == costs.end() ? 0 : pieces->number;
}

std::vector<GiftItem> BreakthroughCosts(const BaseCharacter& hero) {
  const ConfigUpgradeLevel* rule = BaseConfig::Instance().LevelDotPha(hero.levelUpgrade + 1);
  return rule ? CostsFor(hero, rule->require) : std::vector<GiftItem>();
}

std::vector<GiftItem> SkillCosts(const BaseCharacter& hero) {
  const ConfigUpLevelSkill* rule = BaseConfig::Instance().LevelSkillAtLevel(hero.levelSkill + 1);
  // The hero's own list of skill levels can end before the table does, so finding a row is not
  // enough.
  if (!rule || HasTopSkill(hero)) return {};
  return {{GiftItemType::Item, rule->items_id, rule->number_require}};
}

std::vector<GiftItem> CultivationCosts(int times, bool withGold) {
  const ConfigUpdateChar* rule = BaseConfig::Instance().BoiDuong();
  if (!rule) return {};
  std::vector<GiftItem> costs = {{GiftItemType::Item, rule->items_id, TimesClamped(times, rule->number_require)}};
  if (withGold) costs.push_back({GiftItemType::Gold, 0, TimesClamped(times, rule->coin)});
  return costs;
}

MainStats StatsOf(const BaseCharacter& hero) { return MainOf(hero.attribute); }

MainStats CultivatedOf(const BaseCharacter& hero) {
  return {hero.hpUpgrade, hero.attackUpgrade, hero.defenseUpgrade, hero.hpregUpgrade};
}

MainStats CapsOf(const BaseCharacter& hero) {
  const CharacterAttribute& stats = hero.attribute;
  return {stats.maxHPUpdate, stats.maxAttackUpdate, stats.maxDefenseUpdate, stats.maxHPRegUpdate};
}

// The parameter is a copy, so the reset leaves the stats of the caller's hero alone.
CharacterAttribute OwnStats(BaseCharacter hero) {
  CharacterUtil::ResetCharacterOutTeam(hero);
  return hero.attribute;
}

MainStats LentBySupporters() {
  constexpr float kLentPerStar = 0.1f;
  const BaseUser& user = BaseUser::Instance();
  const ConfigSupportSlot* last = BaseConfig::Instance().SSlotConfigLastObject();
  MainStats lent{};
  // Nothing is lent until the player reaches the level of the last support slot.
  if (last && user.level < last->level) return lent;
  for (size_t i = 0; i < lent.size(); ++i) {
    float sum = 0;
    for (const auto& hero : user.supportteam.GetItemNotNull())
      sum += static_cast<float>(CultivatedOf(*hero)[i]) * (static_cast<float>(hero->star) * kLentPerStar);
    // Rounded once, for the sum, with halves going to the even number. A supporter with 5 stars
    // and 40 cultivated hit points lends 40 * 0.5 = 20.
    lent[i] = static_cast<int>(RoundHalfEven(sum));
  }
  return lent;
}

MainStats KeptOf(const BaseCharacter& hero, const MainStats& change) {
  const MainStats cultivated = CultivatedOf(hero), caps = CapsOf(hero);
  MainStats kept;
  // Clamps the new total and keeps the difference: 95 raised by 10 under a cap of 100 keeps 5, and
  // 3 lowered by 10 keeps -3. A cap must not be negative, since std::clamp needs its bounds in
  // order.
  for (size_t i = 0; i < kept.size(); ++i) kept[i] = std::clamp(cultivated[i] + change[i], 0, caps[i]) - cultivated[i];
  return kept;
}

void RaiseLevel(BaseCharacter& hero, int level) {
  // The level is replaced first, so that UpdateAttrFrom has the new one in the hero and the old
  // one as its argument.
  const int before = std::exchange(hero.level, level);
  if (before == level) return;
  hero.UpdateAttrFrom(before);
  hero.AttributeBaseCore();
}

// Does not check for the top star; that is up to the caller. Both lookups count from the old star,
// so it goes up after them, but before AttributeBaseCore.
void RaiseStar(BaseCharacter& hero) {
  CharacterUtil::BaseCharAtStarUpgrade2(hero, *CharacterUtil::BaseCharAtStarUpgrade(hero, hero.star),
                                        *CharacterUtil::BaseCharAtStarUpgrade(hero, hero.star + 1));
  ++hero.star;
  hero.AttributeBaseCore();
}

// Keeps the same order as RaiseStar, and leaves the check for the top to the caller as well.
void RaiseBreakthrough(BaseCharacter& hero) {
  hero.AttributeUpgrade(*CharacterUtil::BaseCharAtLevelUpgrade(hero, hero.levelUpgrade),
                        *CharacterUtil::BaseCharAtLevelUpgrade(hero, hero.levelUpgrade + 1));
  ++hero.levelUpgrade;
  hero.AttributeBaseCore();
}

void AddCultivation(BaseCharacter& hero, const MainStats& change) {
  // Worked out once, before any field changes, because KeptOf reads the same cultivated amounts
  // that the lambda raises.
  const MainStats kept = KeptOf(hero, change);
  // A stat includes its cultivated part, so both move by the same amount.
  const auto add = [&](size_t index, int& cultivated, int& stat) {
    cultivated = AddClamped(cultivated, kept[index]);
    stat = AddClamped(stat, kept[index]);
  };
  add(0, hero.hpUpgrade, hero.attribute.hp);
  add(1, hero.attackUpgrade, hero.attribute.attack);
  add(2, hero.defenseUpgrade, hero.attribute.defense);
  add(3, hero.hpregUpgrade, hero.attribute.hpRegeneration);
}

void GrowTeamShare(BaseCharacter& hero, const BaseCharacter& before) {
  if (!CharacterUtil::CharExistInCollection(BaseUser::Instance().myteam, before, true)) return;
  // These are read before the loop overwrites the hero's stats. The total still has the team's
  // bonuses in it, the other two do not.
  const MainStats total = StatsOf(before), own = MainOf(OwnStats(before)), grown = MainOf(OwnStats(hero));
  const FixedBonus fixed(before);
  CharacterAttribute& stats = hero.attribute;
  for (size_t i = 0; int* stat : {&stats.hp, &stats.attack, &stats.defense, &stats.hpRegeneration}) {
    // What the hero's own stat and the plain amounts leave of the total comes from percentages:
    // 150 - 100 - 20 is 30 on 100, a share of 0.3.
    const double share = ShareOf(AddClamped(total[i], -own[i]) - fixed.sums[i], own[i]);
    // With 20 plain and a share of 0.3, a rise from 100 to 110 goes from 150 to 163, so 13 is
    // added. Adding the difference keeps any rounding gap between the sent stat and this estimate.
    const auto withTeam = [&](int alone) {
      return AddClamped(alone, ToInt(RoundHalfEven(fixed.sums[i] + alone * share)));
    };
    *stat = AddClamped(total[i], AddClamped(withTeam(grown[i]), -withTeam(own[i])));
    // Advanced by hand because the loop runs over pointers; skipping it would pair a stat with the
    // amounts of another.
    ++i;
  }
}
