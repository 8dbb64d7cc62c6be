#pragma once
// A fighter of a battle that the server has decided: its blows, and whom its random effects touch, come from the
// record. The effects themselves run here, so that icons, flags, heals and hit-point limits follow the skills.

#include "combat/rules/fighters/SlotItem.h"

class PKSlotItem : public SlotItem {
 public:
  int speed = 0;  // as its card shows it

  bool IsReplay() const override { return true; }
  float BeginMana() const override;
  bool GainsManaByAttack() const override { return true; }
  void CalEffect() override;
  std::vector<HitItem> MakeHits(SlotItem& enemy, bool isSkillHit) override;
  ByPlace<std::vector<HitItem>> MakeSkill(TeamItem& myTeam, TeamItem& enemyTeam, SlotItem& enemyTarget) override;

  // Applies random effects, revives and mana to the fighters that the record names.
  void MakeSkillRandom(const SkillCmd& skillData, TeamItem& myTeam, TeamItem& enemyTeam);
};
