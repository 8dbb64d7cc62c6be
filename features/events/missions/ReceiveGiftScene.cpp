// Shows what a chest of the daily missions holds, and opens it if the player has enough points.

#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/events/missions/MissionChest.h"
#include "model/missions/MissionService.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/RewardRow.h"

// OnSet takes the chest that was tapped, and FollowDay then keeps it in step with the day in
// MissionService. A tap on the button only asks the service; Unpack starts from the answer, so the
// gifts that land are the ones granted. The popup then closes itself.
class ReceiveGiftScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void FollowDay();
  void ShowState();
  void ReceiveGift();
  Routine Unpack(std::vector<GiftItem> gifts);

  MissionGiftsObject giftObj;
  // Set once the gifts are granted and left set until the popup closes, as FollowDay must not
  // redraw the chest during the animation.
  bool isUnpacking = false;
  Bound<Chest> chest{"chest"};
  Bound<RewardRow> grid{"grid"};
  Bound<Label> label{"label"};
  Bound<Button> btnReceive{"btnReceive"};
};

REGISTER_LAYOUT(ReceiveGiftScene);

void ReceiveGiftScene::Bind(Binder& b) { b.Click("ReceiveGift", &ReceiveGiftScene::ReceiveGift); }

void ReceiveGiftScene::OnSet(const ScreenData& data) {
  const auto* given = data.As<MissionGiftsObject>();
  if (!given) return;
  giftObj = *given;
  grid->Show(giftObj.gifts);
  FollowDay();
  NotificationCenter::AddObserver(this, NT::UPDATE_SCORE_MISSION, [this](const Notification&) { FollowDay(); });
}

// The day may be read anew while the chest is looked at: after a refusal, a lost connection or midnight.
void ReceiveGiftScene::FollowDay() {
  if (isUnpacking) return;
  const auto& chests = MissionService::Instance().Mission.listGifts;
  // Looked up by id, because the list may have been replaced since the popup opened. A chest that
  // is no longer listed keeps the mark it had.
  const auto known = std::ranges::find(chests, giftObj.id_gift, &MissionGiftsObject::id_gift);
  if (known != chests.end()) giftObj.isReceived = known->isReceived;
  ShowMissionChest(*chest, giftObj);
  ShowState();
}

void ReceiveGiftScene::ShowState() {
  const MissionModel& day = MissionService::Instance().Mission;
  const bool isReady = day.CanOpen(giftObj);
  btnReceive->SetInteractable(isReady);
  SetShining(btnReceive->GetObject(), isReady);
  if (giftObj.isReceived) label->SetText(Text("ui_da_nhan"));
  else label->SetText(isReady ? Text("missions_enough") : Text("missions_lacking", Grouped(day.Lacking(giftObj))));
}

void ReceiveGiftScene::ReceiveGift() {
  // The answer may come after the popup has been closed; the Ref is then empty and the animation
  // is skipped.
  MissionService::Instance().ReceiveGift(giftObj.id_gift, [self = Ref<ReceiveGiftScene>(this)](const GiftModel& gifts) {
    if (self) self->Run(self->Unpack(gifts.list));
  });
}

// The gifts are taken by value: the routine goes on over many frames, long after the callback's
// argument is gone.
Routine ReceiveGiftScene::Unpack(std::vector<GiftItem> gifts) {
  // Both marks are set before ShowState, so that the label says at once that the chest has been
  // received.
  isUnpacking = giftObj.isReceived = true;
  ShowState();
  // The preview is cleared first, so that the gifts appear only when the chest has opened.
  grid->Show({});
  chest->Open();
  co_await Until([this] { return chest->GetState() == Chest::State::Full; });
  grid->Land(gifts);
  // Leaves time to look at the gifts before they fly off and the popup closes.
  co_await Seconds(1.2);
  grid->Fly();
  OnCloseBtnTapped();
}
