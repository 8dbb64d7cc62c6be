/*
 * Compares what the server has recorded for a player with what the game believes, and fills an
 * account with a bit of everything. For the comparison both sides are flattened into maps from a
 * phrase to a number, and each phrase whose numbers differ is reported. A phrase that one side
 * lacks counts as 0 there, so both sides have to build their phrases letter for letter alike. The
 * filling is separate: it gives things directly, then runs console commands and at last sends the
 * requests that dress the team.
 */
#include "tests/Possessions.h"

#include "model/guild/UserGuild.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/AccessoryItem.h"
#include "model/items/EquipmentHelper.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "practice/Console.h"
#include "practice/Duels.h"
#include "practice/PracticeServer.h"

namespace {

// What a player owns, as a phrase with its number. The server's record and the game's model are put into the same
// phrases, so that they can be compared.
using Possessions = std::map<std::string, int>;

constexpr const char* kOfMember[] = {"regency", "reputation_point", "reputation_using_point", "boss_point"};

// InModel pairs these keys with its values by position, and the same goes for kOfMember. A key
// that is moved or added here needs the same change there. The names don't always help:
// mission_count is compared with scanFree.
constexpr const char* kRights[] = {"mission_count", "elite_mission_count", "activity_mission_count", "arena_count",
                                   "buy_arena_count"};

Possessions OnServer(const JsonNode& user, const JsonNode& membership) {
  Possessions all;
  // Both sides leave out the guild's phrases for a player without one, so old numbers of a
  // membership that has ended make no difference.
  if (const int guild = membership["uguild_id"].Int(); guild > 0) {
    all["guild"] = guild;
    for (const char* key : kOfMember) all[key] = membership[key].Int();
  }
  for (const char* key : {"coin", "num_heart", "silver", "rice", "martial_point", "elite_point", "level", "captain_pos",
                          "max_bag_object", "max_bag_characters", "support_slot_open"})
    all[key] = user[key].Int();
  for (const char* right : kRights) all[right] = user["vip"][right].Int();
  for (const JsonNode& one : user["user_bag"].Items()) {
    for (const char* uid : {"uitems_id", "uamulets_id", "ugems_id", "uequip_id"}) {
      // A record without a quantity stands for one thing.
      if (one.Has(uid)) all[fmt::format("#{} in the bag", one[uid].Int())] = one["quantity"].Int(1);
    }
  }
  // The level is part of the phrase. If the server has level 3 and the game level 2, two
  // differences come out: the phrase with 3 is missing in the game, and the phrase with 2 on the
  // server.
  for (const JsonNode& one : user["user_bag_used"].Items()) {
    if (one.Has("uequip_id"))
      all[fmt::format("wearer of #{}, level {},", one["uequip_id"].Int(), one["level"].Int())] = one["ugroup_id"].Int();
  }
  // The list's name is part of the phrase too, so a hero who stands in the team on one side and on
  // the bench on the other is noticed even if his numbers agree.
  for (const char* list : {"collection_team", "collection_support", "collection_character"}) {
    for (const JsonNode& hero : user[list].Items()) {
      for (const char* key : {"level", "star", "level_skill", "level_upgrade"})
        all[fmt::format("{} of #{} in {}", key, hero["uchar_id"].Int(), list)] = hero[key].Int();
    }
  }
  for (const JsonNode& one : user["collection_character_pieces"].Items())
    all[fmt::format("pieces of hero {}", one["char_id"].Int())] = one["num_pieces"].Int();
  // A treasure that nobody wears may have a negative wearer, so both sides turn that into 0 before
  // it enters the phrase.
  for (const JsonNode& one : user["collection_accessories"].Items())
    all[fmt::format("treasure #{} on #{}, level {}", one["uacces_id"].Int(), std::max(one["uchar_id"].Int(), 0),
                    one["level"].Int())] = 1;
  return all;
}

// Places count from 0 in the model and from 1 in the record, hence the + 1 for the captain and for
// the wearers below.
Possessions InModel(const BaseUser& user) {
  Possessions all = {{"coin", user.coin},
                     {"num_heart", user.num_heart},
                     {"silver", user.silver},
                     {"rice", user.rice},
                     {"martial_point", user.martial_point},
                     {"elite_point", user.elite_point},
                     {"level", user.level},
                     {"captain_pos", user.captain_pos + 1},
                     {"max_bag_object", user.max_bag_objects},
                     {"max_bag_characters", user.max_bag_characters},
                     {"support_slot_open", user.support_slot_open}};
  for (size_t i = 0; const int value : {user.scanFree, user.elite_mission_count, user.activity_mission_count,
                                        user.arena_count, user.buy_arena_count})
    all[kRights[i++]] = value;
  if (const UserGuild& own = *user.userGuild; own.IsInGuild()) {
    all["guild"] = own.uguild_id;
    for (size_t i = 0;
         const int value : {own.regency, own.reputation_point, own.reputation_using_point, own.boss_point})
      all[kOfMember[i++]] = value;
  }
  // Adding instead of setting brings doubles to light: a stack of 5 that the model holds twice
  // becomes 10 and no longer matches. Heroes, pieces and treasures are summed up for the same
  // reason.
  for (const ItemPtr& one : user.bag.items) all[fmt::format("#{} in the bag", one->UItemID())] += one->quantity;
  for (int place = 0; place < EquipmentHelper::nSlotHero; ++place) {
    for (const auto& worn : *EquipmentHelper::Instance().GetItemsInTeamSlot(place)) {
      if (worn) all[fmt::format("wearer of #{}, level {},", worn->UItemID(), worn->level)] = place + 1;
    }
  }
  for (const auto& [list, heroes] : {std::pair("collection_team", &user.myteam),
                                     {"collection_support", &user.supportteam},
                                     {"collection_character", &user.characterUnUse}}) {
    for (const auto& hero : heroes->GetItemNotNull()) {
      for (const auto& [key, value] : {std::pair("level", hero->level),
                                       {"star", hero->star},
                                       {"level_skill", hero->levelSkill},
                                       {"level_upgrade", hero->levelUpgrade}})
        all[fmt::format("{} of #{} in {}", key, hero->uCharID, list)] += value;
    }
  }
  for (const ItemPtr& one : user.character_pieces.items)
    all[fmt::format("pieces of hero {}", one->ItemIDInt())] += one->quantity;
  for (const auto& one : user.accessories.ConvertType<AccessoryItem>())
    ++all[fmt::format("treasure #{} on #{}, level {}", one->UItemID(), std::max(one->ucharID, 0), one->level)];
  return all;
}

}  // namespace

