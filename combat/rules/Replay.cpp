/*
 * Walks through a record and turns its commands into moves, pauses and snapshots on a stage.
 * BeginStep works out what the next command asks for. RunPKTurn lets the stage play it and comes
 * back through EndPKTurn, while CatchUp takes the same steps in a loop and only counts their time;
 * both close a command with EndCommand. Start has to come first, because it sets Team1 and Team2.
 * When the commands run out, the replay pauses for Append or ends in Finish.
 */
#include "combat/rules/Replay.h"

#include "combat/rules/BattleMove.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/fighters/BossSlotItem.h"
#include "combat/rules/records/PKMatchItem.h"
#include "engine/Log.h"

namespace {

// How long the parts of a replay take, in seconds. CatchUp skips by the same times, so that all who watch a match see
// the same moment of it.
constexpr float kRiseSeconds = 1.5f, kInfoSeconds = 1, kCueSeconds = 1, kBannerSeconds = 2;

bool IsInfo(const std::shared_ptr<BaseCmd>& cmd) { return cmd->GetName() == "IN"; }

}  // namespace

Replay::Replay(std::shared_ptr<PKMatchItem> match, BattleStage& stage)
    : Battlefield(stage, 0), match(std::move(match)) {}

bool Replay::Start() {
  if (!match || !match->myTeam || match->myTeam->slots.empty() || !match->enemy || match->enemy->slots.empty()) {
    LogError("replay: a side has no fighters{}",
             match ? fmt::format(": match {}, {} against {}", match->ucombat_id, TeamItem::Ids(match->myTeam),
                                 TeamItem::Ids(match->enemy))
                   : "");
    isOver = true;
    return false;
  }
  Team1 = match->enemy.get();
  Team2 = match->myTeam.get();
  Team1->Enter(*this, true);
  Team2->Enter(*this, false);
  const auto* boss = dynamic_cast<const BossTGMatchItem*>(match.get());
  // Has to be set here, because the snapshots leave this boss out.
  if (boss && Team1->member[0]) Team1->member[0]->SetHp(boss->bossHp);
  stage->ShowTeams();
  return true;
}

// turnCount is the index of the next command in dataPlay, not a round; the round is in
// currentRound.
bool Replay::HasCommandsLeft() const { return turnCount < static_cast<int>(match->dataPlay.size()); }

int Replay::LastTurn() const { return match->dataPlay.empty() ? 0 : match->dataPlay.back()->turn; }

void Replay::RunPKTurn() {
  if (isOver) return;
  if (!HasCommandsLeft()) {
    // An incomplete record leaves isPause set, which tells Append to start the playing again.
    isPause = !isComplete;
    if (isPause) return stage->ShowPause();
    if (ApplyClosingInfo()) stage->ShowTeams();
    return Finish();
  }
  const Step step = BeginStep();
  if (step.move) PlayMove(step.move);
  else if (step.isRising) Later(step.pause, [this] { RunPKTurn(); });
  else Later(step.pause, [this] { EndPKTurn(); });
}

Replay::Step Replay::BeginStep() {
  const std::shared_ptr<BaseCmd> cmd = match->dataPlay[static_cast<size_t>(turnCount)];
  // When somebody rises, the command isn't used up. BeginTurnOf has already taken over its round,
  // so the next call gets the same command and goes on to carry it out.
  if (BeginTurnOf(*cmd)) return {.pause = kRiseSeconds, .isRising = true};
  if (!IsInfo(cmd)) return {.move = MoveOf(cmd)};
  ApplyInfo(*cmd);
  return {.pause = kInfoSeconds};
}

void Replay::EndCommand() {
  ++turnCount;
  ClearFallen();
}

void Replay::PlayMove(std::shared_ptr<BattleMove> move) {
  const auto run = [this, move] { BattleMove::Run(move, [this] { EndPKTurn(); }); };
  stage->PlayCue(move->hero, WhileThisLasts([this, move, run] {
                   if (move->IsSkill() && stage->HasBanners()) stage->PlayBanner(move->hero, WhileThisLasts(run));
                   else run();
                 }));
}

void Replay::EndPKTurn() {
  // Skip may have ended the replay while a move was still being played.
  if (isOver) return;
  EndCommand();
  stage->ShowCommandPlayed();
  // The next command comes through Later even without a pause, so that commands which end at once
  // don't nest call in call over a long record.
  WhenAllStand([this] { Later(0, [this] { RunPKTurn(); }); });
}

bool Replay::BeginTurnOf(const BaseCmd& cmd) {
  if (cmd.turn == currentRound) return false;
  stage->ShowTurnPlayed(currentRound);
  currentRound = cmd.turn;
  const bool somebodyRises = BeginTurn();
  stage->ShowEffectIconIfNeed();
  return somebodyRises;
}

