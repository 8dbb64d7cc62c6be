#pragma once
// Two teams that face each other, with what their fighters ask of a battle: chance, the other side, the stage.
// A battle that is fought here and one that is replayed are both of this kind.

#include <memory>
#include <optional>

#include "combat/rules/BattleDrops.h"
#include "combat/rules/BattleStage.h"
#include "engine/Random.h"
#include "engine/Ref.h"

class SlotItem;
class TeamItem;
struct BaseCmd;
struct SkillItem;

class Battlefield : public Referable {
 public:
  using Step = BattleStage::Step;

  Battlefield(BattleStage& stage, uint64_t seed) : stage(&stage), random(seed) {}
  virtual ~Battlefield() { EndLife(); }
  Battlefield(const Battlefield&) = delete;
  Battlefield& operator=(const Battlefield&) = delete;

  BattleStage* stage;  // never null
  Random random;
  TeamItem* Team1 = nullptr;         // left: the enemy, the opponent, the boss
  TeamItem* Team2 = nullptr;         // right: the player
  int turnCount = 0;                 // rounds of both sides; in a replay, commands
  int minDamage = 1;                 // a factor for the left side's weakest blows
  std::optional<BattleDrops> drops;  // Only a simulated battle has drops.

  TeamItem& OwnTeam(const SlotItem& fighter) const;
  TeamItem& OtherTeam(const SlotItem& fighter) const;
  SlotItem* GetSkillOwn(const SkillItem& effect) const;  // Returns the caster of an effect.

  virtual void Rec(std::shared_ptr<BaseCmd>) {}
  virtual void DropFrom(SlotItem& /*fighter*/, std::shared_ptr<DropItem>) {}

  // The steps of a round. Each takes the left side first.
  bool BeginTurn();       // Lets all act again and counts effects down. True when a fighter begins to revive.
  void RunTurnEffects();  // heals and changes of hit points
  void ClearFallen();
  void RecInfo(int turn = 0);  // Records a snapshot of both sides.

  // Lets a fallen fighter rise. Turns wait until all who rise stand.
  void Revive(SlotItem& fighter, Step revived = {});
  void WhenAllStand(Step step);

  // Calls the step after so much game time, unless the battle is over by then.
  void Later(float seconds, Step step) { stage->After(seconds, WhileThisLasts(std::move(step))); }
  Step WhileThisLasts(Step step);
  bool isOver = false;

  // Attacks and skills that are still under way when a wave ends count no more.
  int MoveSeries() const { return moveSeries; }
  void EndMoves() { ++moveSeries; }

 private:
  int moveSeries = 0;
  int rising = 0;
  Step whenAllStand;
};
