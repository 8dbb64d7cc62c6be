#pragma once
// The five ways in which a hero grows: what each step costs, and what it makes of the hero.

#include <array>
#include <memory>
#include <vector>

#include "model/items/GiftItem.h"

class BaseCharacter;
class CharacterAttribute;
using HeroPtr = std::shared_ptr<BaseCharacter>;

inline constexpr int kLowestLevelCap = 5;
int HeroLevelCap();                                       // the player's level, but no less than that
std::vector<HeroPtr> FoodFor(const BaseCharacter& hero);  // the bench's plainest heroes and cards, raised ones last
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

// Without all that the team gives: equipment, treasures, bonds, supporters, the command.
CharacterAttribute OwnStats(BaseCharacter hero);
MainStats LentBySupporters();  // to each fighter
// What saving a cultivation would change, as far as 0 and the caps allow.
MainStats KeptOf(const BaseCharacter& hero, const MainStats& change);

// These leave the force alone, so they also serve for a copy that previews the step.
void RaiseLevel(BaseCharacter& hero, int level);
void RaiseStar(BaseCharacter& hero);
void RaiseBreakthrough(BaseCharacter& hero);
void AddCultivation(BaseCharacter& hero, const MainStats& change);
// After one of these steps. Bonds, the command and some things that are worn add a percentage, which grows along.
void GrowTeamShare(BaseCharacter& hero, const BaseCharacter& before);
