/*
 * Plays one attack or skill from the moment its fighter sets out until it is home again. Run hands
 * the move to the stage, which drives the steps: Arrive has the derived class fill `cmd` and
 * `struck`, Hit lands one blow per target, EndHits lands the rest and settles who has fallen, and
 * ComeHome closes the action. Nothing can land before Arrive, since the blows are found through
 * `struck`. If the battle or wave is over before the way home, `completed` is not called.
 */
#include "combat/rules/BattleMove.h"

#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/DuelSlotItem.h"
#include "engine/Numbers.h"

BattleMove::BattleMove(Battlefield& battle, SlotItem& hero, SlotItem& target)
    : hero(hero), target(target), battle(&battle), series(battle.MoveSeries()) {}

void BattleMove::Run(std::shared_ptr<BattleMove> move, Step completed) {
  // A move that is over drops `completed` uncalled. A fallen fighter still calls it, or whoever
  // waits for this turn would wait for ever.
  if (move->IsOver()) return;
  if (move->hero.IsDie()) {
    move->hero.EndAction();
    return completed();
  }
  move->completed = std::move(completed);
  move->hero.TakeTurn();
  BattleStage* stage = move->battle->stage;
  stage->PlayMove(std::move(move));
}

bool BattleMove::IsOver() const { return !battle || battle->isOver || battle->MoveSeries() != series; }

TeamItem::Fighters BattleMove::Targets() const {
  TeamItem::Fighters targets;
  for (const Struck& one : struck) targets.push_back(one.fighter);
  return targets;
}

void BattleMove::PlayAt(const Pace& pace) {
  const auto at = [this](float time, auto step) {
    // The step holds the move by shared_ptr, so the move lives until its last scheduled step has
    // run. For this it must itself be owned by a shared_ptr.
    battle->stage->After(time, [self = shared_from_this(), step] { (self.get()->*step)(); });
  };
  at(pace.resolve, &BattleMove::Arrive);
  for (const float hit : pace.hits) at(hit, &BattleMove::Hit);
  at(pace.endHits, &BattleMove::EndHits);
  at(pace.home, &BattleMove::ComeHome);
}

void BattleMove::PlayAtOnce() {
  Arrive();
  EndHits();
  ComeHome();
}

void BattleMove::Arrive() {
  if (!IsOver()) Resolve();
}

// `hitIndex` is common to all targets, so one with fewer blows is passed over while others are
// still struck. With 1 and 3 blows, three calls return true and the fourth false.
bool BattleMove::Hit() {
  if (IsOver()) return false;
  bool any = false;
  for (const auto& [fighter, hits] : struck) {
    if (hitIndex >= hits->size()) continue;
    Land(*fighter, (*hits)[hitIndex]);
    any = true;
  }
  ++hitIndex;
  return any;
}

void BattleMove::Land(SlotItem& fighter, HitItem& hit) {
  if (!hit.dodge) fighter.SetHp(AddClamped(fighter.hp, -hit.damage));
  battle->stage->ShowHit(hero, fighter, hit);
  if (!hit.dodge && hit.rdamage >= 1) {
    hero.SetHp(AddClamped(hero.hp, -hit.rdamage));
    battle->stage->ShowReflected(hero, hit.rdamage);
  }
  if (!fighter.isLeft) return;
  // This pointer shares ownership of the command while pointing to the drop inside it, so the
  // blows stay in memory as long as the drop is in use.
  for (DropItem& drop : hit.drops) battle->DropFrom(fighter, std::shared_ptr<DropItem>(cmd, &drop));
}

void BattleMove::EndHits() {
  while (Hit()) {
  }
  if (IsOver()) return;
  for (const auto& [fighter, hits] : struck) {
    if (hits->empty() || !fighter->ca) continue;
    HitItem& last = hits->back();
    // In a replay the record says who falls, whatever the blows have left.
    if (!fighter->IsReplay()) last.fatal = fighter->hp < 1;
    else if (last.fatal) fighter->SetHp(0);
    else if (fighter->hp < 1) fighter->SetHp(1);
  }
}

void BattleMove::ComeHome() {
  if (IsOver()) return;
  if (!IsSkill() && hero.GainsManaByAttack()) hero.ReMana();
  hero.ReFullMana();
  Complete();
}

void BattleMove::Revive(SlotItem& fighter) {
  // Counted before the revival is asked for, since the empty stage answers at once: 1 goes to 2
  // and back to 1, and ComeHome still makes the last call that ends the action.
  ++waitingFor;
  battle->Revive(fighter, [self = shared_from_this()] { self->Complete(); });
}

