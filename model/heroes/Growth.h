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
// The highest level of a hero: the player's level, but at least kLowestLevelCap.
int HeroLevelCap();
// The heroes and cards of the bench that can be fed to this hero. Those that have been raised come last.
std::vector<HeroPtr> FoodFor(const BaseCharacter& hero);
int ExpAsFood(const BaseCharacter& food);
int ExpAsFood(const std::vector<HeroPtr>& food);
GiftItem RiceFor(const BaseCharacter& hero, int exp);

bool HasTopStar(const BaseCharacter& hero);
bool HasTopBreakthrough(const BaseCharacter& hero);
bool HasTopSkill(const BaseCharacter& hero);
bool SkillWaitsForStar(const BaseCharacter& hero);
int LevelForNextStar(const BaseCharacter& hero);

// What the next step costs. The list is empty for a hero who is at the top.
std::vector<GiftItem> StarCosts(const BaseCharacter& hero);
// How many of its pieces make the hero, or its next star if the player owns it. 0 at the highest star.
int PiecesFor(const BaseCharacter& hero);
std::vector<GiftItem> BreakthroughCosts(const BaseCharacter& hero);
std::vector<GiftItem> SkillCosts(const BaseCharacter& hero);
std::vector<GiftItem> CultivationCosts(int times, bool withGold);

// Hit points, attack, defence and regeneration: the stats that levels, breakthroughs and cultivation raise.
inline constexpr std::array<const char*, 4> kMainStats = {"hp", "attack", "defense", "hp_regeneration"};
using MainStats = std::array<int, 4>;
MainStats StatsOf(const BaseCharacter& hero);
MainStats CultivatedOf(const BaseCharacter& hero);
// The most that cultivation can add to each stat.
MainStats CapsOf(const BaseCharacter& hero);

// The hero's stats without what the team adds: equipment, treasures, bonds, supporters and the captain's command.
CharacterAttribute OwnStats(BaseCharacter hero);
// What the supporters add to each hero of the battle team.
MainStats LentBySupporters();
// What saving a cultivation would change, as far as 0 and the caps allow.
MainStats KeptOf(const BaseCharacter& hero, const MainStats& change);

// These leave the force alone, so they also serve for a copy that previews the step.
void RaiseLevel(BaseCharacter& hero, int level);
void RaiseStar(BaseCharacter& hero);
void RaiseBreakthrough(BaseCharacter& hero);
void AddCultivation(BaseCharacter& hero, const MainStats& change);
// Call this after one of those steps. Bonds, the captain's command and some worn things add a percentage of the hero's
// own stats, so their share grows too.
void GrowTeamShare(BaseCharacter& hero, const BaseCharacter& before);
