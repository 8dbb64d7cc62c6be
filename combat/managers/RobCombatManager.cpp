// The replay of a robbery, or of the revenge for one.

#include "combat/managers/PKManager.h"
#include "combat/rules/records/PKMatchItem.h"
#include "combat/rules/records/ResultItem.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "model/missions/MissionService.h"
#include "net/Ask.h"

namespace {

// Replaces just the ending of PKManager; the fight itself is shown as for the other kinds.
class RobCombatManager : public PKManager {
 protected:
  void FinishAutoCombat() override;

 private:
  void ShowResult(const JsonNode& reply);
};

// The cast gives null when the match is no RobMatchItem, and then the plain robbery route is
// taken. A refusal is told before leaving, while an unknown outcome leads out without a word.
void RobCombatManager::FinishAutoCombat() {
  const auto* robbery = dynamic_cast<const RobMatchItem*>(match.get());
  Ask(this,
      robbery && robbery->revenge ? "area.pageStealingEventHandler.finishAutoCombatStealingEnemy"
                                  : "area.pageStealingEventHandler.finishAutoCombatStealing",
      {{"ucombat_id", match->ucombat_id}},
      {.isQuiet = true,
       .refused = [this](const JsonNode&) { SayAndLeave("error_server"); },
       .unknown = [this] { Leave(); }},
      [this](const JsonNode& reply) { ShowResult(reply); });
}

// Anything but 1 in `correct` ends with a message and no result scene. `stealing` decides both the
// victory shown and the mission score, so a lost robbery counts for nothing, and a successful
// revenge counts like a robbery.
void RobCombatManager::ShowResult(const JsonNode& reply) {
  if (reply["correct"].Int() != 1) return SayAndLeave("msg_loi_du_lieu");
  if (reply["stealing"].Int() == 1) MissionService::Instance().AddScore(MissionType::CUOP);
  ScreenManager::Instance()->AddScreen("FinishCombatPirateScene",
                                       ResultItem{.isWin = reply["stealing"].Int() == 1,
                                                  .items = match->myTeam->slots,
                                                  .gifts = ParseList<GiftItem>(reply["gifts"])});
}

}  // namespace

REGISTER_LAYOUT(RobCombatManager);
