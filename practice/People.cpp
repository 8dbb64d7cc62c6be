#include "practice/People.h"

#include "engine/Clock.h"
#include "practice/PracticeServer.h"

namespace {

JsonNode RowOf(const PracticeServer& server, std::string_view list, std::string_view key, int id) {
  return RowWith(server.tables.OfServer("others")[list], key, id).Clone();
}

JsonNode PageOf(Account& player) {
  const JsonNode team = player.Fighters();
  JsonNode page = {{"uid", player.user["uid"].Int()},
                   {"vip", player.Vip()},
                   {"rank_pk", 0},
                   {"collection_team", team},
                   {"guild", player.Part("guild")["uguild_id"].Int()},
                   {"last_time_online", player.online ? Clock::UtcMilliseconds() : player.state["left_at"].Long()}};
  for (const char* key : {"team_name", "level", "armorial", "team_force", "captain_pos"})
    page.Set(key, player.user[key]);
  return page;
}

// Every third captain is aboard; the others have been away for some hours.
JsonNode PageOf(const Tables& tables, JsonNode captain) {
  constexpr int64_t kHour = 3'600'000;
  int force = 0, place = 0;
  for (JsonNode hero : captain["collection_team"].Items()) {
    CountHero(tables, hero);
    ++place;
    hero.Set("team_pos", place).Set("uchar_id", place);
    force += hero["force"].Int();
  }
  const int rank = captain["rank"].Int();
  captain.Set("rank_pk", rank).Set("armorial", 0).Set("team_force", force).Set("captain_pos", 1);
  return captain.Set("last_time_online", Clock::UtcMilliseconds() - rank % 3 * rank * kHour / 2);
}

}  // namespace

JsonNode CaptainOf(const PracticeServer& server, int uid) { return RowOf(server, "captains", "uid", uid); }

std::vector<JsonNode> CaptainsNear(const PracticeServer& server, int level) {
  const auto all = server.tables.OfServer("others")["captains"].Items();
  std::vector<JsonNode> captains(all.begin(), all.end());
  std::ranges::stable_sort(captains, {}, [&](const JsonNode& one) { return std::abs(one["level"].Int() - level); });
  return captains;
}

JsonNode GuildOf(const PracticeServer& server, int id) {
  JsonNode guild = RowOf(server, "guilds", "uguild_id", id);
  return guild ? guild.Set("chat_room_id", id) : guild;
}

JsonNode PersonOf(PracticeServer& server, int uid) {
  Account* player = server.Find(std::to_string(uid));
  const JsonNode captain = CaptainOf(server, uid);
  if (!player && !captain) return {};
  JsonNode page = player ? PageOf(*player) : PageOf(server.tables, captain);
  if (const JsonNode guild = GuildOf(server, page["guild"].Int())) {
    for (const char* key : {"uguild_id", "name", "icon"}) page.Set(key, guild[key]);
  }
  page.Remove("guild");
  return page;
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
