/*
 * Reads a fight whose outcome is known: its ids and winner, the banners of both sides, the two
 * teams and the commands to replay. The teams share one run of skill effect numbers, allies first.
 */
#include "combat/rules/records/PKMatchItem.h"

#include "combat/rules/fighters/BossTeamItem.h"
#include "combat/rules/records/RecModel.h"

void PKTeamInfoItem::ParseData(const JsonNode& data) {
  uid = data["uid"].Int();
  server = data["serverGame"].Int();
  team_name = data["team_name"].Text();
  team_force = data["team_force"].Text();
}

void PKMatchItem::ParseData(const JsonNode& data) {
  ucombat_id = data["ucombat_id"].Text();
  combat_type = data["combat_type"].Int();
  create_at = data["create_at"].Text();
  team_win = data["team_win"].Int();

  // League and cross-server fights name the sides user1 and user2.
  const JsonNode& info = data["combat_info"];
  teamUser.ParseData(info[info.Has("user1") ? "user1" : "user"]);
  teamEnemy.ParseData(info[info.Has("user2") ? "user2" : "enemy"]);

  const JsonNode& waves = data["collection_match"];
  // With no wave or several, a new match keeps null teams and an empty dataPlay.
  if (waves.Size() != 1) return;
  const JsonNode& match = waves[0];
  myTeam = std::make_shared<TeamItem>();
  myTeam->ParseData(match["team_ally"], TeamUse::Replay, skillIndex);
  // Relies on combat_type having been read above.
  enemy = combat_type == kWorldBoss ? std::make_shared<BossTeamItem>() : std::make_shared<TeamItem>();
  enemy->ParseData(match["team_enemy"], TeamUse::Replay, skillIndex);
  // Commands that can't be read are left out, so this may be shorter than the server's list.
  dataPlay = RecModel::GrabCmds(match["data_play"]);
}

void BossTGMatchItem::ParseData(const JsonNode& data) {
  PKMatchItem::ParseData(data);
  bossHp = data["combat_info"]["bossglobal"]["hp"].Int();
}
