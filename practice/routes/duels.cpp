// Fights against other players, decided here and replayed by the client: arenas, duels of friends, robberies.

#include "combat/rules/Duel.h"
#include "practice/Features.h"
#include "practice/Fights.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kDone = 1;

// None for nobody, for a team without heroes, and for the player.
JsonNode Opponent(Account& a, const JsonNode& body) {
  const JsonNode person = PersonOf(a.server, body["uid_enemy"].Int());
  return person["uid"].Text() != a.Uid() && person["collection_team"].Size() > 0 ? person : JsonNode();
}

JsonNode Banner(const JsonNode& person) {
  return {{"uid", person["uid"]}, {"team_name", person["team_name"]}, {"team_force", person["team_force"]}};
}

JsonNode Fight(Account& a, std::string_view kind, const JsonNode& opponent) {
  constexpr int kAgainstPlayer = 2;
  const JsonNode allies = a.Fighters(), enemies = opponent["collection_team"];
  const DuelResult duel = FightDuel(allies, enemies, {.seed = static_cast<uint64_t>(a.Dice().Range(1, 1 << 30))});
  const JsonNode match = {{"team_ally", allies}, {"team_enemy", enemies}, {"data_play", duel.GetDataPlay()}};
  return OpenFight(a, kind, {{"won", duel.team_win == 1}, {"rank", opponent["rank_pk"]}, {"level", opponent["level"]}})
      .Set("combat_type", kAgainstPlayer)
      .Set("team_win", duel.team_win)
      .Set("combat_info", {{"user", Banner(a.user)}, {"enemy", Banner(opponent)}})
      .Set("collection_match", ListWith(match));
}

// A winner rises to the rank of the beaten. Everybody begins behind the last captain.
int RankAfter(Account& a, JsonNode standing, const JsonNode& fight) {
  const int last = static_cast<int>(a.tables.OfServer("others")["captains"].Size()) + 1;
  const int rank = standing["rank"].Int(last), theirs = fight["rank"].Int();
  standing.Set("rank", fight["won"].Bool() && theirs > 0 ? std::min(rank, theirs) : rank);
  return standing["rank"].Int();
}

// --- The arena, and friends ---

constexpr int kNoFights = 2, kNoOpponent = 5;
constexpr int kSoldOut = 2, kNoGold = 3;
constexpr int kFameOfWin = 20, kFameOfLoss = 5;
constexpr int kFightPrice = 20;  // gold

JsonNode CreateDuel(Account& a, const JsonNode& body) {
  const JsonNode opponent = Opponent(a, body);
  if (!opponent) return {{"create", kNoOpponent}};
  return {{"create", kDone}, {"usercombat", Fight(a, "duel", opponent)}};
}

JsonNode CreateArenaFight(Account& a, const JsonNode& body) {
  const JsonNode opponent = Opponent(a, body);
  if (!opponent) return {{"create", kNoOpponent}};
  if (a.user["vip"]["arena_count"].Int() <= 0) return {{"create", kNoFights}};
  Increase(a.user["vip"], "arena_count", -1);
  CountMission(a, MissionType::DAUTRUONG);
  return {{"create", kDone}, {"usercombat", Fight(a, "arena", opponent)}};
}

JsonNode FinishArenaFight(Account& a, const JsonNode& body) {
  return FinishFight(a, "arena", body["ucombat_id"].Text(), [&](const JsonNode& fight) -> JsonNode {
    const JsonNode standing = a.Part("arena");
    const int fame = fight["won"].Bool() ? kFameOfWin : kFameOfLoss, rank = RankAfter(a, standing, fight);
    Increase(standing, "fame", fame);
    return {
        {"userfame",
         {{"fame_point", standing["fame"]}, {"fame_point_by_hours", std::max(10, 100 - 2 * rank)}, {"remain_time", 0}}},
        {"add_fame_point", fame},
        {"rank_pk", rank},
        {"arena_count", a.user["vip"]["arena_count"].Int()}};
  });
}

JsonNode BuyArenaCount(Account& a, const JsonNode&) {
  if (a.user["vip"]["buy_arena_count"].Int() <= 0) return {{"buy_arena_count", kSoldOut}};
  if (!a.Take(GiftItemType::Gold, kFightPrice)) return {{"buy_arena_count", kNoGold}};
  Increase(a.user["vip"], "buy_arena_count", -1);
  Increase(a.user["vip"], "arena_count");
  return {{"buy_arena_count", kDone}};
}

// --- Across servers ---

