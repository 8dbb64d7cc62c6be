/*
 * Runs a battle as a chain of timed steps: player's turn, enemies' turn, effects at the end of the
 * turn, and the same again until a side has fallen. Team2 is the crew and stays for the whole
 * battle, while Team1 points to the current wave. Every move ends in EndAttack, which decides
 * whether the turn goes on. SetLocked separates the turns and gives each a new number, so that
 * late steps of an old one die. EndMatch closes a wave and leads to NextRound or to FinishMatch,
 * which closes the battle.
 */
#include "combat/rules/Battle.h"

#include "combat/rules/AutoAttackAction.h"
#include "combat/rules/BattleMove.h"
#include "combat/rules/BossBattle.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/rules/records/ResultItem.h"
#include "engine/Log.h"
#include "engine/Numbers.h"

namespace {

constexpr int kDropValue = 10;  // of silver and food
constexpr float kManaOfDrop = 0.1f;

}  // namespace

// A record without a match gives a plain Battle, whose Start then reports the fault and returns
// false.
std::unique_ptr<Battle> Battle::Make(RecModel& record, BattleStage& stage, uint64_t seed) {
  const auto match = record.Match();
  const bool isGuildBoss = match && match->combat_type == BaseMatchItem::kGuildBoss;
  return isGuildBoss ? std::make_unique<BossBattle>(record, stage, seed)
                     : std::make_unique<Battle>(record, stage, seed);
}

Battle::Battle(RecModel& record, BattleStage& stage, uint64_t seed)
    : Battlefield(stage, seed), match(record.Match()), record(record) {
  if (!match) return;
  matchTime = match->matchTime;
  minDamage = match->min_damage;
  BattleDrops::Rules rules;
  // The index of a rule is the number of its DropItemType.
  for (size_t kind = 0; kind < rules.size(); ++kind) rules[kind] = match->GetDrop(static_cast<DropItemType>(kind));
  drops.emplace(rules);
}

bool Battle::Start() {
  const auto isEmpty = [](const std::shared_ptr<TeamItem>& team) { return !team || team->slots.empty(); };
  // Every wave is checked at the outset, so an empty later wave stops the battle before it begins
  // rather than in the middle.
  if (!match || isEmpty(match->myTeam) || match->enemys.empty() || std::ranges::any_of(match->enemys, isEmpty)) {
    std::string sides;
    if (match) {
      sides = fmt::format(": match {}, the crew {}", match->ucombat_id, TeamItem::Ids(match->myTeam));
      for (const auto& wave : match->enemys) sides += ", a wave of " + TeamItem::Ids(wave);
    }
    LogError("battle: a side has no fighters{}", sides);
    isOver = true;
    return false;
  }
  Team2 = match->myTeam.get();
  Team2->Enter(*this, false);
  LoadData();
  if (matchTime > 0) TickClock();
  return true;
}

// Runs once for each wave, from Start and from NextRound, and takes the enemies at `roundIndex`.
// The curtain opens just from the second wave on, because NextRound has closed it.
void Battle::LoadData() {
  record.BeginRound();
  Team1 = match->enemys[static_cast<size_t>(roundIndex)].get();
  Team1->Enter(*this, true);
  PrepareWave();
  stage->ShowTeams();
  Later(0.5f, [this] {
    if (roundIndex == 0) StartMyTurn();
    else stage->OpenCurtain(WhileThisLasts([this] { StartMyTurn(); }));
  });
}

// The number rises even when the lock doesn't change. A step scheduled under number 4 finds 5
// after the next call and does nothing.
void Battle::SetLocked(bool locked) {
  isLocked = locked;
  ++turnNumber;
}

Battle::Step Battle::WhileThisTurnLasts(Step step) {
  return WhileThisLasts([this, turn = turnNumber, step = std::move(step)] {
    if (turn == turnNumber) step();
  });
}

// Both sides get their turns back here, so a full round lies between two calls.
void Battle::StartMyTurn() {
  WhenAllStand([this] {
    Team2->ResetTurn();
    Team1->ResetTurn();
    BeginPlayerTurn();
  });
}

