#pragma once
// A hero: a template of the tables, one that the player owns, or a boss or beast that the server sends for a battle.

#include <span>
#include <string>
#include <vector>

#include "engine/drawing/Geometry.h"
#include "model/heroes/CharacterAttribute.h"
#include "model/heroes/CharacterRelationship.h"
#include "model/heroes/SkillItem.h"
#include "model/items/IBaseItem.h"
#include "model/player/SharedList.h"

class AccessoryItem;

// What all heroes of one template have in common.
struct CharacterResource {
  struct SkillDesc {
    int star = 0;  // from this star on
    std::string text;
  };

  int color = 0;      // quality
  int classType = 0;  // 1 to 5
  int nature = 0;     // element, 1 to 5
  int skillType = 0;
  int intelligent = 0;
  int gender = 0;
  int maxStar = 0;
  // The experience that the hero gives when it is fed to another.
  int addExp = 0;
  int requirePieces = 0;
  std::string skillName;
  SharedList<SkillDesc> skill_desc;
  SharedList<std::string> dataLevelSkills;  // what each level of the skill does
  SharedList<CharacterRelationship> relationship;
  SharedList<int> accessoryStarReqs;  // the star that opens each place for a treasure

  // For the battle.
  float min_damage = 0;  // the least share of its damage that the hero deals
  bool full_mana = false;
  int begin_mana_normal = 0;
  int begin_mana_pk = 0;       // against players
  SharedList<float> hitStyle;  // share of the damage of each hit
  SharedList<float> hitSkillStyle;
  std::vector<SkillItem> skills;
};

// How far the player has raised a hero.
struct CharacterProgress {
  int star = 1;
  int level = 1;
  int levelSkill = 1;
  int percentUplevelSkill = 0;  // towards the next level of the skill
  int currentExp = 0;
  int additionalExp = 0;
  int levelUpgrade = 0;                                                        // breakthroughs
  int upgradeTime = 0;                                                         // cultivations
  int hpUpgrade = 0, attackUpgrade = 0, defenseUpgrade = 0, hpregUpgrade = 0;  // stats gained by them
  int force = 0;
  int teamPos = -1;  // from 0; -1 outside the teams
};

class BaseCharacter : public IBaseItem, public CharacterResource, public CharacterProgress {
 public:
  void ParseData(const JsonNode& node) override;
  void ParseDataResource(const JsonNode& node) override;
  void ParseDataAS(const ASItem& item) override;
  int ItemIDInt() const override { return charID; }
  int UItemID() const override { return uCharID; }
  std::shared_ptr<BaseCharacter> Clone() const;

  const BaseCharacter* Resource() const;  // the template; none for an unknown hero, a boss, a beast
  // Copies the template into this hero, and resets it to the first star and level.
  void DataUserInfoWithDataResource(const BaseCharacter& resource);

  // Stats. The server sends them with each hero; these show at once what an action that it confirmed has changed.
  void AttributeBaseCore();           // what cultivation starts from and can reach
  void UpdateAttrFrom(int oldLevel);  // after a level-up
  void AttributeUpgrade(const BaseCharacter& before, const BaseCharacter& after);  // after a breakthrough
  void ResetCharacter();  // anew from the template, for the hero's star, level and breakthrough
  void RebornCharacter();
  // Force is the hero's combat power. For a hero of the battle team, these also change the team's force.
  void UpdateForce();
  void UpdateForce(const BaseCharacter& before);  // adds what changed

  bool CharUpdated() const;  // was it ever raised?
  bool HaveRelationshipWithAccessory(const AccessoryItem& treasure) const;
  std::string RelationshipString() const;  // a bond a line, the active ones green
  std::string AttributeString() const;
  std::string fullName() const;   // "Hải Yến +3"
  std::string skillDesc() const;  // at the hero's star
  std::string skillTypeTitle() const;
  std::string classTypeTitle() const;
  std::string_view classTypeIcon() const;
  Color charColor() const;  // of the name
  Color bgColor() const;

  int charID = 0;
  int uCharID = 0;  // 0 for a template
  int amulets_id = -1;
  CharacterAttribute attribute;

  std::vector<SkillItem> skills_ext;
  std::vector<std::vector<SkillItem>> boss_skills;
  bool isBoss = false;
  bool isGodPet = false;
  int godPetSkillIndex = 2;

  // The hero's number in a selection of several, such as the food for a level-up (ui/cells/Picks.h).
  int heroNumber = 0;

 private:
  void LoadHitStyle(const JsonNode& hit);
  void AddForce(int more);
};
