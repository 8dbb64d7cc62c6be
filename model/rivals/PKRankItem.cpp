/*
 * Brings teams from an arena's list, a team's page and the player's own data into one shape, so
 * that the lookups serve them all. ParseTeam reads what the two replies share, and its callers
 * then add or replace fields. FindCaptain must run once the heroes are in `member`, and `firstPos`
 * must match the way their places were counted, or AtPlace would show them one place off.
 */
#include "model/rivals/PKRankItem.h"

#include "core/DisplayTables.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"
#include "model/player/ThanThuManager.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "model/tables/Lookup.h"

namespace {

void TakeLook(PKHeroItem& member, const BaseCharacter& hero) {
  member.class_type = hero.classTypeIcon();
  member.color = hero.color;
  member.nature = hero.nature;
}

}  // namespace

void PKHeroItem::ParseData(const JsonNode& data) {
  // A row without a `char_id` is the beast, and its id is under another key.
  isGodPet = data["char_id"].Int() == 0;
  char_id = data[isGodPet ? "godpet_id" : "char_id"].Int();
  star = data["star"].Count();
  level = data["level"].Count();
  // The place is either in the row itself or in the first entry of its `in_list`.
  team_pos = (data.Has("team_pos") ? data : data["in_list"][0])["team_pos"].Count();
  force = data["force"].Int();
  attack_speed = data["attack_speed"].Int();
  // The beast's colour and class come with the reply, while a hero's are looked up in the game's
  // table. A hero unknown there keeps the defaults.
  if (isGodPet) {
    color = data["color"].Int();
    class_type = ClassTypeIcon(data["class_type"].Int());
  } else if (const BaseCharacter* hero = CharacterUtil::GetCharInfoWithID(char_id)) {
    TakeLook(*this, *hero);
  }
}

void PKRankItem::ParseData(const JsonNode& data) {
  ParseTeam(data, data["colletion_character"]);
  // Replaces the `rank_pk` that ParseTeam has just read, so it must come after it: with 40 there
  // and 3 here the rank is 3. Without `arena_rank` the 40 stays.
  rank = data["arena_rank"].Int(rank);
  server = data["server"].Int(server);
}

void PKRankItem::ParseFriendTeam(const JsonNode& data) {
  ParseTeam(data, data["collection_team"]);
  if (!data.Has("uguild_id")) return;
  uguild_id = data["uguild_id"].Int();
  nameGuild = data["name"].Text();
  iconGuild = data["icon"].Int();
}

void PKRankItem::ParseTeam(const JsonNode& data, const JsonNode& members) {
  uid = data["uid"].Int();
  teamname = data["team_name"].Text();
  teamforce = data["team_force"].Int();
  level = data["level"].Count();
  rank = data["rank_pk"].Int();
  captain_pos = data["captain_pos"].Count();
  vip = data["vip"].Count();
  armorial = data["armorial"].Int(-1);
  // Set anew each time, as ConvertFromBaseUser may have left 0 in the same record.
  firstPos = 1;
  member = ParseList<PKHeroItem>(members);
  FindCaptain();
}

void PKRankItem::ConvertFromBaseUser() {
  const BaseUser& user = BaseUser::Instance();
  uid = JsonNode(user.uid).Int();
  teamname = user.name;
  teamforce = user.teamForce;
  level = user.level;
  vip = user.vip;
  captain_pos = user.captain_pos;
  armorial = user.armorial;
  firstPos = 0;
  member.clear();
  for (const auto& hero : user.myteam.GetItemNotNull()) {
    member.push_back({.char_id = hero->charID,
                      .star = hero->star,
                      .level = hero->level,
                      .team_pos = hero->teamPos,
                      .force = hero->force});
    TakeLook(member.back(), *hero);
  }
  FindCaptain();
  if (const GodPet* beast = ThanThuManager::Instance().GetUsedGodPet()) {
    member.push_back({.char_id = beast->godpet_id,
                      .class_type = std::string(ClassTypeIcon(beast->class_type)),
                      .color = beast->color,
                      .star = beast->star,
                      .level = beast->level,
                      .force = beast->force,
                      .isGodPet = true});
  }
}

void PKRankItem::FindCaptain() {
  // `heroId` is a copy made now, so it has to be found again whenever the members or `captain_pos`
  // change.
  const PKHeroItem* captain = MemberAt(captain_pos);
  heroId = captain ? captain->char_id : -1;
}

const PKHeroItem* PKRankItem::MemberAt(int teamPos) const {
  // A beast has no place of its own, and would stand at 0, which is also what a record without a captain names.
  const auto found =
      std::ranges::find_if(member, [&](const PKHeroItem& one) { return !one.isGodPet && one.team_pos == teamPos; });
  // Points into `member`, so it holds only until that list changes.
  return found == member.end() ? nullptr : &*found;
}

const PKHeroItem* PKRankItem::AtPlace(int place) const {
  constexpr int kBeastPlace = 5;
  const auto found = std::ranges::find_if(member, [&](const PKHeroItem& one) {
    // Place 2 is `team_pos` 3 in a server's record and 2 in the player's own. The beast is tested
    // apart, or its 0 would put it on an empty first place of the player's own team.
    return one.isGodPet ? place == kBeastPlace : one.team_pos == place + firstPos;
  });
  return found == member.end() ? nullptr : &*found;
}

const PKHeroItem* PKRankItem::captainHero() const {
  if (const PKHeroItem* captain = MemberAt(captain_pos)) return captain;
  // Only this answer falls back to the first hero; `heroId` stays -1 in that case.
  return FindBy(member, &PKHeroItem::isGodPet, false);
}

bool PKRankItem::IsOwn() const {
  return isLienServer ? DauTruongLienServerManager::Instance().IsOwn(rank) : uid == BaseUser::OwnUid();
}
