/*
 * Keeps the guilds in the server's part "guilds": their records, the last number given out and the
 * memberships of captains. A player's membership lies in their own account, and Membership hides
 * that difference, so the rest works with a uid alone. No guild stores a list of its members:
 * Members and Applicants gather them from the memberships, so changing a membership is what moves
 * somebody. Changes write the membership first, then recount stats where needed, and only then
 * write news and push to players, since both of these read the new state. World fills the data
 * from the tables on first use, so access has to go through it.
 */
#include "practice/Guilds.h"

#include "engine/text/TextValue.h"
#include "model/guild/GuildCondition.h"
#include "model/tables/BaseConfig.h"
#include "practice/Calendar.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace Guilds {
namespace {

constexpr size_t kNewsKept = 40;

const JsonNode& Sheet(const PracticeServer& server) { return server.tables.OfServer("guilds"); }

// TurnsLeft objects are built as statics of other files, in no fixed order between files. A list
// inside a function exists from its first use, whichever comes first.
std::vector<std::pair<const char*, std::function<int(Account&)>>>& AllTurns() {
  static std::vector<std::pair<const char*, std::function<int(Account&)>>> turns;
  return turns;
}

// The strongest captain of a guild leads it, and the next ones are its officers.
void Seed(PracticeServer& server, JsonNode world) {
  // Ranks come from the order of the captains' table: the first one listed for a guild gets place
  // 1, and from kCrew on all are crew. So the table has to list stronger captains earlier. Guild
  // rows are cloned, which keeps later changes out of the tables.
  const JsonNode list = ListIn(world, "list");
  for (const JsonNode& guild : Sheet(server)["first"].Items()) JsonNode(list).Add(guild.Clone());
  // Found counts on from here: after 12 rows the next guild is 13, which is free only if the rows
  // use the numbers 1 to 12.
  world.Set("last_id", list.Size());
  std::map<int, int> counted;
  for (const JsonNode& captain : server.tables.OfServer("others")["captains"].Items()) {
    const int guild = captain["guild"].Int(), place = ++counted[guild];
    if (guild <= 0) continue;
    const int earned = captain["level"].Int() * Sheet(server)["reputation_a_level"].Int();
    ObjectIn(world, "captains")
        .Set(captain["uid"].Text(),
             {{"uguild_id", guild}, {"regency", std::min(place, Regency::kCrew)}, {"reputation_point", earned}});
  }
}

JsonNode World(PracticeServer& server) {
  JsonNode world = server.Part("guilds");
  // The list doubles as the mark that seeding is done.
  if (!world.Has("list")) Seed(server, world);
  return world;
}

// Those whose membership fits, players first.
std::vector<int> Whose(PracticeServer& server, const std::function<bool(const JsonNode& membership)>& fits) {
  std::vector<int> found;
  for (Account* player : server.Accounts()) {
    if (fits(player->Part("guild"))) found.push_back(UidOf(*player));
  }
  // Captains without an entry here have neither a guild nor an application, so nothing is missed
  // by leaving them out.
  const JsonNode captains = World(server)["captains"];
  for (const auto& [uid, membership] : captains.Members()) {
    if (fits(membership)) found.push_back(uid.Int());
  }
  return found;
}

bool Awaits(const JsonNode& membership, int guild) {
  return std::ranges::count(membership["collection_acceding"].Items(), JsonNode(guild)) > 0;
}

// A level without a row gives 0, which makes IsFull true for that guild.
int MostMembers(PracticeServer& server, int guild) {
  const ConfigLevelGuild* level = server.tables.Rules().ExpOfGuildLevel(Record(server, guild)["level"].Int());
  return level ? level->num_member : 0;
}

void Report(PracticeServer& server, int guild, std::string_view line, int uid, int64_t at = 0) {
  // The rank is read at the time of the call, so callers change the membership first. The
  // captain's title is the first in "ranks".
  const std::string rank = Sheet(server)["ranks"][RankOf(server, uid) - Regency::kCaptain].Text();
  const std::string name = CardOf(server, uid)["team_name"].Text();
  AddNews(server, guild, NewsGuild::kInternal,
          FillText(Sheet(server)["news"][line].Text(), {TextValue(name), TextValue(rank)}), at);
}

// What the guild has taught counts in every hero's stats.
void Recount(PracticeServer& server, int uid) {
  if (Account* player = server.Find(std::to_string(uid))) player->Recount();
}

void WithdrawAll(PracticeServer& server, int uid) {
  // Withdraw removes from the very list that is walked here, hence the clone.
  const JsonNode applied = Membership(server, uid)["collection_acceding"].Clone();
  for (const JsonNode& guild : applied.Items()) Withdraw(server, guild.Int(), uid);
}

}  // namespace

