#pragma once
// The rules of the game: what things cost, what opens when, how stats grow. A rule that isn't there reads as none,
// 0 or false.

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/PerPlayer.h"
#include "model/tables/ConfigRecords.h"
#include "model/tables/ConfigRecruit.h"
#include "model/tables/ConfigThanThu.h"

class BaseConfig : public PerPlayer<BaseConfig> {
 public:
  BaseConfig();
  ~BaseConfig();

  void ParseData(const JsonNode& config);
  void ParseDataLevel(const JsonNode& root);
  void ParseDataRecruit(const JsonNode& reply);
  void ParseDataFeatureGameOn(const JsonNode& config) { configFeatureGame.ParseData(config["FEATURE_GAME"]); }

  // Heroes.
  const ConfigStar* StarConfigAtStar(int star) const;
  bool StarChecking(int star, bool check) const { return check && StarConfigAtStar(star); }
  const ConfigUpLevelSkill* LevelSkillAtLevel(int level) const;
  const ConfigUpgradeLevel* LevelDotPha(int level) const;  // breakthrough
  int NumOfLevelUpgrade() const { return static_cast<int>(configUpgradeLevel.size()); }
  const ConfigUpdateChar* BoiDuong() const;  // cultivation
  std::string SkillTypeName(int skillType) const;

  // Levels.
  const ConfigLevel* ExpOfUserLevel(int level) const;
  const ConfigLevel* ExpOfCharacterLevel(int level) const;
  const ConfigUpLevelAccessory* ExpOfAccessoryLevel(int level) const;
  const ConfigLevelGuild* ExpOfGuildLevel(int level) const;
  int MaxLevelUser() const { return static_cast<int>(configLevelUser.size()); }
  int MaxLevelCharacter() const { return static_cast<int>(configLevelCharacters.size()); }
  int MaxLevelAccessory() const { return static_cast<int>(configLevelAccessory.size()); }
  int MaxLevelGuild() const { return static_cast<int>(configLevelGuild.size()); }
  int TotalExpFromLevel(int level) const;  // of a guild, from the first level on

  // Places, treasures, recruiting, features. Positions count from 0.
  const ConfigTeamSlot* TSlotConfigAtIndex(int index) const;
  const ConfigSupportSlot* SSlotConfigAtIndex(int index) const;
  const ConfigSupportSlot* SSlotConfigLastObject() const;
  int ComposedAccOfColor(int color) const;  // pieces for a treasure of that quality
  const ConfigRecruit* GetRecruitConfigWithID(int type) const;
  int RecruitLength() const { return static_cast<int>(configRecruit.size()); }
  bool isHaveRecruitConfig() const { return !configRecruit.empty(); }
  int FurnacePoint(const char* list, int color) const;  // "character_furnace", "accessories_furnace", ...
  int LevelFeatureByKey(std::string_view key) const;    // the player level that opens "EQUIPMENT", "PK", ...

  // How stats grow with a star.
  const ConfigEquationUpStart* GetConfigEquationUpStart(int star) const;
  const UpStartBaseObject* GetUpStartBaseObject(int star, CharacterAttribute::AttributeType type) const;
  const UpStartBaseObject* GetUpStartBaseObjectByCharClass(int star, int charClass,
                                                           CharacterAttribute::AttributeType type) const;
  std::vector<const UpStartBaseObject*> GetListUpStartBase(int star, int charClass) const;

  std::map<int, ConfigStar> configStar;                        // by star
  std::map<std::string, ConfigSupportSlot> configSupportSlot;  // "SLOT_SUP1" to 6
  std::map<std::string, ConfigTeamSlot> configTeamSlot;        // "SLOT_TEAM1" to 5
  std::map<std::string, int> configComposedAccessory;          // "BLUE", "VIOLET", "VIOLET_S", "ORANGE"
  std::map<int, ConfigUpLevelSkill> configUpLevelSkill;
  std::map<int, ConfigUpgradeLevel> configUpgradeLevel;
  std::map<std::string, ConfigUpdateChar> configUpdateChar;  // "REQUIRE"
  std::map<int, ConfigLevel> configLevelCharacters, configLevelUser;
  std::map<int, ConfigUpLevelAccessory> configLevelAccessory;
  std::map<int, ConfigLevelGuild> configLevelGuild;
  std::map<int, std::unique_ptr<ConfigRecruit>> configRecruit;         // by type
  std::vector<std::pair<std::string, ConfigHobnob>> configHobnobTime;  // "TIME1" to 3, in the order of the day
  std::vector<std::pair<std::string, GiftItem>> configGiftExchange;    // "GIFTS_EXCHANGE_4", _8, _16
  std::vector<std::pair<std::string, int>> configLevelFeature;         // player level, by feature
  std::vector<ConfigEquationUpStart> equationUpStart;                  // ascending by star_min
  std::map<int, std::string> configSkillTypeCharacter;
  ConfigFeatureGame configFeatureGame;
  ConfigThanThu configThanThu;
  int levelOpenGuild = 0;
  int maxGemSlot = 4;            // sockets of an equipment
  int knifeAndSwordMaxTurn = 0;  // daily turns of the sword game

  std::map<int, ConfigLegendStar> legendStarBonus;  // by place, from 1
  std::vector<ConfigLegendSet> legendSetBonus;
  ConfigExtractCharacter configExtractCharacter;
  std::map<std::string, std::map<int, int>> configFurnaceCharacter;  // The points of each list, by quality.
  JsonNode itemSources;  // "ITEM_SOURCES", if the operator has it: by "type:id", the first place of each way
};
