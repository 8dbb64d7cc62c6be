#pragma once
// A battle that the client simulates. The player and the waves of enemies take turns, every action is recorded, and the
// record goes to the server at the end. A stage shows the battle and passes on the player's choices.

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/TeamItem.h"

class BattleMove;
class RecModel;
struct MatchItem;
struct ResultItem;

// What the player may do with a fighter's skill now.
struct Casting {
  struct Revive {
    int skillPlace;  // its index among the effects of the skill
    int allowance;   // how many of the fallen may be chosen, at least 1
  };
  bool isAllowed = false;
  std::vector<Revive> revives;  // Empty when there is nobody to choose.
  TeamItem::Fighters fallen;
};

class Battle : public Battlefield {
 public:
  // Fights the match that the record carries. The same seed and the same choices give the same battle.
  Battle(RecModel& record, BattleStage& stage, uint64_t seed);
  // The kind of battle that the match asks for.
  static std::unique_ptr<Battle> Make(RecModel& record, BattleStage& stage, uint64_t seed);

  // False when there is nobody to fight: then nothing begins, and the player is told `msg_tran_dau_loi_bao_voi_admin`.
  bool Start();

  // The player's choices. What doesn't fit the moment is ignored.
  void MakeAttack(SlotItem& fighter, bool isSkill, std::optional<ByPlace<TeamItem::Fighters>> revives = {});
  void AttackAll();              // Every hero who may still act makes a plain attack.
  void SelectTarget(int place);  // Choosing the same place again clears the target.
  void SetAutoMatch(bool value);
  Casting CastingOf(const SlotItem& fighter) const;
  bool IsPlayersTurn() const { return isMyTurn && !isLocked && !isOver; }
  SlotItem* SelectedTarget() const;  // Null without a target, or once it has fallen.

  int roundIndex = 0;  // the wave, from 0
  bool isMyTurn = true;
  bool autoMatch = false;
  int slotSelectIndex = -1;
  int matchTime = 0;  // Seconds left. A battle that starts with 0 has no limit.
  int silverCollect = 0;
  int foodCollect = 0;
  int Waves() const;
  bool IsWon() const { return isWon; }  // All waves are cleared. The server decides the result.

  // Ends the battle where it stands.
  void TimeOut();
  bool IsOutOfTime() const { return matchTime < 0 && !isWon; }

  // The request that hands the finished battle in.
  virtual std::string_view FinishRoute() const;
  JsonNode FinishBody() const;
  ResultItem ResultOf(const JsonNode& reply) const;  // Reads the reply to a story or activity battle.

  // Each turn of a side has a number of its own, and so has the pause after it. A step that was scheduled under one
  // number does not run under the next.
  int TurnNumber() const { return turnNumber; }
  Step WhileThisTurnLasts(Step step);
  void LaterInTurn(float seconds, Step step) { stage->After(seconds, WhileThisTurnLasts(std::move(step))); }

  // Every attack and skill of either side. A battle that follows a script gives them its own blows.
  virtual std::shared_ptr<BattleMove> MakeMove(SlotItem& fighter, SlotItem& target, bool isSkill);
  SlotItem* GetTargetForAttack();
  void Rec(std::shared_ptr<BaseCmd> cmd) override;
  void DropFrom(SlotItem& fighter, std::shared_ptr<DropItem> drop) override;

 protected:
  virtual void PrepareWave() {}  // Called when the enemies of a wave have entered.
  virtual void StartMyTurn();
  virtual void StartYourTurn();
  virtual void RunEnemyTurn() { RunAuto(*Team1, *Team2, false); }
  virtual void CloseRecord();
  void BeginPlayerTurn();
  virtual void EndAttack();  // Runs after every action. A scripted battle keeps a turn open by not calling it.
  // The heroes among whom the mana drops are dealt out.
  virtual TeamItem::Fighters ManaTakers() { return Team2->ListRanHeroNeedMP(); }
  void MatchEndTurn();
  void RunMove(std::shared_ptr<BattleMove> move);

  std::shared_ptr<MatchItem> match;
  RecModel& record;

 private:
  void LoadData();
  void SetLocked(bool locked);
  void RunAuto(TeamItem& heroes, TeamItem& targets, bool attackNormal);
  bool EndIfSomeSideFell();
  void AutoAttachIfNeed();
  void EndMyTurn();
  void EndMatch();
  bool IsLastWave() const;
  void FinishMatch();
  void NextRound();
  void CollectDropItem();
  void PickUp(const std::shared_ptr<DropItem>& drop, SlotItem* fighter);
  void TickClock();

  bool isLocked = true;       // Nobody may act before the first turn or between two.
  bool isAutoAttack = false;  // automatic play has begun this turn
  bool isWon = false;
  int turnNumber = 0;
  std::vector<std::shared_ptr<DropItem>> lying;  // drops that lie on the ground until the turn ends
};
