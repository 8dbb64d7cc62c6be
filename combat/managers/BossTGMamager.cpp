// The replay of an attack on the world's boss. Its record is long, and is fetched block by block while it plays.

#include "combat/hud/PKTeamInfo.h"
#include "combat/managers/PKManager.h"
#include "combat/rules/Replay.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/PKMatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "core/ConfirmPopupSceneData.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "model/heroes/BaseCharacter.h"
#include "model/missions/MissionService.h"
#include "model/rivals/BossTGService.h"
#include "net/Ask.h"

namespace {

constexpr int turnBlockPerGet = 20;
constexpr int kBossWasBeaten = 5;                            // Others beat the boss before this fight was handed in.
constexpr float kSignSeconds = 0.5f, kPatienceSeconds = 10;  // real seconds since the replay paused
constexpr const char* kTurnWatched = "globalboss.bossHandler.fightGlobalBoss";

// Plays the replay while its record is still arriving. Each turn played, and each pause, asks for
// the next block; TakeBlock appends it through Resume, which also ends a pause. When the last
// block has been played, FinishAutoCombat reports the end and CloseFight leads to the result.
class BossTGMamager : public PKManager {
 public:
  void ShowTurnPlayed(int turn) override;
  void ShowPause() override;

 protected:
  void OnStart() override;
  void FinishAutoCombat() override;

 private:
  void GetNextGroupTurn();
  void TakeBlock(const JsonNode& reply);
  void OnBlockFailed();
  void OfferRetry();
  void Resume(std::vector<std::shared_ptr<BaseCmd>> commands, bool isLast);
  void CloseFight();

