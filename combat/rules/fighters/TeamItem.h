#pragma once
// One side of a battle: its fighters, and what is asked of them together.

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "combat/rules/records/BaseCmd.h"
#include "engine/Ref.h"
#include "model/heroes/SkillItem.h"

class Battlefield;
class Random;
class SlotItem;

// What a team is read for: a battle fought here, one replayed from the server's record, or the making of such a record.
enum class TeamUse { Battle, Replay, Duel };

class TeamItem {
 public:
  using Fighters = std::vector<SlotItem*>;

  TeamItem() = default;
  virtual ~TeamItem() = default;
  TeamItem(const TeamItem&) = delete;
  TeamItem& operator=(const TeamItem&) = delete;

  // Reads the server's list of heroes. Each skill effect takes the next number of the match.
  virtual void ParseData(const JsonNode& heroes, TeamUse use, int& skillIndex);
  void AddFighter(std::shared_ptr<SlotItem> fighter);  // A fighter without a free place is left out and logged.
  void Enter(Battlefield& battle, bool left);

  static std::string Ids(const std::shared_ptr<TeamItem>& team);  // the ids of its heroes, for the log

  std::vector<std::shared_ptr<SlotItem>> slots;  // as the server lists them
  std::array<SlotItem*, kPlaces> member{};       // by place; none where nobody stands
  SlotItem* GetSlotItemByPos(int place) const { return IsPlace(place) ? member[static_cast<size_t>(place)] : nullptr; }

  // These put an effect on the whole side, on some fighters by chance, or on one.
  void AddEffectForTeam(const SkillItem& skill);
  void AddEffectForTeam(const SkillItem& skill, int randomSlot);
  void AddEffectAtPos(int place, const SkillItem& skill);
  void RunRestoreEffect(int skillId = -1);
  void RunChangeEffect(int skillId = -1);
  void CalEffect();
  void ClearEffects();
  bool EndTurn();  // true when somebody begins to rise
  void Reset();

  int NumOfLiveHero() const;
  int NumOfDieHero() const;
  bool HaveDieHero() const { return NumOfDieHero() > 0; }
  void ClearDieHero();  // plays the death of those who have fallen

  // The turn.
  void ResetTurn();
  bool CanAttack() const;    // True when some fighter may still act.
  bool HaveHitting() const;  // True while an action runs, even if reflected damage has felled its fighter.
  bool EndHitAction() const { return !HaveHitting() && !CanAttack(); }

  // Choices by chance. None when nobody fits.
  SlotItem* ActiveHeroRandom() const;      // the sixth of six is never chosen
  SlotItem* ActiveHeroRandomByMi() const;  // one of those who draw attacks most
  Fighters ListRanHeroNeedHP() const;
  Fighters ListRanHeroNeedMP() const;
  // Returns all who live when the count is as large as the team.
  Fighters GetLiveHeroRandom(int randomSlot) const;
  Fighters GetDieHeroRandom(int randomSlot) const;
  // Whom the caster's revives would raise, by the place of the revive in its skill.
  ByPlace<Fighters> GetSkillSelectTarget(const SlotItem& caster) const;

 private:
  // Those who pass a test: in the order of their places, or as the server lists them.
  template <class Test>
  Fighters Placed(Test test) const;
  template <class Test>
  Fighters Listed(Test test) const;

  Ref<Battlefield> battle;
};
