// Fights against the bosses of guilds and of the world. A boss keeps its wounds for the day.

#include "combat/rules/Duel.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"
#include "practice/Features.h"
#include "practice/Fights.h"
#include "practice/PracticeServer.h"

namespace {

// Runs two kinds of boss fights over one shared store of wounds. A guild's boss is fought by the
// client, and its wounds are summed from the record handed in at the end. The world's boss is
// fought here as soon as the fight is created; the client then fetches the turns to show them and
// closes the fight for its points. In both, Boss reads and lowers the health that others see too,
// and the opened fight carries what the finish needs.
constexpr int kDone = 1, kNoSuchBoss = 2;
constexpr int kDamageAPoint = 1000;

const JsonNode& Bosses(const Account& a) { return a.tables.OfServer("bosses"); }

// One boss, as all who share it see it: a guild, or with the number 0 the whole world.
class Boss {
 public:
  // Wounds are kept under guild and boss, such as "7.511", or "0.511" for the world. A record from
  // another day, or none, is replaced by one with full health, so the daily healing happens at the
  // first look and needs no timer. Even making a const Boss can therefore write to the server's
  // state.
  Boss(Account& a, int guild, int id) : fighter(Bosses(a)["fighters"][std::to_string(id)]) {
    JsonNode all = a.server.Part("boss_wounds");
    const std::string key = fmt::format("{}.{}", guild, id);
    if (all[key]["day"].Long() != a.state["day"].Long())
      all.Set(key, {{"day", a.state["day"].Long()}, {"hp", Whole()}});
    // Shares its data with the server's record, so Wound needs no saving step.
    today = all[key];
  }
  int Whole() const { return fighter["attribute"]["hp"].Int(); }
  int Hp() const { return today["hp"].Int(); }
  // A copy, so that a fight can't change the table. It shows the boss with full health; what is
  // left of it today has to be passed along separately.
  JsonNode Team() const { return ListWith(fighter.Clone()); }
  int Wound(int64_t damage) {  // returns what it has really lost
    // With 500 health left, a blow of 800 takes 500, and a negative one takes nothing. The limit
    // also makes the result fit an int.
    const int lost = static_cast<int>(std::clamp<int64_t>(damage, 0, Hp()));
    today.Set("hp", Hp() - lost);
    return lost;
  }

