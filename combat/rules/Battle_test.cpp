/*
 * Plays whole battles and checks what they leave in the record, in the fighters and in the stage's
 * count of ends. Fight ties a match, a record, a stage and a battle together. A test either lets
 * the stage play the battle through or starts it and calls RunNext itself, so that it can act
 * between two steps. The player's fighters are in Team2 and the enemies in Team1, yet the player's
 * commands carry 1 as their team and the enemies' carry 2.
 */
#include "combat/rules/Battle.h"

#include <gtest/gtest.h>

#include <set>

#include "combat/rules/BattleMove.h"
#include "combat/rules/BossBattle.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/TestMatch.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"

namespace {

using test::Effect;
using test::Hero;

// Attacks take their time here, so that several are under way at once, as on the screen.
class SlowStage : public EmptyStage {
 public:
  void PlayMove(std::shared_ptr<BattleMove> move) override {
    move->PlayAt({.resolve = 0.3f, .hits = {0.6f}, .endHits = 0.9f, .home = 1.2f});
  }
  void PlayRevive(SlotItem&, Step revived) override { After(0.5f, std::move(revived)); }
  void PlayPickUp(const DropItem&, SlotItem&, Step pickedUp) override { After(1, std::move(pickedUp)); }
  bool HasBanners() const override { return banners; }
  void PlayBanner(SlotItem&, Step shown) override { After(2, std::move(shown)); }
  void EndBattle() override { ++ends; }
  int ends = 0;
  bool banners = false;
};

struct Fight {
  explicit Fight(const JsonNode& data, uint64_t seed = 1, int combatType = 1) {
    match = combatType == 4 ? std::make_shared<BossMatchItem>() : std::make_shared<MatchItem>();
    match->combat_type = combatType;
    match->ParseData(data);
    record.SetMatch(match);
    battle = Battle::Make(record, stage, seed);
  }
  std::string Record() const { return record.GetData().WriteForServer(); }
  int Count(std::string_view name) const {
    int count = 0;
    for (const auto& round : record.rounds)
      count += static_cast<int>(std::ranges::count(round, name, [](auto& cmd) { return cmd->GetName(); }));
    return count;
  }

