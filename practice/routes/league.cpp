// A day of the league between two servers, fought by the captains of the world. It begins when it is asked for.

#include "combat/rules/Duel.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"
#include "practice/Features.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kMatches = 3, kBlockRound = 300;
constexpr int kMostActions = 60;  // so that a match fits into its time
constexpr int kNoSuchMatch = 4;

// Neighbours in the ranking meet; `side` is also the number of the server.
JsonNode Fighter(PracticeServer& server, int match, int side) {
  const JsonNode& captains = server.tables.OfServer("others")["captains"];
  const int rank = 2 * match + (match % 2 ? side - 1 : 2 - side);
  return PersonOf(server, captains[static_cast<size_t>(rank)]["uid"].Int()).Clone().Set("server_id", side);
}

DuelResult Fight(PracticeServer& server, int match) {
  const auto seed = static_cast<uint64_t>(server.Part("league_day")["key_event"].Int() * kMatches + match);
  return FightDuel(Fighter(server, match, 1)["collection_team"], Fighter(server, match, 2)["collection_team"],
                   {.seed = seed, .mostActions = kMostActions});
}

bool IsToday(Account& a, const JsonNode& body) {
  const int key = a.server.Part("league_day")["key_event"].Int();
  return key > 0 && key == body["key_event"].Int();
}

JsonNode GetMatchCombat(Account& a, const JsonNode& body) {
  const int match = body["match_id"].Int() - 1;
  if (!IsToday(a, body) || match < 0 || match >= kMatches) return {{"get_combat", kNoSuchMatch}};
  const int64_t wait = a.server.Part("league_day")["time_begin_match"].Long() + match * kBlockRound - UtcSeconds();
  if (wait > 0) return {{"time_remain", wait}};

  const JsonNode right = Fighter(a.server, match, 1), left = Fighter(a.server, match, 2);
  const DuelResult duel = Fight(a.server, match);
  const JsonNode fought = {{"team_ally", right["collection_team"]},
                           {"team_enemy", left["collection_team"]},
                           {"data_play", duel.GetDataPlay()}};
  return {{"get_combat", 1},
          {"usercombat",
           {{"team_win", duel.team_win},
            {"combat_info",
             {{"user1", {{"team_force", right["team_force"]}}}, {"user2", {{"team_force", left["team_force"]}}}}},
            {"collection_match", ListWith(fought)}}}};
}

JsonNode GetFinalResult(Account& a, const JsonNode& body) {
  if (!IsToday(a, body)) return BadRequest();
  int wins[2] = {}, damage[2] = {};
  for (int match = 0; match < kMatches; ++match) {
    const DuelResult duel = Fight(a.server, match);
    ++wins[duel.team_win - 1];
    for (const auto& fighter : duel.myTeam->slots) damage[0] += fighter->totalDamage;
    for (const auto& fighter : duel.enemy->slots) damage[1] += fighter->totalDamage;
  }
  JsonNode servers = JsonNode::NewList();
  for (const int side : {0, 1}) {
    servers.Add({{"server_id", side + 1},
                 {"number_win", wins[side]},
                 {"number_loss", wins[1 - side]},
                 {"total_damage", damage[side]}});
  }
  return {
      {"result",
       {{"server_win", wins[0] > wins[1] ? 1 : 2}, {"server_info", servers}, {"gift_for_win", JsonNode::NewList()}}}};
}

const Routes routes = {
    {"serversleague.leagueHandler.getMatchCombat", GetMatchCombat},
    {"serversleague.leagueHandler.getFinalResult", GetFinalResult},
};

}  // namespace

JsonNode BeginLeagueDay(PracticeServer& server, int inSeconds) {
  JsonNode day = server.Part("league_day");
  Increase(day, "key_event");
  day.Set("time_begin_match", UtcSeconds() + inSeconds).Set("block_round", kBlockRound);
  JsonNode matches = JsonNode::NewList();
  for (int match = 0; match < kMatches; ++match) {
    matches.Add({{"match_id", match + 1}, {"user1", Fighter(server, match, 1)}, {"user2", Fighter(server, match, 2)}});
  }
  return {{"league", day.Clone()}, {"matches", matches}};
}
