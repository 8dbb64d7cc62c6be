/*
 * Shows one story point on the chart and passes taps on it, or on its gift box, to the callbacks
 * that the chart has set. SetData stores the point and must come before UpdateGiftStatus, which
 * reads it; taps before that are ignored. SetKnown decides between signs and cloud, and MoveTo
 * only places things, so that a new layout leaves the data alone.
 */
#include "features/story/map/MapPointItem.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "model/story/StoryMapItem.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(MapPointItem);

void MapPointItem::Bind(Binder& b) {
  b.Click("OnPointClicked", &MapPointItem::OnPointClicked)
      .Click("OnGiftPointClicked", &MapPointItem::OnGiftPointClicked);
}

void MapPointItem::OnPointClicked() {
  if (item) pointClicked(*item);
}

void MapPointItem::OnGiftPointClicked() {
  if (item) giftClicked(*item);
}

void MapPointItem::OnStart() {
  // Drifts take 3, 4 or 5 seconds by the object's index, for example 3 + 4 % 3 = 4, so neighbours
  // don't move in step.
  const auto seconds = static_cast<float>(3 + GetObject().Index() % 3);
  MoveBy(*drift, {24, 0}, seconds).By(Ease::InOutSine).BackAndForth();
}

void MapPointItem::SetData(StoryPointItem& point, int index) {
  item = &point;
  pointBtn->GetObject().name = fmt::format("MPointBtn{}", index);
  giftBtn->GetObject().name = fmt::format("MPointGiftBtn{}", index);
  nameLb->SetText(point.name);
  starLb->SetText(fmt::format("{}/{}", point.GetCurrentStar(), point.GetTotalStar()));
  lock->SetActive(BaseUser::Instance().level < point.LevelUser());
  lockLb->SetText(Text("equip_notenoughlevel_activity", point.LevelUser()));
  UpdateGiftStatus();
}

void MapPointItem::UpdateGiftStatus() {
  const bool isUnlocked = item->IsUnlockWin() || item->IsUnlockPerfect();
  // The order matters: a gift waiting to be claimed wins over an unlocked one, so the open box
  // appears only when something is unlocked and nothing is left to claim.
  giftBtn->SetSprite(item->HasGiftToClaim() ? "treasure_box_new"
                     : isUnlocked           ? "treasure_box_open"
                                            : "treasure_box_close");
  fxObj->SetActive(item->HasGiftToClaim());
}

void MapPointItem::SetKnown(bool isKnown, bool atOnce) {
  // Whether the signs are active serves as the memory of the last state. The chart calls this on
  // every Show, and without this return the reveal would play each time.
  if (isKnown == signs->IsActive()) return;
  signs->SetActive(isKnown);
  if (!isKnown || atOnce) return cloud->SetActive(!isKnown);
  PopIn(*signs, 0.7f);
  // The cloud leaves towards the nearer side of the chart: from a point at x = -50 it drifts 160
  // to the left.
  MoveBy(*cloud, {GetObject().position.x < 0 ? -160.0f : 160.0f, 30}, 1.4f);
  FadeTo(*cloud, 0, 1.4f);
}

void MapPointItem::MoveTo(Vec2 place, Vec2 giftBeside) {
  GetObject().position = place;
  gift->position = giftBeside;
}
