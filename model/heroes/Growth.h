#pragma once
// The five ways in which a hero grows: what each step costs, and what it makes of the hero.

#include <array>
#include <memory>
#include <vector>

#include "model/items/GiftItem.h"

class BaseCharacter;
using HeroPtr = std::shared_ptr<BaseCharacter>;

inline constexpr int kLowestLevelCap = 5;
int HeroLevelCap();                                       // the player's level, but no less than that
std::vector<HeroPtr> FoodFor(const BaseCharacter& hero);  // the plainest heroes of the bench, and cards
int ExpAsFood(const BaseCharacter& food);
int ExpAsFood(const std::vector<HeroPtr>& food);
GiftItem RiceFor(const BaseCharacter& hero, int exp);

bool HasTopStar(const BaseCharacter& hero);
bool HasTopBreakthrough(const BaseCharacter& hero);
bool HasTopSkill(const BaseCharacter& hero);
bool SkillWaitsForStar(const BaseCharacter& hero);
int LevelForNextStar(const BaseCharacter& hero);

// Of the next step; nothing at the top.
std::vector<GiftItem> StarCosts(const BaseCharacter& hero);
std::vector<GiftItem> BreakthroughCosts(const BaseCharacter& hero);
std::vector<GiftItem> SkillCosts(const BaseCharacter& hero);
std::vector<GiftItem> CultivationCosts(int times, bool withGold);

// Hit points, attack, defence and regeneration: the stats that levels, breakthroughs and cultivation raise.
inline constexpr std::array<const char*, 4> kMainStats = {"hp", "attack", "defense", "hp_regeneration"};
using MainStats = std::array<int, 4>;
MainStats StatsOf(const BaseCharacter& hero);
MainStats CultivatedOf(const BaseCharacter& hero);
MainStats CapsOf(const BaseCharacter& hero);  // of what is cultivated

// These leave the force alone, so they also serve for a copy that previews the step.
void RaiseLevel(BaseCharacter& hero, int level);
void RaiseStar(BaseCharacter& hero);
void RaiseBreakthrough(BaseCharacter& hero);
void AddCultivation(BaseCharacter& hero, const MainStats& change);  // as far as 0 and the caps allow
