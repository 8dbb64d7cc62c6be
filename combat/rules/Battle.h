#pragma once
// A battle that is fought here: waves of enemies, the player's turn and theirs by turns, the record of it all, and the
// request that ends it. The stage shows it and hands on what the player wants; without a stage it plays by itself.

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
    int skillPlace;  // among the effects of the skill
    int allowance;   // so many of the fallen may be chosen, at least one
  };
  bool isAllowed = false;
  std::vector<Revive> revives;  // none: there is nothing to choose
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
  void AttackAll();              // plain attacks of all who may still act
  void SelectTarget(int place);  // once more: nobody
  void SetAutoMatch(bool value);
  Casting CastingOf(const SlotItem& fighter) const;
  bool IsPlayersTurn() const { return isMyTurn && !isLocked && !isOver; }
  SlotItem* SelectedTarget() const;  // none once it has fallen

  int roundIndex = 0;  // the wave, from 0
  bool isMyTurn = true;
  bool autoMatch = false;
  int slotSelectIndex = -1;
  int matchTime = 0;  // seconds left; 0 at the start: no limit
  int silverCollect = 0;
  int foodCollect = 0;
  int Waves() const;
  bool IsWon() const { return isWon; }  // all waves are cleared; the server has the last word

  // Ends the battle where it stands.
  void TimeOut();
  bool IsOutOfTime() const { return matchTime < 0 && !isWon; }

  // The request that hands the finished battle in.
  virtual std::string_view FinishRoute() const;
  JsonNode FinishBody() const;
  ResultItem ResultOf(const JsonNode& reply) const;  // of an accepted story or activity battle

  // Each turn of a side has a number of its own, and so has the pause after it. What was meant for one is dropped in
  // the next.
  int TurnNumber() const { return turnNumber; }
  Step WhileThisTurnLasts(Step step);
  void LaterInTurn(float seconds, Step step) { stage->After(seconds, WhileThisTurnLasts(std::move(step))); }

  // Every attack and skill of either side. A battle that follows a script gives them its own blows.
  virtual std::shared_ptr<BattleMove> MakeMove(SlotItem& fighter, SlotItem& target, bool isSkill);
  SlotItem* GetTargetForAttack();
  void Rec(std::shared_ptr<BaseCmd> cmd) override;
  void DropFrom(SlotItem& fighter, std::shared_ptr<DropItem> drop) override;

 protected:
  virtual void PrepareWave() {}  // its enemies have just entered
  virtual void StartMyTurn();
  virtual void StartYourTurn();
  virtual void RunEnemyTurn() { RunAuto(*Team1, *Team2, false); }
  virtual void CloseRecord();
  void BeginPlayerTurn();
  virtual void EndAttack();  // after every action; a script keeps a turn open by leaving it out
  virtual TeamItem::Fighters ManaTakers() { return Team2->ListRanHeroNeedMP(); }  // who get the drops, by turns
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

  bool isLocked = true;       // before the first turn, and between two
  bool isAutoAttack = false;  // automatic play has begun this turn
  bool isWon = false;
  int turnNumber = 0;
  std::vector<std::shared_ptr<DropItem>> lying;  // drops, until the turn ends
};
