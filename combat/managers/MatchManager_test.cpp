/*
 * Plays battles on the real combat screen with simulated taps, drags and time, and compares what
 * is shown with the state of the rules. The fixture turns JSON into a match, puts it into the
 * shared RecModel and opens the scene; a test then drives the widgets by name and steps time until
 * the battle reaches the state it wants. Several tests watch every step of a stretch of time,
 * since what they guard against would show for only a moment. Tests that fight several battles
 * clear the screen between them.
 */
#include "combat/managers/MatchManager.h"

#include <map>

#include "combat/managers/StageTest.h"
#include "combat/rules/Battle.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/TestMatch.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/stage/FighterView.h"
#include "combat/stage/MoveAction.h"
#include "combat/stage/Slot.h"
#include "dev/Hand.h"
#include "dev/Inspect.h"
#include "engine/Clock.h"
#include "engine/text/TextTable.h"

namespace {

using test::Effect;
using test::Hero;
using test::Team;

// A JSON list of exactly one effect. ASkillHealsWithItsFirstBlow cuts off the leading bracket to
// append the effect to another list, so the string must go on beginning with that single bracket.
const std::string kStrike = "[" + Effect(2, 1, R"("calculation":6,"operator":"percent","value":200)") + "]";
const std::string kRevive = "[" + Effect(1, 1, R"("calculation":15,"value":1)", 1, 1) + "]";

// All get the model of one hero; without this they are unknown, and dummies stand in for them.
JsonNode Dressed(JsonNode team, int heroId = 1) {
  // The loop sets the id through its own JsonNode and the function returns team, so this relies on
  // such nodes sharing their data with the list they came from.
  for (JsonNode hero : team.Items()) hero.Set("char_id", heroId);
  return team;
}

// Holds the match and the manager of the battle being fought. Both are replaced by the next call
// of Fight, so a test that fights in a loop must not keep using what it took from the previous
// round.
class MatchManagerTest : public StageTest {
 protected:
  static std::shared_ptr<MatchItem> MatchOf(const JsonNode& data) {
    auto match = std::make_shared<MatchItem>();
    match->combat_type = 1;
    match->ParseData(data);
    return match;
  }

  // Puts the match into RecModel before the scene opens, then lets 0.6 seconds pass so that the
  // battle exists when it is returned. The reference points into the manager, which owns the
  // battle, and is of no use once that scene is gone.
  Battle& Fight(const JsonNode& data) {
    match = MatchOf(data);
    RecModel::Instance().SetMatch(match);
    // A copy, so that appending the player's team does not add another wave to the match itself.
    std::vector teams = match->enemys;
    teams.push_back(match->myTeam);
    manager = &Stage<MatchManager>("CombatScene", teams);
    Run(0.6);
    return *manager->GetBattle();
  }

