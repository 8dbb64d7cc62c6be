// Fights against the bosses of guilds. A boss keeps its wounds for the day.

#include "practice/Features.h"
#include "practice/Fights.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kDone = 1, kNoSuchBoss = 2;
constexpr int kDamageAPoint = 1000;

const JsonNode& Bosses(const Account& a) { return a.tables.OfServer("bosses"); }

// One boss, as all who share it see it: a guild, or with the number 0 the whole world.
class Boss {
 public:
  Boss(Account& a, int guild, int id) : fighter(Bosses(a)["fighters"][std::to_string(id)]) {
    JsonNode all = a.server.Part("boss_wounds");
    const std::string key = fmt::format("{}.{}", guild, id);
    if (all[key]["day"].Long() != a.state["day"].Long())
      all.Set(key, {{"day", a.state["day"].Long()}, {"hp", Whole()}});
    today = all[key];
  }
  int Whole() const { return fighter["attribute"]["hp"].Int(); }
  int Hp() const { return today["hp"].Int(); }
  JsonNode Team() const { return ListWith(fighter.Clone()); }
  int Wound(int64_t damage) {  // returns what it has really lost
    const int lost = static_cast<int>(std::clamp<int64_t>(damage, 0, Hp()));
    today.Set("hp", Hp() - lost);
    return lost;
  }

 private:
  JsonNode fighter, today;
};

int AddPoints(Account& a, const char* part, int damage) {
  return Increase(a.Part(part), "boss_point", damage / kDamageAPoint);
}

// --- Of a guild: fought by the client ---

constexpr int kNoTurns = 3, kGuildBossBeaten = 4, kNoGuild = 5;
constexpr int kMostCollected = 20'000;

JsonNode CreateGuildBossFight(Account& a, const JsonNode& body) {
  const int guild = a.Part("guild")["uguild_id"].Int(), id = body["boss_id"].Int();
  if (guild <= 0) return {{"create_ok", kNoGuild}};
  const JsonNode& rules = Bosses(a)["guild"];
  const bool isVip = static_cast<bool>(RowWith(rules["collection_boss_vip"], "boss_id", id));
  if (!isVip && !RowWith(rules["collection_boss_normal"], "boss_id", id)) return {{"create_ok", kNoSuchBoss}};
  const Boss boss(a, guild, id);
  if (boss.Hp() == 0) return {{"create_ok", kGuildBossBeaten}};
  const char* turns = isVip ? "turn_fight_vip_in_day" : "turn_fight_in_day";
  const JsonNode used = a.Today("guild_boss");
  if (used[turns].Int() >= rules[turns].Int()) return {{"create_ok", kNoTurns}};
  Increase(used, turns);

  const JsonNode wave = {{"team_ally", a.Fighters()}, {"team_enemy", boss.Team()}};
  return {{"create_ok", kDone},
          {"usercombat", OpenFight(a, "guild_boss", {{"guild", guild}, {"boss", id}})
                             .Set("combat_info", {{"bossguild", {{"hp", boss.Hp()}}}})
                             .Set("collection_match", ListWith(wave))}};
}

// Of blows, or of a skill's targets with theirs.
int64_t DamageOf(const JsonNode& hits) {
  int64_t sum = 0;
  for (const JsonNode& hit : hits.Items()) sum += hit["da"].Int() + DamageOf(hit["hi"]);
  return sum;
}

JsonNode FinishGuildBossFight(Account& a, const JsonNode& body) {
  const auto pay = [&](const JsonNode& fight) -> JsonNode {
    int64_t dealt = 0;
    for (const JsonNode& cmd : body["collection_data_play"][0].Items()) {
      if (cmd["te"].Int() == 1) dealt += DamageOf(cmd["hi"]);
    }
    Boss boss(a, fight["guild"].Int(), fight["boss"].Int());
    const int points = AddPoints(a, "guild", boss.Wound(dealt));
    GiveCollected(a, body["gifts"], kMostCollected, kMostCollected);
    CountMission(a, MissionType::BOSSBANG);
    const int64_t percentLeft = (int64_t{100} * boss.Hp() + boss.Whole() - 1) / boss.Whole();
    return {{"correct", kDone}, {"total_boss_point", points}, {"hp_boss", percentLeft}};
  };
  return FinishFight(a, "guild_boss", body["ucombat_id"].Text(), pay, {{"correct", 0}});
}

const Routes routes = {
    {"area.pageUserGuildManagerHandler.createCombatByBossGuild", CreateGuildBossFight},
    {"area.pageUserGuildManagerHandler.finishedCombatByBossGuild", FinishGuildBossFight},
};

}  // namespace
