// Is the way through the story as steep as it should be? Fought with the crew that a player is likely to have, on the
// tables of the game. Run it by itself after a change to heroes, skills, levels or the story: it prints how each point
// goes.

#include <gtest/gtest.h>

#include "combat/rules/Battle.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "engine/files/Files.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"

namespace {

// A file that can't be read is parsed as empty text, so a missing table shows up later, as in the
// test's check on the number of battles.
JsonNode ReadPlain(const std::string& name) {
  return JsonNode::Parse(Files::Read(Files::Asset("plain/" + name + ".json")).value_or(""));
}

class VoyageTest : public testing::Test {
 protected:
  // Loads the game's own tables, without a player session, and the blow shares of each hero, which
  // Fighter copies into every record.
  VoyageTest() {
    PlayerSession::End();
    Files::SetDataFolder(testing::TempDir() + "/voyage");  // nothing is downloaded there
    EXPECT_TRUE(DataManager::Instance().ReadResourceDataDB());
    const JsonNode heroes = ReadPlain("1");
    for (const JsonNode& hero : heroes["collection_character"].Items()) hits[hero["char_id"].Int()] = hero["hit"];
  }

  // A hero as the server sends it into a battle.
  JsonNode Fighter(const JsonNode& who, const CharacterAttribute& equipment = {}) const {
    // The hero is worked out from the record first; equipment is then added on top of the finished
    // attributes.
    BaseCharacter hero;
    hero.ParseData(who);
    hero.ResetCharacter();
    hero.attribute.Add(equipment);
    const CharacterAttribute& a = hero.attribute;
    // Works on a copy, so that the fields set below don't end up in the caller's record.
    JsonNode fighter = who.Clone();
    // at() throws for a hero that the character list lacks.
    fighter.Set("hit", hits.at(hero.charID));
    fighter.Set("attribute", {{"hp", a.hp},
                              {"attack", a.attack},
                              {"defense", a.defense},
                              {"hp_regeneration", a.hpRegeneration},
                              {"attack_speed", a.attackSpeed},
                              {"crit", a.crit},
                              {"crit_damage", a.critDamage},
                              {"enduring", a.enduring},
                              {"accuracy", a.accuracy},
                              {"dodges", a.dodges},
                              {"armor_penetration", a.armorPenetration},
                              {"armor", a.armor},
                              {"haunting", a.haunting}});
    JsonNode effects;
    // The last listed set that the hero has stars enough for wins, which relies on the sets being
    // listed by rising star.
    for (const auto& [star, list] : skills[std::to_string(hero.charID)].Members()) {
      if (star.Int() <= hero.star) effects = list.Clone();
    }
    for (const JsonNode& effect : effects.Items()) {
      JsonNode parameter = effect["parameter"];
      // The table gives the value at skill level 1. A value of 20 that grows by 3 is 20 + 3 * 3 =
      // 29 at skill level 4.
      parameter.Set("value", parameter["value"].Int() + effect["grows"].Int() * (hero.levelSkill - 1));
    }
    return fighter.Set("skills", effects);
  }

  // More heroes as places open, a star now and then, and the equipment of the level, worn by all.
  JsonNode CrewAt(int level) const {
    CharacterAttribute equipment;
    // The order matches the equipment positions 0 to 3, so the loop's pos picks the attribute to
    // raise.
    int* const raised[] = {&equipment.hp, &equipment.attack, &equipment.defense, &equipment.hpRegeneration};
    for (int pos = 0; pos < 4 && level >= BaseConfig::Instance().LevelFeatureByKey("EQUIPMENT"); ++pos) {
      for (const auto& item : *DataManager::Instance().Equips) {
        // The crew lags behind the gate: at level 10 it wears items that require level 7 or less,
        // with their values for level 5. Of several that fit one position, the last in the table
        // counts.
        if (static_cast<int>(item->pos) == pos && item->type_of_equipment != 2 && item->requireLevel <= level - 3) {
          *raised[pos] = static_cast<int>(item->GetValue(level - 5));
        }
      }
    }
    JsonNode crew = JsonNode::NewList();
    // One star below level 6, two from 6, three from 16 and four from 28.
    const int star = 1 + (level >= 6) + (level >= 16) + (level >= 28);
    for (const int id : {24, 35, 4, 3, 20}) {
      const ConfigTeamSlot* place = BaseConfig::Instance().TSlotConfigAtIndex(static_cast<int>(crew.Size()));
      // The crew's size is the index of the next place; the first place that is closed at this
      // level ends the crew.
      if (!place || place->level > level) break;
      crew.Add(
          Fighter({{"char_id", id}, {"team_pos", crew.Size() + 1}, {"star", star}, {"level", std::max(1, level - 1)}},
                  equipment));
    }
    return crew;
  }

