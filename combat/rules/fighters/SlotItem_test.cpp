#include "combat/rules/fighters/SlotItem.h"

#include <gtest/gtest.h>

#include "combat/rules/BattleMove.h"
#include "combat/rules/TestArena.h"
#include "combat/rules/fighters/BossSlotItem.h"

namespace {

using test::Arena;
using test::Effect;
using test::Hero;
using test::MakeEffect;

std::vector<int> Damages(const std::vector<HitItem>& hits) {
  std::vector<int> damages;
  for (const HitItem& hit : hits) damages.push_back(hit.damage);
  return damages;
}

const Hero kAttacker{.attack = 500, .crit = 0, .critDamage = 150, .accuracy = 200};
const Hero kTarget{.hp = 100000, .defense = 120, .dodges = 0};

TEST(Hits, DefenceAndArmourTakeTheirPart) {
  Arena arena({kAttacker}, {kTarget});
  EXPECT_EQ(Damages(arena.Right().MakeHits(arena.Left(), false)), std::vector{360});

  Hero threeBlows = kAttacker;
  threeBlows.hits = {30, 30, 40};
  Arena other({threeBlows}, {kTarget});
  EXPECT_EQ(Damages(other.Right().MakeHits(other.Left(), false)), (std::vector{108, 108, 144}));
  EXPECT_EQ(other.Right().totalDamage, 360);
}

TEST(Hits, ACriticalHitIsStrongerByWhatTheTargetDoesNotEndure) {
  Hero sure = kAttacker;
  sure.crit = 100;
  sure.hits = {30, 30, 40};
  Arena arena({sure}, {kTarget});
  const auto hits = arena.Right().MakeHits(arena.Left(), false);
  EXPECT_EQ(Damages(hits), (std::vector{108, 140, 187}));
  EXPECT_FALSE(hits[0].crit);  // the first event of a counter never is
  EXPECT_TRUE(hits[2].crit);
  EXPECT_EQ(hits[0].type, Hit::First);

  sure.critDamage = 20;  // as much as the target endures
  Arena weak({sure}, {kTarget});
  EXPECT_EQ(Damages(weak.Right().MakeHits(weak.Left(), false)), (std::vector{108, 1, 1}));
}

TEST(Hits, ABlowNeverFallsBelowTheFloor) {
  Hero wall = kTarget;
  wall.extra = R"({"attribute":{"hp":1000,"armor":100}})";
  Arena arena({kAttacker}, {wall});
  EXPECT_EQ(Damages(arena.Right().MakeHits(arena.Left(), false)), std::vector{1});
  // Enemies: the match's factor 3 by the hero's 0.6.
  Arena enemy({wall}, {kAttacker});
  enemy.field.minDamage = 3;
  EXPECT_EQ(Damages(enemy.Left().MakeHits(enemy.Right(), false)), std::vector{2});
}

TEST(Hits, DodgedFrozenAndReflected) {
  Hero nimble = kTarget;
  nimble.dodges = 200;
  Arena arena({kAttacker}, {nimble});
  EXPECT_FALSE(arena.Right().MakeHits(arena.Left(), false)[0].dodge);
  for (int i = 0; i < 20; ++i) EXPECT_TRUE(arena.Right().MakeHits(arena.Left(), false)[0].dodge);

  Arena other({kAttacker}, {kTarget});
  other.Left().AddEffect(MakeEffect(SkillCal::PhanDam, SkillOpe::Bonus, 0.2f, 3));
  other.Left().AddEffect(MakeEffect(SkillCal::PhanDam, SkillOpe::Bonus, 0.1f, 3));
  const int before = other.Right().hp;
  BattleMove::Run(std::make_shared<MoveHitAction>(other.field, other.Right(), other.Left()), [] {});
  EXPECT_EQ(other.Left().hp, 100000 - 360);
  EXPECT_EQ(other.Right().hp, before - 108);

  other.Left().AddEffect(MakeEffect(SkillCal::Keep, SkillOpe::Add, 0, 3));
  other.Left().CalEffect();
  EXPECT_EQ(Damages(other.Right().MakeHits(other.Left(), false)), std::vector{0});
}

TEST(Effects, LimitsOfHitPointsKeepTheShare) {
  struct Case {
    float limit;
    int hp, maxAfter, hpAfter;
  };
  for (const Case& c : {Case{-0.5f, 500, 500, 250}, Case{-1.5f, 500, 101, 51}, Case{0.5f, 500, 1500, 750},
                        Case{-0.5f, 1000, 500, 500}}) {
    Arena arena({{.hp = 1000}});
    SlotItem& fighter = arena.Right();
    fighter.SetHp(c.hp);
    fighter.AddEffect(MakeEffect(SkillCal::HPLimit, SkillOpe::Bonus, c.limit, 1));
    fighter.CalEffect();
    EXPECT_EQ(fighter.maxHp, c.maxAfter);
    EXPECT_EQ(fighter.hp, c.hpAfter);
    fighter.EndTurn();
    EXPECT_EQ(fighter.maxHp, 1000);
    EXPECT_EQ(fighter.hp, c.hpAfter);
  }
}

TEST(Effects, OneCastReplacesTheOtherAndTurnsRunOut) {
  Arena arena({{.attack = 100}});
  SlotItem& fighter = arena.Right();
  SkillItem stronger = MakeEffect(SkillCal::ChangeInTurn, SkillOpe::Bonus, 0.2f, 1, SkillAttr::Attack);
  fighter.AddEffect(stronger);
  stronger.num_turn = 2;
  fighter.AddEffect(stronger);
  fighter.AddEffect(MakeEffect(SkillCal::Stun, SkillOpe::Add, 0, 1));
  fighter.AddEffect(MakeEffect(SkillCal::Stun, SkillOpe::Add, 0, 2));
  EXPECT_EQ(fighter.effects.size(), 3u);

  fighter.EndTurn();
  EXPECT_TRUE(fighter.isStun);
  EXPECT_EQ(fighter.currentHeroAttr[SkillAttr::Attack], 120);
  fighter.EndTurn();
  EXPECT_FALSE(fighter.isStun);
  EXPECT_EQ(fighter.currentHeroAttr[SkillAttr::Attack], 100);
}

TEST(Effects, ADispelTakesWhatHasItsSign) {
  Arena arena({{.attack = 100, .defense = 100}});
  SlotItem& fighter = arena.Right();
  fighter.AddEffect(MakeEffect(SkillCal::ChangeInTurn, SkillOpe::Bonus, 0.5f, 5, SkillAttr::Attack));
  fighter.AddEffect(MakeEffect(SkillCal::ChangeInTurn, SkillOpe::Bonus, -0.5f, 5, SkillAttr::Defense));
  fighter.AddEffect(MakeEffect(SkillCal::DelAttr, SkillOpe::Bonus, -0.2f, 1));
  fighter.CalEffect();
  EXPECT_EQ(fighter.currentHeroAttr[SkillAttr::Attack], 150);
  EXPECT_EQ(fighter.currentHeroAttr[SkillAttr::Defense], 100);

  fighter.ClearEffects();  // the dispel goes as well
  fighter.AddEffect(MakeEffect(SkillCal::ChangeInTurn, SkillOpe::Bonus, -0.5f, 5, SkillAttr::Defense));
  fighter.CalEffect();
  EXPECT_EQ(fighter.currentHeroAttr[SkillAttr::Defense], 50);
}

TEST(Effects, HealsAndPoisonRunAtOnceAndAtTurnEnds) {
  const std::string heal = Effect(1, 3, R"("calculation":7,"operator":"percent","value":50)", 2);
  const std::string poison = Effect(2, 2, R"("calculation":2,"operator":"percent","value":-50,"type":"hp")", 2);
  Arena arena({{.hp = 1000, .regen = 201, .skills = "[" + heal + "," + poison + "]"}}, {{.hp = 91}});
  arena.Right().SetHp(500);
  arena.Right().MakeSkill(arena.right, arena.left, arena.Left());
  EXPECT_EQ(arena.Right().hp, 600);  // 100.5 rounds to the even neighbour
  EXPECT_EQ(arena.Left().hp, 45);    // 45.5 rounds to 46
  arena.field.RunTurnEffects();
  arena.field.RunTurnEffects();
  EXPECT_EQ(arena.Right().hp, 700);
  EXPECT_EQ(arena.Left().hp, 23);
  EXPECT_TRUE(arena.Left().effects.empty());
}

TEST(Skill, StrikesOnceAndStunsAsManyAsItSays) {
  const std::string strike = Effect(2, 1, R"("calculation":6,"operator":"percent","value":200)");
  const std::string stun = Effect(2, 4, R"("calculation":4)", 1, 2);
  Hero caster = kAttacker;
  caster.skills = "[" + strike + "," + strike + "," + stun + "]";
  Arena arena({caster}, {kTarget, {.place = 2, .hp = 1}, {.place = 3}, {.place = 4}, {.place = 6}});
  arena.Left(1).SetHp(0);
  arena.left.ClearDieHero();

  const auto hits = arena.Right().MakeSkill(arena.right, arena.left, arena.Left());
  ASSERT_EQ(hits.size(), 4u);                                   // not the fallen one
  EXPECT_EQ(Damages(hits[0].second), (std::vector{405, 405}));  // (1000 - 100) x 0.9 in two blows
  EXPECT_EQ(arena.Right().currentHeroAttr[SkillAttr::Attack], 500);

  int stunned = 0;
  for (const auto& enemy : arena.left.slots) stunned += enemy->isStun;
  EXPECT_EQ(stunned, 2);
  const auto picks = arena.Right().GrabSkillRandom(arena.right, arena.left);
  ASSERT_EQ(picks.size(), 1u);
  EXPECT_EQ(picks[0].first, 2);
  EXPECT_EQ(picks[0].second.size(), 2u);
}

TEST(Skill, EffectsFromTheLeftLastATurnLonger) {
  const std::string skill = "[" + Effect(2, 2, R"("calculation":4)") + "]";
  Arena arena({{.skills = skill}}, {{.skills = skill}});
  arena.Left().MakeSkill(arena.left, arena.right, arena.Right());
  arena.Right().MakeSkill(arena.right, arena.left, arena.Left());
  EXPECT_EQ(arena.Right().effects[0].num_turn, 2);
  EXPECT_EQ(arena.Left().effects[0].num_turn, 1);
}

TEST(Revive, AFighterRaisesItselfAsOftenAsItCan) {
  const Hero phoenix{.hp = 1001, .extra = R"({"skill_ext":[{"num_effect":2,"parameter":{"calculation":15}}]})"};
  Arena arena({phoenix, {.place = 2}});
  for (int fall = 1; fall <= 3; ++fall) {
    SlotItem& fighter = arena.Right();
    fighter.AddEffect(MakeEffect(SkillCal::Slient, SkillOpe::Add, 0, 9));
    fighter.SetHp(-50);
    if (fall == 2) arena.right.ClearDieHero();  // its death has been played, or not
    EXPECT_EQ(arena.right.EndTurn(), fall < 3);
    arena.right.ClearDieHero();
    EXPECT_EQ(fighter.hp, fall < 3 ? 500 : -50);  // 500.5 rounds to the even neighbour
    EXPECT_EQ(fighter.IsDie(), fall == 3);
    EXPECT_TRUE(fighter.effects.empty());
  }
}

TEST(Revive, ASkillRaisesNoMoreThanIsLeftInIt) {
  const Hero healer{.skills = "[" + Effect(1, 4, R"("calculation":15,"value":1)", 1, 1) + "]"};
  Arena arena({healer, {.place = 2}, {.place = 3}});
  const auto castOn = [&](TeamItem::Fighters chosen) {
    for (SlotItem* fighter : chosen) fighter->SetHp(0);
    arena.right.ClearDieHero();
    auto move = std::make_shared<MoveSkillAction>(arena.field, arena.Right(), arena.Left());
    move->slotSelected = {{0, chosen}};
    BattleMove::Run(move, [] {});
  };
  arena.Right(1).PassTurn();
  castOn({&arena.Right(1), &arena.Right(2)});
  EXPECT_TRUE(arena.Right(1).CanAttack()) << "it stands, and may act again in the turn of its fall";
  EXPECT_TRUE(arena.Right(2).IsDie());
  castOn({&arena.Right(1)});
  EXPECT_TRUE(arena.Right(1).IsDie());
}

TEST(Boss, NoEffectTouchesItAndItsSkillsTakeTurns) {
  const std::string sets = R"({"char_id":0,"boss_id":9,"boss_skills":[[{"icon":1}],[{"icon":2}],[{"icon":3}]]})";
  Arena arena({{.extra = sets}});
  auto& boss = dynamic_cast<BossSlotItem&>(arena.Right());
  boss.AddEffect(MakeEffect(SkillCal::Stun, SkillOpe::Add, 0, 9));
  EXPECT_FALSE(boss.isStun);
  for (const int icon : {1, 2, 3, 1}) {
    boss.LoadNextSkill();
    EXPECT_EQ(boss.mySkill.at(0).icon, icon);
  }
  for (const int outside : {-1, 5}) {
    boss.LoadBossSkill(outside);
    EXPECT_EQ(boss.mySkill.at(0).icon, 3);
  }
}

}  // namespace
