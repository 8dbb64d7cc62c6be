#pragma once
// The small records of the rules. BaseConfig holds and finds them.

#include <map>
#include <string>
#include <vector>

#include "engine/JsonNode.h"
#include "model/heroes/CharacterAttribute.h"

struct EquipLegendInfo;
struct GiftItem;

// What raising a hero to a star takes.
struct ConfigStar {
  void ParseData(const JsonNode& node);
  int star = 0;
  int charLevel = 0;
  std::vector<GiftItem> conditions;
};

struct ConfigSupportSlot {
  void ParseData(const JsonNode& node);
  int level = 0;  // of the player
  int maxSlot = 0;
  int rice = 0;  // what opening it costs
};

struct ConfigTeamSlot {
  void ParseData(const JsonNode& node);
  int level = 0;  // of the player
  int maxSlot = 0;
};

struct ConfigUpLevelSkill {
  void ParseData(const JsonNode& node);
  int level = 0;
  int items_id = 0;
  int number_require = 0;
  int percent = 0;  // chance of success
};

// What a breakthrough takes.
struct ConfigUpgradeLevel {
  void ParseData(const JsonNode& node);
  int level = 0;
  std::vector<GiftItem> require;
};

// What one cultivation takes.
struct ConfigUpdateChar {
  void ParseData(const JsonNode& node);
  int items_id = 0;
  int number_require = 0;
  int coin = 0;
};

struct ConfigLevel {
  void ParseData(const JsonNode& node);
  int level = 0;
  int exp = 0;  // that it takes to rise from the level before
};

struct ConfigUpLevelAccessory {
  void ParseData(const JsonNode& node);
  int ExpOfColor(int color) const;  // 0 for a colour without a column
  int level = 0;
  int exp1 = 0, exp2 = 0, exp3 = 0, exp4 = 0;
};

struct ConfigLevelGuild {
  void ParseData(const JsonNode& node);
  int id = 0;
  int level = 0;
  int exp = 0;
  int num_member = 0;
};

// One opening of the tavern: its hours, and how often the player may drink in them.
struct ConfigHobnob {
  void ParseData(const JsonNode& node);
  int start_time = 0;
  int end_time = 0;
  int turn_drink = 0;
};

// How one stat of a hero grows with a new star.
struct UpStartBaseObject {
  void ParseData(const JsonNode& node);
  float Apply(float stat) const;

  CharacterAttribute::AttributeType type = CharacterAttribute::kTypes;
  std::string attribute;     // the stat's name
  std::string baseOperator;  // "multiple" adds `number` times the stat, any other word `number` itself
  float number = 0;
};

// What only heroes of one class gain in addition.
struct UpStartClassObject {
  void ParseData(const JsonNode& node);
  int charClass = 0;
  std::vector<UpStartBaseObject> listBase;
};

// The rules for each star from `star_min` on, until another record begins.
struct ConfigEquationUpStart {
  void ParseData(const JsonNode& node);
  int star_min = 0;
  std::vector<UpStartBaseObject> listBase;
  std::vector<UpStartClassObject> listClass;
};

// What a new star adds to the main stat of a legend.
struct ConfigLegendStar {
  void ParseData(const JsonNode& node);
  int GainOf(int baseValue) const;
  double value = 0;
  bool isPercent = false;  // of the legend's first value
};

// What a hero gains while all five pieces have so many stars.
struct ConfigLegendSet {
  void ParseData(const JsonNode& node);
  int num_star = 0;
  std::vector<EquipLegendInfo> require;
};

// What a rebirth gives back, in percent, and what it costs.
struct ConfigExtractCharacter {
  void ParseData(const JsonNode& config);
  int exp = 0, rice = 0;
  std::map<int, int> items;  // by id; all others come back whole
  std::map<int, int> coin;   // for each star, by the hero's quality
};

enum class DropItemType { Silver, Food, Mana, Heart, Other };

// What a won battle may drop.
struct ConfigDrop {
  void ParserData(const JsonNode& node, std::string_view key);
  DropItemType type = DropItemType::Other;
  int min = 0, max = 0;
  float rate = 0;  // chance, 0 to 1
};

// What the operator has switched on.
struct ConfigFeatureGame {
  void ParseDataRS(const JsonNode& fg);         // from the start-up check
  void ParseData(const JsonNode& featureGame);  // from the game server, over it

  int paymentOn = 0, giftcodeOn = 0, introOn = 0, eventOn = 0, communityOn = 0, recruitOn = 0;
  int vipReportError = 10;                      // VIP level that may send error reports
  int turnSkip = 15, vipSkip = 3;               // from when, and for whom, a battle against players can be skipped
  int levelScanTamBao = 60, vipScanTamBao = 3;  // who may sweep all activities
  int robItem = 0, updateLegendItem = 0, upstarLegendItem = 0, svs = 0, arena = 0, globalBoss = 0;
};
