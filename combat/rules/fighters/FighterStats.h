#pragma once
// What the rules of battle read of a hero.

#include <vector>

#include "combat/rules/fighters/HeroAttr.h"
#include "model/heroes/SkillItem.h"
#include "model/player/SharedList.h"

class BaseCharacter;

struct FighterStats {
  static FighterStats Of(const BaseCharacter& hero);
  // Reads a hero of a match without the player's tables, as the practice server must. The class of a hero normally
  // comes from those tables, so here the record itself needs a "class_type".
  static FighterStats Read(const JsonNode& data);

  int charID = 0;
  int teamPos = -1;  // from 0; -1: not in the team
  bool isBoss = false;
  bool fullMana = false;      // Its mana is always full.
  int begin_mana_normal = 0;  // percent
  int begin_mana_pk = 0;      // percent, against other players
  int hp = 0;
  HeroAttr attribute;
  float min_damage = 0;             // a factor for its weakest blows
  SharedList<float> hitStyle;       // the share of the damage that each blow deals
  SharedList<float> hitSkillStyle;  // the same for a skill
  std::vector<SkillItem> skills;
  std::vector<SkillItem> skills_ext;  // among them the revives of a fighter that raises itself
  std::vector<std::vector<SkillItem>> boss_skills;
};
