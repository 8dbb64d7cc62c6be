/*
 * Runs the shop screen: shelves on swipeable pages, a counter for the selected offer, and the way
 * from the buy button to the purchase. ShopService owns the lists, and each change there lays the
 * whole screen out again. The selection is kept as ids and looked up anew at each use, because a
 * pointer would not outlive a reload. Layout fills the shelves before the counter, since the
 * shelves may pick the selection. Buying goes through the checks here, a quantity popup if more
 * than one piece is possible, and a confirmation.
 */
#include "features/events/shop/ShopScene.h"

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/events/shop/ShopItem.h"
#include "features/events/shop/ShopItemInfo.h"
#include "features/events/shop/ShopService.h"
#include "features/events/shop/ShopSliderData.h"
#include "model/player/BaseUser.h"
#include "resources/Popups.h"
#include "resources/ShortCut.h"
#include "ui/growth/Costs.h"
#include "ui/popups/GiftPopup.h"
#include "ui/scroll/MyScrollViewControl.h"
#include "ui/widgets/TabBar.h"

REGISTER_LAYOUT(ShopScene);

namespace {

constexpr int kMostAtOnce = 10;  // pieces of an offer without a daily limit

std::vector<ShopItemObject> ListedOffers(const ShopTableObject& table) {
  // Works on a copy, so offers above the player's VIP level are hidden here but stay in the
  // service's list.
  std::vector<ShopItemObject> offers = table.listShopItem;
  std::erase_if(offers, [](const ShopItemObject& offer) { return offer.vipShow > BaseUser::Instance().vip; });
  return offers;
}

bool CanAfford(const ShopItemObject& offer, int quantity) {
  if (BaseUser::Instance().coin >= TimesClamped(offer.Price(), quantity)) return true;
  OfferRecharge(Text("msg_missing_coin"));
  return false;
}

// The lists may be read anew while the player still chooses how many, and while the question stands.
void Purchase(OfferChoice choice, int quantity) {
  // Looks the offer up by its ids at each call, as a pointer kept from before could dangle after a
  // reload.
  const auto present = [choice] { return ShopService::Instance().Find(choice.keyEvent, choice.idGift); };
  const ShopItemObject* offer = present();
  if (!offer) return ShowNoticePopup(Text("shop_gift_not_found"));
  if (!CanAfford(*offer, quantity)) return;
  // Asks for the current price of one piece, and gives 0 once the offer is gone.
  const auto price = [present] {
    const ShopItemObject* now = present();
    return Price{.gold = now ? now->Price() : 0};
  };
  ConfirmPrice(&ShopService::Instance(),
               Text("shop_comfirm_buy", Grouped(TimesClamped(offer->Price(), quantity)), quantity, OfferName(*offer)),
               price, [choice, quantity, bought = *offer] {
                 ShopService::Instance().Buy(std::to_string(choice.keyEvent), bought, quantity, ShowGiftPopup);
               });
}

}  // namespace

void ShopScene::Bind(Binder& b) {
  b.Click("OnBuyClicked", &ShopScene::OnBuyClicked)
      .Click("OnVipInfoClicked", &ShopScene::OnVipInfoClicked)
      .Click("OnBuyCoinClicked", &ShopScene::OnBuyCoinClicked)
      .Click("OnBtnBagClicked", &ShopScene::OnBtnBagClicked);
}

void ShopScene::OnSet(const ScreenData&) {
  // Tabs and pages drive each other: a chosen tab moves the view, and a swiped view selects its
  // tab.
  tabs->changed.Add(this, [this](int page) { scrollView->SetIndex(page); });
  scrollView->OnChangePosition = [this](int page) { tabs->Select(page); };
  Watch(*this, ShopService::Instance().changed, [this] { Layout(); });
  ShopService::Instance().LoadMissing();
  // Shows at once what the service already holds. Lists that are still to come arrive through the
  // watch above.
  Layout();
}

// The player may come back with a higher VIP level.
void ShopScene::OnFocus(bool isFocus) {
  if (isFocus) Layout();
}

