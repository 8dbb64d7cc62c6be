/*
 * Builds the records of the players and captains whom somebody can meet. A captain's level isn't
 * stored: LevelAfter works it out from the table row and the days that AgeAt counts between
 * "first_day" and "last_day" in the server's "captains" part. SettleCaptains sets these two when
 * they are missing, and LetCaptainsGrow moves them on. Grown makes a row into a captain with a
 * crew, the two PageOf bring players and captains into the same form, and PersonOf adds the guild
 * and the arena rank.
 */
#include "practice/People.h"

#include "practice/Calendar.h"
#include "practice/Guilds.h"
#include "practice/Ladder.h"
#include "practice/PracticeServer.h"

namespace {

const JsonNode& Others(const PracticeServer& server) { return server.tables.OfServer("others"); }

// Days that the captains have had to grow: those on which somebody has played.
int AgeAt(const PracticeServer& server, int64_t at) {
  const JsonNode& captains = server.Peek("captains");
  const int day = TurnAt(server, "day", at).number;
  // With a first day of 10 and a last day of 14, day 13 gives 3, day 20 still gives 4, and a time
  // before the beginning gives 0.
  return std::max(0, std::min(day, captains["last_day"].Int(day)) - captains["first_day"].Int());
}

// A captain goes half of the way to the aim in as many days as the "pace" says, and ever more slowly.
int LevelAfter(const JsonNode& growth, const JsonNode& captain, int days) {
  const int first = captain["level"].Int(), aim = captain["aim"].Int(growth["aim"].Int());
  // From level 10 with aim 50 and pace 30, 30 days give 10 + 40 * 30 / 60 = 30, and 90 days give
  // 40. The pace must be above 0, or day 0 would divide by zero.
  return std::min(growth["most"].Int(), first + (aim - first) * days / (days + captain["pace"].Int()));
}

std::vector<Rival> LevelsOf(const PracticeServer& server, std::string_view list, int64_t at) {
  const int days = AgeAt(server, at);
  std::vector<Rival> rivals;
  for (const JsonNode& one : Others(server)[list].Items())
    rivals.push_back({one["uid"].Int(), LevelAfter(Others(server)["growth"], one, days)});
  // Stable, so captains of equal level keep the order of the table.
  std::ranges::stable_sort(rivals, std::greater(), &Rival::level);
  return rivals;
}

JsonNode Grown(const PracticeServer& server, const JsonNode& row, int64_t at = UtcSeconds()) {
  const JsonNode& growth = Others(server)["growth"];
  const int level = LevelAfter(growth, row, AgeAt(server, at));
  // Stages are listed from level 1 on, so level 1 is at index 0.
  const JsonNode& stage = growth["stages"][level - 1];
  JsonNode crew = JsonNode::NewList();
  for (const JsonNode& id : row["crews"][stage["crew"].Int()].Items()) {
    JsonNode hero = Merge({{"char_id", id}, {"team_pos", crew.Size() + 1}}, stage["hero"]);
    // A stage may name more stars than this hero can have: 5 by the stage and 4 at most give 4.
    crew.Add(hero.Set("star", std::min(hero["star"].Int(), growth["most_stars"][id.Text()].Int())));
  }
  JsonNode captain = {{"level", level}, {"collection_team", crew}};
  for (const char* key : {"uid", "team_name", "vip", "rank", "guild", "server"}) {
    // Copies what the row has and leaves the rest absent, because CardOf tells a stranger by the
    // presence of "server".
    if (row.Has(key)) captain.Set(key, row[key]);
  }
  return captain;
}

JsonNode PageOf(Account& player) {
  const JsonNode team = player.Fighters();
  JsonNode page = {{"uid", UidOf(player)},
                   {"vip", player.Vip()},
                   {"collection_team", team},
                   {"last_time_online", player.online ? UtcMilliseconds() : player.state["left_at"].Long()}};
  for (const char* key : {"team_name", "level", "armorial", "team_force", "captain_pos"})
    page.Set(key, player.user[key]);
  return page;
}

// Every third captain is aboard; the others have been away for some hours.
JsonNode PageOf(const Tables& tables, JsonNode captain) {
  int force = 0, place = 0;
  for (JsonNode hero : captain["collection_team"].Items()) {
    // `force` is read after this call, which works out the hero's values. The heroes belong to the
    // crew that Grown has built, so the changes stay out of the tables.
    CountHero(tables, hero);
    ++place;
    hero.Set("team_pos", place).Set("uchar_id", place);
    force += hero["force"].Int();
  }
  const int rank = captain["rank"].Int();
  captain.Set("armorial", 0).Set("team_force", force).Set("captain_pos", 1);
  // Rank 3 gives 0 and is here now; rank 4 gives 1 * 4 / 2 = 2 hours ago, rank 5 gives 2 * 5 / 2 =
  // 5.
  return captain.Set("last_time_online", UtcMilliseconds() - rank % 3 * rank * kHour * 1000 / 2);
}

}  // namespace

JsonNode CaptainOf(const PracticeServer& server, int uid) {
  for (const char* list : {"captains", "strangers"}) {
    if (const JsonNode row = RowWith(Others(server)[list], "uid", uid)) return Grown(server, row);
  }
  return {};
}

