/*
 * Fills a player's guild record and changes it in place as ranks and membership change. ParseData
 * reads the membership itself, while ParseDetail and GetResourceFrombaseUser load a team into
 * userTeam and let FollowTeam copy name, level, VIP level and leading hero from it. Those copied
 * fields therefore hold whatever was loaded last.
 */
#include "model/guild/UserGuild.h"

#include "engine/text/TextTable.h"
#include "model/guild/GuildBaseItem.h"

std::string Regency::Name(int regency) {
  constexpr const char* names[] = {"ui_thuyen_truong", "ui_thuyen_pho", "ui_doi_truong", "ui_thuyen_vien"};
  return regency >= kCaptain && regency <= kCrew ? Text(names[regency - kCaptain]) : std::string();
}

void UserGuild::ParseData(const JsonNode& data) {
  uid = data["uid"].Int();
  // Without an id the record counts as guildless, since IsInGuild needs a number above 0.
  uguild_id = data["uguild_id"].Int(kNoGuild);
  turn_donate_in_day = data["turn_donate_in_day"].Count();
  turn_fight_boss_normal_in_day = data["turn_fight_boss_normal_in_day"].Count();
  turn_fight_boss_vip_in_day = data["turn_fight_boss_vip_in_day"].Count();
  turn_rice_donation_in_day = data["turn_rice_donation_in_day"].Count();
  turn_enery_exchange_in_day = data["turn_enery_exchange_in_day"].Count();
  name = data["name"].Text();
  level = data["level"].Count(1);
  boss_point = data["boss_point"].Int();
  vip_level = data["vip"].Count(1);
  last_time_online = data["last_time_online"].Double();
  regency = data["regency"].Int(Regency::kCrew);
  reputation_point = data["reputation_point"].Int();
  reputation_using_point = data["reputation_using_point"].Int();
  id_captain = data["id_captain"].Int(id_captain);
  if (const JsonNode& applied = data["collection_acceding"]; applied.Size() > 0) {
    collection_acceding.clear();
    for (const JsonNode& id : applied.Items()) collection_acceding.push_back(id.Int());
  }
  if (data["guild"]) {
    // A new object each time, so a holder of the old pointer goes on seeing the old guild.
    guild = std::make_shared<GuildBaseItem>();
    guild->ParseData(data["guild"]);
  }
}

void UserGuild::ParseDetail(const JsonNode& member) {
  regency = member["regency"].Int(regency);
  // Emptied first, so that nothing of an earlier team stays where the page leaves a field out.
  userTeam = {};
  userTeam.ParseFriendTeam(member);
  FollowTeam();
}

void UserGuild::GetResourceFrombaseUser() {
  userTeam = {};
  userTeam.ConvertFromBaseUser();
  FollowTeam();
}

void UserGuild::FollowTeam() {
  name = userTeam.teamname;
  level = userTeam.level;
  vip_level = userTeam.vip;
  // A team without a leading hero keeps the captain known so far.
  if (userTeam.heroId > 0) id_captain = userTeam.heroId;
}

bool UserGuild::UserExistAcceding(int uGuildId) const { return std::ranges::count(collection_acceding, uGuildId) > 0; }

void UserGuild::ThangCapLevel(bool toBangChu) {
  // A step up lowers the number and stops at the captain: 3 becomes 2, and 1 stays 1.
  regency = toBangChu ? Regency::kCaptain : std::max(regency - 1, Regency::kCaptain);
}

void UserGuild::HaCaplevel(bool fromBangChu) {
  // The mirror image: 2 becomes 3, and 4 stays 4.
  regency = fromBangChu ? Regency::kCrew : std::min(regency + 1, Regency::kCrew);
}

void UserGuild::RoiGuild() {
  uguild_id = kNoGuild;
  reputation_point = 0;
  turn_donate_in_day = 0;
  regency = Regency::kCrew;
  collection_acceding.clear();
  guild.reset();
}