void ShopScene::Layout() {
  ShowShelves();
  ShowCounter();
  labelVip->SetText(fmt::format("VIP {}", BaseUser::Instance().vip));
}

// Throws the old pages away and builds new, empty ones. ShowShelves fills them right after.
void ShopScene::MakePages(size_t count) {
  scrollView->Content().DestroyChildren();
  for (size_t i = 0; i < count; ++i) {
    ShopPage& page = *scrollView->AddItemPrefab("ShopPage").Get<ShopPage>();
    page.GetObject().name = fmt::format("page{}", i);
    page.Fill(*scrollView);
    page.chosen.Add(this, [this](OfferChoice choice) {
      selected = choice;
      hasChosen = true;
      Layout();
    });
  }
}

void ShopScene::ShowShelves() {
  const auto& tables = ShopService::Instance().listShopTable;
  // Pages are rebuilt only when their number changes, so an ordinary reload refills them in place.
  if (scrollView->Count() != std::ssize(tables)) MakePages(tables.size());
  if (!hasChosen) selected = {};  // the list of the first page may come last
  std::vector<std::string> titles;
  for (const ShopTableObject& table : tables) {
    const std::vector<ShopItemObject> offers = ListedOffers(table);
    // Picks the first listed offer of the first page that has one. This also replaces a chosen
    // offer that has vanished from the lists. It must come before Show, which marks the selected
    // cell.
    if (!Selected() && !offers.empty()) selected = {table.keyEvent, offers.front().idGift};
    // The titles gathered so far number the page: none yet for the first table, one for the
    // second.
    ShopPage& page = *scrollView->GetGoInIndex(static_cast<int>(titles.size()))->Get<ShopPage>();
    page.Show(table, offers, selected);
    titles.push_back(table.title);
  }
  tabs->Show(titles, scrollView->Index());
  closedLb->SetActive(ShopService::Instance().IsBare());
}

void ShopScene::ShowCounter() {
  const ShopItemObject* offer = Selected();
  info->Layout(offer);
  btnBuy->GetObject().SetActive(offer != nullptr);
  if (offer) btnBuy->Show({GiftItemType::Gold, 0, offer->Price()});
}

const ShopItemObject* ShopScene::Selected() const {
  return ShopService::Instance().Find(selected.keyEvent, selected.idGift);
}

// Checks the price of one piece first, so a player short of gold is led to recharge before hearing
// of stock or VIP level. Purchase checks again for the chosen quantity.
void ShopScene::OnBuyClicked() {
  const ShopItemObject* offer = Selected();
  if (!offer || !CanAfford(*offer, 1)) return;
  if (!offer->exchangeAble) return ShowNoticePopup(Text("shop_out_of_stock"));
  if (BaseUser::Instance().vip < offer->vip) return ShowNoticePopup(Text("shop_vip_require", offer->vip));

  const auto& tables = ShopService::Instance().listShopTable;
  const auto table = std::ranges::find(tables, selected.keyEvent, &ShopTableObject::keyEvent);
  // A VIP pack is sold singly. Other offers allow what is left today, or 10 without a daily limit:
  // 3 left give 3, and no limit gives 10.
  const int most = table->typeCondition == ShopTableObject::kVipPacks ? 1 : offer->LeftToday().value_or(kMostAtOnce);
  if (most == 0) return ShowNoticePopup(Text("shop_out_of_stock"));
  // Binds a copy of the selection, so the popup buys this offer even if another one is selected
  // later. The quantity is the argument still open.
  const auto purchase = std::bind_front(Purchase, selected);
  if (most == 1) return purchase(1);
  ScreenManager::Instance()->PopUp("ShopSliderScene", ShopSliderData{*offer, most, purchase});
}

void ShopScene::OnVipInfoClicked() {
  OpenFeature("VipInfoScene", VipInfoSceneData{.keyEvent = ShopService::Instance().VipKey()});
}

void ShopScene::OnBuyCoinClicked() { OpenFeature("RechargeScene"); }
void ShopScene::OnBtnBagClicked() { OpenFeature("InventoryScene"); }