TurnsLeft::TurnsLeft(const char* key, std::function<int(Account&)> count) {
  AllTurns().emplace_back(key, std::move(count));
}

// --- Who is where ---

JsonNode All(PracticeServer& server) { return World(server)["list"]; }
JsonNode Record(PracticeServer& server, int guild) { return RowWith(All(server), "uguild_id", guild); }

// For an unknown guild the object belongs to nothing, and what is written to it is lost.
JsonNode Part(PracticeServer& server, int guild, std::string_view feature) {
  const JsonNode record = Record(server, guild);
  return record ? ObjectIn(ObjectIn(record, "parts"), feature) : JsonNode::NewObject();
}

JsonNode Membership(PracticeServer& server, int uid) {
  const std::string key = std::to_string(uid);
  if (Account* player = server.Find(key)) return player->Part("guild");
  const JsonNode captains = ObjectIn(World(server), "captains");
  // A captain of the tables gets an entry when first asked for, so that changes to the result are
  // kept.
  return captains.Has(key) || CaptainOf(server, uid) ? ObjectIn(captains, key) : JsonNode();
}

int IdOf(PracticeServer& server, int uid) {
  const int guild = Membership(server, uid)["uguild_id"].Int();
  return guild > 0 ? guild : kNone;
}
int IdOf(Account& player) { return IdOf(player.server, UidOf(player)); }
int RankOf(PracticeServer& server, int uid) { return Membership(server, uid)["regency"].Int(Regency::kCrew); }

std::vector<int> Members(PracticeServer& server, int guild) {
  // Without this, memberships that have no "uguild_id" would read as 0 and pass for members of
  // guild 0.
  if (guild <= 0) return {};
  std::vector<int> members = Whose(server, [guild](const JsonNode& one) { return one["uguild_id"].Int() == guild; });
  // Rank ascends and reputation descends: (3, -500) comes before (3, -200). On a tie the sort
  // keeps the order of Whose, players first. Other code relies on the first member being the
  // leader.
  std::ranges::stable_sort(members, {}, [&](int uid) {
    const JsonNode one = Membership(server, uid);
    return std::pair(one["regency"].Int(Regency::kCrew), -one["reputation_point"].Int());
  });
  return members;
}

std::vector<int> Applicants(PracticeServer& server, int guild) {
  return Whose(server, [guild](const JsonNode& one) { return Awaits(one, guild); });
}

bool HasApplied(PracticeServer& server, int guild, int uid) { return Awaits(Membership(server, uid), guild); }

bool Admits(PracticeServer& server, int guild, int level, int vip) {
  const JsonNode record = Record(server, guild);
  // The stricter level counts: if guilds open at 20 and this one asks for 5, level 12 is still
  // refused. Whether there is room is a matter for IsFull.
  const int firstLevel = server.tables.Rules().levelOpenGuild, vipNeeded = record["vip_user_require"].Int();
  return record["type_guild"].Int() == 1 && level >= std::max(firstLevel, record["level_user_require"].Int()) &&
         (vipNeeded <= GuildCondition::kAnyVip || vip >= vipNeeded);
}

bool MustWait(PracticeServer& server, int uid) {
  // With 24 hours to wait, somebody who left 23 hours ago must wait, and after exactly 24 no
  // longer. A time in the future, as after a clock was set back, holds nobody up, and neither does
  // a missing one.
  const int64_t since = UtcSeconds() - Membership(server, uid)["left_at"].Long();
  return since >= 0 && since < Sheet(server)["wait_hours"].Int() * kHour;
}

bool IsFull(PracticeServer& server, int guild) {
  // Compared with "at least", so a guild above its limit is full too.
  return std::cmp_greater_equal(Members(server, guild).size(), MostMembers(server, guild));
}

// --- As they are sent ---

