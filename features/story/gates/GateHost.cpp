/*
 * Carries a tapped gate towards its battle. OnGateItemClicked sends a gate without plays to
 * PurchaseTurn, and others to MakeCombat, directly or by way of a tutorial or the choice of a
 * support. MakeCombat checks the gate again through CanPlayGate, since things may have changed
 * while those screens stood open.
 */
#include "features/story/gates/GateHost.h"

#include "combat/rules/records/RecModel.h"
#include "combat/screens/MakeCombatSceneData.h"
#include "core/Confirm.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/inventory/bag/BagService.h"
#include "features/story/StoryService.h"
#include "features/story/activities/ActivityService.h"
#include "features/story/gates/PurchaseTurnScene.h"
#include "features/story/gates/SelectSupportScene.h"
#include "model/player/BaseUser.h"
#include "resources/Popups.h"

namespace {

constexpr int kCaptainOfAnother = 2;  // the kind of support

}  // namespace

// Other data leaves items and title as they are. An empty list follows the activity feed. LoadData
// runs here once and again at each change of the feed, so subclasses must bear repeated calls.
void GateHost::OnSet(const ScreenData& data) {
  if (const auto* given = data.As<GateSceneData>()) {
    items = given->items;
    titleLb->SetText(given->title);
  }
  const bool isStory = !items.empty() && items.front()->IsStory();
  (isStory ? StoryService::Instance().feed : ActivityService::Instance().feed).Follow(*this, [this] { LoadData(); });
  LoadData();
}

void GateHost::OnFocus(bool isFocus) {
  if (isFocus) LoadData();
}

void GateHost::OnGateItemClicked(const Gate& gate) {
  if (gate->num_play_daily == 0) return PurchaseTurn(gate);

  ScreenManager& screens = *ScreenManager::Instance();
  // Null for a gate that isn't of the story, which therefore goes straight to MakeCombat. A
  // tutorial takes precedence over the support screen, so that battle starts without a support.
  const auto story = std::dynamic_pointer_cast<StoryGateItem>(gate);
  if (story && story->star == 0 && !story->tutorial_text.empty()) {
    screens.PopUp("NotifyTutorial", story, {}, [self = Ref(this), gate](ScreenController&) {
      if (self) self->MakeCombat(gate);
    });
  } else if (story && RecModel::Instance().gatesupport) {
    screens.AddScreen("SelectSupportScene", gate, [self = Ref(this), gate](ScreenController& screen) {
      static_cast<SelectSupportScene&>(screen).callback = [self, gate](const SupportHeroObject* hero) {
        // False, also when this host is gone, tells the support screen that no battle is coming,
        // and the player may choose again.
        return self && self->MakeCombat(gate, hero);
      };
    });
  } else {
    MakeCombat(gate);
  }
}

// Only the first reason that applies is told: level, then plays, then hearts. A negative
// num_play_daily means no limit and passes.
bool GateHost::CanPlayGate(const GateItem& gate) {
  if (!BagService::HasRoomForLoot()) return false;
  const BaseUser& user = BaseUser::Instance();
  const char* refusal = user.level < gate.level_user      ? "msg_ko_du_cap"
                        : gate.num_play_daily == 0        ? "msg_da_het_luot_choi"
                        : user.num_heart < gate.num_heart ? "msg_ko_du_the_luc"
                                                          : nullptr;
  if (refusal) ShowNoticePopup(Text(refusal));
  return !refusal;
}

// True means that the popup was opened, not that the battle exists: if there is no match when the
// popup's callback runs, CombatScene isn't opened.
bool GateHost::MakeCombat(const Gate& gate, const SupportHeroObject* support) {
  if (!CanPlayGate(*gate)) return false;
  MakeCombatSceneData data{.gateItem = gate};
  if (support) data = {.gateItem = gate, .charId = support->charId, .uid = support->uId, .type = kCaptainOfAnother};
  ScreenManager::Instance()->PopUp("MakeCombatScene", data, {}, [](ScreenController&) {
    if (!RecModel::Instance().Match()) return;
    ScreenManager& screens = *ScreenManager::Instance();
    // The loading display starts as this lambda is built, before AddScreen, and ends when the
    // callback runs.
    const auto opens = [&screens, loading = screens.ShowLoading(nullptr, 0, 1)](ScreenController&) {
      screens.HideLoading(loading);
    };
    screens.AddScreen("CombatScene", {}, opens);
  });
  return true;
}

void GateHost::PurchaseTurn(const Gate& gate) {
  if (!gate->ArePlaysSold()) return;
  const BaseUser& user = BaseUser::Instance();
  // With a limit of 5 and a daily_mission_count of 3, 2 plays can still be bought; at 0 or less
  // the player gets the recharge offer instead.
  const int left =
      (gate->IsStory() ? user.elite_mission_count : user.activity_mission_count) - gate->daily_mission_count;
  if (left < 1) return OfferRecharge(Text("purchase_story_notify_limit"));
  Confirm(Text("purchase_story_notify"), [gate, left] {
    ScreenManager::Instance()->PopUp("PurchaseTurnScene", PurchaseTurnSceneData{gate, left});
  });
}
