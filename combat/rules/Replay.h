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

  bool Start();      // Puts both teams on the stage. False when one has no fighters.
  void RunPKTurn();  // plays the next command, and all after it
  void Skip();       // Jumps to the end of the record.

  // Applies at once what would have been played in so much time, unseen and uncounted in the fighters' damage; then the
  // stage gets the teams as they stand. Returns what is left of the time, below 0 when the last command would still be
  // playing. `moveSeconds` is how long a fighter's attack takes.
  float CatchUp(float seconds, const std::function<float(const SlotItem&)>& moveSeconds);

  // The record of a world boss comes in parts: playing waits where a part ends, until the next is there.
  void Append(std::vector<std::shared_ptr<BaseCmd>> commands, bool isLast);
  bool isComplete = true;
  int LastTurn() const;  // the last round that has arrived
  bool HasCommandsLeft() const;

  int currentRound = 0;  // the round that is being played
  int attackTurn = 99;   // The counter on the screen. Each attack and skill lowers it.

 private:
  // One step through the record. Playing waits for it to end; catching up only counts its time.
  struct Step {
    std::shared_ptr<BattleMove> move;  // an attack or a skill, if the command is one
    float pause = 0;                   // seconds
    bool isRising = false;             // A fighter revives as the round begins, and the command has to wait.
  };
  Step BeginStep();
  void EndCommand();
  bool BeginTurnOf(const BaseCmd& cmd);  // True when a fighter revives first.
  void PlayMove(std::shared_ptr<BattleMove> move);
  void EndPKTurn();
  void Finish();
  // Null when the command names an empty place.
  std::shared_ptr<BattleMove> MoveOf(const std::shared_ptr<BaseCmd>& cmd);
  bool IsWorldBoss(const TeamItem& team) const;
  bool ApplyClosingInfo();  // True when it brings back a fighter who had left the stage.
  void ApplyInfo(const BaseCmd& cmd);
  void UpdateSlotInfo(TeamItem& team, const std::vector<SlotInfoItem>& info);

  std::shared_ptr<PKMatchItem> match;
  bool isPause = false;
};