// The game's side is the one BaseUser, so `account` has to be the player who is logged in. Beasts
// have no phrases here and need a check of their own.
std::map<std::string, std::string> DifferencesFrom(const Account& account) {
  Possessions real = OnServer(account.user, account.state["guild"]), believed = InModel(BaseUser::Instance());
  for (const MissionObject& mission : MissionService::Instance().Mission.listMission) {
    const std::string key = std::to_string(static_cast<int>(mission.type)), what = "progress of mission " + key;
    // The server may count beyond the goal, so its number is capped: with a goal of 5 and a count
    // of 7, the game is expected to show 5.
    real[what] = std::min(mission.numbTurn, account.state["today"]["missions"][key].Int());
    believed[what] = mission.turnArchive;
  }
  // After this `real` has the phrases of both sides, with 0 for those that just the game knows, so
  // one loop over it is enough. In that loop believed[what] adds the 0 for the opposite case.
  for (const auto& [what, number] : believed) real.try_emplace(what);
  std::map<std::string, std::string> differences;
  for (const auto& [what, number] : real) {
    if (believed[what] != number)
      differences[what] = fmt::format("{} is {} on the server, but {} in the game", what, number, believed[what]);
  }
  return differences;
}

void Enrich(PracticeServer& server, Account& player) {
  using enum GiftItemType;
  for (const GiftItemType coin : {Silver, Food, Gold, Martial, Elite}) player.Give(coin, 10'000'000, 0);
  const std::pair<GiftItemType, const char*> things[] = {
      {Equip, "equip_id"},   {Item, "items_id"},      {Gem, "gems_id"},      {Amulet, "amulets_id"},
      {Hero, "char_id"},     {Accessory, "acces_id"}, {GodPet, "godpet_id"}, {AccessoryPiece, "acces_id"},
      {HeroPiece, "char_id"}};
  for (const auto& [type, id] : things) {
    constexpr int kKinds = 30, kOfEach = 5;
    const auto& rows = player.tables.Rows(type).Items();
    // The first 30 kinds are taken, or all if a table has fewer, since first() must not be asked
    // for more rows than there are.
    for (const JsonNode& row : rows.first(std::min<size_t>(rows.size(), kKinds)))
      player.Give(type, kOfEach, (row.IsList() ? row[0] : row)[id].Int());  // equipment is in chains
  }
  constexpr std::pair<const char*, const char*> kCommands[] = {
      {"level", "60"},    {"hero", "1 60 5"},      {"hero", "2 60 4"}, {"hero", "3 55 3"}, {"hero", "4 50 3"},
      {"hero", "5 50 2"}, {"win", "0 120"},        {"win", "22 20"},   {"win", "23 10"},   {"buy", "100000"},
      {"guild", "1 2"},   {"points", "5000 5000"}, {"mail", "Thư"}};
  // The player's id goes between the command and its words, where other callers write "all", as in
  // "win all 0 3".
  for (const auto& [command, words] : kCommands)
    RunCommand(server, fmt::format("{} {} {}", command, player.Uid(), words));
  ReadySeason(player);
  for (const JsonNode& hero : player.user["collection_team"].Items()) {
    // The copy is made anew for each hero, so what the one before has put on is no longer among
    // the spares.
    const JsonNode bag = JsonNode::Parse(player.user["user_bag"].Write());  // a copy: dressing changes the bag
    for (const JsonNode& spare : bag.Items()) {
      const JsonNode request = {{"uequip_id", spare["uequip_id"]}, {"uchar_id", hero["uchar_id"]}};
      // Dressing goes through the server's own handler, so its rules apply. The answers are not
      // looked at: a piece that is refused simply stays in the bag.
      if (spare.Has("equip_id")) server.Handle(player, "area.pageEquipmentHandler.addEquipmentToChar", request);
    }
  }
}
