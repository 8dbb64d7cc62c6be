/*
 * Sets up two teams on one Battlefield, with a stage where actions take no time, so that a rule
 * between fighters can be tried without a whole battle. The constructor reads both teams before
 * they enter the field.
 */
#pragma once
// Two small teams that face each other, for tests of the rules between fighters.

#include "combat/rules/EmptyStage.h"
#include "combat/rules/TestMatch.h"
#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/fighters/TeamItem.h"

namespace test {

struct Arena {
  explicit Arena(std::initializer_list<Hero> rightHeroes, std::initializer_list<Hero> leftHeroes = {Hero{}},
                 TeamUse use = TeamUse::Battle) {
    right.ParseData(Team(rightHeroes), use, skillIndex);
    left.ParseData(Team(leftHeroes), use, skillIndex);
    field.Team1 = &left;
    field.Team2 = &right;
    left.Enter(field, true);
    right.Enter(field, false);
  }
  // Places from 0.
  SlotItem& Right(int place = 0) { return *right.GetSlotItemByPos(place); }
  SlotItem& Left(int place = 0) { return *left.GetSlotItemByPos(place); }

  EmptyStage stage;
  // Declared after the stage, because members are built in this order and the field is given the
  // stage.
  Battlefield field{stage, 5};
  TeamItem left, right;
  int skillIndex = 0;
};

inline SkillItem MakeEffect(SkillCal kind, SkillOpe type, float value, int turns, SkillAttr property = SkillAttr::HP) {
  // Runs on from call to call, so two effects made here don't share a skillId; the first gets
  // 1001.
  static int id = 1000;
  return {.skillId = ++id,
          .calculation = kind,
          .type = type,
          .property = property,
          .value = value,
          .num_turn = turns,
          .ownTeam = 1};
}

}  // namespace test
