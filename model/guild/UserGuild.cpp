#include "model/guild/UserGuild.h"

#include "engine/text/TextTable.h"
#include "model/guild/GuildBaseItem.h"
#include "model/heroes/BaseCharacter.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"

std::string Regency::Name(int regency) {
  constexpr const char* names[] = {"ui_thuyen_truong", "ui_thuyen_pho", "ui_doi_truong", "ui_thuyen_vien"};
  return regency >= kCaptain && regency <= kCrew ? Text(names[regency - kCaptain]) : std::string();
}

void UserGuild::ParseData(const JsonNode& data) {
  uid = data["uid"].Int();
  uguild_id = data["uguild_id"].Int(kNoGuild);
  turn_donate_in_day = data["turn_donate_in_day"].Int();
  turn_fight_boss_normal_in_day = data["turn_fight_boss_normal_in_day"].Int();
  turn_fight_boss_vip_in_day = data["turn_fight_boss_vip_in_day"].Int();
  turn_rice_donation_in_day = data["turn_rice_donation_in_day"].Int();
  turn_enery_exchange_in_day = data["turn_enery_exchange_in_day"].Int();
  name = data["name"].Text();
  level = data["level"].Int(1);
  boss_point = data["boss_point"].Int();
  vip_level = data["vip"].Int(1);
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
    guild = std::make_shared<GuildBaseItem>();
    guild->ParseData(data["guild"]);
  }
}

void UserGuild::ParseDetail(const JsonNode& member) {
  ParseDataTeam(member);
  vip_level = member["vip"].Int();
  name = member["team_name"].Text();
  level = member["level"].Int();
  teamForce = member["team_force"].Int();
  regency = member["regency"].Int(regency);
  TakeCaptain(member["captain_pos"].Int() - 1);  // the server counts places from 1
}

void UserGuild::ParseDataTeam(const JsonNode& data) {
  CollectionModel sent;
  sent.ParseDataObject<BaseCharacter>(data["collection_team"]);
  userTeam.Clear();
  userTeam.FillAllSlotNullItem();
  for (const auto& hero : sent.GetItemNotNull()) {
    if (hero->teamPos >= 0 && hero->teamPos < kTeamSlots) userTeam.ReplaceObjectAtIndex(hero->teamPos, hero);
  }
}

void UserGuild::GetResourceFrombaseUser(const BaseUser& user) {
  name = user.name;
  level = user.level;
  vip_level = user.vip;
  teamForce = user.teamForce;
  userTeam.items = user.myteam.items;
  TakeCaptain(user.captain_pos);
}

void UserGuild::TakeCaptain(int place) {
  if (place < 0 || place >= userTeam.Count()) return;
  if (const auto hero = std::dynamic_pointer_cast<BaseCharacter>(userTeam.GetItemAtIndex(place)))
    id_captain = hero->charID;
}

bool UserGuild::UserExistAcceding(int uGuildId) const { return std::ranges::count(collection_acceding, uGuildId) > 0; }

const BaseCharacter* UserGuild::captain() const { return DataManager::Instance().GetCharacterById(id_captain); }

void UserGuild::ThangCapLevel(bool toBangChu) {
  regency = toBangChu ? Regency::kCaptain : std::max(regency - 1, Regency::kCaptain);
}

void UserGuild::HaCaplevel(bool fromBangChu) {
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
