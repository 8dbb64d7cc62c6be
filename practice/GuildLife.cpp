/*
 * Makes the captains of the tables act on guilds at two speeds. The three public functions only
 * queue errands with a due time, and RunErrands later carries out those that are due through
 * Guilds. Wander and Grow instead work when a turn ends, with dice for leaving and joining and a
 * fixed gain for growth. As the changes in Guilds check no rule, conditions are tested here at the
 * moment of acting, not of planning.
 */
#include "practice/GuildLife.h"

#include "model/tables/BaseConfig.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Guilds.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace GuildLife {
namespace {

// These numbers are stored with waiting errands, so a new kind belongs at the end.
enum class Errand { Answer, FollowInvitation, Apply };

const JsonNode& Habits(const PracticeServer& server) { return server.tables.OfServer("guilds")["habits"]; }
bool IsPlayer(PracticeServer& server, int uid) { return server.Find(std::to_string(uid)) != nullptr; }

// Members sorts by rank, so the first one leads.
bool IsLedByPlayer(PracticeServer& server, int guild) {
  const std::vector<int> members = Guilds::Members(server, guild);
  return !members.empty() && IsPlayer(server, members.front());
}

// The guild may have ended or filled up since the errand was planned, or the person may have
// joined another.
bool CanJoin(PracticeServer& server, int guild, int uid) {
  return Guilds::Record(server, guild) && !Guilds::IsFull(server, guild) && Guilds::IdOf(server, uid) == Guilds::kNone;
}

// The captains whom the guild would take at that time, and who wait for no other.
std::vector<int> Seekers(PracticeServer& server, int guild, int64_t at) {
  std::vector<int> seekers;
  if (Guilds::IsFull(server, guild)) return seekers;
  for (const auto [uid, level] : CaptainLevels(server, at)) {
    const JsonNode membership = Guilds::Membership(server, uid);
    if (membership["uguild_id"].Int() > 0 || membership["collection_acceding"].Size() > 0) continue;
    if (Guilds::Admits(server, guild, level, CaptainOf(server, uid)["vip"].Int())) seekers.push_back(uid);
  }
  return seekers;
}

// `some` must not be empty, because the remainder is taken by its size.
int OneOf(const std::vector<int>& some, Random& dice) { return some[dice.Next() % some.size()]; }

// --- Within seconds. Errands are kept with the world, so none is lost when the game closes. ---

JsonNode Errands(PracticeServer& server) { return ListIn(server.Part("guild_life"), "errands"); }

// The due time is absolute: planned at second 1000 with 30 seconds to go, an errand runs at the
// first check from 1030 on, even if the game was closed in between.
void Plan(PracticeServer& server, Errand errand, int guild, int uid, int seconds) {
  Errands(server).Add(
      {{"kind", static_cast<int>(errand)}, {"guild", guild}, {"uid", uid}, {"due", UtcSeconds() + seconds}});
}

// Does nothing when the application was withdrawn meanwhile, or when a player leads the guild and
// has to decide.
void Answer(PracticeServer& server, int guild, int uid) {
  if (Guilds::HasApplied(server, guild, uid) && CanJoin(server, guild, uid) && !IsLedByPlayer(server, guild))
    Guilds::Accept(server, guild, uid);
}

void Run(PracticeServer& server, const JsonNode& errand) {
  const int guild = errand["guild"].Int(), uid = errand["uid"].Int();
  switch (static_cast<Errand>(errand["kind"].Int())) {
    case Errand::Answer:
      return Answer(server, guild, uid);
    case Errand::FollowInvitation:
      if (CanJoin(server, guild, uid)) Guilds::Join(server, guild, uid);
      return;
    case Errand::Apply:
      // Welcome plans these with uid 0, so the captain is picked only now. The case has to stay
      // last or get braces, since a jump past these initialised variables to a later label doesn't
      // compile.
      Random dice = DiceFor(server, "guild_applicant", guild, errand["due"].Long());
      const std::vector<int> seekers = Seekers(server, guild, UtcSeconds());
      if (!seekers.empty()) Guilds::Apply(server, guild, OneOf(seekers, dice));
  }
}

void RunErrands(PracticeServer& server) {
  JsonNode errands = Errands(server);
  for (size_t i = 0; i < errands.Size();) {
    const JsonNode errand = errands[i];
    if (errand["due"].Long() > UtcSeconds()) {
      ++i;
      continue;
    }
    // Taken out before it runs, so it is carried out once. The index stays, because the next
    // errand has moved into this place.
    errands.Remove(i);
    Run(server, errand);
  }
}

// A player who began with the guide gets one letter, as soon as guilds are open to them.
void InviteNewcomers(PracticeServer& server) {
  for (Account* player : server.Accounts()) {
    if (player->Level() < server.tables.Rules().levelOpenGuild || !player->Part("friends")["newcomer"]) continue;
    if (player->Part("guild")["greeted"]) continue;
    // Marked before the guild is looked at, so a player who already has one is passed over for
    // good.
    player->Part("guild").Set("greeted", true);
    const std::vector<int> hosts = Guilds::Members(server, Habits(server)["greeting_guild"].Int());
    if (Guilds::IdOf(*player) == Guilds::kNone && !hosts.empty() && !IsPlayer(server, hosts.front()))
      SendLetter(*player, server.tables.OfServer("guilds")["invitation"], hosts.front());
  }
}

// --- Over the hours ---

// Officers stay, and so does the last of a small crew.
void LetOneLeave(PracticeServer& server, int guild, Random& dice, int64_t at) {
  std::vector<int> members = Guilds::Members(server, guild);
  if (std::cmp_less_equal(members.size(), Habits(server)["smallest_crew"].Int())) return;
  // A lower number is a higher rank. Players count for the size above, but aren't sent away here.
  std::erase_if(members,
                [&](int uid) { return IsPlayer(server, uid) || Guilds::RankOf(server, uid) < Regency::kCrew; });
  if (!members.empty()) Guilds::Leave(server, OneOf(members, dice), at);
}

// A captain who has waited in vain gives up now and then, so that others can ask.
void LetOneApply(PracticeServer& server, int guild, Random& dice, int64_t at) {
  std::vector<int> waiting = Guilds::Applicants(server, guild);
  std::erase_if(waiting, [&](int uid) { return IsPlayer(server, uid); });
  // A call either withdraws or applies. With a limit of 3, three waiting captains mean one
  // withdrawal and no new application this time.
  if (std::cmp_greater_equal(waiting.size(), Habits(server)["most_waiting"].Int())) {
    Guilds::Withdraw(server, guild, OneOf(waiting, dice));
  } else if (const std::vector<int> seekers = Seekers(server, guild, at); !seekers.empty()) {
    Guilds::Apply(server, guild, OneOf(seekers, dice));
  }
}

// Some captains always stay without a guild, for players to invite.
void LetOneIn(PracticeServer& server, int guild, Random& dice, int64_t at) {
  const auto isFree = [&](const Rival& captain) { return Guilds::IdOf(server, captain.uid) == Guilds::kNone; };
  // Counts free captains of the whole world: with "left_free" at 10, an eleventh must be free
  // before one joins.
  if (std::ranges::count_if(CaptainLevels(server, at), isFree) <= Habits(server)["left_free"].Int()) return;
  if (const std::vector<int> seekers = Seekers(server, guild, at); !seekers.empty())
    Guilds::Join(server, guild, OneOf(seekers, dice), Regency::kCrew, at);
}

void Wander(PracticeServer& server, const Turn& turn) {
  // What happened long ago would not even be in the news any more.
  if (UtcSeconds() - turn.end > Habits(server)["remembered_days"].Int() * kDay) return;
  Random dice = DiceFor(server, "guild_life", turn.number);
  // Each call uses up a roll of the turn's shared dice, so the order of the calls affects all
  // later results.
  const auto happens = [&](const char* habit) { return dice.Range(0, 100) < Habits(server)[habit].Int(); };
  const JsonNode all = Guilds::All(server);
  for (const JsonNode& record : all.Items()) {
    const int guild = record["uguild_id"].Int();
    if (IsLedByPlayer(server, guild)) {
      if (happens("leaves_player_percent")) LetOneLeave(server, guild, dice, turn.end);
      LetOneApply(server, guild, dice, turn.end);
      continue;
    }
    // Answer checks anew for each applicant, so once the guild is full, the others keep waiting.
    for (const int uid : Guilds::Applicants(server, guild)) Answer(server, guild, uid);
    // The second roll happens only if the first fails. With 20 and 50 percent, somebody leaves in
    // 20 of 100 turns and joining is tried in 40.
    if (happens("leaves_percent")) LetOneLeave(server, guild, dice, turn.end);
    else if (happens("joins_percent")) LetOneIn(server, guild, dice, turn.end);
  }
}

// Where no player is a member, nobody sees the captains donate. So their guild simply gains by the day.
void Grow(PracticeServer& server, const Turn& day) {
  if (!IsAnybodyAbout(server, day.start)) return;
  const JsonNode all = Guilds::All(server);
  for (const JsonNode& record : all.Items()) {
    const int guild = record["uguild_id"].Int();
    const std::vector<int> members = Guilds::Members(server, guild);
    if (std::ranges::any_of(members, [&](int uid) { return IsPlayer(server, uid); })) continue;
    // With 30 a member, a guild of 12 gains 360 for the day.
    Guilds::GainExp(server, guild, static_cast<int>(members.size()) * Habits(server)["exp_a_member"].Int());
  }
}

// Nothing else here calls these four functions, so one that is taken out of these lists no longer
// runs.
const Ticks ticks = {RunErrands, InviteNewcomers};
const Endings endings = {{"guild_watch", Wander}, {"day", Grow}};

}  // namespace

void AnswerSoon(PracticeServer& server, int guild, int applicant) {
  Plan(server, Errand::Answer, guild, applicant, Habits(server)["answer_seconds"].Int());
}

// An errand that names this captain blocks a second one. Those from Welcome carry uid 0 and block
// nobody.
bool InviteCaptain(PracticeServer& server, int guild, int captain) {
  if (RowWith(Errands(server), "uid", captain)) return false;
  Plan(server, Errand::FollowInvitation, guild, captain, Habits(server)["answer_seconds"].Int());
  return true;
}

void Welcome(PracticeServer& server, int guild) {
  for (const JsonNode& seconds : Habits(server)["first_applicants_seconds"].Items())
    Plan(server, Errand::Apply, guild, 0, seconds.Int());
}

}  // namespace GuildLife
