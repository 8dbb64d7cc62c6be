/*
 * Fills a guild from the server's replies and keeps its lists and its member count in step as
 * people come and go. Applicants and invited players share one list and differ by isInvited.
 * AddMember moves a person from that list to the members. The changes look a uid up first, so a
 * repeated one neither makes a second entry nor counts twice.
 */
#include "model/guild/GuildBaseItem.h"

#include "model/tables/BaseConfig.h"
#include "model/tables/Lookup.h"

namespace {

bool Erase(std::vector<UserGuild>& list, int uid) {
  return std::erase_if(list, [uid](const UserGuild& one) { return one.uid == uid; }) > 0;
}

}  // namespace

void GuildBaseItem::ParseData(const JsonNode& data) {
  // Without data the guild stays as it was. Otherwise the lists are replaced even when the reply
  // lacks them, and the caller has to put the old ones back.
  if (!data) return;
  uguildId = data["uguild_id"].Int();
  chat_room_id = data["chat_room_id"].Int();
  icon = data["icon"].Int();
  guildName = data["name"].Text();
  level = data["level"].Count();
  exp = data["exp"].Int();
  max_member = data["max_member"].Count();
  num_member = data["num_member"].Count();
  announcement = data["announcement"].Text();
  type_guild = data["type_guild"].Int();
  level_user_require = data["level_user_require"].Count();
  vip_user_require = data["vip_user_require"].Count();
  collection_useracceding = ParseList<UserGuild>(data["collection_useracceding"]);
  collection_member = ParseList<UserGuild>(data["collection_member"]);
  collection_newsguild = ParseList<NewsGuild>(data["collection_newsguild"]);
}

void GuildBaseItem::ParseEnergyExchange(const JsonNode& data) {
  exchanger = data["exchanged"].Int();
  collectionEnergyExchanger = ParseList<DonateCondition>(data["lists"]);
}

void GuildBaseItem::ParseDonateCondition(const JsonNode& data) {
  collectionDonateCondition = ParseList<DonateCondition>(data["lists"]);
}

void GuildBaseItem::ParseGiftCollection(const JsonNode& data) {
  collectionGiftCollection =
      ParseList<DonateGiftCollection>(data["colletion_id_gift_receive"]);  // the server's spelling
}

void GuildBaseItem::Grow(int newLevel, int newExp) {
  exp = newExp;
  // `level` already holds the new value after the exchange, so the row looked up below is that of
  // the new level. On the same level only exp changes.
  if (std::exchange(level, newLevel) == newLevel) return;
  // A level without a row keeps the old limit.
  if (const ConfigLevelGuild* row = BaseConfig::Instance().ExpOfGuildLevel(level)) max_member = row->num_member;
}

UserGuild* GuildBaseItem::getMemberWithID(int uid) { return FindBy(collection_member, &UserGuild::uid, uid); }
UserGuild* GuildBaseItem::getApplicantWithID(int uid) { return FindBy(collection_useracceding, &UserGuild::uid, uid); }
DonateGiftCollection* GuildBaseItem::getGiftWithId(int giftId) {
  return FindBy(collectionGiftCollection, &DonateGiftCollection::gift_id, giftId);
}

void GuildBaseItem::AddMember(UserGuild member) {
  // Done before the check for a known member, so a leftover application disappears in that case
  // too.
  RemoveUserFromInvited(member.uid);
  if (getMemberWithID(member.uid)) return;
  // The data may come from a time before the player joined, so the guild id and the invitation are
  // set right here.
  member.uguild_id = uguildId;
  member.isInvited = false;
  collection_member.push_back(std::move(member));
  ++num_member;
}

bool GuildBaseItem::RemoveMember(int uid) {
  const bool wasMember = Erase(collection_member, uid);
  // The count goes down only for someone who was listed, so a second report of the same departure
  // changes nothing.
  if (wasMember) --num_member;
  return wasMember;
}

void GuildBaseItem::AddApplicant(UserGuild applicant) {
  if (getMemberWithID(applicant.uid)) return;
  // A repeated application replaces the old entry in its place in the list.
  if (UserGuild* known = getApplicantWithID(applicant.uid)) *known = std::move(applicant);
  else collection_useracceding.push_back(std::move(applicant));
}

bool GuildBaseItem::RemoveUserFromInvited(int uid) { return Erase(collection_useracceding, uid); }

bool GuildBaseItem::UserExistInInvited(int uid) const {
  return std::ranges::count(collection_useracceding, uid, &UserGuild::uid) > 0;
}

std::vector<UserGuild> GuildBaseItem::Applicants() const {
  std::vector<UserGuild> applicants = collection_useracceding;
  std::erase_if(applicants, [](const UserGuild& one) { return one.isInvited; });
  return applicants;
}
