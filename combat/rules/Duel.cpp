/*
 * Fights a whole duel in one call, on a stage where actions take no time, and keeps the record of
 * it. FightDuel builds the teams, Duel lets them act turn by turn, right side first, and Rec
 * gathers the commands in the order they come. Teams and record stay in the DuelResult, to which
 * Duel holds only a reference.
 */
#include "combat/rules/Duel.h"

#include "combat/rules/BattleMove.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/DuelSlotItem.h"

namespace {

// Does everything in the order in which a replay does it: see Replay.
class Duel : public Battlefield {
 public:
  Duel(BattleStage& stage, const DuelSettings& settings, DuelResult& result)
      : Battlefield(stage, settings.seed), result(result), actionsLeft(settings.mostActions) {
    Team1 = result.enemy.get();
    Team2 = result.myTeam.get();
    Team1->Enter(*this, true);
    Team2->Enter(*this, false);
    if (SlotItem* boss = Team1->member[0]; boss && settings.bossHp > 0) boss->SetHp(settings.bossHp);
  }

  void Fight() {
    while (!IsDecided() && turnCount < kMostTurns) {
      ++turnCount;
      BeginTurn();
      PlaySide(*Team2, *Team1);
      PlaySide(*Team1, *Team2);
      RunTurnEffects();
      // The snapshot comes after the turn effects and before the fallen are cleared, the order
      // that Replay keeps in ApplyInfo and EndCommand.
      RecInfo(turnCount);
      ClearFallen();
    }
    // The right side wins only if the left is wiped out and it has a survivor itself. If both have
    // fallen, or the actions or turns run out with the left still standing, the result is 2.
    result.team_win = Team1->NumOfLiveHero() == 0 && Team2->NumOfLiveHero() > 0 ? 1 : 2;
  }

  void Rec(std::shared_ptr<BaseCmd> cmd) override { result.dataPlay.push_back(std::move(cmd)); }

 private:
  // The action limit also holds within a turn: after the 99th action of 99 PlaySide stops, but the
  // turn's effects and snapshot still follow.
  bool IsDecided() const { return actionsLeft <= 0 || Team1->NumOfLiveHero() == 0 || Team2->NumOfLiveHero() == 0; }

  // The next fighter is looked for after each action, because a revived one may act in the same turn.
  void PlaySide(TeamItem& side, TeamItem& others) {
    while (!IsDecided()) {
      const auto next =
          std::ranges::find_if(side.member, [](const SlotItem* fighter) { return fighter && fighter->CanAttack(); });
      if (next == side.member.end()) return;
      Act(**next, *others.ActiveHeroRandomByMi());
    }
  }

  void Act(SlotItem& fighter, SlotItem& target) {
    --actionsLeft;
    // Comes before CanSkill is asked and the move is made, so that both see the fighter with its
    // next skill loaded.
    if (auto* boss = dynamic_cast<DuelBossItem*>(&fighter); boss && boss->mana >= 1) boss->LoadNextSkill();
    std::shared_ptr<BattleMove> move;
    if (fighter.CanSkill() && fighter.mana >= 1) move = std::make_shared<MoveSkillAction>(*this, fighter, target);
    else move = std::make_shared<MoveHitAction>(*this, fighter, target);
    BattleMove::Run(std::move(move), [] {});
    ClearFallen();
  }

  static constexpr int kMostTurns = 200;  // ends a duel in which nobody can act
  DuelResult& result;
  int actionsLeft;
};

}  // namespace

DuelResult FightDuel(const JsonNode& allies, const JsonNode& enemies, const DuelSettings& settings) {
  DuelResult result{.myTeam = std::make_shared<TeamItem>(), .enemy = std::make_shared<TeamItem>()};
  int skillIndex = 0;
  result.myTeam->ParseData(allies, TeamUse::Duel, skillIndex);
  result.enemy->ParseData(enemies, TeamUse::Duel, skillIndex);
  EmptyStage stage;
  Duel(stage, settings, result).Fight();
  return result;
}

JsonNode DuelResult::GetDataPlay() const {
  JsonNode list = JsonNode::NewList();
  for (const auto& cmd : dataPlay) list.Add(cmd->GetData(1));
  return list;
}
