/*
 * Fills the card of one VIP level from its offer. Two facts decide its look: whether the pack can
 * still be bought, and whether the player has reached the level. Layout may run again at any time
 * to show a change, while a press goes to the callback that the owner must have set.
 */
#include "features/events/shop/VipInfo.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "model/items/ShopItemObject.h"
#include "model/player/BaseUser.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/RewardRow.h"
#include "ui/scroll/ScrollingText.h"

REGISTER_LAYOUT(VipInfo);

void VipInfo::Bind(Binder& b) { b.Click("OnBuyGiftClicked", &VipInfo::OnBuyGiftClicked); }

void VipInfo::Layout(const ShopItemObject& level) {
  labelTitle->SetText(Text("shop_vip_deal", level.vip));
  labelLevel->SetText(fmt::format("VIP {}", level.vip));
  labelContent->SetText(level.desc);
  grid->Show(level.gifts);

  objPrice->SetActive(level.priceNormal != 0);
  listPrice->SetActive(level.Discount() > 0);
  labelPrice->SetText(Grouped(level.priceNormal));
  labelPriceDiscount->SetText(Grouped(level.Price()));

  const bool isReached = BaseUser::Instance().vip >= level.vip;
  // A sold pack loses its button, while a pack of a higher level keeps one that can't be pressed.
  btnBuy->GetObject().SetActive(level.exchangeAble);
  btnBuy->SetInteractable(isReached);
  SetShining(btnBuy->GetObject(), isReached);
  labelState->SetText(!level.exchangeAble ? Text("shop_bought") : isReached ? "" : Text("msg_Vip_duoc_mua", level.vip));
  // Levels up to 2 get bronze, 3 to 6 silver, and 7 upwards gold.
  chest->kind = level.vip < 3 ? "bronze" : level.vip < 7 ? "silver" : "gold";
  chest->Set(Chest::StateOf(!level.exchangeAble, isReached));
}

void VipInfo::Unpack() {
  chest->Open([this] { grid->Fly(); });
}
