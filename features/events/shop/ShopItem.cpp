/*
 * Draws one offer as a shelf cell and passes a tap on to whoever set the callback. The free
 * functions choose the icon, name and count of an offer, and a pack takes another path through
 * each of them than a single item. An offer that isn't a pack must have at least one gift, since
 * its first gift gives the icon and the name.
 */
#include "features/events/shop/ShopItem.h"

#include "core/DisplayTables.h"
#include "engine/files/Files.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/items/ShopItemObject.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "ui/DHelper.h"
#include "ui/cells/RecruitGiftItem.h"

REGISTER_LAYOUT(ShopItem);

void ShowOfferIcon(RecruitGiftItem& icon, const ShopItemObject& offer) {
  icon.SetData(offer.IsPack() ? GiftItem{GiftItemType::Gold} : offer.gifts.front());
  if (!offer.IsPack()) return;
  constexpr int kFinestPack = 12;
  const int vip = std::clamp(offer.vip, 0, kFinestPack);
  icon.Show(Files::Asset(fmt::format("resources/gift_icon_{}.png", vip)));
  // The quality rises by one for every three levels: VIP 0 to 2 give 1, VIP 7 gives 3 and VIP 12
  // gives 5. A higher level is clamped to 12 first, so it shares that icon and quality.
  icon.quality = EquipColor(1 + vip / 3);
}

std::string OfferName(const ShopItemObject& offer) {
  return offer.IsPack() ? offer.title : DataManager::Instance().GetGiftInfo(offer.gifts.front()).name;
}

int CountToShow(const ShopItemObject& offer) { return offer.IsPack() ? 0 : offer.LeftToday().value_or(0); }

void ShopItem::Bind(Binder& b) { b.Click("OnSelectItemClicked", &ShopItem::OnSelectItemClicked); }

void ShopItem::Layout(const ShopItemObject& offer, bool isSelected) {
  ShowOfferIcon(*texIcon, offer);
  labelName->SetText(OfferName(offer));
  labelPrice->SetText(Grouped(offer.Price()));
  priceDiscount->SetActive(offer.Discount() > 0);
  labelListPrice->SetText(CountText(offer.priceNormal));
  labelDiscount->SetText(fmt::format("-{}%", offer.Discount()));
  // An offer that is sold out for today gives 0 just like a pack, so its stock label is hidden
  // too. The dash below follows exchangeAble instead.
  const int left = CountToShow(offer);
  stock->SetActive(left > 0);
  labelQuantity->SetText(Text("shop_stock", Grouped(left)));
  vipLock->SetActive(BaseUser::Instance().vip < offer.vip);
  labelVip->SetText(fmt::format("VIP {}", offer.vip));
  spriteExpireDash->SetActive(!offer.exchangeAble);
  spriteSelected->SetActive(isSelected);
}

void ShopItem::OnSelectItemClicked() {
  if (const auto pressed = callback) pressed();  // a copy: it may fill this cell anew
}
