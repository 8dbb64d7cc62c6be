/*
 * Sets the rules of the guided battle: fixed teams, fixed damage and a turn that waits for a
 * lesson. HoldTurn stores a callback, EndAttack calls it once the player's blows have landed, and
 * Resume lets the turn end as usual. Mana drops from the player's blows in the second wave and is
 * given to one hero at a time.
 */
#include "features/tutorial/opening/GuideBattle.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/MatchItem.h"
#include "features/tutorial/opening/Cast.h"

namespace {

constexpr int kAxe = 86, kCutlass = 87, kShield = 88;  // common pirates
// Two taps fell the 1000 points of the first wave. One skill on all clears the second, whose
// strongest has 1800.
constexpr int kTap = 500, kSwipe = 200, kSkill = 2000, kEnemy = 70;

}  // namespace

std::shared_ptr<MatchItem> GuideBattle::MakeMatch() {
  auto match = std::make_shared<MatchItem>();
  match->myTeam = CastTeam({{kHaiVan, 0, 1000, SkillAffect::All}, {kPhiHoa, 0, 1000, SkillAffect::Target}});
  match->enemys = {CastTeam({{kShield, 1, 1000}}),
                   CastTeam({{kHacTrieu, 5, 1800, SkillAffect::All}, {kCutlass, 1, 1000}, {kAxe, 1, 1000}})};
  return match;
}

std::shared_ptr<BattleMove> GuideBattle::MakeMove(SlotItem& fighter, SlotItem& target, bool isSkill) {
  // The side is asked first, so an enemy's skill does 70 as well.
  const int total = fighter.isLeft ? kEnemy : isSkill ? kSkill : isTogether ? kSwipe : kTap;
  return ScriptedMove(*this, fighter, target, {total, isSkill, !fighter.isLeft && roundIndex > 0});
}

void GuideBattle::AttackTogether() {
  // Two blows of 200 can't fell anyone in the second wave, so it survives the lesson of the swipe.
  isTogether = true;
  AttackAll();
  isTogether = false;
}

void GuideBattle::EndAttack() {
  if (!held) return Battle::EndAttack();
  // Resume empties `held` while the callback runs, so a copy is called.
  const Step struck = held;  // it may resume
  if (isMyTurn && !Team2->HaveHitting()) struck();
}

void GuideBattle::Resume() {
  // Emptied first, or EndAttack would call the callback again and the turn would stay open.
  held = nullptr;
  EndAttack();
}

// All of it goes to the first who lacks some.
TeamItem::Fighters GuideBattle::ManaTakers() {
  for (SlotItem* fighter : Team2->member) {
    if (fighter && !fighter->IsDie() && fighter->mana < 1) return {fighter};
  }
  return {};
}
