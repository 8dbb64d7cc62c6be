#pragma once
// Bosses: they have several skills, a set of effects for each, and no effect of others touches them.

#include "combat/rules/fighters/PKSlotItem.h"

template <class Fighter>
class BossFighter : public Fighter {
 public:
  std::vector<std::vector<SkillItem>> boss_skills;
  int sIndex = -1;  // the set in use

  // An index outside the sets loads the last one.
  void LoadBossSkill(int skillIndex) {
    sIndex = skillIndex;
    const bool known = skillIndex >= 0 && skillIndex < static_cast<int>(boss_skills.size());
    if (boss_skills.empty()) this->mySkill.clear();
    else this->mySkill = known ? boss_skills[static_cast<size_t>(skillIndex)] : boss_skills.back();
    this->UpdateMySkillOwn();
  }
  // After the last set comes the first again.
  void LoadNextSkill() { LoadBossSkill(sIndex + 1 < static_cast<int>(boss_skills.size()) ? sIndex + 1 : 0); }

  bool IsBoss() const override { return true; }
  int SkillIndex() const override { return std::max(sIndex, 0); }
  void AddEffect(const SkillItem&) override {}

 protected:
  void LoadMySkill(int& skillIndex) override {
    boss_skills.clear();
    for (const auto& set : this->stats.boss_skills) boss_skills.push_back(this->CopySkills(set, skillIndex));
  }
};

class BossSlotItem : public BossFighter<SlotItem> {};      // the guild's boss
class BossTGSlotItem : public BossFighter<PKSlotItem> {};  // the world's boss, in a replay
