/*
 * Fills the VIP labels and the progress bar from the user's level and points. The overload that
 * takes a list finds the next level and hands over to the one with two numbers, or to LayoutMaxVip
 * when no level is higher.
 */
#include "ui/widgets/VipContain.h"

#include "core/DisplayTables.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "model/items/ShopItemObject.h"
#include "model/player/BaseUser.h"

REGISTER_LAYOUT(VipContain);

void VipContain::Layout(const std::vector<std::shared_ptr<ShopItemObject>>& levels) {
  const BaseUser& user = BaseUser::Instance();
  // The first higher level is taken, so the order matters: at VIP 3, levels 1 to 5 give level 4.
  // An empty list leaves the widgets as they were.
  const auto next = std::ranges::find_if(levels, [&](const auto& level) { return level->vip > user.vip; });
  if (next != levels.end()) Layout(user.vip_current_xp, (*next)->xp);
  else if (!levels.empty()) LayoutMaxVip(user.vip_current_xp);
}

void VipContain::Layout(int point, int maxPoint) {
  const int vip = BaseUser::Instance().vip;
  labelVipCurrent->SetText(fmt::format("VIP {}", vip));
  labelVipNext->SetText(fmt::format("VIP {}", vip + 1));
  // The points still to earn: 300 of 500 leave 200.
  labelContain->SetText(Text("shop_vip_alert_up", vip, Grouped(AddClamped(maxPoint, -point)), vip + 1));
  labelVipPoint->SetText(fmt::format("{}/{}", Grouped(point), Grouped(maxPoint)));
  progress->SetShare(point, maxPoint);
}

void VipContain::LayoutMaxVip(int point) {
  const int vip = BaseUser::Instance().vip;
  labelVipCurrent->SetText(fmt::format("VIP {}", vip));
  labelVipNext->SetText(fmt::format("VIP {}", vip));
  labelContain->SetText(Text("shop_vip_alert_gold", vip, Grouped(point)));
  labelVipPoint->SetText("Max");
  progress->Set(1);
}
