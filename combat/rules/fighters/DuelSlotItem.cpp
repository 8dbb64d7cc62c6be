/*
 * Lets a fighter follow the replay's order of effects while it works out its own damage and random
 * targets. ChooseRandom draws the targets in the form that MakeSkillRandom later applies; it
 * changes no fighter itself, but uses up revives.
 */
#include "combat/rules/fighters/DuelSlotItem.h"

#include "combat/rules/fighters/TeamItem.h"
#include "engine/Numbers.h"

// Goes past PKSlotItem, whose version returns no blows.
std::vector<HitItem> DuelSlotItem::MakeHits(SlotItem& enemy, bool isSkillHit) {
  return SlotItem::MakeHits(enemy, isSkillHit);
}

ByPlace<std::vector<HitItem>> DuelSlotItem::MakeSkill(TeamItem& myTeam, TeamItem& enemyTeam, SlotItem& enemyTarget) {
  // All effects but the attack are cast first, so the blows are reckoned with them in place.
  PKSlotItem::MakeSkill(myTeam, enemyTeam, enemyTarget);
  const auto attack = std::ranges::find(mySkill, SkillCal::Attack, &SkillItem::calculation);
  if (attack == mySkill.end()) return {};
  auto hits = SkillHits(*attack, enemyTeam, enemyTarget);
  CalEffect();  // the raised attack was for this skill only
  return hits;
}

ByPlace<std::vector<SkillRanItem>> DuelSlotItem::ChooseRandom(const TeamItem& myTeam, const TeamItem& enemyTeam) {
  ByPlace<std::vector<SkillRanItem>> choices;
  for (size_t i = 0; i < mySkill.size(); ++i) {
    SkillItem& skill = mySkill[i];
    TeamItem::Fighters picks;
    if (skill.calculation == SkillCal::HoiSinh) {
      picks = myTeam.GetDieHeroRandom(ToInt(RoundHalfEven(skill.value)));
      // The value is the number of revives left: 3 with two fighters picked leaves 1 for later
      // casts.
      skill.value -= static_cast<float>(picks.size());
    } else if (skill.affect == SkillAffect::Rand && skill.calculation != SkillCal::Attack) {
      if (skill.team == SkillTeam::Self) picks = myTeam.GetLiveHeroRandom(skill.num_random);
      if (skill.team == SkillTeam::Other) picks = enemyTeam.GetLiveHeroRandom(skill.num_random);
    }
    if (picks.empty()) continue;
    auto& targets = choices.emplace_back(static_cast<int>(i), std::vector<SkillRanItem>()).second;
    // Sides are named from the caster's view, 1 for its own and 2 for the other, as
    // MakeSkillRandom reads them.
    for (const SlotItem* fighter : picks) targets.push_back({fighter->isLeft == isLeft ? 1 : 2, fighter->index});
  }
  return choices;
}