void BattleMove::Complete() {
  if (--waitingFor > 0) return;
  hero.EndAction();
  if (completed) completed();
}

MoveHitAction::MoveHitAction(Battlefield& battle, SlotItem& hero, SlotItem& target, std::shared_ptr<AttackCmd> given)
    : BattleMove(battle, hero, target), given(std::move(given)) {}

void MoveHitAction::Resolve() {
  hero.CalEffect();
  target.CalEffect();
  std::shared_ptr<AttackCmd> attack = given;
  if (!attack) {
    attack = std::make_shared<AttackCmd>();
    attack->turn = battle->turnCount;
    attack->teamIndex = hero.isLeft ? 2 : 1;
    attack->slotIndex = hero.index;
    attack->targetIndex = target.index;
    attack->hits = hero.MakeHits(target, false);
    battle->Rec(attack);
  }
  cmd = attack;
  struck = {{&target, &attack->hits}};
}

MoveSkillAction::MoveSkillAction(Battlefield& battle, SlotItem& hero, SlotItem& target, std::shared_ptr<SkillCmd> given)
    : BattleMove(battle, hero, target), given(std::move(given)) {}

void MoveSkillAction::Resolve() {
  TeamItem& myTeam = battle->OwnTeam(hero);
  TeamItem& enemyTeam = battle->OtherTeam(hero);
  // This runs in a replay too, where the blows it makes are dropped for the recorded ones.
  auto hits = hero.MakeSkill(myTeam, enemyTeam, target);
  std::shared_ptr<SkillCmd> skill = given;
  if (!skill) {
    skill = std::make_shared<SkillCmd>();
    skill->turn = battle->turnCount;
    skill->teamIndex = hero.isLeft ? 2 : 1;
    skill->slotIndex = hero.index;
    skill->targetIndex = target.index;
    skill->hitList = std::move(hits);
    Record(*skill, myTeam, enemyTeam);
    battle->Rec(skill);
  }
  if (auto* fighter = dynamic_cast<PKSlotItem*>(&hero)) fighter->MakeSkillRandom(*skill, myTeam, enemyTeam);

  if (!hero.HasFullMana()) hero.SetMana(0);
  cmd = skill;
  for (auto& [place, blows] : skill->hitList) {
    if (SlotItem* fighter = enemyTeam.GetSlotItemByPos(place)) struck.push_back({fighter, &blows});
  }
}

void MoveSkillAction::Record(SkillCmd& skill, TeamItem& myTeam, TeamItem& enemyTeam) {
  if (auto* fighter = dynamic_cast<DuelSlotItem*>(&hero)) {
    skill.skillIndex = fighter->SkillIndex();
    skill.effectRan = fighter->ChooseRandom(myTeam, enemyTeam);
    return;
  }
  skill.effectRan = hero.GrabSkillRandom(myTeam, enemyTeam);
  if (hero.NeedSelectTargetSkill()) ReviveChosen(skill, myTeam);
}

void MoveSkillAction::ReviveChosen(SkillCmd& skill, TeamItem& myTeam) {
  if (!slotSelected) slotSelected = myTeam.GetSkillSelectTarget(hero);
  for (auto& [place, chosen] : *slotSelected) {
    if (place < 0 || place >= static_cast<int>(hero.mySkill.size())) continue;
    SkillItem& revive = hero.mySkill[static_cast<size_t>(place)];
    if (revive.calculation != SkillCal::HoiSinh) continue;
    // Filtered before the cut below, so that someone alive or already rising does not use up a
    // revival.
    std::erase_if(chosen, [](const SlotItem* fighter) { return !fighter->IsDie() || fighter->isRising; });
    // The skill's value is the number of revivals that it has left in this battle.
    chosen.resize(std::min(chosen.size(), static_cast<size_t>(std::max(ToInt(RoundHalfEven(revive.value)), 0))));
    if (chosen.empty()) continue;
    // With 2 revivals left and 3 fallen chosen, two rise and the value drops to 0. It is changed
    // in the fighter's own skill, so the next use finds fewer.
    revive.value -= static_cast<float>(chosen.size());

    std::vector<SkillRanItem> revived;
    for (SlotItem* fighter : chosen) {
      revived.push_back({fighter->isLeft ? 2 : 1, fighter->index});
      Revive(*fighter);
    }
    PutByPlace(*skill.effectRan, place, std::move(revived));
  }
}
