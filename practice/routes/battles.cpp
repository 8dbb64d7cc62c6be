// Battles that the client fights: created here, and judged by the record that it hands in.

#include "practice/Fights.h"
#include "practice/Gates.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kCreated = 1, kNoHearts = 2, kNoPlays = 3, kNotOpen = 4, kLevelTooLow = 5, kClosedToday = 7;

int MayFight(Account& a, const JsonNode& gate) {
  if (!gate) return kNotOpen;
  if (gate["level_user"].Int() > a.Level()) return kLevelTooLow;
  if (gate["num_play_daily"].Int() == 0) return kNoPlays;
  if (a.user["collection_team"].Size() == 0) return kCreated;  // The client then says that nobody would fight.
  return a.Take(GiftItemType::Heart, gate["num_heart"].Int()) ? kCreated : kNoHearts;
}

// One battle in `kEvery` of a day also brings some gold.
void AddLuckyGift(Account& a, JsonNode gifts) {
  constexpr int kEvery = 12, kGold = 10;
  const int battles = Increase(a.Today("luck"), "battles");
  if (battles % kEvery != 0) return;
  const std::string why = fmt::format("Quà cho chuyến ra khơi thứ {} trong ngày!", battles);
  gifts.Add(GiftRecord(GiftItemType::Gold, kGold).Set("is_lucky", 1).Set("desc", why));
}

// The player's fighters against wave after wave. What a victory brings is settled now and handed out at the end.
JsonNode CreateBattle(Account& a, const GateKind& kind, const std::string& key, const JsonNode& gate, int lender = 0) {
  const JsonNode& plan = a.tables.OfServer("battles")[kind.battles][key];
  const JsonNode crew = FightersWithSupport(a, lender);
  JsonNode waves = JsonNode::NewList();
  for (const JsonNode& wave : plan["waves"].Items()) {
    JsonNode enemies = wave.Clone();
    for (const JsonNode& enemy : enemies.Items()) CountHero(a.tables, enemy);
    waves.Add({{"team_ally", crew.Clone()}, {"team_enemy", enemies}});
  }

  const JsonNode gifts = RollWinnings(a, kind, key, gate);
  AddLuckyGift(a, gifts);
  const JsonNode record = {
      {"gifts", gifts},
      {"combat_info", {{"match_time", plan["match_time"]}, {"rate_drop_item_combat", JsonNode::NewList()}}},
      {"collection_match", waves}};
  const JsonNode opened = OpenFight(
      a, "gate",
      {{"kind", kind.battles}, {"key", key}, {"exp", plan["exp"]}, {"day", a.state["day"]}, {"record", record}});
  return Merge(record, opened);
}

// The battle that is still to be handed in.
JsonNode GetUserCombat(Account& a, const JsonNode& body) {
  const JsonNode battle = OpenFightOf(a, "gate");
  if (!battle || battle["id"].Int() != body["ucombat_id"].Int()) return {{"create_ok", 0}};
  return {{"create_ok", kCreated}, {"usercombat", battle["record"]}};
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
  if (IsClosedToday(a, activity)) return {{"create_activity", kClosedToday}};
  const JsonNode gate = FindMatch(a, activity, match);
  const int result = MayFight(a, gate);
  if (result != kCreated) return {{"create_activity", result}};
  return {{"create_activity", kCreated}, {"usercombat", CreateBattle(a, kActivity, MatchKey(activity, match), gate)}};
}

// Three stars when all of the crew still stand at the end, one less when somebody fell, one when more did. The record
// ends with who stands: "te1" the player's side, "te2" the enemy.
int StarsOf(const JsonNode& waves, const JsonNode& record) {
  if (record.Size() == 0 || record.Size() != waves.Size()) return 0;
  const JsonNode& wave = record[record.Size() - 1];
  const JsonNode& end = wave[wave.Size() - 1];
  const int standing = static_cast<int>(end["te1"].Size());
  if (end["name"].Text() != "IN" || end["te2"].Size() > 0 || standing == 0) return 0;
  return std::max(1, 3 - (static_cast<int>(waves[0]["team_ally"].Size()) - standing));
}

JsonNode Pay(Account& a, const JsonNode& battle, const JsonNode& body) {
  // The client says what was picked up in the battle. More than three times what the victory itself brings isn't
  // believed.
  constexpr int kMostTimes = 3;
  const int stars = StarsOf(battle["record"]["collection_match"], body["collection_data_play"]);
  if (stars == 0) return ResultOf(a, 0, 0);
  const GateKind& kind = battle["kind"].Text() == kStory.battles ? kStory : kActivity;
  const std::string key = battle["key"].Text();
  const JsonNode gifts = battle["record"]["gifts"];
  if (battle["day"].Int() == a.state["day"].Int()) RecordWin(a, kind, key, stars);
  else RecordLateWin(a, kind, key, stars);
  a.Give(gifts);
  GiveCollected(a, body["gifts"], kMostTimes * gifts[0]["number"].Int(), kMostTimes * gifts[1]["number"].Int());
  a.GainExp(battle["exp"].Int());
  CountGateMission(a, kind, key);
  return ResultOf(a, stars, battle["exp"].Int());
}

JsonNode FinishedCombat(Account& a, const JsonNode& body) {
  return FinishFight(a, "gate", body["ucombat_id"].Text(),
                     [&](const JsonNode& battle) { return Pay(a, battle, body); });
}

const Routes routes = {
    {"area.mapHandler.createCombatByMap", CreateCombatByMap},
    {"area.mapHandler.finishedCombatByMap", FinishedCombat},
    {"area.userHandler.getUserCombat", GetUserCombat},
    {"area.activitiesHandler.createCombatByActivity", CreateCombatByActivity},
    {"area.activitiesHandler.finishedCombatByActivity", FinishedCombat},
};

}  // namespace
