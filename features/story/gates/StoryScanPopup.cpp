#include "features/story/gates/StoryScanPopup.h"

#include "combat/rules/records/ResultItem.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/story/StoryService.h"
#include "model/player/BaseUser.h"
#include "ui/growth/Costs.h"
#include "ui/rewards/RewardRow.h"
#include "ui/widgets/CountSlider.h"

REGISTER_LAYOUT(StoryScanPopup);

namespace {

int MaxScan(const GateItem& gate, int scanFree) {
  constexpr int kWithoutLimit = 10;
  if (gate.num_play_daily >= 0) return gate.num_play_daily;
  return scanFree >= 1 ? std::min(scanFree, kWithoutLimit) : kWithoutLimit;
}

}  // namespace

void StoryScanPopup::Bind(Binder& b) {
  b.Click("OnScanBtnClicked", &StoryScanPopup::OnScanBtnClicked);
  slider->changed.Add(this, [this](int times) { OnSliderChanged(times); });
}

void StoryScanPopup::OnSet(const ScreenData& data) {
  const auto* gate = data.As<std::shared_ptr<GateItem>>();
  if (!gate) return;
  item = *gate;
  nameLb->SetText(item->name);
  drops->Show(item->drop_items);
  ShowPlays();
  // A lost answer or a new day changes the plays, and the free sweeps, which come with the player's record.
  Watch(*this, StoryService::Instance().feed.changed, [this] { ShowPlays(); });
  NotificationCenter::AddObserver(this, NT::UPDATE_USERINFO, [this](const Notification&) {
    // A sweep tells of the player before it closes this popup, which shouldn't count down to 0 on its way out.
    MainQueue::PostNextFrame(this, [this] { ShowPlays(); });
  });
}

void StoryScanPopup::ShowPlays() {
  if (!item) return;
  const int scanFree = BaseUser::Instance().scanFree, most = MaxScan(*item, scanFree);
  freeLb->SetText(Text("msg_con_mien_phi_lan", scanFree));
  doneBtn->GetObject().SetActive(scanFree >= 1 || most == 0);
  doneBtn->SetInteractable(most > 0);
  buyBtn->GetObject().SetActive(scanFree < 1 && most > 0);

  const int chosen = slider->Count(), before = std::exchange(maxScan, most);
  if (before == most) return OnSliderChanged(chosen);  // The knob stays under the finger.
  slider->Show(most);
  if (before > 0) slider->Set(chosen);
}

void StoryScanPopup::OnSliderChanged(int times) {
  if (!item) return;
  if (maxScan == 0) times = 0;  // The slider begins at 1.
  const int hearts = TimesClamped(times, item->num_heart);
  numLb->SetText(Text("ui_can_quet_lan", times));
  thelucLb->SetText(Text(hearts > BaseUser::Instance().num_heart ? "story_too_much" : "story_amount", hearts));
  buyBtn->Show({.type = GiftItemType::Gold, .number = times * GateItem::turnPrice});
}

void StoryScanPopup::OnScanBtnClicked() {
  if (!item) return;
  const BaseUser& user = BaseUser::Instance();
  const int times = slider->Count();
  if (user.num_heart < TimesClamped(times, item->num_heart)) return ShowNoticePopup(Text("story_scan_not_power"));
  if (user.scanFree < 1 && user.coin < times * GateItem::turnPrice) return ShowNoticePopup(Text("story_scan_not_gold"));
  // The result screen gives the player the experience, so it comes even when this popup is gone.
  StoryService::Instance().ScanMap(item, times, [self = Ref(this)](const ResultItem& result) {
    if (self) self->item = nullptr;
    ScreenManager::Instance()->CloseScene("StoryScanPopup");
    ScreenManager::Instance()->AddScreen("FinishCombatScene", result);
  });
}
