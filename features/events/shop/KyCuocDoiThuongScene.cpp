/*
 * Shows the offers that points can buy and exchanges points for goods. Opening takes the points
 * and the kind of offers from the caller, then draws the offers kept by SuKienDataManager or asks
 * for them. Loaded offers reach the screen through the store's detailsChanged signal, which leads
 * back to GetGiftList. The screen works on its own copy of the offers, and each exchange updates
 * currentPoint before it redraws.
 */
#include "features/events/shop/KyCuocDoiThuongScene.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/events/shop/ShopService.h"
#include "net/Ask.h"
#include "resources/Popups.h"
#include "ui/growth/Costs.h"
#include "ui/popups/GiftPopup.h"

REGISTER_LAYOUT(KyCuocDoiThuongScene);

void KyCuocDoiThuongScene::OnSet(const ScreenData& data) {
  const JsonNode purse = data.Json();
  currentPoint = purse["point"].Int();
  typeCondition = purse["type_condition"].Text();
  shop->SetKind(typeCondition == kFame ? Points::Fame : Points::Event);
  shop->Clear(currentPoint);
  isLoaded = false;
  // Without a kind there is nothing to ask for, so the shop stays cleared and no watch is set.
  if (typeCondition.empty()) return;
  Watch(*this, SuKienDataManager::Instance().detailsChanged, [this] { GetGiftList(); });
  GetGiftList();
}

// What is shown stays while it is read anew, and also when that fails.
void KyCuocDoiThuongScene::GetGiftList() {
  SuKienDataManager& store = SuKienDataManager::Instance();
  if (const PointExchange* kept = store.Offers(typeCondition)) {
    exchange = *kept;
    isLoaded = true;
    return DisplayEvent();
  }
  // A failed reload needs no callback here, as older offers are still on show. On a first load a
  // failure closes the screen, since there would be nothing to look at.
  if (isLoaded) return store.LoadOffers(*this, typeCondition);
  store.LoadOffers(*this, typeCondition, [this](bool hasCome) {
    if (!hasCome) CloseWithAlert(SceneName(), Text("msg_da_xay_ra_loi_thu_lai"));
  });
}

void KyCuocDoiThuongScene::DisplayEvent() {
  if (!exchange.title.empty()) titleLb->SetText(exchange.title);
  shop->Show(exchange.lists, currentPoint, [this](size_t index) { OnAcceptGift(index); });
}

void KyCuocDoiThuongScene::OnAcceptGift(size_t index) {
  const PointOffer& offer = exchange.lists[index];
  const GiftItem goods = offer.gifts.empty() ? GiftItem() : offer.gifts.front();
  // Only the answer names the points that are left. Without it, the goods tell whether they were paid for.
  const auto unknown = [this, goods, before = Owned(goods), price = offer.price] {
    if (Owned(goods) > before) currentPoint -= price;
    DisplayEvent();
  };
  Ask(this, "area.pageExchangeHandler.receiveGiftsExchange",
      {{"id_gift", std::to_string(offer.id_gift)}, {"key_event", exchange.key_event}},
      {.result = "exchange",
       .refusals = ShopService::Refusals(),
       .otherwise = "msg_doi_thuong_that_bai",
       .refused = [this](const JsonNode&) { SuKienDataManager::Instance().LoadOffers(*this, typeCondition); },
       .unknown = unknown},
      [this, id = offer.id_gift](const JsonNode& reply) {
        currentPoint = reply["point"].Int();
        DisplayEvent();
        SuKienDataManager::Instance().CountTaken(typeCondition, id);
        ShowGiftPopup(ParseList<GiftItem>(reply["gifts"]));
      });
}
