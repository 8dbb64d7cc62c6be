#pragma once
// A stage that nobody watches: every action is over at once, and only the pauses between them pass, in their order.

#include "combat/rules/BattleStage.h"
#include "combat/rules/Timeline.h"

class Battle;
class Replay;

class EmptyStage : public BattleStage {
 public:
  void After(float seconds, Step step) override { timeline.After(seconds, std::move(step)); }
  void PlayMove(std::shared_ptr<BattleMove> move) override;
  void PlayRevive(SlotItem&, Step revived) override { revived(); }
  void PlayPickUp(const DropItem&, SlotItem&, Step pickedUp) override { pickedUp(); }

  // Plays a battle to its end, without a player. One that nobody wins is cut off after so many turns.
  // False when there was nobody to fight.
  bool Play(Battle& battle, int mostTurns = 200);
  bool Play(Replay& replay);
  // Lets time pass to the next thing that was to happen. False when there is none.
  bool RunNext() { return timeline.RunNext(); }

 private:
  Timeline timeline;
};
