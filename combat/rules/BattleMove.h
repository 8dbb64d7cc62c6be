#pragma once
// An attack or a skill under way. The rules make it; the stage says at what pace its fighter arrives, lands each blow
// and comes home. On the empty stage all of that is one moment.

#include <functional>
#include <memory>
#include <vector>

#include "combat/rules/fighters/TeamItem.h"
#include "combat/rules/records/BaseCmd.h"
#include "engine/Ref.h"

class Battlefield;

class BattleMove : public std::enable_shared_from_this<BattleMove> {
 public:
  using Step = std::function<void()>;

  BattleMove(Battlefield& battle, SlotItem& hero, SlotItem& target);
  virtual ~BattleMove() = default;

  SlotItem& hero;
  SlotItem& target;
  virtual bool IsSkill() const = 0;

  // Gives the fighter its turn and the move to the stage. A fallen fighter has nothing to play.
  static void Run(std::shared_ptr<BattleMove> move, Step completed);

  // Seconds from its start. Blows for which there is no time of their own land at `endHits`.
  struct Pace {
    float resolve = 0;  // What a skill heals, burns or revives shows at once, so it waits for the first gesture.
    std::vector<float> hits;
    float endHits = 0, home = 0;
  };
  void PlayAt(const Pace& pace);
  void PlayAtOnce();

  TeamItem::Fighters Targets() const;  // Those whom it strikes. Empty until the move is worked out.
  bool IsOver() const;  // True once the battle or the wave has ended. The remaining steps then do nothing.

 protected:
  struct Struck {
    SlotItem* fighter;
    std::vector<HitItem>* hits;
  };

  virtual void Resolve() = 0;  // Works out who is struck, and with which blows.
  // The move also waits for a fallen fighter to rise.
  void Revive(SlotItem& fighter);

  Ref<Battlefield> battle;
  std::shared_ptr<BaseCmd> cmd;  // It owns the blows that `struck` points to.
  std::vector<Struck> struck;

 private:
  void Arrive();
  bool Hit();  // Lands the next blow on every target. False when none is left.
  void EndHits();
  void ComeHome();
  void Land(SlotItem& fighter, HitItem& hit);
  void Complete();

  int waitingFor = 1;  // Counts the fighter's return and each revive under way.

  int series;
  size_t hitIndex = 0;
  Step completed;
};

class MoveHitAction : public BattleMove {
 public:
  // With a command from a record its blows are played, otherwise they are made and recorded.
  MoveHitAction(Battlefield& battle, SlotItem& hero, SlotItem& target, std::shared_ptr<AttackCmd> given = {});
  bool IsSkill() const override { return false; }

 private:
  void Resolve() override;
  std::shared_ptr<AttackCmd> given;
};

class MoveSkillAction : public BattleMove {
 public:
  MoveSkillAction(Battlefield& battle, SlotItem& hero, SlotItem& target, std::shared_ptr<SkillCmd> given = {});
  bool IsSkill() const override { return true; }

  // The fallen that the player has chosen to revive, by the place of the revive in the skill. Chance chooses otherwise.
  std::optional<ByPlace<TeamItem::Fighters>> slotSelected;

 private:
  void Resolve() override;
  void Record(SkillCmd& skill, TeamItem& myTeam, TeamItem& enemyTeam);
  void ReviveChosen(SkillCmd& skill, TeamItem& myTeam);
  std::shared_ptr<SkillCmd> given;
};