 private:
  JsonNode fighter, today;
};

// Whole thousands count within one fight: 2,999 damage gives 2 points, and the remaining 999
// aren't kept for the next.
int AddPoints(Account& a, const char* part, int damage) {
  return Increase(a.Part(part), "boss_point", damage / kDamageAPoint);
}

// --- Of a guild: fought by the client ---

constexpr int kNoTurns = 3, kGuildBossBeaten = 4, kNoGuild = 5;
// The client itself reports what it has picked up, so this limits how much of it is believed.
constexpr int kMostCollected = 20'000;

JsonNode CreateGuildBossFight(Account& a, const JsonNode& body) {
  const int guild = a.Part("guild")["uguild_id"].Int(), id = body["boss_id"].Int();
  if (guild <= 0) return {{"create_ok", kNoGuild}};
  const JsonNode& rules = Bosses(a)["guild"];
  const bool isVip = static_cast<bool>(RowWith(rules["collection_boss_vip"], "boss_id", id));
  if (!isVip && !RowWith(rules["collection_boss_normal"], "boss_id", id)) return {{"create_ok", kNoSuchBoss}};
  const Boss boss(a, guild, id);
  if (boss.Hp() == 0) return {{"create_ok", kGuildBossBeaten}};
  // The same name is used for today's counter and for its limit in the rules, so both kinds of
  // boss keep separate turns.
  const char* turns = isVip ? "turn_fight_vip_in_day" : "turn_fight_in_day";
  const JsonNode used = a.Today("guild_boss");
  if (used[turns].Int() >= rules[turns].Int()) return {{"create_ok", kNoTurns}};
  // The turn is spent at creation, after the last refusal. A fight that is never handed in still
  // costs one.
  Increase(used, turns);

  const JsonNode wave = {{"team_ally", a.Fighters()}, {"team_enemy", boss.Team()}};
  return {{"create_ok", kDone},
          {"usercombat", OpenFight(a, "guild_boss", {{"guild", guild}, {"boss", id}})
                             .Set("combat_info", {{"bossguild", {{"hp", boss.Hp()}}}})
                             .Set("collection_match", ListWith(wave))}};
}

// Of blows, or of a skill's targets with theirs.
int64_t DamageOf(const JsonNode& hits) {
  // A skill's hit holds its targets in "hi", and each of these can hold blows in turn. The
  // recursion ends where "hi" is missing or empty. Two targets with blows of 30 and 20, and of 50,
  // add up to 100.
  int64_t sum = 0;
  for (const JsonNode& hit : hits.Items()) sum += hit["da"].Int() + DamageOf(hit["hi"]);
  return sum;
}

JsonNode FinishGuildBossFight(Account& a, const JsonNode& body) {
  const auto pay = [&](const JsonNode& fight) -> JsonNode {
    int64_t dealt = 0;
    for (const JsonNode& cmd : body["collection_data_play"][0].Items()) {
      // Commands of the other side are skipped, or the boss's own blows would wound it.
      if (cmd["te"].Int() == 1) dealt += DamageOf(cmd["hi"]);
    }
    // Guild and boss come from the opened fight, not from the body. The health is read anew,
    // because others may have wounded the boss in the meantime.
    Boss boss(a, fight["guild"].Int(), fight["boss"].Int());
    const int points = AddPoints(a, "guild", boss.Wound(dealt));
    GiveCollected(a, body["gifts"], kMostCollected, kMostCollected);
    CountMission(a, MissionType::BOSSBANG);
    // Rounded up, so a living boss never shows 0: 1 health of 10,000 gives 10,099 / 10,000 = 1.
    // The 64-bit product keeps large health from overflowing.
    const int64_t percentLeft = (int64_t{100} * boss.Hp() + boss.Whole() - 1) / boss.Whole();
    return {{"correct", kDone}, {"total_boss_point", points}, {"hp_boss", percentLeft}};
  };
  return FinishFight(a, "guild_boss", body["ucombat_id"].Text(), pay, {{"correct", 0}});
}

// --- Of the world: fought here, at any hour ---

constexpr int kWorldBossBeaten = 3, kNoGold = 5, kTooSoon = 6;

constexpr int kFirstBlock = 2;  // turns that come with the creation; the client fetches the others

// Both ends belong to the block: after turns 1 to 2, the client goes on from 3.
JsonNode TurnsOf(const JsonNode& commands, int from, int to) {
  JsonNode block = JsonNode::NewList();
  for (const JsonNode& cmd : commands.Items()) {
    if (cmd["tu"].Int() >= from && cmd["tu"].Int() <= to) block.Add(cmd);
  }
  return block;
}

JsonNode CreateWorldBossFight(Account& a, const JsonNode& body) {
  constexpr int kAgainstWorldBoss = 5;
  const JsonNode& rules = Bosses(a)["world"];
  const int id = body["boss_id"].Int();
  if (std::ranges::none_of(rules["bosses"].Items(), [&](const JsonNode& one) { return one.Int() == id; })) {
    return {{"create", kNoSuchBoss}};
  }
  Boss boss(a, 0, id);
  if (boss.Hp() == 0) return {{"create", kWorldBossBeaten}};
  JsonNode standing = a.Part("world_boss");
  const int64_t now = UtcSeconds(), rest = standing["next"].Long() - now;
  // Type 1 offers gold to skip the rest. When the rest is already over, the fight is free whatever
  // the type says.
  if (rest > 0 && body["type"].Int() != 1) return {{"create", kTooSoon}, {"next_combat_time", rest}};
  if (rest > 0 && !a.Take(GiftItemType::Gold, rules["coin_continue_turn"].Int())) return {{"create", kNoGold}};
  standing.Set("next", now + rules["second_between_turn"].Int());

  // Kept from before the wound, because the client's replay must start at the health that the duel
  // started with.
  const int before = boss.Hp();
  const JsonNode allies = a.Fighters();
  const DuelResult duel =
      FightDuel(allies, boss.Team(), {.seed = static_cast<uint64_t>(a.Dice().Range(1, 1 << 30)), .bossHp = before});
  // The loss is the difference in health: from 5,000 down to 3,800 is 1,200. It is written at
  // once, so the next player meets the wounded boss even if this fight is never watched to its
  // end.
  const int dealt = boss.Wound(int64_t{before} - duel.enemy->slots.front()->hp);
  const JsonNode commands = duel.GetDataPlay();
  const JsonNode match = {
      {"team_ally", allies}, {"team_enemy", boss.Team()}, {"data_play", TurnsOf(commands, 1, kFirstBlock)}};
  const JsonNode record =
      OpenFight(a, "world_boss", {{"dealt", dealt}, {"commands", commands}})
          .Set("combat_type", kAgainstWorldBoss)
          .Set("team_win", duel.team_win)
          .Set("combat_info", {{"bossglobal", {{"hp", before}}},
                               {"user", {{"uid", a.user["uid"]}, {"team_name", a.user["team_name"]}}}})
          .Set("collection_match", ListWith(match));
  // The closing request's body isn't read, so the fight's id has to be remembered here.
  standing.Set("fight", record["ucombat_id"]);
  return {{"create", kDone}, {"bossworldcombat", record}};
}

JsonNode GetWorldBossTurns(Account& a, const JsonNode& body) {
  const JsonNode fight = OpenFightOf(a, "world_boss");
  if (!fight || fight["id"].Text() != body["ucombat_id"].Text()) return {{"combat", 0}};
  const JsonNode block = {{"data_play", TurnsOf(fight["commands"], body["from_turn"].Int(), body["to_turn"].Int())}};
  return {{"combat", 1}, {"bossworldcombat", {{"collection_match", ListWith(block)}}}};
}

// The boss took its wounds when the fight was created.
JsonNode TurnWatched(Account&, const JsonNode&) { return JsonNode::NewObject(); }

JsonNode FinishWorldBossFight(Account& a, const JsonNode&) {
  const std::string id = a.Part("world_boss")["fight"].Text();
  return FinishFight(a, "world_boss", id, [&](const JsonNode& fight) -> JsonNode {
    CountMission(a, MissionType::BOSSTHEGIOI);
    return {{"correct", kDone}, {"user_boss_point", AddPoints(a, "world_boss", fight["dealt"].Int())}};
  });
}

const Routes routes = {
    {"area.pageUserGuildManagerHandler.createCombatByBossGuild", CreateGuildBossFight},
    {"area.pageUserGuildManagerHandler.finishedCombatByBossGuild", FinishGuildBossFight},
    {"globalboss.bossHandler.createCombatGlobalBoss", CreateWorldBossFight},
    {"globalboss.bossHandler.getCombatGlobalBoss", GetWorldBossTurns},
    {"globalboss.bossHandler.fightGlobalBoss", TurnWatched},
    {"globalboss.bossHandler.finishCombatGlobalBoss", FinishWorldBossFight},
};

}  // namespace
