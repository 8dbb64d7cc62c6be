/*
 * Turns the server's numbers into choices with titles for the form of a guild. A reply may bring
 * only some of the lists, and IsComplete tells when none is empty.
 */
#include "model/guild/GuildCondition.h"

#include "engine/text/TextTable.h"

namespace {

void ReadOptions(std::vector<GuildOptionData>& options, const JsonNode& values, std::string (*titleOf)(int)) {
  // Leaves before the clear, so that a missing or empty list does not wipe the choices already
  // there.
  if (values.Size() == 0) return;
  options.clear();
  for (const JsonNode& value : values.Items()) options.push_back({titleOf(value.Int()), value.Int()});
}

}  // namespace

void GuildCondition::ParseData(const JsonNode& data) {
  if (data["collection_icon"].Size() > 0) guildIcons = ParseList<GuildConditionIcon>(data["collection_icon"]);
  ReadOptions(guildType, data["type_guild"], TypeTitle);
  ReadOptions(guildLevel, data["user_level"], LevelTitle);
  ReadOptions(guildVip, data["user_vip"], VipTitle);
}

bool GuildCondition::IsComplete() const {
  return !guildIcons.empty() && !guildType.empty() && !guildLevel.empty() && !guildVip.empty();
}

std::string GuildCondition::TypeTitle(int type) {
  // An unknown type gets an empty title.
  return type == 1 ? Text("guild_open") : type == 0 ? Text("ui_dong") : std::string();
}

std::string GuildCondition::LevelTitle(int level) {
  // 20 reads as "all", while 30 reads as the word for level followed by 30.
  return level == kAnyLevel ? Text("ui_tat_ca") : fmt::format("{} {}", Text("ui_cap"), level);
}

std::string GuildCondition::VipTitle(int vip) { return vip == kAnyVip ? Text("ui_khong") : fmt::format("VIP {}", vip); }