  struct Result {
    int won = 0, turns = 0;
  };
  // Fights one gate the given number of times and returns the sums of wins and turns. Every wave
  // of the gate lists the same crew against its own enemies.
  Result Fight(const JsonNode& gate, int times) const {
    const JsonNode crew = CrewAt(gate["level"].Int());
    JsonNode waves = JsonNode::NewList();
    for (const JsonNode& wave : gate["waves"].Items()) {
      JsonNode enemies = JsonNode::NewList();
      for (const JsonNode& one : wave.Items()) enemies.Add(Fighter(one));
      waves.Add({{"team_ally", crew}, {"team_enemy", enemies}});
    }
    const JsonNode data = {{"ucombat_id", "1"}, {"collection_match", waves}};
    Result result;
    for (int i = 0; i < times; ++i) {
      // Match, record, stage and battle are made anew for each fight, so nothing carries over. The
      // seeds run from 1 to times, the same in every run of the test.
      auto match = std::make_shared<MatchItem>();
      match->combat_type = 1;
      match->ParseData(data);
      RecModel record;
      record.SetMatch(match);
      EmptyStage stage;
      Battle battle(record, stage, static_cast<uint64_t>(i + 1));
      stage.Play(battle, 60);
      result.won += battle.IsWon();
      result.turns += battle.turnCount;
    }
    return result;
  }

  // by char_id
  std::map<int, JsonNode> hits;
  // by char_id, then by star
  const JsonNode skills = ReadPlain("practice/skills");
};

// Gates of the first two maps must be won nearly always and quickly. Later ones are only printed,
// except that enough of their commanders must beat the crew at least once.
TEST_F(VoyageTest, TheFirstHourIsWonAndTheRestTakesEffort) {
  constexpr int kTimes = 20, kMapsOfFirstHour = 2;
  const JsonNode battles = ReadPlain("practice/battles")["story"];
  ASSERT_GT(battles.Members().size(), 100u) << "build the target \"content\"";
  int commanders = 0, lost = 0;
  std::string point;
  for (const auto& [name, gate] : battles.Members()) {
    const std::string key = name.Text();
    const auto [won, turns] = Fight(gate, kTimes);
    // Gates that share the first four characters of their key are printed on one line. Every key
    // starts with an empty text, so the first gate needs the second test.
    if (!key.starts_with(point) || point.empty()) {
      point = key.substr(0, 4);
      fmt::print("\n{} level {:2}: ", point, gate["level"].Int());
    }
    fmt::print("{:4}% in {:4.1f} turns", 100 * won / kTimes, static_cast<float>(turns) / kTimes);
    const bool isCommander = key.ends_with(".3");
    // The first digit of the key is the map. Of 20 fights a commander's gate needs 14 wins and
    // another gate 18; the turns may add up to 240, an average of 12.
    if (key[0] - '0' <= kMapsOfFirstHour) {
      EXPECT_GE(won, isCommander ? kTimes * 7 / 10 : kTimes * 9 / 10) << "gate " << key;
      EXPECT_LE(turns, 12 * kTimes) << "gate " << key;
    } else if (isCommander) {
      ++commanders;
      // One defeat in the 20 fights is enough to count the commander.
      lost += won < kTimes;
    }
  }
  fmt::print("\n");
  // Whole division rounds down: with 33 commanders, 6 must have won a fight.
  EXPECT_GE(lost, commanders / 5) << "the later commanders are too weak";
}

}  // namespace
