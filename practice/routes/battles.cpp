// Battles that the client fights: created here, and judged by the record that it hands in.

#include "engine/Clock.h"
#include "engine/Log.h"
#include "practice/Gates.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kCreated = 1, kNoHearts = 2, kNoPlays = 3, kNotOpen = 4, kLevelTooLow = 5;

int MayFight(Account& a, const JsonNode& gate) {
  if (!gate) return kNotOpen;
  if (gate["level_user"].Int() > a.Level()) return kLevelTooLow;
  if (gate["num_play_daily"].Int() == 0) return kNoPlays;
  if (a.user["collection_team"].Size() == 0) return kCreated;  // the client sees that nobody would fight
  return a.Take(GiftItemType::Heart, gate["num_heart"].Int()) ? kCreated : kNoHearts;
}

// The player's fighters against wave after wave. What a victory brings is settled now and handed out at the end.
JsonNode CreateBattle(Account& a, const GateKind& kind, const std::string& key, const JsonNode& gate, int lender = 0) {
  const JsonNode& plan = a.tables.OfServer("battles")[kind.battles][key];
  const JsonNode crew = FightersWithSupport(a, lender);
  JsonNode waves = JsonNode::NewList();
  for (const JsonNode& wave : plan["waves"].Items()) {
    JsonNode enemies = wave.Clone();
    for (const JsonNode& enemy : enemies.Items()) CountHero(a.tables, enemy);
    waves.Add({{"team_ally", crew}, {"team_enemy", enemies}});
  }

  const JsonNode gifts = RollWinnings(a, kind, key, gate);
  JsonNode part = a.Part("battle");
  const std::string id = fmt::format("{}-{}", a.Uid(), part["count"].Int() + 1);
  part.Set("count", part["count"].Int() + 1);
  part.Set("open", {{"id", id},
                    {"kind", kind.battles},
                    {"key", key},
                    {"gifts", gifts},
                    {"exp", plan["exp"]},
                    {"waves", waves.Size()},
                    {"crew", crew.Size()}});
  return {{"ucombat_id", id},
          {"create_at", std::to_string(Clock::UtcMilliseconds())},
          {"gifts", gifts},
          {"combat_info", {{"match_time", plan["match_time"]}, {"rate_drop_item_combat", JsonNode::NewList()}}},
          {"collection_match", waves}};
}

JsonNode CreateCombatByMap(Account& a, const JsonNode& body) {
  const std::string key = GateKey(body);
  const JsonNode gate = FindGate(a, key);
  const int result = MayFight(a, gate);
  if (result != kCreated) return {{"create_map", result}};
  return {{"create_map", kCreated},
          {"usercombat", CreateBattle(a, kStory, key, gate, body["support_combat"]["uid"].Int())}};
}

JsonNode CreateCombatByActivity(Account& a, const JsonNode& body) {
  const int activity = body["activity_id"].Int(), match = body["match_id"].Int();
  const JsonNode gate = FindMatch(a, activity, match);
  const int result = MayFight(a, gate);
  if (result != kCreated) return {{"create_activity", result}};
  return {{"create_activity", kCreated}, {"usercombat", CreateBattle(a, kActivity, MatchKey(activity, match), gate)}};
}

// Three stars when all of the crew still stand at the end, one less when somebody fell, one when more did. The record
// ends with who stands: "te1" the player's side, "te2" the enemy.
int StarsOf(const JsonNode& battle, const JsonNode& record) {
  if (record.Size() == 0 || record.Size() != static_cast<size_t>(battle["waves"].Int())) return 0;
  const JsonNode& wave = record[record.Size() - 1];
  const JsonNode& end = wave[wave.Size() - 1];
  const int standing = static_cast<int>(end["te1"].Size());
  if (end["name"].Text() != "IN" || end["te2"].Size() > 0 || standing == 0) return 0;
  return std::max(1, 3 - (battle["crew"].Int() - standing));
}

// Silver and food that fell during the battle. Only the client has seen them, so the word is believed up to a point.
void GiveCollected(Account& a, const JsonNode& promised, const JsonNode& collected) {
  constexpr int kMostTimes = 3;  // as much as the victory itself brings
  a.Give(GiftItemType::Silver, std::min(collected["silver"].Int(), kMostTimes * promised[0]["number"].Int()));
  a.Give(GiftItemType::Food, std::min(collected["rice"].Int(), kMostTimes * promised[1]["number"].Int()));
}

JsonNode FinishedCombat(Account& a, const JsonNode& body) {
  JsonNode part = a.Part("battle");
  const JsonNode battle = part["open"];
  const std::string id = body["ucombat_id"].Text();
  if (!id.empty() && part["last"]["id"].Text() == id) return part["last"]["reply"];  // asked again after a dropped line
  if (id.empty() || battle["id"].Text() != id) return {{"code", 500}};

  const GateKind& kind = battle["kind"].Text() == kStory.battles ? kStory : kActivity;
  const std::string key = battle["key"].Text();
  const int stars = StarsOf(battle, body["collection_data_play"]);
  if (stars > 0) {
    RecordWin(a, kind, key, stars);
    a.Give(battle["gifts"]);
    GiveCollected(a, battle["gifts"], body["gifts"]);
    a.GainExp(battle["exp"].Int());
    CountGateMission(a, kind, key);
  }
  const JsonNode reply = ResultOf(a, stars, stars > 0 ? battle["exp"].Int() : 0);
  part.Set("last", {{"id", id}, {"reply", reply}}).Remove("open");
  return reply;
}

const Routes routes = {
    {"area.mapHandler.createCombatByMap", CreateCombatByMap},
    {"area.mapHandler.finishedCombatByMap", FinishedCombat},
    {"area.activitiesHandler.createCombatByActivity", CreateCombatByActivity},
    {"area.activitiesHandler.finishedCombatByActivity", FinishedCombat},
};

}  // namespace