void Battle::BeginPlayerTurn() {
  // Unlocking comes first, so that the steps scheduled below belong to the new turn's number.
  SetLocked(false);
  isMyTurn = true;
  if (EndIfSomeSideFell()) return;
  // When no hero can act, the enemies follow after a pause; otherwise the battle would wait for a
  // choice that nobody can make.
  if (!Team2->CanAttack()) {
    SetLocked(true);
    return Later(0.5f, [this] { StartYourTurn(); });
  }
  isAutoAttack = false;
  stage->ShowPlayersTurn(true);
  LaterInTurn(0.5f, [this] { AutoAttachIfNeed(); });
}

void Battle::SetAutoMatch(bool value) {
  autoMatch = value;
  if (IsPlayersTurn()) AutoAttachIfNeed();
}

void Battle::AutoAttachIfNeed() {
  // The flag is set just when automatic play is on, so it can still be switched on in the middle
  // of a turn. Once set, it keeps a second run from starting in the same turn, whether it comes
  // from the delayed step or from SetAutoMatch.
  if (!autoMatch || std::exchange(isAutoAttack, true)) return;
  RunAuto(*Team2, *Team1, false);
}

void Battle::AttackAll() {
  if (IsPlayersTurn() && !Team2->EndHitAction()) RunAuto(*Team2, *Team1, true);
}

void Battle::RunAuto(TeamItem& heroes, TeamItem& targets, bool attackNormal) {
  std::make_shared<AutoAttackAction>(*this, heroes, targets, attackNormal, [this] { EndAttack(); })->Run();
}

void Battle::RunMove(std::shared_ptr<BattleMove> move) {
  move->hero.TakeTurn();
  BattleMove::Run(std::move(move), [this] { EndAttack(); });
}

std::shared_ptr<BattleMove> Battle::MakeMove(SlotItem& fighter, SlotItem& target, bool isSkill) {
  if (isSkill) return std::make_shared<MoveSkillAction>(*this, fighter, target);
  return std::make_shared<MoveHitAction>(*this, fighter, target);
}

// A default Casting means that the skill can't be used now. When heroes have fallen, it also lists
// the reviving effects with the number of heroes each may raise: the smaller of `num_random` and
// `value`, so 3 and 2 allow 2. Heroes who are already rising are left out.
Casting Battle::CastingOf(const SlotItem& fighter) const {
  if (!IsPlayersTurn() || !fighter.CanAttack() || !fighter.CanSkill() || fighter.mana < 1) return {};
  Casting casting{.isAllowed = true};
  if (!Team2->HaveDieHero()) return casting;
  for (SlotItem* ally : Team2->member) {
    if (ally && ally->IsDie() && !ally->isRising) casting.fallen.push_back(ally);
  }
  if (casting.fallen.empty()) return casting;
  for (size_t place = 0; place < fighter.mySkill.size(); ++place) {
    const SkillItem& skill = fighter.mySkill[place];
    const int allowance = std::min(skill.num_random, ToInt(skill.value));
    if (skill.calculation == SkillCal::HoiSinh && allowance > 0)
      casting.revives.push_back({static_cast<int>(place), allowance});
  }
  return casting;
}

void Battle::MakeAttack(SlotItem& fighter, bool isSkill, std::optional<ByPlace<TeamItem::Fighters>> revives) {
  if (!IsPlayersTurn() || fighter.IsDie() || fighter.taken) return;
  // An order to a stunned hero, or a skill order to a silenced one, still uses up the turn.
  // EndAttack must follow, as this may have been the last hero to act.
  if (fighter.isStun || (isSkill && fighter.isSlient)) {
    fighter.PassTurn();
    return EndAttack();
  }
  if (isSkill && !CastingOf(fighter).isAllowed) return;
  SlotItem* target = GetTargetForAttack();
  if (!target) return EndAttack();

  std::shared_ptr<BattleMove> move = MakeMove(fighter, *target, isSkill);
  if (auto* skill = dynamic_cast<MoveSkillAction*>(move.get())) skill->slotSelected = std::move(revives);
  if (!isSkill || !stage->HasBanners()) return RunMove(std::move(move));
  // Taken before the banner plays, so that the same hero can't be ordered again while it is up.
  fighter.TakeTurn();
  stage->PlayBanner(fighter, WhileThisTurnLasts([this, move] { RunMove(move); }));
}

void Battle::SelectTarget(int place) { slotSelectIndex = place == slotSelectIndex ? -1 : place; }

SlotItem* Battle::SelectedTarget() const {
  SlotItem* chosen = Team1 ? Team1->GetSlotItemByPos(slotSelectIndex) : nullptr;
  return chosen && !chosen->IsDie() ? chosen : nullptr;
}