  Bound<Object> waitSign{"waitSign"};
  // Set from the request until its answer is handled, so that one block is asked for at a time.
  bool isRequestBockTurn = false;
  bool isAsking = false;  // The popup asks whether to go on waiting.
  int requestNumber = 0;  // only the latest request is listened to
  // Counts for the whole replay and isn't refilled by a success: five failures are tried again,
  // and the sixth ends the fetching.
  int numOfRetry = 5;
};

void BossTGMamager::OnStart() {
  cueRise = 14;
  PKManager::OnStart();
  if (replay->isOver) return;
  if (match->teamEnemy.team_name.empty()) Team1Info->SetInfo(Text("home_boss"), "");
  // While this is false GetNextGroupTurn may ask for more; Resume sets the end through Append.
  replay->isComplete = false;
}

void BossTGMamager::ShowTurnPlayed(int turn) {
  // Turn 0 isn't counted as watched, but it does fetch the next block.
  if (turn >= 1) AskInBackground(this, kTurnWatched, {{"turns", 1}});
  GetNextGroupTurn();
}

// Both waits share one name, so Resume cancels the sign and the popup together. Asking again is
// harmless when a request is already under way.
void BossTGMamager::ShowPause() {
  AfterReal(
      kSignSeconds, [this] { waitSign->SetActive(true); }, "pause");
  AfterReal(
      kPatienceSeconds, [this] { OfferRetry(); }, "pause");
  GetNextGroupTurn();
}

void BossTGMamager::OfferRetry() {
  isAsking = true;
  const auto answered = [self = Ref(this)](bool again) {
    // The popup may outlive this manager, and Resume may have closed it because the block came
    // after all. In both cases the answer no longer counts.
    if (!self || !std::exchange(self->isAsking, false)) return;
    if (!again) {
      RecModel::Instance().Reset();
      return self->Leave();
    }
    // Gives up on the silent request, so that ShowPause can send a new one and start both waits
    // afresh. The new number makes a late answer to the old one be ignored.
    self->isRequestBockTurn = false;
    self->ShowPause();
  };
  ScreenManager::Instance()->PopUp("ConfirmPopupScene", ConfirmPopupSceneData{.msg = Text("battle_no_answer"),
                                                                              .callback = answered,
                                                                              .acceptTitle = Text("ui_thu_lai"),
                                                                              .cancelTitle = Text("battle_leave")});
}

void BossTGMamager::Resume(std::vector<std::shared_ptr<BaseCmd>> commands, bool isLast) {
  Cancel("pause");
  waitSign->SetActive(false);
  // isAsking is cleared before the popup closes, so an answer that comes from closing it does
  // nothing.
  if (std::exchange(isAsking, false)) ScreenManager::Instance()->CloseScene("ConfirmPopupScene", true);
  replay->Append(std::move(commands), isLast);
}

void BossTGMamager::GetNextGroupTurn() {
  // The exchange marks the request as sent in the same step as it checks for an earlier one. A
  // complete record returns before the mark is touched.
  if (replay->isComplete || std::exchange(isRequestBockTurn, true)) return;
  // The number is copied into both handlers, which compare it with the latest one when they run.
  const int last = replay->LastTurn(), number = ++requestNumber;
  const auto failed = [this, number](const JsonNode&) {
    if (number == requestNumber) OnBlockFailed();
  };
  Ask(this, "globalboss.bossHandler.getCombatGlobalBoss",
      {{"ucombat_id", match->ucombat_id},
       {"from_turn", AddClamped(last, 1)},
       {"to_turn", AddClamped(last, turnBlockPerGet)}},
      {.inBackground = true, .refused = failed}, [this, number](const JsonNode& reply) {
        if (number == requestNumber) TakeBlock(reply);
      });
}

void BossTGMamager::TakeBlock(const JsonNode& reply) {
  isRequestBockTurn = false;
  // Without a fight in the reply there is nothing more to fetch, so the replay goes on to its end
  // with what it has.
  if (reply["combat"].Int() != 1) return Resume({}, true);
  const JsonNode& matches = reply["bossworldcombat"]["collection_match"];
  // A reply must hold exactly one match; anything else uses up a try.
  if (matches.Size() != 1) return OnBlockFailed();
  const int last = replay->LastTurn();
  auto commands = RecModel::GrabCmds(matches[0]["data_play"]);
  // Turns that the replay already holds are dropped, or they would be played twice.
  std::erase_if(commands, [last](const auto& cmd) { return cmd->turn <= last; });
  // A block that stops short of the turn asked for is the last: after turn 20, a block ending at
  // 37 closes the record, while one ending at 40 leaves it open.
  const bool isLast = commands.empty() || commands.back()->turn < AddClamped(last, turnBlockPerGet);
  Resume(std::move(commands), isLast);
}

// When the tries are used up, the fight ends with what there is.
void BossTGMamager::OnBlockFailed() {
  isRequestBockTurn = false;
  // Asking again at once works only because the mark was cleared above.
  if (--numOfRetry < 0) Resume({}, true);
  else GetNextGroupTurn();
}

void BossTGMamager::FinishAutoCombat() {
  const auto* attack = dynamic_cast<const BossTGMatchItem*>(match.get());
  // The service gets the boss's hit points from the record and those left at the end of the
  // replay, with a negative rest counted as 0.
  if (const SlotItem* boss = replay->Team1->member[0]; boss && attack)
    BossTGService::Instance().EndReplay(attack->bossHp, std::max(boss->hp, 0));
  // The fight is closed whether or not the last turn could be counted, so all three outcomes lead
  // here. CloseFight waits for the answer, which keeps the two requests in order.
  const auto close = [this](const JsonNode&) { CloseFight(); };
  Ask(this, kTurnWatched, {{"turns", 1}}, {.isQuiet = true, .refused = close, .unknown = [close] { close({}); }},
      close);
}

void BossTGMamager::CloseFight() {
  Ask(this, "globalboss.bossHandler.finishCombatGlobalBoss", JsonNode::NewObject(),
      {.isQuiet = true,
       .refused =
           [this](const JsonNode& reply) {
             // A refusal still ends the attack in the service, with the reply that refused it,
             // while an unknown outcome only leaves and keeps the record.
             RecModel::Instance().Reset();
             BossTGService::Instance().EndAttack(reply, false);
             SayAndLeave("msg_chua_the_ket_thuc_tran_thu_lai");
           },
       .unknown = [this] { Leave(); }},
      [this](const JsonNode& reply) {
        // The reply counts as a finished fight in either case; this only chooses the text and what
        // the service is told.
        const bool wasFelledByOthers = reply["correct"].Int() == kBossWasBeaten;
        RecModel::Instance().Reset();
        MissionService::Instance().AddScore(MissionType::BOSSTHEGIOI);
        BossTGService::Instance().EndAttack(reply, wasFelledByOthers);
        ShowAndLeave("BossTGResultScene", Text(wasFelledByOthers ? "wb_finish_match_5" : "wb_finish_match"));
      });
}

}  // namespace

REGISTER_LAYOUT(BossTGMamager);