JsonNode Summary(PracticeServer& server, int guild) {
  const JsonNode record = Record(server, guild);
  if (!record) return {};
  JsonNode row = {{"chat_room_id", guild},
                  {"max_member", MostMembers(server, guild)},
                  {"num_member", Members(server, guild).size()}};
  for (const char* key : {"uguild_id", "icon", "name", "level", "exp", "announcement", "type_guild",
                          "level_user_require", "vip_user_require"})
    row.Set(key, record[key]);
  return row;
}

JsonNode MemberRow(PracticeServer& server, int uid) {
  const JsonNode person = PersonOf(server, uid), membership = Membership(server, uid);
  const JsonNode hero = RowWith(person["collection_team"], "team_pos", person["captain_pos"].Int());
  // The time online is kept in milliseconds and sent in seconds. "id_captain" is the hero at the
  // captain's position in the team, or 0 if that place is empty.
  JsonNode row = {{"uid", uid},
                  {"uguild_id", IdOf(server, uid)},
                  {"name", person["team_name"]},
                  {"level", person["level"]},
                  {"vip", person["vip"]},
                  {"last_time_online", person["last_time_online"].Long() / 1000},
                  {"regency", RankOf(server, uid)},
                  {"id_captain", hero["char_id"].Int()}};
  for (const char* key : {"boss_point", "reputation_point", "reputation_using_point"})
    row.Set(key, membership[key].Int());
  return row;
}

JsonNode News(PracticeServer& server, int guild) { return ListIn(Part(server, guild, "news"), "lines"); }

JsonNode OwnRecord(Account& player) {
  PracticeServer& server = player.server;
  JsonNode own = MemberRow(server, UidOf(player));
  // ListIn makes the list if need be, so one who never applied sends an empty list.
  own.Set("collection_acceding", ListIn(player.Part("guild"), "collection_acceding"));
  const int id = IdOf(player);
  JsonNode guild = Summary(server, id);
  // Without a guild, the record ends here, with neither turns nor "guild".
  if (!guild) return own;
  for (const auto& [key, count] : AllTurns()) own.Set(key, count(player));
  const auto rowOf = [&](int uid) { return MemberRow(server, uid); };
  guild.Set("collection_useracceding", JsonNode::ListOf(Applicants(server, id), rowOf));
  guild.Set("collection_member", JsonNode::ListOf(Members(server, id), rowOf));
  return own.Set("guild", guild.Set("collection_newsguild", News(server, id)));
}

// --- Changes ---

int Found(PracticeServer& server, int uid, JsonNode record) {
  // Doesn't call Leave, so the founder must be without a guild. Level, experience and announcement
  // replace whatever the given record held.
  const int guild = Increase(World(server), "last_id");
  All(server).Add(record.Set("uguild_id", guild).Set("level", 1).Set("exp", 0).Set("announcement", ""));
  WithdrawAll(server, uid);
  Membership(server, uid).Set("uguild_id", guild).Set("regency", Regency::kCaptain);
  Recount(server, uid);
  Report(server, guild, "founded", uid);
  return guild;
}

void Join(PracticeServer& server, int guild, int uid, int rank, int64_t at) {
  // Leave returns at once for somebody without a guild. The applications go next, including the
  // one to this guild, so that a member waits nowhere.
  Leave(server, uid, at);
  WithdrawAll(server, uid);
  Membership(server, uid).Set("uguild_id", guild).Set("regency", rank);
  Recount(server, uid);
  Report(server, guild, "joined", uid, at);
  Tell(server, guild, GuildAction::Joined, {{"uid", uid}}, uid);
}

void Accept(PracticeServer& server, int guild, int uid, int rank) {
  Join(server, guild, uid, rank);
  // Join leaves the newcomer out of its push, so a player who was accepted hears of it here.
  // Captains have no account to tell.
  if (Account* player = server.Find(std::to_string(uid))) Tell(*player, GuildAction::Accepted, {{"uid", uid}});
}