SlotItem* Battle::GetTargetForAttack() {
  if (SlotItem* chosen = SelectedTarget()) return chosen;
  slotSelectIndex = -1;
  return Team1->ActiveHeroRandom();
}

// Runs after every action. Once all fighters of the side have acted, it ends the side's turn.
void Battle::EndAttack() {
  // Moves that end after the turn was closed arrive here too and must not close it again.
  if (isLocked || isOver) return;
  if (isMyTurn) {
    // Several heroes may strike at once; the one who finishes last carries on from here.
    if (Team2->HaveHitting()) return;
    Team1->ClearDieHero();
    if (!SelectedTarget()) slotSelectIndex = -1;
    if (Team1->NumOfLiveHero() == 0) {
      EndMyTurn();
      // The second's wait lets EndMyTurn collect the drops, at half a second, before the wave is
      // closed.
      Later(1, [this] { EndMatch(); });
    } else if (Team2->EndHitAction()) {
      EndMyTurn();
      Later(1, [this] { StartYourTurn(); });
    }
    return;
  }
  Team2->ClearDieHero();
  if (Team2->NumOfLiveHero() == 0) return EndMatch();
  if (!Team1->EndHitAction()) return;
  SetLocked(true);
  stage->ShowEffectIconIfNeed();
  RecInfo();
  MatchEndTurn();
  Later(0.5f, [this] { StartMyTurn(); });
}

void Battle::EndMyTurn() {
  SetLocked(true);
  stage->ShowPlayersTurn(false);
  stage->ShowEffectIconIfNeed();
  Later(0.5f, [this] { CollectDropItem(); });
}

// If no enemy can act, the round is closed here, since no move will end and call EndAttack.
void Battle::StartYourTurn() {
  SetLocked(false);
  isMyTurn = false;
  if (Team1->CanAttack()) return RunEnemyTurn();
  SetLocked(true);
  MatchEndTurn();
  Later(0.5f, [this] { StartMyTurn(); });
}

// Counts a round in which both sides have had their turn. The effects run before the fighters' own
// EndTurn.
void Battle::MatchEndTurn() {
  ++turnCount;
  RunTurnEffects();
  Team1->EndTurn();
  Team2->EndTurn();
  stage->ShowEffectIconIfNeed();
}

// The effects at the end of a turn can fell fighters without an attack, so the player's turn
// begins with this check.
bool Battle::EndIfSomeSideFell() {
  ClearFallen();
  if (Team1->NumOfLiveHero() > 0 && Team2->NumOfLiveHero() > 0) return false;
  EndMatch();
  return true;
}

// Ends the current wave, which need not be the last. A fallen crew finishes the battle after one
// second; a victorious one goes on after two, to the next wave if there is one.
void Battle::EndMatch() {
  SetLocked(true);
  EndMoves();
  RecInfo();
  stage->ShowVictors(Team2->NumOfLiveHero() > 0 ? *Team2 : *Team1);
  if (Team2->NumOfLiveHero() == 0) return Later(1, [this] { FinishMatch(); });
  Later(2, [this] { IsLastWave() ? FinishMatch() : NextRound(); });
}

int Battle::Waves() const { return static_cast<int>(match->enemys.size()); }
bool Battle::IsLastWave() const { return roundIndex + 1 == Waves(); }

void Battle::NextRound() {
  isMyTurn = true;
  slotSelectIndex = -1;
  stage->CloseCurtain(WhileThisLasts([this] {
    // The wave changes behind the closed curtain. LoadData relies on the raised index, and
    // IsLastWave keeps it within `enemys`.
    ++roundIndex;
    Team2->Reset();
    LoadData();
  }));
}

void Battle::DropFrom(SlotItem& fighter, std::shared_ptr<DropItem> drop) {
  stage->ShowDrop(fighter, *drop);
  lying.push_back(std::move(drop));
}

