#pragma once
// All guilds: those of the tables (content/sheets/guilds.mjs) and those that players found. Players and captains
// are members alike, and are named by their numbers.

#include <functional>
#include <string_view>
#include <vector>

#include "model/guild/GuildUtil.h"  // GuildAction, Regency and NewsGuild

class Account;
class PracticeServer;

namespace Guilds {

inline constexpr int kNone = UserGuild::kNoGuild;

// Handles are shared, so changes to what these return stay.

// "uguild_id", "name", "icon", "level", "exp" (gathered on this level), "announcement", "type_guild",
// "level_user_require", "vip_user_require". None for an unknown guild.
JsonNode Record(PracticeServer& server, int guild);
JsonNode All(PracticeServer& server);  // the list of them
// What a feature keeps for one guild: an object, empty at first, that ends with the guild.
JsonNode Part(PracticeServer& server, int guild, std::string_view feature);
// "uguild_id", "regency", "reputation_point", "reputation_using_point", "boss_point", "collection_acceding". A player's
// is `Part("guild")` of the account. None for an unknown number.
JsonNode Membership(PracticeServer& server, int uid);

int IdOf(PracticeServer& server, int uid);  // of the guild that somebody is in, or kNone
int IdOf(Account& player);
int RankOf(PracticeServer& server, int uid);
std::vector<int> Members(PracticeServer& server, int guild);  // by rank, then by reputation
std::vector<int> Applicants(PracticeServer& server, int guild);
bool HasApplied(PracticeServer& server, int guild, int uid);
bool IsFull(PracticeServer& server, int guild);
bool Admits(PracticeServer& server, int guild, int level, int vip);  // it is open, and its conditions are met
bool MustWait(PracticeServer& server, int uid);                      // whether they left a guild too recently

// These return records in the form in which the client gets them.
JsonNode Summary(PracticeServer& server, int guild);  // a row of the list of guilds; none for an unknown one
JsonNode MemberRow(PracticeServer& server, int uid);
JsonNode News(PracticeServer& server, int guild);  // the newest first
JsonNode OwnRecord(Account& player);               // "userguild"

// These check no rule. They write the news, with the time `at` in UTC seconds (0: now), and tell the members.
int Found(PracticeServer& server, int uid, JsonNode record);  // returns the new guild's number
void Join(PracticeServer& server, int guild, int uid, int rank = Regency::kCrew, int64_t at = 0);
void Accept(PracticeServer& server, int guild, int uid,
            int rank = Regency::kCrew);                       // Takes in an applicant, and tells them.
void Leave(PracticeServer& server, int uid, int64_t at = 0);  // a guild ends with its last member
void SetRank(PracticeServer& server, int uid, int rank);      // of a member; a former captain joins the crew
void Apply(PracticeServer& server, int guild, int uid);
bool Withdraw(PracticeServer& server, int guild, int uid);  // false when there was no such application

void AddReputation(PracticeServer& server, int uid, int points);  // Adds to the total and to what can be spent.
// True when the guild has reached a new level; its players, but for `except`, are told to read it anew then.
bool GainExp(PracticeServer& server, int guild, int exp, int except = 0);
void AddNews(PracticeServer& server, int guild, int type, std::string_view message, int64_t utcSeconds = 0);  // 0: now
// The push "onguild", with what else it carries: to one player, or to those of a guild.
void Tell(Account& player, GuildAction action, JsonNode more = {});
void Tell(PracticeServer& server, int guild, GuildAction action, const JsonNode& more = {}, int except = 0);

// What a member has left today, for the badges. The feature that counts it says so beside its routes:
//   const Guilds::TurnsLeft donations("turn_donate_in_day", [](Account& a) { return ...; });
class TurnsLeft {
 public:
  TurnsLeft(const char* key, std::function<int(Account&)> count);
};

}  // namespace Guilds
