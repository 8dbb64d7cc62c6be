/*
 * Shows the state of cheering and buys the next cheer. Refresh draws everything from the service's
 * data and sets a timer to draw itself again at the next full minute. A press goes through the
 * checks in OnEncourageClicked to the service, and once the purchase is done Cheer plays the
 * effects and sends the text out through the signal. The count of cheers bought is the shared
 * state: price, cheers left and bonus all follow from it.
 */
#include "features/bosses/world/EncourageUI.h"

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ServerTime.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "model/rivals/BossTGService.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(EncourageUI);

namespace {

// "+ 15% Công", for the cheer that was bought last.
std::string GetEncourageText() {
  const BossWorld::BossWolrdModel& model = BossTGService::Instance().bossInfo;
  const BossWorld::Promote& promote = model.info.promote;
  // The count already includes the last cheer, so with 3 bought it asks for RaiseAfter(2). At
  // least one must have been bought.
  return fmt::format("+ {}{} {}", promote.RaiseAfter(model.user.encourage - 1),
                     promote.operater == "percent" ? "%" : "", GetNamePromoteType(promote.type));
}

// Gold for a boss that is gone would buy nothing.
bool IsOpen() {
  const BossTGService& service = BossTGService::Instance();
  return service.bossInfo.info.IsCheeringOpen() && service.Now() != BossTGService::Phase::Beaten;
}

}  // namespace

void EncourageUI::Bind(Binder& b) { b.Click("OnEncourageClicked", &EncourageUI::OnEncourageClicked); }

void EncourageUI::Refresh() {
  const BossTGService& service = BossTGService::Instance();
  const BossWorld::Promote& promote = service.bossInfo.info.promote;
  // If the limit is below the count, say 5 against 7, this shows 0 and not -2.
  const int cheers = service.bossInfo.user.encourage, left = std::max(0, promote.maxPromote - cheers);
  lblEncouage->SetText(fmt::format("{} {}", Text("ui_co_vu"), left));
  lblCoin->SetText(Grouped(promote.PriceAfter(cheers)));
  cheerBtn->SetStyle(IsOpen() && left > 0 ? "blue" : "grey");
  cheered->SetActive(cheers > 0 && service.Now() == BossTGService::Phase::Up);
  if (cheers > 0) cheeredLb->SetText(Text("boss_cheered", GetEncourageText()));

  // Refresh is also called from outside, and each call would leave one more timer running. At
  // second 45 the new one waits 15 seconds.
  Cancel("minute");  // cheering ends with a full minute
  AfterReal(
      static_cast<float>(60 - ServerTime::TimeServer().second), [this] { Refresh(); }, "minute");
}

// The grey style doesn't stop a press, so the conditions are checked again here, each with its own
// notice. Hours and limit come before gold.
void EncourageUI::OnEncourageClicked() {
  BossTGService& service = BossTGService::Instance();
  const BossWorld::Promote& promote = service.bossInfo.info.promote;
  const int cheers = service.bossInfo.user.encourage;
  if (!IsOpen()) return ShowNoticePopup(Text("msg_da_het_thoi_gian_co_vu"));
  if (cheers >= promote.maxPromote) return ShowNoticePopup(Text("msg_khich_le_dat_max"));
  if (BaseUser::Instance().coin < promote.PriceAfter(cheers)) return ShowNoticePopup(Text("msg_khong_du_vang"));
  service.EncourageTeam([self = Ref(this)] {
    if (self) self->Cheer();
  });
}

void EncourageUI::Cheer() {
  Touch::Rest(*cheerBtn);  // the next cheer is dearer
  Burst(cheerBtn->GetObject());
  Audio::Play("sfx_buff");
  // The text is made from the count of cheers, so it is read only after the purchase.
  cheer(GetEncourageText());
}