void Battle::CollectDropItem() {
  const TeamItem::Fighters needHp = Team2->ListRanHeroNeedHP();
  const TeamItem::Fighters needMana = ManaTakers();
  size_t nextHp = 0, nextMana = 0;
  const auto takeTurns = [&](const TeamItem::Fighters& needy, size_t& next) {
    // Deals the drops out in turn: with two needy heroes, three hearts go to the first, the second
    // and the first again. If nobody is in need, a random hero gets it.
    return needy.empty() ? Team2->ActiveHeroRandom() : needy[next++ % needy.size()];
  };
  // Drops are collected kind by kind, so that who gets which doesn't depend on whose blow was shown first.
  std::ranges::stable_sort(lying, {}, &DropItem::type);
  for (const auto& drop : std::exchange(lying, {})) {
    SlotItem* taker = nullptr;
    switch (drop->type) {
      case DropItemType::Silver:
        silverCollect = AddClamped(silverCollect, drop->count * kDropValue);
        break;
      case DropItemType::Food:
        foodCollect = AddClamped(foodCollect, drop->count * kDropValue);
        break;
      case DropItemType::Mana:
        taker = takeTurns(needMana, nextMana);
        break;
      case DropItemType::Heart:
        taker = takeTurns(needHp, nextHp);
        break;
      default:
        break;
    }
    // Silver and food have no taker, and neither has a heart or mana when no active hero is found.
    if (taker) PickUp(drop, taker);
    else stage->ShowCollected(*drop);
  }
}

// The gain comes when the pick-up has been shown, and the fighter may have fallen by then. The
// drop still notes its taker, but a fallen hero gets nothing.
void Battle::PickUp(const std::shared_ptr<DropItem>& drop, SlotItem* fighter) {
  stage->PlayPickUp(*drop, *fighter, WhileThisLasts([this, drop, fighter] {
    drop->targetIndex = fighter->index;
    if (fighter->IsDie()) return;
    if (drop->type == DropItemType::Mana) {
      if (fighter->mana < 1) fighter->SetMana(fighter->mana + kManaOfDrop);
      return;
    }
    // A fifth of Regen, so 50 heals 10.
    const int heal = ToInt(RoundHalfEven(fighter->currentHeroAttr[SkillAttr::Regen] / 5));
    fighter->SetHp(AddClamped(fighter->hp, heal));
    stage->ShowHeal(*fighter, heal);
  }));
}

void Battle::Rec(std::shared_ptr<BaseCmd> cmd) { record.Rec(std::move(cmd)); }

// Counts down by one at once, and then with each second of game time, but not while a banner covers the battle.
void Battle::TickClock() {
  if (!stage->ShowsBanner()) {
    // A limit of 2 shows 1, then 0, and runs out at -1, two seconds after the start. IsOutOfTime
    // relies on that negative value.
    if (--matchTime < 0) return TimeOut();
    stage->ShowClock(matchTime);
  }
  Later(1, [this] { TickClock(); });
}

void Battle::TimeOut() { FinishMatch(); }

void Battle::CloseRecord() {
  // EndMatch has already written a closing snapshot; a battle cut short by the clock may still
  // need one.
  if (!record.LastActionIsInfo()) RecInfo();
}

void Battle::FinishMatch() {
  // The clock and the delayed step of EndMatch can both lead here, and the first one settles the
  // result.
  if (isOver) return;
  CloseRecord();
  // Clearing an earlier wave is no victory, even if time runs out right then.
  isWon = IsLastWave() && Team1->NumOfLiveHero() == 0 && Team2->NumOfLiveHero() > 0;
  isOver = true;
  stage->EndBattle();
}

std::string_view Battle::FinishRoute() const {
  return match->combat_type == BaseMatchItem::kStory ? "area.mapHandler.finishedCombatByMap"
                                                     : "area.activitiesHandler.finishedCombatByActivity";
}

JsonNode Battle::FinishBody() const {
  return {{"ucombat_id", match->ucombat_id},
          {"collection_data_play", record.GetData()},
          {"gifts", {{"rice", foodCollect}, {"silver", silverCollect}}}};
}

// Starts from the match's own bonuses plus what was collected, then lets the reply fill in the
// rest. Victory follows from the stars after parsing, not from `isWon`.
ResultItem Battle::ResultOf(const JsonNode& reply) const {
  ResultItem result{.silverBonus = AddClamped(match->silverBonus, silverCollect),
                    .foodBonus = AddClamped(match->foodBonus, foodCollect),
                    .items = Team2->slots,
                    .gifts = match->gifts,
                    .luckyGifts = match->luckyGifts};
  result.ParseData(reply);
  result.isWin = result.star > 0;
  result.isOutOfTime = IsOutOfTime();
  return result;
}
