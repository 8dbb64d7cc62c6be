/*
 * Fills the counter for one offer, or hides its content when there is none. Name, icon and daily
 * count come from the functions that the shelf cells use, so both show an offer alike.
 */
#include "features/events/shop/ShopItemInfo.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/events/shop/ShopItem.h"
#include "model/items/ShopItemObject.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/RewardRow.h"
#include "ui/scroll/ScrollingText.h"

REGISTER_LAYOUT(ShopItemInfo);

namespace {

// A missing VIP level takes precedence over the daily count, and the text is empty when neither
// applies.
std::string Condition(const ShopItemObject& offer) {
  if (BaseUser::Instance().vip < offer.vip) return "[ff7a6b]" + Text("msg_Vip_duoc_mua", offer.vip) + "[-]";
  const int left = CountToShow(offer);
  return left > 0 ? Text("shop_left_today", Grouped(left)) : "";
}

}  // namespace

void ShopItemInfo::Layout(const ShopItemObject* offer) {
  content->SetActive(offer != nullptr);
  if (!offer) return;
  const std::string name = OfferName(*offer);
  // Compared before the label is overwritten, so the icon pops in for another offer but not when
  // the same one is laid out again.
  if (name != labelName->GetText()) PopIn(texIcon->GetObject());
  ShowOfferIcon(*texIcon, *offer);
  labelName->SetText(name);
  labelCondition->SetText(Condition(*offer));
  labelUse->SetText(offer->IsPack() ? Text("ui_doi_duoc:")
                                    : DataManager::Instance().GetGiftInfo(offer->gifts.front()).desc);
  // A single gift is already the large icon, so the row gets an empty list.
  grid->Show(offer->gifts.size() > 1 ? offer->gifts : std::vector<GiftItem>());
}
