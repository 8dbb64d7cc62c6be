#pragma once
// Plays a battle that the server has decided, command by command, with the same moves as a battle fought here. Nothing
// is left to chance: blows, targets and deaths come from the record.

#include <functional>
#include <memory>
#include <vector>

#include "combat/rules/fighters/Battlefield.h"

class BattleMove;
struct PKMatchItem;
struct SlotInfoItem;

class Replay : public Battlefield {
 public:
  Replay(std::shared_ptr<PKMatchItem> match, BattleStage& stage);

  bool Start();      // both teams enter; false when one has no fighters
  void RunPKTurn();  // plays the next command, and all after it
  void Skip();       // to its end, when the player has seen enough

  // Applies at once what would have been played in so much time, unseen and uncounted in the fighters' damage; then the
  // stage gets the teams as they stand. Returns what is left of the time, below 0 when the last command would still be
  // playing. `moveSeconds` is how long a fighter's attack takes.
  float CatchUp(float seconds, const std::function<float(const SlotItem&)>& moveSeconds);

  // The record of a world boss comes in parts: playing waits where a part ends, until the next is there.
  void Append(std::vector<std::shared_ptr<BaseCmd>> commands, bool isLast);
  bool isComplete = true;
  int LastTurn() const;  // of the commands that are there
  bool HasCommandsLeft() const;

  int currentRound = 0;  // turn of the record
  int attackTurn = 99;   // as the player sees it: one less for each attack and skill

 private:
  bool BeginTurnOf(const BaseCmd& cmd);  // true when somebody rises first
  void PlayMove(std::shared_ptr<BattleMove> move);
  void EndPKTurn();
  void Finish();
  std::shared_ptr<BattleMove> MoveOf(const std::shared_ptr<BaseCmd>& cmd);  // none when nobody stands there
  bool IsWorldBoss(const TeamItem& team) const;
  bool ApplyClosingInfo();  // true when somebody stands again who was taken off the stage
  void ApplyInfo(const BaseCmd& cmd);
  void UpdateSlotInfo(TeamItem& team, const std::vector<SlotInfoItem>& info);

  std::shared_ptr<PKMatchItem> match;
  bool isPause = false;
};