void Leave(PracticeServer& server, int uid, int64_t at) {
  const int guild = IdOf(server, uid);
  if (guild == kNone) return;
  // The guild's number was read before this clears it. Points still to be spent,
  // "reputation_using_point", are kept.
  Membership(server, uid).Set("uguild_id", kNone).Set("regency", Regency::kCrew).Set("reputation_point", 0);
  Recount(server, uid);
  if (Members(server, guild).empty()) {
    // Done before the record goes, so that nobody keeps waiting for a guild that has ended.
    for (const int applicant : Applicants(server, guild)) Withdraw(server, guild, applicant);
    return DropRow(All(server), Record(server, guild));
  }
  Report(server, guild, "left", uid, at);
  Tell(server, guild, GuildAction::Left, {{"uid", uid}});
}

void SetRank(PracticeServer& server, int uid, int rank) {
  // The person must be in a guild, as front() needs a member. The leader is read before the rank
  // changes, because afterwards two would hold the captain's rank. The inner call passes kCrew, so
  // it goes no deeper.
  const int guild = IdOf(server, uid), leader = Members(server, guild).front();
  Membership(server, uid).Set("regency", rank);
  if (rank == Regency::kCaptain && leader != uid) SetRank(server, leader, Regency::kCrew);
  Report(server, guild, "rank", uid);
  Tell(server, guild, GuildAction::RankChanged, {{"uid", uid}});
}

void Apply(PracticeServer& server, int guild, int uid) {
  // Adds without looking for an earlier application, while Withdraw takes out a single entry. The
  // caller has to rule out a second one.
  ListIn(Membership(server, uid), "collection_acceding").Add(guild);
  Tell(server, guild, GuildAction::Applied, {{"uid", uid}});
}

bool Withdraw(PracticeServer& server, int guild, int uid) {
  JsonNode applied = Membership(server, uid)["collection_acceding"];
  // Kept in a variable so that the position found and begin() belong to the same range.
  const auto all = applied.Items();
  const auto found = std::ranges::find(all, JsonNode(guild));
  if (found == all.end()) return false;
  applied.Remove(static_cast<size_t>(found - all.begin()));
  Tell(server, guild, GuildAction::Withdrew, {{"uid", uid}});
  return true;
}

void AddReputation(PracticeServer& server, int uid, int points) {
  for (const char* key : {"reputation_point", "reputation_using_point"}) Increase(Membership(server, uid), key, points);
}

bool GainExp(PracticeServer& server, int guild, int exp, int except) {
  JsonNode record = Record(server, guild);
  if (!record) return false;
  const int before = record["level"].Int();
  Increase(record, "exp", exp);
  // "exp" counts from the start of the current level, and each row tells the price of reaching it.
  // At level 1 with 80, a gain of 300 makes 380; prices of 100 and 250 lead to level 3 with 30
  // left. After the last row the loop ends and experience just gathers.
  while (const ConfigLevelGuild* next = server.tables.Rules().ExpOfGuildLevel(record["level"].Int() + 1)) {
    if (record["exp"].Int() < next->exp) break;
    Increase(record, "exp", -next->exp);
    const int level = Increase(record, "level");
    AddNews(server, guild, NewsGuild::kInternal, FillText(Sheet(server)["news"]["level"].Text(), {TextValue(level)}));
  }
  const bool hasRisen = record["level"].Int() > before;
  // One push is enough for several levels, since players read the whole guild again.
  if (hasRisen) Tell(server, guild, GuildAction::Reload, {}, except);
  return hasRisen;
}

void AddNews(PracticeServer& server, int guild, int type, std::string_view message, int64_t utcSeconds) {
  const JsonNode line = {{"uguild_id", guild},
                         {"type_news", type},
                         {"message", message},
                         {"time_create", utcSeconds != 0 ? utcSeconds : server.Date()}};
  JsonNode lines = WithFirst(line, News(server, guild));
  // A single line is added at a time, so removing the one at index 40, the oldest, restores the
  // limit.
  if (lines.Size() > kNewsKept) lines.Remove(kNewsKept);
  Part(server, guild, "news").Set("lines", lines);
}

void Tell(Account& player, GuildAction action, JsonNode more) {
  player.Push("onguild", more.Set("action", static_cast<int>(action)));
}

void Tell(PracticeServer& server, int guild, GuildAction action, const JsonNode& more, int except) {
  // Only accounts are walked, so captains of the tables get no push.
  for (Account* player : server.Accounts()) {
    if (IdOf(*player) == guild && UidOf(*player) != except) Tell(*player, action, more);
  }
}

}  // namespace Guilds
