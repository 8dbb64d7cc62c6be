#pragma once
// What can be chosen when a guild is founded or edited. Empty until the server has told it.

#include <string>
#include <vector>

#include "engine/JsonNode.h"

struct GuildConditionIcon {
  int iconId = 0;

  void ParseData(const JsonNode& data) { iconId = data["id"].Int(); }
};

struct GuildOptionData {
  std::string title;
  int value = 0;
};

struct GuildCondition {
  // The lowest choices stand for no condition at all.
  static constexpr int kAnyLevel = 20, kAnyVip = 1;

  std::vector<GuildConditionIcon> guildIcons;
  std::vector<GuildOptionData> guildType, guildLevel, guildVip;

  void ParseData(const JsonNode& data);  // a list that it lacks stays as it is
  bool IsComplete() const;               // there is something to choose in every list

  static std::string TypeTitle(int type);
  static std::string LevelTitle(int level);
  static std::string VipTitle(int vip);
};
