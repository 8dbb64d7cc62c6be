/*
 * Reads one player from the server's JSON. It leaves isEnemy alone, so whoever reads a list of
 * requests has to set that.
 */
#include "features/social/friends/FriendObject.h"

#include "core/ServerTime.h"

void FriendObject::ParseData(const JsonNode& node) {
  uid = node["uid"].Int();
  teamName = node["team_name"].Text();
  level = node["level"].Count();
  vip = node["vip"].Count();
  armorial = node["armorial"].Int(-1);
  // A server that leaves the status out yields -1, which is FriendStatus::Unknown and not
  // Stranger.
  friendStatus = static_cast<FriendStatus>(node["friend_status"].Int(-1));
  lastOnline = node["last_time_online"].Double();
  // For who is online the server gives its present time, which is a little older when it arrives.
  constexpr double kOnItsWay = 20'000;
  // A time 15 seconds old still counts as online; one of exactly 20 seconds doesn't. The result
  // isn't renewed until the player is read again.
  isOnline = static_cast<double>(ServerTime::NowMs()) - lastOnline < kOnItsWay;
  rank = node["rank_pk"].Int();
  typeEnemy = node["type_enemy"].Int();
  reqId = node["req_id"].Text();
  time = node["time"].Double();

  const JsonNode& captain = node["captain_character"];
  charID = captain["char_id"].Int();
  nature = captain["nature"].Int();
  star = captain["star"].Count();

  const JsonNode& guild = node["guild"];
  uguild_id = guild["uguild_id"].Int();
  guildName = guild["name"].Text();
  guildIcon = guild["icon"].Int();
}
