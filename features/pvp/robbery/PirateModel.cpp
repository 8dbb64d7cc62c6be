/*
 * Copies server replies into the structs for targets, their captains and guilds. PirateModel also
 * turns the remaining seconds into a moment on the server clock, so it has to be parsed as soon as
 * the reply comes. The place in a ranking is not read here.
 */
#include "features/pvp/robbery/PirateModel.h"

#include "core/ServerTime.h"

void CaptainCharacter::ParseData(const JsonNode& data) {
  uchar_id = data["uid"].Int();
  char_id = data["char_id"].Int();
  class_type = data["class_type"].Int();
  color = data["color"].Int();
  star = data["star"].Count();
  level = data["level"].Count();
  nature = data["nature"].Int();
  team_pos = data["team_pos"].Count();
  force = data["force"].Int();
}

void PirateGuild::ParseData(const JsonNode& data) {
  // The default matters: a missing id has to be -1, the mark of no guild.
  uguild_id = data["uguild_id"].Int(-1);
  name = data["name"].Text();
  icon = data["icon"].Int();
}

void PirateUser::ParseData(const JsonNode& data) {
  uid = data["uid"].Int();
  team_name = data["team_name"].Text();
  team_force = data["team_force"].Int();
  armorial = data["armorial"].Int(-1);
  level = data["level"].Count();
  captain.ParseData(data["captain_character"]);
  vip = data["vip"].Count();
  guild.ParseData(data["guild"]);
  pass = data["pass"].Int();
  score = data["score"].Int();
}

void PirateModel::ParseData(const JsonNode& data) {
  stealing_turn = data["stealing_turn"].Count();
  remain_time = data["remain_time"].Int();
  // The factor is 64 bits wide, so the product can't overflow. As an int it would beyond 2,147,483
  // seconds, about 24 days.
  refresh_time = ServerTime::NowMs() + int64_t{1000} * remain_time;
  listUser = ParseList<PirateUser>(data["collection_users"]);
}
