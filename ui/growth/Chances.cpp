/*
 * Answers yes or no without changing anything: each check joins the conditions of its way to grow
 * with a look at what the player owns. Missing gives a number, and any number but 0 counts as true
 * for none_of.
 */
#include "ui/growth/Chances.h"

#include <algorithm>

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Growth.h"
#include "resources/ShortCut.h"
#include "ui/growth/Costs.h"

namespace {

// An empty list means no, although none_of alone would accept it.
bool IsAffordable(const std::vector<GiftItem>& costs) { return !costs.empty() && std::ranges::none_of(costs, Missing); }

}  // namespace

bool CanLevelUp(const BaseCharacter& hero) {
  // One hero to feed is enough, if the rice for that one can be paid; without any, the answer is
  // no.
  return hero.level < HeroLevelCap() && std::ranges::any_of(FoodFor(hero), [&](const HeroPtr& food) {
           return Missing(RiceFor(hero, ExpAsFood(*food))) == 0;
         });
}

bool CanStarUp(const BaseCharacter& hero) {
  return hero.level >= LevelForNextStar(hero) && IsAffordable(StarCosts(hero));
}

bool CanCultivate(const BaseCharacter& hero) {
  return IsFeatureOpen("UpdateCharacter") && CultivatedOf(hero) != CapsOf(hero) &&
         IsAffordable(CultivationCosts(1, false));
}

bool CanBreakThrough(const BaseCharacter& hero) {
  return IsFeatureOpen("UpgradeLevelCharacter") && IsAffordable(BreakthroughCosts(hero));
}

bool CanSkillUp(const BaseCharacter& hero) {
  return IsFeatureOpen("UpSkillCharacter") && !SkillWaitsForStar(hero) && IsAffordable(SkillCosts(hero));
}