std::vector<Rival> CaptainLevels(const PracticeServer& server, int64_t at) { return LevelsOf(server, "captains", at); }
std::vector<Rival> StrangerLevels(const PracticeServer& server, int64_t at) {
  return LevelsOf(server, "strangers", at);
}

void SettleCaptains(PracticeServer& server) {
  JsonNode captains = server.Part("captains");
  const int today = TurnOf(server, "day").number;
  // Stands before the return below, since a world may have a "first_day" and still lack this. Its
  // last day is then the one when the calendar was last seen, so that the idle days since don't
  // count as growth.
  if (!captains.Has("last_day")) {
    const int64_t seen = server.Peek("calendar")["seen"].Long(UtcSeconds());
    captains.Set("last_day", captains.Has("first_day") ? TurnAt(server, "day", seen).number : today);
  }
  // The beginning is chosen once; choosing it at each opening would tie the captains to the best
  // player for good.
  if (captains.Has("first_day")) return;
  const JsonNode &growth = Others(server)["growth"], &strongest = Others(server)["captains"][0];
  int days = 0;
  // `days` carries over between players, so it ends at what the best one needs. With level 10, aim
  // 50 and pace 30, a player of level 20 takes 12 days, the first to give 21. The formula nears
  // the aim without reaching it, so the level sought must lie below the aim for the loop to end.
  for (const Account* player : server.Accounts()) {
    while (LevelAfter(growth, strongest, days) < std::min(player->Level() + 1, growth["most"].Int())) ++days;
  }
  captains.Set("first_day", today - days);
}

void LetCaptainsGrow(PracticeServer& server) {
  JsonNode captains = server.Part("captains");
  const int today = TurnOf(server, "day").number;
  // Last played on day 14 and now on 18, three days were lonely. The first day moves by 3, and the
  // captains are one day older than before, not four. Later on the same day this is -1 and nothing
  // moves.
  const int lonely = today - captains["last_day"].Int(today) - 1;  // days on which nobody has played
  if (lonely > 0) Increase(captains, "first_day", lonely);
  captains.Set("last_day", today);
}

bool IsAnybodyAbout(const PracticeServer& server, int64_t at) {
  return std::ranges::any_of(server.Accounts(), [at](const Account* player) { return !player->IsLongGone(at); });
}

std::vector<JsonNode> CaptainsNear(const PracticeServer& server, int level) {
  std::vector<JsonNode> captains;
  for (const JsonNode& row : Others(server)["captains"].Items()) captains.push_back(Grown(server, row));
  // For level 20, captains of 18 and 22 are equally near and keep the order of the table.
  std::ranges::stable_sort(captains, {}, [&](const JsonNode& one) { return std::abs(one["level"].Int() - level); });
  return captains;
}

JsonNode PersonOf(PracticeServer& server, int uid) {
  Account* player = server.Find(std::to_string(uid));
  const JsonNode captain = CaptainOf(server, uid);
  if (!player && !captain) return {};
  JsonNode page = player ? PageOf(*player) : PageOf(server.tables, captain);
  if (const JsonNode guild = Guilds::Record(server, Guilds::IdOf(server, uid))) {
    // "name" is the guild's here; the person's own is "team_name".
    for (const char* key : {"uguild_id", "name", "icon"}) page.Set(key, guild[key]);
  }
  page.Remove("guild");
  return page.Set("rank_pk", ArenaLadder(server).RankOf(uid));
}

JsonNode PersonAt(PracticeServer& server, int uid, int64_t at) {
  const JsonNode row = RowWith(Others(server)["captains"], "uid", uid);
  const JsonNode page = PersonOf(server, uid);
  // The captain as of `at` is laid over today's page, so level and crew are of that time, while
  // the arena rank stays today's.
  return row ? Merge(page, PageOf(server.tables, Grown(server, row, at))) : page;
}

JsonNode CardOf(PracticeServer& server, int uid) {
  const Account* player = server.Find(std::to_string(uid));
  const JsonNode person = player ? player->user : CaptainOf(server, uid);
  // Grown sets no "captain_pos", so a captain is led by the hero on place 1.
  const JsonNode leader = RowWith(person["collection_team"], "team_pos", person["captain_pos"].Int(1));
  JsonNode card = {{"uid", uid},
                   {"team_name", person["team_name"]},
                   {"level", person["level"]},
                   {"vip", player ? player->Vip() : person["vip"].Int()},
                   {"armorial", person["armorial"].Int()},
                   {"captain_character", {{"char_id", leader["char_id"].Int()}, {"star", leader["star"].Int(1)}}}};
  return person.Has("server") ? card.Set("server", person["server"]) : card;
}

std::vector<Named> Everybody(PracticeServer& server) {
  std::vector<Named> all;
  const auto add = [&](const JsonNode& one) {
    if (!one["team_name"].Text().empty()) all.push_back({one["uid"].Int(), one["team_name"].Text()});
  };
  for (const Account* player : server.Accounts()) add(player->user);
  for (const JsonNode& captain : server.tables.OfServer("others")["captains"].Items()) add(captain);
  return all;
}
