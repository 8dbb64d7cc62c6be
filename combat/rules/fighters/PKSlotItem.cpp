/*
 * Replays a fighter whose blows and random choices are already decided. MakeSkill casts the
 * effects that need no record, and MakeSkillRandom applies the recorded picks; neither deals the
 * damage of an attack.
 */
#include "combat/rules/fighters/PKSlotItem.h"

#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/TeamItem.h"
#include "engine/Numbers.h"

float PKSlotItem::BeginMana() const { return static_cast<float>(stats.begin_mana_pk) / 100; }

void PKSlotItem::CalEffect() {
  SlotItem::CalEffect();
  // Rounded down for the card. A fallen fighter keeps its last attributes, since the base method
  // leaves them alone.
  speed = ToInt(std::floor(currentHeroAttr[SkillAttr::Speed]));
}

std::vector<HitItem> PKSlotItem::MakeHits(SlotItem&, bool) { return {}; }

ByPlace<std::vector<HitItem>> PKSlotItem::MakeSkill(TeamItem& myTeam, TeamItem& enemyTeam, SlotItem& enemyTarget) {
  CalEffect();
  for (const SkillItem& skill : mySkill) {
    if (skill.calculation == SkillCal::Attack) continue;
    // A heal goes by the caster's regeneration, which skills earlier in the list may have changed.
    if (skill.calculation == SkillCal::Restore) CalEffect();
    CastEffect(skill, myTeam, enemyTeam, enemyTarget, false);
  }
  myTeam.CalEffect();
  return {};
}

void PKSlotItem::MakeSkillRandom(const SkillCmd& skillData, TeamItem& myTeam, TeamItem& enemyTeam) {
  if (!skillData.effectRan) return;
  for (const auto& [place, picks] : *skillData.effectRan) {
    // The place is an index into mySkill, so the skills must stand in the same order as when the
    // record was made. Places outside the list are skipped.
    if (place < 0 || place >= static_cast<int>(mySkill.size())) continue;
    const SkillItem& skill = mySkill[static_cast<size_t>(place)];
    for (const SkillRanItem& pick : picks) {
      if (pick.teamIndex != 1 && pick.teamIndex != 2) continue;
      TeamItem& side = pick.teamIndex == 1 ? myTeam : enemyTeam;
      SlotItem* fighter = side.GetSlotItemByPos(pick.targetIndex);
      if (!fighter) continue;
      // The first case that fits decides: a revive goes through the battlefield, a random effect
      // through the team, and mana straight to the fighter.
      if (skill.calculation == SkillCal::HoiSinh) battle->Revive(*fighter);
      else if (skill.affect == SkillAffect::Rand) side.AddEffectAtPos(pick.targetIndex, skill);
      else if (skill.calculation == SkillCal::BuffMana) fighter->RunBuffMana(skill);
    }
  }
}