  // The battle is declared last and so destroyed first, while the record and the stage that it was
  // made with still exist.
  SlowStage stage;
  RecModel record;
  std::shared_ptr<MatchItem> match;
  std::unique_ptr<Battle> battle;
};

uint64_t Fingerprint(std::string_view text) {
  uint64_t hash = 14695981039346656037ULL;
  // The multiplication wraps at 64 bits. The cast gives bytes above 127 the same value whether
  // char is signed or not. std::hash would not do here, since its result may differ between
  // libraries.
  for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 1099511628211ULL;
  return hash;
}

TEST(Battle, TheSameSeedGivesTheSameRecord) {
  const auto play = [](uint64_t seed) {
    Fight fight(test::LongMatch(), seed);
    EXPECT_TRUE(fight.stage.Play(*fight.battle));
    EXPECT_TRUE(fight.battle->IsWon());
    EXPECT_EQ(fight.stage.ends, 1);
    EXPECT_EQ(fight.record.rounds.size(), 3u);
    for (const auto& round : fight.record.rounds) EXPECT_EQ(round.back()->GetName(), "IN");
    return fight.Record();
  };
  EXPECT_EQ(play(7), play(7));
  EXPECT_NE(play(7), play(8));
  // On every machine, for ever. Another number: the rules, or the order in which they draw, have changed.
  EXPECT_EQ(Fingerprint(play(7)), 11147524594992590705ull);
}

TEST(Battle, EverybodyActsOnceATurn) {
  for (uint64_t seed = 0; seed < 40; ++seed) {
    Fight fight(test::LongMatch(), seed);
    fight.stage.banners = seed % 2;
    fight.stage.Play(*fight.battle);
    EXPECT_EQ(fight.stage.ends, 1);
    size_t actions = 0;
    for (const auto& round : fight.record.rounds) {
      // One set for each round of the record. A second command with the same turn, team and place
      // is not inserted, and that is the error looked for.
      std::set<std::array<int, 3>> acted;
      const auto note = [&](const auto* cmd) {
        if (!cmd) return;
        ++actions;
        EXPECT_TRUE(acted.insert({cmd->turn, cmd->teamIndex, cmd->slotIndex}).second) << seed << " turn " << cmd->turn;
      };
      for (const auto& cmd : round) {
        note(dynamic_cast<const AttackCmd*>(cmd.get()));
        note(dynamic_cast<const SkillCmd*>(cmd.get()));
      }
    }
    // Without a lower bound the test would also pass for battles in which nobody acts.
    EXPECT_GT(actions, 200u);
  }
}

// Wherever the clock stops it: one end, and nothing is added to what has been handed in.
TEST(Battle, ATurnIsNotPlayedTwiceOrInTheOthers) {
  const std::string stunAll = "[" + Effect(2, 1, R"("calculation":4)", 2) + "]";
  const std::string thorns = "[" + Effect(1, 3, R"("calculation":10,"operator":"percent","value":900)", 9) + "]";
  const std::string strike = "[" + Effect(2, 2, R"("calculation":6,"operator":"percent","value":200)") + "]";
  const JsonNode matches[] = {
      test::Match(test::Team({{.hp = 90000}}),
                  {test::Team({{.hp = 90000, .fullMana = true, .skills = stunAll}, {.place = 2, .hp = 90000}})}),
      test::Match(test::Team({{.hp = 90000, .attack = 1, .fullMana = true, .skills = thorns}}),
                  {test::Team({{.hp = 90000},
                               {.place = 2, .hp = 900, .fullMana = true, .skills = strike},
                               {.place = 3, .hp = 90000}})})};
  for (const JsonNode& data : matches) {
    Fight fight(data);
    Battle& battle = *fight.battle;
    fight.stage.banners = true;
    battle.Start();
    // After each step of the stage the player presses again, which must bring neither a second
    // action nor one in the enemy's turn. `seen` keeps its place in the record, so each command is
    // checked once, soon after it was written.
    for (size_t seen = 0; battle.turnCount < 5 && fight.stage.RunNext();) {
      battle.SetAutoMatch(true);  // a player who presses all the time
      battle.MakeAttack(*battle.Team2->member[0], false);
      for (const auto& round = fight.record.rounds[0]; seen < round.size(); ++seen) {
        const int side = round[seen]->GetData()["te"].Int();
        EXPECT_TRUE(side == 0 || (side == 1) == battle.isMyTurn) << "in turn " << battle.turnCount;
      }
    }
    EXPECT_EQ(fight.Count("IN"), 5);
  }
}

// What a guided battle needs of the rules.
TEST(Battle, AScriptMayFixBlowsHoldATurnOpenAndHandOutTheMana) {
  struct Scripted : Battle {
    using Battle::Battle;
    std::shared_ptr<BattleMove> MakeMove(SlotItem& fighter, SlotItem& target, bool) override {
      auto attack = std::make_shared<AttackCmd>();
      attack->hits.push_back({.damage = 70});
      attack->hits[0].AddDropItem({.type = DropItemType::Mana}, 3);
      return std::make_shared<MoveHitAction>(*this, fighter, target, attack);
    }
    void EndAttack() override {
      // While held, the end of the attack is swallowed and the turn stays open. The test later
      // lets go and calls EndAttack itself.
      if (!isHeld) Battle::EndAttack();
    }
    TeamItem::Fighters ManaTakers() override { return {Team2->member[0]}; }
    bool isHeld = true;
  };
  Fight fight(
      test::Match(test::Team({{}, {.place = 2}}), {test::Team({Hero{}})}).Set("combat_info", {{"match_time", 0}}));
  // The fight's own battle is never started; this one uses the same record and stage.
  Scripted battle(fight.record, fight.stage, 1);
  const auto rest = [&] {
    while (fight.stage.RunNext()) {
    }
  };
  battle.Start();
  rest();
  battle.AttackAll();
  rest();
  EXPECT_EQ(battle.Team1->member[0]->hp, 3000 - 140);
  EXPECT_EQ(battle.turnCount, 0);
  battle.isHeld = false;
  battle.EndAttack();
  rest();
  EXPECT_EQ(battle.turnCount, 1);
  // Two attacks dropped 3 units each, and the six units, at 0.1 each, all go to the one taker. The
  // enemies' blows carry the same drops, but nothing falls from the player's fighters.
  EXPECT_FLOAT_EQ(battle.Team2->member[0]->mana, 0.6f);
}

TEST(Battle, EndsOnceWheneverTimeRunsOut) {
  // Tries every 0.7 seconds from 0 to 59.5, so that the time runs out at very different points of
  // the moves.
  for (int tenth = 0; tenth < 600; tenth += 7) {
    Fight fight(test::Match(test::FullTeam(2000, 300), {test::FullTeam(900, 100), test::FullTeam(900, 100)}));
    std::string handedIn;
    fight.stage.After(static_cast<float>(tenth) / 10, [&] {
      fight.battle->TimeOut();
      // Taken right after the time-out. Steps still scheduled run on in the loop below and must
      // leave the record as it is. If the battle has already ended, TimeOut itself must change
      // nothing.
      handedIn = fight.Record();
    });
    fight.battle->autoMatch = true;
    ASSERT_TRUE(fight.battle->Start());
    while (fight.stage.RunNext()) {
    }
    EXPECT_EQ(fight.stage.ends, 1) << tenth;
    EXPECT_EQ(fight.Record(), handedIn) << tenth;
    EXPECT_TRUE(fight.record.LastActionIsInfo());
  }
}

TEST(Battle, MayBeLeftWhileBlowsAreUnderWay) {
  for (int tenth = 0; tenth < 200; tenth += 3) {
    Fight fight(test::Match(test::FullTeam(2000, 300), {test::FullTeam(900, 100)}));
    fight.stage.After(static_cast<float>(tenth) / 10, [&] {
      // The battle goes first, while the stage still holds steps for it. Those steps keep the
      // moves under way alive, and the moves must notice that the battle is gone.
      fight.battle.reset();
      fight.match.reset();
      fight.record.Reset();
    });
    fight.battle->autoMatch = true;
    ASSERT_TRUE(fight.battle->Start());
    while (fight.stage.RunNext()) {
    }
    // Zero also shows that none of these battles ends before it is left, at 19.8 seconds at the
    // latest.
    EXPECT_EQ(fight.stage.ends, 0);
  }
}

TEST(Battle, EndsWhateverTheServerSends) {
  const std::string stunAll = "[" + Effect(2, 1, R"("calculation":4)", 9) + "]";
  const std::string silenceOwn =
      "[" + Effect(1, 1, R"("calculation":5)", 9) + "," + Effect(1, 1, R"("calculation":4)", 9) + "]";
  const std::string poisonOwn =
      "[" + Effect(1, 1, R"("calculation":2,"operator":"percent","value":-100,"type":"hp")", 9) + "]";
  const std::string unknown =
      "[" + Effect(7, 9, R"("calculation":99,"operator":"x","value":1e30,"type":"?")", -5, -3) + "]";
  // Two such numbers add up to 4,000,000,000, beyond the 2,147,483,647 that a 32-bit int can hold,
  // so the rules are tried where plain int arithmetic would overflow.
  const Hero wild{.hp = 2'000'000'000,
                  .attack = 2'000'000'000,
                  .crit = 900,
                  .critDamage = 1e9f,
                  .accuracy = 1e9f,
                  .dodges = 1e9f,
                  .fullMana = true,
                  .skills = unknown};
  const std::pair<Hero, Hero> table[] = {
      {{.hp = 0}, {}},
      {{}, {.hp = 0}},
      {{.hp = 0}, {.hp = 0}},
      {{.hp = -5}, {}},
      {{.hp = 2'000'000'000}, {.hp = 2'000'000'000}},
      {wild, wild},
      {{.fullMana = true, .skills = stunAll}, {.fullMana = true, .skills = stunAll}},
      {{.fullMana = true, .skills = silenceOwn}, {.fullMana = true, .skills = silenceOwn}},
      {{.fullMana = true, .skills = poisonOwn}, {.fullMana = true, .skills = poisonOwn}},
      {{.fullMana = true, .skills = poisonOwn}, {.hp = 2'000'000'000}},
      {{.hits = {}}, {.hits = {-100, 1000000}}},
  };
  for (size_t i = 0; i < std::size(table); ++i) {
    const auto& [player, enemy] = table[i];
    JsonNode data = test::Match(test::Team({player}), {test::Team({enemy}), test::Team({enemy})});
    // Time cannot end these battles, so pairs that are unable to hurt each other must be stopped
    // by the rules themselves.
    data.Set("combat_info", JsonNode());  // no clock
    Fight fight(data);
    EXPECT_TRUE(fight.stage.Play(*fight.battle)) << i;
    EXPECT_TRUE(fight.battle->isOver) << i;
    EXPECT_EQ(fight.stage.ends, 1) << i;
    EXPECT_TRUE(fight.record.LastActionIsInfo()) << i;
  }
}

TEST(Battle, WithNobodyToFightDoesNotBegin) {
  const JsonNode team = test::Team({{}}), nobody = JsonNode::NewList(), outside = test::Team({{.place = 7}});
  // One bad wave is enough: the second match has a good first wave and still must not start,
  // rather than stop halfway.
  for (const JsonNode& data : {test::Match(nobody, {team}), test::Match(team, {team, nobody}),
                               test::Match(team, {outside}), test::Match(team, {}), JsonNode()}) {
    Fight fight(data);
    EXPECT_FALSE(fight.stage.Play(*fight.battle));
    EXPECT_EQ(fight.stage.ends, 0);
  }
}

TEST(Battle, APlayerStrikesTheMarkedEnemyOncePerTurn) {
  Fight fight(test::Match(test::Team({{}, {.place = 2}}), {test::Team({{}, {.place = 2}, {.place = 4}})}));
  Battle& battle = *fight.battle;
  ASSERT_TRUE(battle.Start());
  fight.stage.RunNext();  // the clock
  fight.stage.RunNext();
  // Places count from 1 in the match and from 0 in the battle, so this marks the enemy at place 4.
  battle.SelectTarget(3);
  SlotItem& first = *battle.Team2->GetSlotItemByPos(0);
  battle.MakeAttack(first, true);  // without mana: nothing
  battle.MakeAttack(first, false);
  // The repeated order and the second AttackAll must add nothing; the first AttackAll sends only
  // the fighter who has not acted yet.
  battle.MakeAttack(first, false);
  battle.AttackAll();
  battle.AttackAll();
  while (battle.turnCount == 0) ASSERT_TRUE(fight.stage.RunNext());

  const auto& round = fight.record.rounds[0];
  ASSERT_EQ(round.size(), 2u + 3 + 1);
  for (const int i : {0, 1}) EXPECT_EQ(static_cast<const AttackCmd&>(*round[static_cast<size_t>(i)]).targetIndex, 3);
}

TEST(Battle, APickedUpDropIsWrittenDown) {
  JsonNode data =
      test::Match(test::Team({{.attack = 10, .accuracy = 900}}), {test::Team({{.hp = 90000, .attack = 500}})});
  const JsonNode two{{"min", 2}, {"max", 2}, {"rate", 100}};
  data.Set("combat_info", {{"match_time", 60},
                           {"rate_drop_item_combat", {{"silver", two}, {"food", two}, {"soul", two}, {"heart", two}}}});
  Fight fight(data);
  EXPECT_EQ(fight.match->dropItem[2]->rate, 1);
  fight.stage.Play(*fight.battle, 4);
  // Nothing falls at the first attack; then two units of each kind a turn.
  EXPECT_EQ(fight.battle->silverCollect, 3 * 20);
  // Three attacks with two units each make six units, so 60 means 10 a unit. Food is reported as
  // rice.
  EXPECT_EQ(fight.battle->FinishBody()["gifts"].WriteForServer(), R"({"rice":"60","silver":"60"})");
  EXPECT_NEAR(fight.battle->Team2->member[0]->mana, 0.6f, 0.001f);
}

TEST(BossBattle, TheBossFollowsItsScriptAndKeepsItsWounds) {
  JsonNode boss = Hero{.hp = 900000, .attack = 10}.Json();
  boss.Set("char_id", 0).Set("boss_id", 5);
  const std::string strike = "[" + Effect(2, 1, R"("calculation":6,"operator":"percent","value":100)") + "]";
  boss.Set("boss_skills", JsonNode::Parse("[" + strike + "]"));
  // Three steps, then from the start again: a skill, an attack after which the boss goes on
  // without waiting for the player, and another attack. Six turns give pS, pb and b, twice over.
  boss.Set("data_turn", JsonNode::Parse(R"([{"use_skill":1,"skill_index":1},{"continue":1},{}])"));
  JsonNode data = test::Match(test::Team({{.hp = 90000}}), {JsonNode::ListOf(std::vector{boss})});
  // These hit points replace the 900,000 of the boss's own data, so it enters the battle already
  // wounded.
  data.Set("combat_info", {{"bossguild", {{"hp", 50000}}}});
  Fight fight(data, 1, 4);
  fight.stage.Play(*fight.battle, 6);

  std::string order;
  for (const auto& cmd : fight.record.rounds.at(0)) {
    if (const auto* attack = dynamic_cast<AttackCmd*>(cmd.get())) order += attack->teamIndex == 1 ? "p" : "b";
    if (cmd->GetName() == "SK") order += "S";
  }
  EXPECT_EQ(order, "pSpbbpSpbb");
  // The cast throws if Battle::Make has built anything but a BossBattle for type 4.
  const auto& battle = dynamic_cast<BossBattle&>(*fight.battle);
  EXPECT_EQ(battle.Team1->member[0]->hp, 50000 - battle.TotalDamage());
  EXPECT_EQ(battle.FinishRoute(), "area.pageUserGuildManagerHandler.finishedCombatByBossGuild");
}

}  // namespace
