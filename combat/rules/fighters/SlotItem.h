#pragma once
// A fighter: its hit points, mana and flags, its attributes, its skill and the effects on it. The stage shows it; all
// that the rules read or change lives here.

#include <array>
#include <memory>
#include <span>
#include <vector>

#include "combat/rules/BlockCounter.h"
#include "combat/rules/fighters/FighterStats.h"
#include "combat/rules/fighters/HeroAttr.h"
#include "combat/rules/records/BaseCmd.h"
#include "engine/Ref.h"

class BaseCharacter;
class Battlefield;

class SlotItem {
 public:
  virtual ~SlotItem() = default;

  // Loads the fighter. Each of its skill effects takes the next number of the match.
  void SetInfo(std::shared_ptr<BaseCharacter> hero, int& skillIndex);
  void SetStats(FighterStats value, int& skillIndex);
  // Puts it in its place on one side of a battle, at full strength.
  void Enter(Battlefield& battle, bool left);

  std::shared_ptr<BaseCharacter> info;  // The hero, for the screen. Null in the practice server's duels.
  FighterStats stats;
  int index = 0;  // place in the team, 0 to 5
  bool isLeft = false;
  bool ca = true;  // False in scripted battles, where no blow is marked as fatal.

  int hp = 0;  // falls below 0 when a blow is stronger than what was left
  int maxHp = 0;
  float mana = 0;         // 1 is a full bar; drops may carry it a little higher
  bool removed = false;   // has fallen, and its death has been played
  bool isRising = false;  // a revive is under way
  void SetHp(int value);
  void SetMana(float value);
  void ReMana();             // Adds half a bar, as a plain attack does.
  bool HasFullMana() const;  // True for a fighter whose mana never runs out.
  void ReFullMana();         // Fills the bar of such a fighter.
  bool IsDie() const { return hp < 1 || removed; }
  bool IsFullHp() const { return maxHp != 0 && hp == maxHp; }

  // A fighter is `taken` once it has been given its action of this turn, and `isHitting` until that action ends.
  bool taken = false;
  bool isHitting = false;
  void ResetTurn() { taken = isHitting = false; }
  void TakeTurn() { taken = isHitting = true; }
  void EndAction() { isHitting = false; }
  void PassTurn() { taken = true; }  // Uses up the turn without acting.
  bool CanAttack() const { return !taken && !IsDie() && !isStun; }
  bool CanSkill() const { return !isStun && !isSlient && HaveSkill(); }

  bool isStun = false;
  bool isSlient = false;

  HeroAttr originHeroAttr;
  HeroAttr currentHeroAttr;  // Includes the effects. CalEffect brings it up to date.
  std::vector<SkillItem> mySkill;
  std::vector<SkillItem> effects;  // oldest first
  int totalDamage = 0;

  int TotalHit() const { return hitCrit.Counter(); }
  bool HaveSkill() const { return !mySkill.empty(); }
  bool NeedSelectTargetSkill() const;  // True when its skill revives fallen allies.
  bool HaveEffect(SkillCal kind) const;
  void CollectDam(std::span<const HitItem> hits);

  virtual bool IsReplay() const { return false; }  // its blows come from a record
  virtual bool IsBoss() const { return false; }    // no effect touches it
  virtual int SkillIndex() const { return 0; }     // which of its skills it uses; only bosses have several
  virtual float BeginMana() const;
  virtual bool GainsManaByAttack() const { return isLeft; }  // The player's side gets its mana from drops.

  // Effects.
  virtual void AddEffect(const SkillItem& skill);
  virtual void CalEffect();                 // works out the present attributes and flags
  bool EndTurn();                           // true when the fighter begins to rise again
  void RunRestoreEffect(int skillId = -1);  // -1 runs the heals of all skills.
  void RunChangeEffect(int skillId = -1);
  void RunBuffMana(const SkillItem& skill);
  void Reset();  // Removes all effects before a new wave.
  void ClearEffects();
  void DestroyHeroIfNeed();  // plays its death, once
  void StandUp();            // Ends a revive, with half the hit points and full mana.
  const SkillItem* GetNextEffectIcon();
  const SkillItem* GetLastEffectIcon();

  // Works out the blows of an attack on one target. It changes no hit points.
  virtual std::vector<HitItem> MakeHits(SlotItem& enemy, bool isSkillHit);
  // Puts the effects of the skill on those it is meant for, and gives its blows by the target's place.
  virtual ByPlace<std::vector<HitItem>> MakeSkill(TeamItem& myTeam, TeamItem& enemyTeam, SlotItem& enemyTarget);
  // Lists the fighters on whom the random effects of the skill have landed.
  ByPlace<std::vector<SkillRanItem>> GrabSkillRandom(const TeamItem& myTeam, const TeamItem& enemyTeam) const;

 protected:
  virtual void LoadMySkill(int& skillIndex);
  void UpdateMySkillOwn();  // Writes the fighter's side and place into its skill effects.
  std::vector<SkillItem> CopySkills(std::span<const SkillItem> skills, int& skillIndex) const;
  // Lets an effect land on those it is meant for; a heal begins at once, a change of hit points when `runChange` is
  // set. Effects on fighters by chance are the caller's.
  void CastEffect(const SkillItem& skill, TeamItem& myTeam, TeamItem& enemyTeam, SlotItem& enemyTarget, bool runChange);
  // The blows of the attack in a skill.
  ByPlace<std::vector<HitItem>> SkillHits(const SkillItem& attack, TeamItem& enemyTeam, SlotItem& enemyTarget);

  Ref<Battlefield> battle;  // Null outside a battle. Result screens keep the fighter longer than that.

 private:
  void CalHPLimit();
  void RemoveEffect(size_t at);
  template <class Test>
  void RemoveEffects(Test isOver);
  void Dispel();
  float Damage(const SlotItem& enemy) const;
  BlockCounter& DodgeCounter(const SlotItem& enemy);

  BlockCounter hitCrit;
  std::array<BlockCounter, kPlaces> hitDodge;  // one for each place of the other side
  size_t effectIconIndex = 0;
};
