/*
 * Builds the JSON of heroes, teams and matches, so that tests go through the parsing of server
 * data. Effect writes one effect as text, Hero carries a list of them and becomes a node in Json,
 * Team collects heroes, and Match sets the same allies against a list of waves. FullTeam and
 * LongMatch have a fixed make-up, while RichTeam draws its skills from a seed.
 */
#pragma once
// Fighters and matches for tests, as the server would send them.

#include <fmt/format.h>

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"
#include "engine/Random.h"

namespace test {

// Callers name the members they change, and C++ wants these in the order of declaration, so moving
// a member can break them.
struct Hero {
  int place = 1;  // from 1
  int hp = 3000, attack = 400, defense = 100, regen = 200;
  float crit = 20, critDamage = 180, accuracy = 110, dodges = 10;
  int mi = 10;
  bool fullMana = false;
  int beginMana = 50;
  std::vector<int> hits{100};
  std::string skills = "[]";
  std::string extra = "{}";  // further members

  JsonNode Json() const {
    // The id follows from the place, 101 for place 1, so heroes in different places have different
    // ids.
    JsonNode hero{{"char_id", 100 + place}, {"team_pos", place}, {"star", 3}, {"name", fmt::format("hero {}", place)}};
    hero.Set("attribute", {{"hp", hp},
                           {"attack", attack},
                           {"defense", defense},
                           {"hp_regeneration", regen},
                           {"attack_speed", 100},
                           {"crit", crit},
                           {"crit_damage", critDamage},
                           {"enduring", 20},
                           {"accuracy", accuracy},
                           {"dodges", dodges},
                           {"armor_penetration", 20},
                           {"armor", 10},
                           {"haunting", mi}});
    hero.Set("hit", {{"normal", JsonNode::ListOf(hits)}, {"using_skill", JsonNode::ListOf(std::vector{50, 50})}});
    hero.Set("full_mana", fullMana ? 1 : 0).Set("begin_mana_normal", beginMana).Set("begin_mana_pk", beginMana);
    hero.Set("skills", JsonNode::Parse(skills));
    const JsonNode more = JsonNode::Parse(extra);
    // These go in last and can hold what Hero has no member for, such as the skill_ext that
    // RichTeam gives to place 2.
    for (const auto& [key, value] : more.Members()) hero.Set(key.View(), value);
    return hero;
  }
};

// One effect of a skill. `parameter` has "calculation", "operator", "value", "type".
inline std::string Effect(int team, int affect, std::string_view parameter, int turns = 1, int random = 0) {
  // Doubled braces print as one, so the parameter is passed without its own. Team 2, affect 4, the
  // text "calculation":4, 1 turn and 2 random give
  // {"team":2,"affect":4,"num_turn":1,"num_random":2,"parameter":{"calculation":4}}.
  return fmt::format(R"({{"team":{},"affect":{},"num_turn":{},"num_random":{},"parameter":{{{}}}}})", team, affect,
                     turns, random, parameter);
}

inline JsonNode Team(std::initializer_list<Hero> heroes) {
  JsonNode team = JsonNode::NewList();
  for (const Hero& hero : heroes) team.Add(hero.Json());
  return team;
}

// A full battle: five against waves of five, with skills that strike, stun, heal, weaken and revive.
inline JsonNode FullTeam(int hp, int attack) {
  const std::string strikeAll = Effect(2, 1, R"("calculation":6,"operator":"percent","value":120)");
  const std::string strikeOne = Effect(2, 2, R"("calculation":6,"operator":"percent","value":200)");
  const std::string stunTwo = Effect(2, 4, R"("calculation":4)", 1, 2);
  const std::string healAll = Effect(1, 1, R"("calculation":7,"operator":"percent","value":100)", 2);
  const std::string weaken = Effect(2, 1, R"("calculation":1,"operator":"percent","value":-20,"type":"attack")", 2);
  const std::string poison = Effect(2, 2, R"("calculation":2,"operator":"percent","value":-5,"type":"hp")", 3);
  const std::string revive = Effect(1, 4, R"("calculation":15,"value":1)", 1, 1);
  // Place 4 stays empty, so the rules also meet a gap in a team. The first hero gets half as many
  // hit points again: 5500 becomes 8250.
  return Team(
      {{.place = 1, .hp = hp * 3 / 2, .attack = attack, .mi = 30, .skills = "[" + strikeAll + "," + weaken + "]"},
       {.place = 2, .hp = hp, .attack = attack, .hits = {30, 30, 40}, .skills = "[" + strikeOne + "," + stunTwo + "]"},
       {.place = 3, .hp = hp, .attack = attack, .hits = {50, 50}, .skills = "[" + healAll + "]"},
       {.place = 5, .hp = hp, .attack = attack, .crit = 35, .skills = "[" + strikeOne + "," + poison + "]"},
       {.place = 6, .hp = hp, .attack = attack, .fullMana = true, .skills = "[" + strikeAll + "," + revive + "]"}});
}

// Every kind of effect, on everybody it can be aimed at.
inline JsonNode RichTeam(int hp, uint64_t seed) {
  Random random(seed);
  JsonNode team = JsonNode::NewList();
  for (int place = 1; place <= 6; ++place) {
    std::string skills;
    for (int i = 0; i < 3; ++i) {
      // The upper end is left out, so the kinds run from 1 to 15, and the draw below gives 0 or 1.
      const int kind = random.Range(1, 16);
      const bool hurts = random.Range(0, 2) == 0;
      // Kind 15 gets the value 100 and kind 6 gets 150. The others get -20 or 30, so that one kind
      // can come up both as a help and as a harm.
      const std::string parameter = fmt::format(R"("calculation":{},"operator":"percent","value":{},"type":"{}")", kind,
                                                kind == 15  ? 100
                                                : kind == 6 ? 150
                                                : hurts     ? -20
                                                            : 30,
                                                kind == 2            ? "hp"
                                                : random.Range(0, 2) ? "attack"
                                                                     : "hp_regeneration");
      // Kind 6 is aimed at team 2 alone, the others at either team. The first effect opens the
      // list with its bracket, and the closing one is added when the hero is made.
      skills += (i ? "," : "[") + Effect(kind == 6 ? 2 : random.Range(1, 3), random.Range(1, 5), parameter,
                                         random.Range(1, 4), random.Range(1, 4));
    }
    Hero hero{.place = place, .hp = hp, .attack = 500, .crit = 30, .skills = skills + "]"};
    if (place == 2) hero.extra = R"({"skill_ext":[{"num_effect":1,"parameter":{"calculation":15}}]})";
    // Odd places get two hits, even ones keep the single hit of Hero.
    if (place % 2) hero.hits = {30, 70};
    team.Add(hero.Json());
  }
  return team;
}

inline JsonNode Match(const JsonNode& allies, std::initializer_list<JsonNode> waves) {
  JsonNode match{{"ucombat_id", "77"}, {"combat_info", {{"match_time", 3600}}}};
  JsonNode list = JsonNode::NewList();
  // The allies are written into each wave again, because a wave carries both of its teams.
  for (const JsonNode& wave : waves) list.Add({{"team_ally", allies}, {"team_enemy", wave}});
  match.Set("collection_match", list);
  return match;
}

// Three waves in about forty turns.
inline JsonNode LongMatch() {
  return Match(FullTeam(20000, 400), {FullTeam(5500, 200), FullTeam(6000, 220), FullTeam(6000, 240)});
}

}  // namespace test