constexpr int kFreeTurns = 5;  // a day
constexpr int kPointsOfWin = 30, kPointsOfLoss = 5;
constexpr int kNoTurns = 3, kNobodyThere = 4, kWrongFight = 4;

int TurnsLeft(Account& a) { return kFreeTurns + a.Today("league")["turns"].Int(); }

JsonNode CreateLeagueFight(Account& a, const JsonNode& body) {
  const JsonNode opponent = Opponent(a, body);
  if (!opponent) return {{"create", kNobodyThere}};
  if (TurnsLeft(a) <= 0) return {{"create", kNoTurns}};
  Increase(a.Today("league"), "turns", -1);
  return {{"create", kDone}, {"usercombat", Fight(a, "league", opponent)}};
}

JsonNode FinishLeagueFight(Account& a, const JsonNode& body) {
  const auto pay = [&](const JsonNode& fight) -> JsonNode {
    const JsonNode standing = a.Part("arena_league");
    Increase(standing, "points", fight["won"].Bool() ? kPointsOfWin : kPointsOfLoss);
    return {
        {"finish", kDone},
        {"user",
         {{"arena_point", standing["points"]}, {"rank", RankAfter(a, standing, fight)}, {"free_turn", TurnsLeft(a)}}},
        {"next_combat_time", 0}};
  };
  return FinishFight(a, "league", body["ucombat_id"].Text(), pay, {{"finish", kWrongFight}});
}

JsonNode BuyNewTurn(Account& a, const JsonNode&) {
  if (!a.Take(GiftItemType::Gold, kFightPrice)) return {{"buy", kNoGold}};
  Increase(a.Today("league"), "turns");
  return {{"buy", kDone}, {"free_turn", TurnsLeft(a)}};
}

// --- Robbery. The loot comes out of the world's pocket: nobody loses anything. ---

constexpr int kRobberiesADay = 10, kRestSeconds = 120;
constexpr int kSilverALevel = 200, kFoodALevel = 40;  // of the robbed
constexpr int kNoRobberies = 2, kNoTarget = 4, kTooSoon = 5;

JsonNode CreateRobbery(Account& a, const JsonNode& body) {
  const JsonNode target = Opponent(a, body);
  JsonNode today = a.Today("robbery");
  const int64_t now = UtcSeconds(), rest = today["next"].Long() - now;
  if (!target) return {{"create_stealing", kNoTarget}};
  if (today["count"].Int() >= kRobberiesADay) return {{"create_stealing", kNoRobberies}};
  if (rest > 0) return {{"create_stealing", kTooSoon}, {"remain_time_steal", rest}};
  Increase(today.Set("next", now + kRestSeconds), "count");
  return {{"create_stealing", kDone}, {"usercombat", Fight(a, "robbery", target)}};
}

JsonNode FinishRobbery(Account& a, const JsonNode& body) {
  const auto pay = [&](const JsonNode& fight) -> JsonNode {
    JsonNode loot = JsonNode::NewList();
    if (fight["won"].Bool()) {
      loot.Add(GiftRecord(GiftItemType::Silver, kSilverALevel * fight["level"].Int()));
      loot.Add(GiftRecord(GiftItemType::Food, kFoodALevel * fight["level"].Int()));
      a.Give(loot);
      CountMission(a, MissionType::CUOP);
    }
    return {{"correct", kDone}, {"stealing", fight["won"].Bool() ? 1 : 0}, {"gifts", loot}};
  };
  return FinishFight(a, "robbery", body["ucombat_id"].Text(), pay, {{"correct", 0}});
}

const Routes routes = {
    {"area.pagePKHandler.createAutoPlayCombat", CreateDuel},
    {"area.pagePKHandler.createAutoPlayCombatPK", CreateArenaFight},
    {"area.pagePKHandler.finishedAutoPlayCombatPK", FinishArenaFight},
    {"area.pageUserVipHandler.buyArenaCount", BuyArenaCount},
    {"arenaleague.arenaleagueHandler.createCombat", CreateLeagueFight},
    {"arenaleague.arenaleagueHandler.finishCombat", FinishLeagueFight},
    {"arenaleague.arenaleagueHandler.buyNewTurn", BuyNewTurn},
    {"area.pageStealingEventHandler.createAutoCombatStealing", CreateRobbery},
    {"area.pageStealingEventHandler.createAutoCombatStealingEnemy", CreateRobbery},
    {"area.pageStealingEventHandler.finishAutoCombatStealing", FinishRobbery},
    {"area.pageStealingEventHandler.finishAutoCombatStealingEnemy", FinishRobbery},
};

}  // namespace