  // Goes 150 sideways and only 10 off the level, which passes as a swipe; a drag of 110 by 110
  // counts as slanted and gives no command.
  void Swipe() { Drag("swipeBand", 150, 10); }
  std::shared_ptr<MatchItem> match;
  Ref<MatchManager> manager;
};

// Shows nothing and has no frames, but lets everything take as long as on the screen.
class PatientStage : public EmptyStage {
  // Takes the pace from the same move that is to be played, and the other steps take the stage's
  // own constants. Without these delays the battle clock would run differently from the one on the
  // screen, and the times compared below could not agree.
  void PlayMove(std::shared_ptr<BattleMove> move) override { move->PlayAt(MoveAction::PaceOf(*move)); }
  void PlayRevive(SlotItem&, Step revived) override { After(Stage::kReviveSeconds, revived); }
  void PlayPickUp(const DropItem&, SlotItem&, Step pickedUp) override { After(Stage::kPickUpSeconds, pickedUp); }
  void CloseCurtain(Step closed) override { After(Stage::kCurtainSeconds, closed); }
  void OpenCurtain(Step opened) override { After(Stage::kCurtainSeconds, opened); }
};

// Fights each battle twice from the same data and seed, once on the screen and once without it,
// and expects the same survivors, report, remaining time and winner. Speed and drawing must
// therefore never influence the rules.
TEST_F(MatchManagerTest, EverySeedEndsAsOnTheEmptyStageAtEverySpeed) {
  SetLevel(10);
  const auto crew = [](int hp, int seed) {
    const JsonNode team = test::RichTeam(hp, static_cast<uint64_t>(seed));
    for (JsonNode hero : team.Items()) hero.Set("char_id", seed % 20 + hero["team_pos"].Int());
    return team;
  };
  constexpr int kSeeds = 40;
  int won = 0;
  for (int seed = 1; seed <= kSeeds; ++seed) {
    SCOPED_TRACE(seed);
    // The last wave's health grows with the seed, from 100 to 4000, so that early seeds are easy
    // and late ones hard.
    JsonNode data = test::Match(crew(3000, seed), {crew(700, seed + 107), crew(100 * seed, seed + 213)});
    // Seeds divisible by five get a match_time of 25 instead of 200, which brings battles with a
    // short clock into the comparison.
    data.Set("ucombat_id", seed).Set("combat_info", {{"match_time", seed % 5 ? 200 : 25}});
    RecModel::Instance().automatch = true;
    // Seeds that leave 1 when divided by 4 run at speed 2, those that leave 2 or 3 use speedmatch,
    // and multiples of 4 have neither. Seed 20, for instance, fights on the short clock at plain
    // speed.
    RecModel::Instance().mSpeed = seed % 4 == 1 ? 2 : 1;
    RecModel::Instance().speedmatch = seed % 4 > 1;
    const Battle& seen = Fight(data);
    ASSERT_TRUE(RunUntil([&] { return seen.isOver; }));

    // A record of its own and a freshly parsed match keep anything the first battle wrote from
    // reaching the second. Only the seed is taken from the match already played.
    RecModel record;
    record.SetMatch(MatchOf(data));
    PatientStage stage;
    Battle unseen(record, stage, MatchManager::SeedOf(*match));
    stage.Play(unseen);
    EXPECT_EQ(Standing(*seen.Team1) + Standing(*seen.Team2), Standing(*unseen.Team1) + Standing(*unseen.Team2));
    EXPECT_TRUE(seen.FinishBody() == unseen.FinishBody());
    EXPECT_EQ(std::tuple(seen.matchTime, seen.IsWon()), std::tuple(unseen.matchTime, unseen.IsWon()));
    // The drop counter and the clock's speed are read a second after the end, not at the moment
    // the battle is over.
    Run(1);
    EXPECT_EQ(Read("SilverDropInfo"), fmt::format("x{}", seen.silverCollect));
    EXPECT_EQ(Clock::Speed(), 1);
    won += seen.IsWon();
    Clear();
  }
  // If every battle were won, or every one lost, the comparison would have covered only one kind
  // of ending.
  EXPECT_GT(won, 0);
  EXPECT_LT(won, kSeeds);
}

TEST_F(MatchManagerTest, EveryKindOfSkillPlaysToTheEndAtTenfoldSpeedWithOrWithoutModels) {
  SetLevel(10);
  RecModel::Instance().automatch = RecModel::Instance().speedmatch = true;
  for (const int heroId : {1, 4, 5, 999}) {
    // The crew and the first wave share the id under test, while the second wave always has hero
    // 1, so both mixed and uniform fields are played.
    const Battle& battle =
        Fight(test::Match(Dressed(test::FullTeam(6000, 500), heroId),
                          {Dressed(test::FullTeam(2000, 300), heroId), Dressed(test::FullTeam(2500, 300))}));
    ASSERT_TRUE(RunUntil([&] { return battle.isOver; })) << heroId;
    EXPECT_GT(battle.matchTime, 0) << "it hung until time ran out";
    Clear();
  }
}

TEST_F(MatchManagerTest, APlayerMarksTapsAndSwipes) {
  const JsonNode crew = Dressed(Team({{.place = 1}, {.place = 2}, {.place = 3}, {.place = 4}, {.place = 5}}));
  Battle& battle =
      Fight(test::Match(crew, {Dressed(Team({{.place = 1, .hp = 90000}, {.place = 2, .hp = 900, .dodges = 0}}))}));
  Tap("enemy1/SelectBtn");
  Run(2.5);
  EXPECT_TRUE(IsShown("selectSprite") && IsShown("touchGuide"));

  Drag("enemy1/SelectBtn", 150, 0);  // too high
  Drag("swipeBand", 110, 110);       // slanted
  // Neither of the two drags may leave a command in the record.
  EXPECT_TRUE(RecModel::Instance().rounds[0].empty());

  Tap("hero0/AttackBtn");
  EXPECT_FALSE(IsEnabled("hero0/AttackBtn") || IsShown("touchGuide"));
  const double start = Clock::Game();
  // The second swipe comes 0.04 seconds after the first, while its commands are still being
  // carried out. Both go left, so this direction has to work as well as the rightward one of
  // Swipe.
  for (int twice = 0; twice < 2; ++twice) {
    Hand::Drag("swipeBand", -150, 0);
    Run(0.04);
  }
  ASSERT_TRUE(RunUntil([&] { return !battle.isMyTurn; }));
  EXPECT_LT(Clock::Game() - start, 4);
  // One command for each of the five heroes: the tap gave the first and swiping the other four.
  // Swiping twice must not add more.
  EXPECT_EQ(RecModel::Instance().rounds[0].size(), 5u);
  // The marked enemy in the second place is dead and the first still has all its 90000, so no blow
  // went astray from the mark.
  EXPECT_EQ(Standing(*battle.Team1), " 90000 0");
  EXPECT_FALSE(IsShown("selectSprite"));
}

TEST_F(MatchManagerTest, ABannerHidesNoBlowsAndCostsNoTime) {
  const Hero caster{.accuracy = 900, .fullMana = true, .skills = kStrike};
  Hero second = caster, third = caster;
  second.place = 2;
  third.place = 3;
  const Battle& battle =
      Fight(test::Match(Dressed(Team({caster, second, third, {.place = 4}})), {Team({{.hp = 900000}})}));
  const SlotItem& enemy = *battle.Team1->member[0];
  ASSERT_TRUE(RunUntil([&] { return battle.IsPlayersTurn(); }));
  Hand::Tap("hero0/SkillBtn");
  Run(0.1);
  ASSERT_TRUE(IsShown("skillNameLb"));
  // A blow is ordered while the banner is up. Until the banner goes, the battle clock must stand
  // still and the enemy must keep its full health.
  int secondsLeft = battle.matchTime;
  Hand::Tap("hero3/AttackBtn");
  ASSERT_TRUE(RunUntil([&] { return !IsShown("skillNameLb"); }, 3));
  EXPECT_EQ(battle.matchTime, secondsLeft);
  EXPECT_EQ(enemy.hp, 900000);
  // The next banner has to wait for the blow already ordered, which is why the enemy must have
  // lost health by the time it appears.
  Hand::Tap("hero1/SkillBtn");
  ASSERT_TRUE(RunUntil([&] { return IsShown("skillNameLb"); }, 5));
  const int struck = enemy.hp;
  EXPECT_LT(struck, 900000);

  secondsLeft = battle.matchTime;
  // With speedBtn on, the third skill must strike without showing a banner at any step.
  Hand::Tap("speedBtn");
  ASSERT_TRUE(RunUntil([&] { return enemy.hp < struck; }, 2));
  Hand::Tap("hero2/SkillBtn");
  while (battle.Team2->HaveHitting()) {
    Run(0.02);
    ASSERT_FALSE(IsShown("skillNameLb"));
  }
  EXPECT_GT(battle.matchTime, secondsLeft - 12);
  EXPECT_FALSE(IsEnabled("huBtn"));

  Hand::Tap("speedBtn");
  ASSERT_TRUE(RunUntil([&] { return battle.turnCount == 1 && battle.IsPlayersTurn(); }));
  Hand::Tap("hero0/SkillBtn");
  Run(0.1);
  ASSERT_TRUE(IsShown("skillNameLb"));
  // Time runs out while a banner is up; it must be gone a tenth of a second later rather than stay
  // over the ending.
  manager->GetBattle()->TimeOut();
  Run(0.1);
  EXPECT_FALSE(IsShown("skillNameLb"));
}

TEST_F(MatchManagerTest, NoBannerPlaysOverFallenFoes) {
  const Hero caster{.accuracy = 900, .fullMana = true, .skills = kStrike};
  // The only foe of the first wave has 1 health and falls to the plain attack, so the skill tapped
  // just after it has nobody left to strike. The second wave is needed for the loop below to end,
  // as it waits for roundIndex to move on.
  const Battle& battle =
      Fight(test::Match(Dressed(Team({caster, {.place = 2, .accuracy = 900}})), {Team({{.hp = 1}}), Team({{}})}));
  ASSERT_TRUE(RunUntil([&] { return battle.IsPlayersTurn(); }));
  Hand::Tap("hero1/AttackBtn");
  Run(0.1);
  Hand::Tap("hero0/SkillBtn");
  while (battle.roundIndex == 0) {
    Run(0.1);
    ASSERT_FALSE(IsShown("skillNameLb"));
  }
}

TEST_F(MatchManagerTest, ASkillHealsWithItsFirstBlow) {
  const std::string heal = Effect(1, 1, R"("calculation":7,"operator":"percent","value":100)");
  // Gives a list of two effects, the heal first and the strike second, by closing it with the
  // remainder of kStrike.
  const Hero healer{.accuracy = 900, .fullMana = true, .skills = "[" + heal + "," + kStrike.substr(1)};
  const Battle& battle = Fight(test::Match(Dressed(Team({healer})), {Team({{.hp = 90000}})}));
  SlotItem& healed = *battle.Team2->member[0];
  // Leaves room for the heal to show as a rise in health.
  healed.SetHp(1000);
  ASSERT_TRUE(RunUntil([&] { return battle.IsPlayersTurn(); }));
  Tap("huBtn");
  Hand::Tap("hero0/SkillBtn");
  ASSERT_TRUE(RunUntil([&] { return healed.hp > 1000; }, 5));
  // Checked at the first moment the health has risen: the enemy must already be hurt, so the heal
  // may not run ahead of the blow.
  EXPECT_LT(battle.Team1->member[0]->hp, 90000);
}

TEST_F(MatchManagerTest, WhoStrikesTheLowestHeroStandsAboveThePanels) {
  JsonNode enemies = JsonNode::NewList();
  // An enemy in every place, so that the way to the hero is tried from each of them; their attack
  // of 1 against 90000 health keeps the hero standing throughout.
  for (int place = 1; place <= kPlaces; ++place) enemies.Add(Team({{.place = place, .attack = 1}})[0]);
  const Battle& battle = Fight(test::Match(Team({{.place = 3, .hp = 90000}}), {Dressed(enemies)}));
  ASSERT_TRUE(RunUntil([&] { return battle.IsPlayersTurn(); }));
  const float lowest = manager->Side(false)[2]->Pos().y;
  Swipe();
  // Looks every 0.02 seconds until both sides have moved, because a fighter would dip below the
  // line only in passing.
  for (; battle.turnCount == 0; Run(0.02)) {
    for (const Slot* slot : manager->Side(true)) ASSERT_GT(slot->Feet().y, lowest - 10);
  }
}

TEST_F(MatchManagerTest, AtTenfoldSpeedNoNumberStaysWhereItsFighterHasLeft) {
  SetLevel(10);
  RecModel::Instance().automatch = RecModel::Instance().speedmatch = true;
  const JsonNode enemies = Dressed(test::FullTeam(3000, 200));
  const Battle& battle = Fight(test::Match(Dressed(test::FullTeam(90000, 400)), {enemies, enemies}));
  std::map<const Object*, double> alone;  // the seconds for which each has hung over bare ground
  double longest = 0;
  for (; !battle.isOver; Run(0.02)) {
    for (const auto& hub : manager->GetObject().Find("DamPanel")->Children()) {
      const auto liesOn = [&](const Ref<Slot>& slot) {
        // A fighter that has been removed no longer counts as being there, even if its slot still
        // stands within 50 of the number.
        return slot->slotItem && !slot->slotItem->removed && (slot->Chest() - hub->position).Length() < 50;
      };
      const bool shows = hub->alpha > 0.1f && std::ranges::any_of(hub->Children(), &Object::IsActive);
      const bool isAlone = shows && std::ranges::none_of(manager->Side(true), liesOn) &&
                           std::ranges::none_of(manager->Side(false), liesOn);
      // Adds a step for each look at which the number hangs alone and starts again from 0 as soon
      // as it does not, so only unbroken stretches count.
      alone[hub.get()] = isAlone ? alone[hub.get()] + 0.02 : 0;
      longest = std::max(longest, alone[hub.get()]);
    }
  }
  // Some number must have been caught alone at least briefly; otherwise the upper limit would pass
  // without having measured anything.
  EXPECT_GT(longest, 0);
  EXPECT_LT(longest, 0.2);
}

TEST_F(MatchManagerTest, ThePlayerChoosesWhoRisesWhileTheSkillHasRevivesLeft) {
  Battle& battle =
      Fight(test::Match(Dressed(Team({{.place = 1, .fullMana = true, .skills = kRevive}, {.place = 2}, {.place = 3}})),
                        {Team({{.hp = 90000, .attack = 1}})}));
  for (const int place : {1, 2}) battle.Team2->member[place]->SetHp(0);
  battle.ClearFallen();  // their deaths are still playing
  Tap("hero0/SkillBtn");
  EXPECT_FALSE(IsShown("autoBtn"));
  Tap("revive2");
  ASSERT_TRUE(RunUntil([&] { return !battle.Team2->member[2]->IsDie(); }, 10));
  // The chosen third hero rises with 1500, the second stays dead, and the caster keeps its 3000.
  EXPECT_EQ(Standing(*battle.Team2), " 3000 0 1500");
  Run(3);
  EXPECT_TRUE(manager->Side(false)[2]->heroAni->GetObject().IsShown());

  Swipe();
  ASSERT_TRUE(RunUntil([&] { return battle.turnCount == 1 && battle.IsPlayersTurn(); }));
  // The one revive was spent in the turn before, so no choice is offered this time and the second
  // hero must still be dead five seconds later.
  Tap("hero0/SkillBtn");
  EXPECT_FALSE(IsShown("revive1"));
  Run(5);
  EXPECT_TRUE(battle.Team2->member[1]->IsDie());
}

TEST_F(MatchManagerTest, TheAutoButtonWantsALevelAndThenGoesRound) {
  Fight(test::LongMatch());
  Tap("autoBtn");
  EXPECT_EQ(Notice(), Text("msg_cap_cap_hoac_vip_mo", 10, 3));
  EXPECT_FALSE(IsShown("settingBtn"));
  SetLevel(10);
  // The caption names what the next tap will do. The first tap starts automatic play at speed 1
  // and offers X2, the second goes to 1.8 and offers to stop, and the third is back at the
  // beginning.
  for (const auto& [caption, speed] :
       {std::pair(std::string("X2"), 1.0f), {Text("stop"), 1.8f}, {Text("ui_treo"), 1.0f}}) {
    Tap("autoBtn");
    EXPECT_EQ(Read("autoBtn"), caption);
    EXPECT_EQ(Clock::Speed(), speed);
  }
  Tap("speedBtn");
  EXPECT_TRUE(IsShown("speedLight"));
  // From the stopped state two taps lead to the X2 step, which must also put out the light that
  // speedBtn lit.
  for (int twice = 0; twice < 2; ++twice) Tap("autoBtn");
  EXPECT_EQ(std::pair(Clock::Speed(), IsShown("speedLight")), std::pair(1.8f, false));
}

TEST_F(MatchManagerTest, ASilencedHeroSaysWhyItsTurnIsLostAndNobodyIsTrappedWithoutAClock) {
  // An empty combat_info gives no match_time. The button for leaving is then shown, though the
  // same match with its clock hides it at the start.
  const Battle& battle = Fight(test::LongMatch().Set("combat_info", JsonNode()));
  EXPECT_TRUE(IsShown("settingBtn"));
  ASSERT_TRUE(RunUntil([&] { return battle.IsPlayersTurn(); }));
  SlotItem& silenced = *battle.Team2->member[0];
  silenced.isSlient = true;
  Tap("hero0/SkillBtn");
  EXPECT_TRUE(IsShown("=" + Text("battle_silenced", "hero 1")));
  // The turn is used up even though the skill could not be cast.
  EXPECT_TRUE(silenced.taken);
}

TEST_F(MatchManagerTest, MayBeLeftInTheMiddleOfATurn) {
  SetLevel(4);
  Fight(test::Match(Dressed(test::FullTeam(9000, 100)), {Dressed(test::FullTeam(9000, 100))}));
  Tap("settingBtn");
  Tap("cancelBtn");
  Tap("speedBtn");
  // Leaves while the swipe's blows are under way. The clock's speed and the match in RecModel
  // outlive the scene, so both must be put back on the way out.
  Hand::Drag("swipeBand", 150, 0);
  Tap("settingBtn");
  Tap("acceptBtn");
  EXPECT_EQ(Top(), "EmptyScene");
  EXPECT_EQ(Clock::Speed(), 1);
  EXPECT_FALSE(RecModel::Instance().Match());
}

TEST_F(MatchManagerTest, TimeRunsOutAndARefusedRecordMayBeSentAgainOrGivenUp) {
  Fight(test::LongMatch().Set("combat_info", {{"match_time", 4}}));
  const std::string clock = Read("matchTimeLb");
  Clock::SetStanding(true);  // as when the window is minimised
  // Runs far longer than the 4 seconds of the battle, so a clock that did not stand would have
  // reached the end.
  Run(10);
  Clock::SetStanding(false);
  EXPECT_EQ(Read("matchTimeLb"), clock);
  ASSERT_TRUE(WaitFor("ConfirmPopupScene"));  // the server has never heard of this battle
  EXPECT_EQ(Read("matchTimeLb"), "0:00");
  Tap("acceptBtn");
  ASSERT_TRUE(WaitFor("ConfirmPopupScene"));
  // Sending again must hand in the same record, not add a command to it.
  EXPECT_EQ(RecModel::Instance().rounds[0].size(), 1u);
  Tap("cancelBtn");
  EXPECT_EQ(Top(), "EmptyScene");
}

TEST_F(MatchManagerTest, WhoLosesToTheClockAtTenfoldSpeedIsWarnedAndToldWhy) {
  RecModel::Instance().speedmatch = true;
  Console("fight all story");
  ASSERT_TRUE(WaitFor("CombatScene"));
  EXPECT_TRUE(IsShown("speedLight"));
  ASSERT_TRUE(RunUntil([&] { return IsShown("=" + Text("battle_hurry")); }));
  Run(10);
  ASSERT_TRUE(RunUntil([&] { return IsShown("=" + Text("msg_het_time")); }));
  // The reason is told while the battle is still on the screen; the result scene with its advice
  // follows only afterwards.
  EXPECT_EQ(Top(), "CombatScene");
  ASSERT_TRUE(WaitFor("FinishCombatScene"));
  EXPECT_EQ(Read("adviceLb"), Text("spoils_time_out_x10"));
}

TEST_F(MatchManagerTest, InAHailOfBlowsEachTextStaysOnItsFighterAndCoversNoOther) {
  SetLevel(10);
  RecModel::Instance().automatch = true;
  JsonNode crew = JsonNode::NewList();
  for (int place = 1; place <= kPlaces; ++place)
    crew.Add(Team({{.place = place, .hp = 900000, .attack = 4000, .fullMana = true, .skills = kStrike}})[0]);
  const Battle& battle = Fight(test::Match(Dressed(crew), {Dressed(crew)}));
  int seen = 0;
  for (; battle.turnCount < 2; Run(0.1)) {
    const Object& texts = *manager->GetObject().Find("DamPanel");
    ASSERT_EQ(Untidy(texts, true), std::vector<std::string>());
    for (const auto& hub : texts.Children()) {
      // Only texts that have grown to a second line are of interest here, as blows fall fast
      // enough to stack.
      if (!hub->Child("line2")->IsActive()) continue;
      ++seen;
      const auto liesOn = [&](const Ref<Slot>& slot) { return (slot->Chest() - hub->position).Length() < 30; };
      // While someone on the side whose turn it is attacks, fighters may be away from their
      // places, so the position is not checked. The check for overlaps above has still been made
      // at this step.
      if (std::ranges::any_of(manager->Side(battle.isMyTurn), &Slot::IsAttacking)) continue;
      ASSERT_TRUE(std::ranges::any_of(manager->Side(true), liesOn) ||
                  std::ranges::any_of(manager->Side(false), liesOn));
    }
  }
  // Counts looks, not separate texts: one that stays for half a second adds about five. The limit
  // shows that stacked texts really occurred.
  EXPECT_GT(seen, 50);
}

TEST_F(MatchManagerTest, AHealLightsItsOwnSideAndABlowTheOther) {
  const std::string heal = "[" + Effect(1, 1, R"("calculation":3,"value":10)", 1) + "]";
  // The skill is the same heal both times and only the hero's id differs. With hero 4 the friend
  // stays lit and the enemy is shaded; with hero 5 it is the other way round.
  for (const auto& [heroId, helps] : {std::pair(4, true), {5, false}}) {
    Fight(test::Match(Dressed(Team({{.place = 1, .fullMana = true, .skills = heal}, {.place = 2}}), heroId),
                      {Dressed(Team({{.hp = 90000}}))}));
    Hand::Tap("hero0/SkillBtn");
    ASSERT_TRUE(RunUntil([&] { return manager->Side(false)[0]->isCasting; }, 10));
    Run(0.1);
    EXPECT_EQ(manager->Side(false)[1]->heroAni->isInShade, !helps);
    EXPECT_EQ(manager->Side(true)[0]->heroAni->isInShade, helps);
    Clear();
  }
}

TEST_F(MatchManagerTest, AWaveOfNobodySendsThePlayerBack) {
  // Opened by hand, because Fight needs a scene that stays in order to return its battle, and this
  // one closes at once.
  RecModel::Instance().SetMatch(MatchOf(test::Match(Team({Hero{}}), {Team({})})));  // match 77, hero 101
  Open("CombatScene");
  Run();
  EXPECT_TRUE(IsShown("=" + Text("msg_tran_dau_loi_bao_voi_admin")));
  EXPECT_FALSE(Screens().IsSceneInAnyStack("CombatScene"));
  EXPECT_EQ(TakeErrors(),
            std::vector<std::string>{"battle: a side has no fighters: match 77, the crew 101, a wave of nobody"});
}

TEST_F(MatchManagerTest, ALineThatDropsIsNotNoticedAndTheBattleIsHandedIn) {
  SetLevel(10);
  Console("fight all story");
  ASSERT_TRUE(WaitFor("CombatScene"));
  Tap("autoBtn");
  practice->DropLines();
  Run(3);
  EXPECT_EQ(Top(), "CombatScene");
  // The line is now cut at the very call that hands in the battle, and the result must still
  // arrive.
  Console("trick cut area.mapHandler.finishedCombatByMap");
  EXPECT_TRUE(WaitFor("FinishCombatScene"));
}

}  // namespace