// Builds the move from the recorded hits and credits them to the attacker. Null makes a step with
// neither move nor pause, and the command is then counted as played.
std::shared_ptr<BattleMove> Replay::MoveOf(const std::shared_ptr<BaseCmd>& cmd) {
  const auto find = [&](const auto& action) -> std::pair<SlotItem*, SlotItem*> {
    // A teamIndex of 1 means that the right side, Team2, acts and that targetIndex is a place in
    // Team1.
    const bool isRight = action->teamIndex == 1;
    return {(isRight ? Team2 : Team1)->GetSlotItemByPos(action->slotIndex),
            (isRight ? Team1 : Team2)->GetSlotItemByPos(action->targetIndex)};
  };
  --attackTurn;
  if (auto attack = std::dynamic_pointer_cast<AttackCmd>(cmd)) {
    const auto [hero, target] = find(attack);
    if (!hero || !target) return nullptr;
    hero->CollectDam(attack->hits);
    return std::make_shared<MoveHitAction>(*this, *hero, *target, attack);
  }
  const auto skill = std::static_pointer_cast<SkillCmd>(cmd);
  auto [hero, target] = find(skill);
  if (!hero) return nullptr;
  // A skill that is aimed at nobody turns to the first whom it strikes.
  for (const auto& [place, hits] : skill->hitList) {
    if (!target) target = OtherTeam(*hero).GetSlotItemByPos(place);
  }
  if (!target) target = OtherTeam(*hero).slots.front().get();
  if (auto* boss = dynamic_cast<BossTGSlotItem*>(hero)) boss->LoadBossSkill(skill->skillIndex);
  for (const auto& [place, hits] : skill->hitList) hero->CollectDam(hits);
  return std::make_shared<MoveSkillAction>(*this, *hero, *target, skill);
}

// The record's snapshots don't set the hit points of the world's boss, because other players wound it as well.
bool Replay::IsWorldBoss(const TeamItem& team) const {
  return &team == Team1 && dynamic_cast<const BossTGMatchItem*>(match.get());
}

void Replay::ApplyInfo(const BaseCmd& cmd) {
  const auto& info = static_cast<const InfoCmd&>(cmd);
  // The effects run first, so that the snapshot has the last word on the hit points.
  RunTurnEffects();
  if (!IsWorldBoss(*Team1)) UpdateSlotInfo(*Team1, info.team1);
  UpdateSlotInfo(*Team2, info.team2);
}

// Fighters that the snapshot doesn't list keep their state here, while ApplyClosingInfo sets
// theirs to 0 hit points.
void Replay::UpdateSlotInfo(TeamItem& team, const std::vector<SlotInfoItem>& info) {
  for (const SlotInfoItem& item : info) {
    SlotItem* fighter = team.GetSlotItemByPos(item.slotIndex);
    if (!fighter) continue;
    fighter->SetHp(item.hp);
    fighter->SetMana(item.no);
    fighter->isStun = item.stun;
    fighter->isSlient = item.slient;
  }
}

// Swaps the real stage for an unseen one, so that the moves show nothing, and puts it back before
// ShowTeams. With 3 seconds left and a moveSeconds of 1.5, a skill costs 1.5 + 1 + 2 = 4.5, and
// -1.5 is returned. A revival costs its time without using up the command.
float Replay::CatchUp(float seconds, const std::function<float(const SlotItem&)>& moveSeconds) {
  EmptyStage unseen;
  BattleStage* const seen = std::exchange(stage, &unseen);
  while (seconds > 0 && HasCommandsLeft()) {
    const auto [move, pause, isRising] = BeginStep();
    seconds -= pause;
    if (move) {
      BattleMove::Run(move, [] {});
      move->hero.totalDamage = 0;
      seconds -= moveSeconds(move->hero) + kCueSeconds + (move->IsSkill() ? kBannerSeconds : 0);
    }
    if (!isRising) EndCommand();
  }
  stage = seen;
  stage->ShowTeams();
  return seconds;
}

void Replay::Append(std::vector<std::shared_ptr<BaseCmd>> commands, bool isLast) {
  match->dataPlay.insert(match->dataPlay.end(), std::make_move_iterator(commands.begin()),
                         std::make_move_iterator(commands.end()));
  isComplete = isLast;
  // Starts again only if playing had stopped at the end of a part. Otherwise it reaches the new
  // commands by itself, and a second start would set two chains of commands going.
  if (std::exchange(isPause, false)) RunPKTurn();
}

// The last snapshot says who stands in the end.
bool Replay::ApplyClosingInfo() {
  if (match->dataPlay.empty() || !IsInfo(match->dataPlay.back())) return false;
  const auto& end = static_cast<const InfoCmd&>(*match->dataPlay.back());
  bool somebodyReturns = false;
  for (const auto& [team, standing] : {std::pair(Team1, &end.team1), std::pair(Team2, &end.team2)}) {
    if (IsWorldBoss(*team)) continue;
    for (const auto& fighter : team->slots) {
      const auto state = std::ranges::find(*standing, fighter->index, &SlotInfoItem::slotIndex);
      fighter->hp = state == standing->end() ? 0 : state->hp;
      fighter->isRising = false;
      // Only a fighter who stands in the end is brought back, and the exchange tells whether he
      // had been removed.
      if (fighter->hp > 0) somebodyReturns |= std::exchange(fighter->removed, false);
    }
  }
  return somebodyReturns;
}

void Replay::Skip() {
  if (isOver) return;
  ApplyClosingInfo();
  stage->ShowTeams();
  Finish();
}

void Replay::Finish() {
  // The flag is set before anything is shown, so a second call does nothing.
  if (std::exchange(isOver, true)) return;
  ClearFallen();
  stage->ShowVictors(match->team_win == 1 ? *Team2 : *Team1);
  stage->EndBattle();
}
