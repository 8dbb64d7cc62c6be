// The fight against a boss of the guild; its script and its clock are in BossBattle.

#include "combat/hud/BossControl.h"
#include "combat/managers/MatchManager.h"
#include "combat/rules/BossBattle.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/rules/records/ResultItem.h"
#include "combat/stage/Slot.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "model/guild/GuildUtil.h"
#include "model/missions/MissionService.h"
#include "model/rivals/ObjectBoss.h"
#include "net/Ask.h"

namespace {

// Runs the shared match with one boss in the first place of Team1, who has a panel of his own. The
// end differs from other matches: a refusal can't be retried, and the result pops up over the
// stage after the guild's points and the boss's hit points are taken from the reply.
class BossCombatManager : public MatchManager {
 public:
  void Bind(Binder& b) override;
  void ShowTeams() override;

 protected:
  // The button for automatic play then only switches between playing by hand and automatic play.
  bool HasFastStep() const override { return false; }
  void DoFinishMatch() override;

 private:
  void ShowResult(const JsonNode& reply);
  void Refuse();

  Bound<BossControl> bossControl{"bossControl"};
};

void BossCombatManager::Bind(Binder& b) {
  MatchManager::Bind(b);
  roundBox->SetActive(false);
  // The hit points of the boss are shown by bossControl, which ShowTeams fills once the slot has
  // its fighter.
  Team1.front()->hasOwnBar = false;
}

void BossCombatManager::ShowTeams() {
  MatchManager::ShowTeams();
  bossControl->SetData(Team1.front()->slotItem);
}

void BossCombatManager::DoFinishMatch() {
  // Each way out of this request ends the stay here: a reply shows the result, a refusal leaves
  // with a message, and an unknown outcome leaves without one.
  Ask(this, battle->FinishRoute(), battle->FinishBody(),
      {.result = "correct",
       .isQuiet = true,
       .refused = [this](const JsonNode&) { Refuse(); },
       .unknown =
           [this] {
             RecModel::Instance().Reset();
             Leave();
           }},
      [this](const JsonNode& reply) { ShowResult(reply); });
}

void BossCombatManager::ShowResult(const JsonNode& reply) {
  const auto* fought = dynamic_cast<const BossBattle*>(battle.get());
  // The result screen needs what only a BossBattle can give, so another kind of battle is treated
  // like a refusal, before anything of the guild is changed.
  if (!fought) return Refuse();
  GuildUtil::Own().boss_point = reply["total_boss_point"].Int();
  // Told after boss_point is set, so that listeners read the new value.
  GuildUtil::Instance().changed();
  const auto match = std::dynamic_pointer_cast<BossMatchItem>(RecModel::Instance().Match());
  // The record may hold no boss match, or one without its boss; the result is shown all the same.
  if (match && match->boosItem) match->boosItem->hp_boss = reply["hp_boss"].Int();
  MissionService::Instance().AddScore(MissionType::BOSSBANG);
  ScreenManager::Instance()->PopUp("EndBossCombatScene", fought->Result());
}

void BossCombatManager::Refuse() {
  RecModel::Instance().Reset();
  LeaveAndSay(GuildUtil::isJoinGuild() ? "msg_thong_tin_tran_ko_dung_thu_lai" : "boss_left_guild");
}

}  // namespace

REGISTER_LAYOUT(BossCombatManager);
