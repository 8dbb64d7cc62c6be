/*
 * Checks with tables of cases how a fighter's configuration is read for each move, and which
 * pictures an effect's icon is made of.
 */
#include <gtest/gtest.h>

#include "combat/stage/EffectIcon.h"
#include "combat/stage/HeroAniConfig.h"
#include "engine/JsonNode.h"
#include "model/heroes/SkillItem.h"

namespace {

// Left-out positions read as 20, while a written 0 stays 0: hero has Pos1 but no Pos2, beast has
// no Pos1. A numbered entry does not inherit from the outer level, so boss entry 0 hits One
// although the outer effectTarget is All. Entry 1 lies beyond boss's single skill and gives the
// same as its plain attack.
TEST(HeroAniConfig, EachMoveReadsItsOwnEntry) {
  const char* hero = R"({"Pos1":[0,0],"effectTarget":"All","EffectMyTeam":true})";
  const char* boss = R"({"Pos1":[5,0],"Pos2":[6,0],"effectTarget":"All","EffectMyTeam":true,"skill":[{"Pos":[7,0]}]})";
  const char* beast = R"({"effectTarget1":"One","effectTarget":"All","skill":[{"Pos":[0,0],"EffectMyTeam":true}]})";
  const struct {
    const char* config;
    int entry;
    float x;
    EffectTarget target;
    bool myTeam;
  } cases[] = {{hero, HeroAniConfig::kAttack, 0, EffectTarget::One, false},
               {hero, HeroAniConfig::kSkill, 20, EffectTarget::All, true},
               {beast, HeroAniConfig::kAttack, 20, EffectTarget::One, false},
               {beast, 0, 0, EffectTarget::One, true},
               {boss, HeroAniConfig::kAttack, 5, EffectTarget::All, false},
               {boss, HeroAniConfig::kSkill, 6, EffectTarget::All, true},
               {boss, 0, 7, EffectTarget::One, false},
               {boss, 1, 5, EffectTarget::All, false}};
  for (const auto& one : cases) {
    const HeroAniConfig read = HeroAniConfig::Read(JsonNode::Parse(one.config), one.entry);
    EXPECT_EQ(std::tuple(read.Pos.x, read.ETarget, read.EMyTeam), std::tuple(one.x, one.target, one.myTeam))
        << one.config << one.entry;
  }
}

// Value 1 for two turns ends in com_eup_c2, value -1 for one turn in com_edo_c1, and four turns
// have no such picture. Effects that do not last for turns have neither background nor turn
// picture.
TEST(EffectIcon, TellsKindDirectionAndTurns) {
  const std::pair<SkillItem, EffectIcon::Look> cases[] = {
      {{.calculation = SkillCal::ChangeInTurn, .property = SkillAttr::Attack, .value = 1, .num_turn = 2},
       {"com_e_bg3", "com_t_cong", "com_eup_c2"}},
      {{.calculation = SkillCal::ChangeInTurn, .property = SkillAttr::Mi, .value = -1, .num_turn = 4},
       {"com_e_bg5", "com_t_mi", ""}},
      {{.calculation = SkillCal::ChangeInTurn, .property = SkillAttr::HP, .value = -1, .num_turn = 1},
       {"com_e_bg5", "", "com_edo_c1"}},
      {{.calculation = SkillCal::Change, .icon = -3}, {"", "com_giammau", ""}},
      {{.calculation = SkillCal::PhanDam, .icon = 4}, {"", "com_phandame", ""}}};
  for (const auto& [effect, look] : cases)
    EXPECT_TRUE(EffectIcon::LookOf(effect) == look) << look.background << look.image;
}

}  // namespace
