#pragma once
// A fighter of a duel that is decided here and replayed elsewhere. It fights by the rules of the replay, but makes its
// own blows and choices, so that the replay comes to the same hit points.

#include "combat/rules/fighters/BossSlotItem.h"

class DuelSlotItem : public PKSlotItem {
 public:
  bool IsReplay() const override { return false; }
  std::vector<HitItem> MakeHits(SlotItem& enemy, bool isSkillHit) override;
  ByPlace<std::vector<HitItem>> MakeSkill(TeamItem& myTeam, TeamItem& enemyTeam, SlotItem& enemyTarget) override;

  // Draws whom the random effects of the skill touch and whom it revives.
  ByPlace<std::vector<SkillRanItem>> ChooseRandom(const TeamItem& myTeam, const TeamItem& enemyTeam);
};

class DuelBossItem : public BossFighter<DuelSlotItem> {};
