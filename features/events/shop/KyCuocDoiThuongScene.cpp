#include "features/events/shop/KyCuocDoiThuongScene.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/events/shop/ShopService.h"
#include "features/events/store/SuKienDataManager.h"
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
  giftData = {};
  if (typeCondition.empty()) return;
  Watch(*this, SuKienDataManager::Instance().detailsChanged, [this] { GetGiftList(); });
  GetGiftList();
}

// What is shown stays while it is read anew, and also when that fails.
void KyCuocDoiThuongScene::GetGiftList() {
  SuKienDataManager& store = SuKienDataManager::Instance();
  if (const JsonNode kept = store.Offers(typeCondition)) {
    giftData = kept;
    return DisplayEvent();
  }
  if (giftData) return store.LoadOffers(*this, typeCondition);
  store.LoadOffers(*this, typeCondition, [this](bool isRead) {
    if (!isRead) CloseWithAlert(SceneName(), Text("msg_da_xay_ra_loi_thu_lai"));
  });
}

void KyCuocDoiThuongScene::DisplayEvent() {
  if (giftData.Has("title")) titleLb->SetText(giftData["title"].Text());
  offers = ParseList<PointOffer>(giftData["lists"]);
  shop->Show(offers, currentPoint, [this](size_t index) { OnAcceptGift(index); });
}

void KyCuocDoiThuongScene::OnAcceptGift(size_t index) {
  const PointOffer& offer = offers[index];
  const GiftItem goods = offer.gifts.empty() ? GiftItem() : offer.gifts.front();
  // Only the answer names the points that are left. Without it, the goods tell whether they were paid for.
  const auto unknown = [this, goods, before = Owned(goods), price = offer.price] {
    if (Owned(goods) > before) currentPoint -= price;
    DisplayEvent();
  };
  Ask(this, "area.pageExchangeHandler.receiveGiftsExchange",
      {{"id_gift", std::to_string(offer.id_gift)}, {"key_event", giftData["key_event"].Text()}},
      {.result = "exchange",
       .refusals = ShopService::Refusals(),
       .otherwise = "msg_doi_thuong_that_bai",
       .refused = [this](const JsonNode&) { SuKienDataManager::Instance().LoadOffers(*this, typeCondition); },
       .unknown = unknown},
      [this, index](const JsonNode& reply) {
        currentPoint = reply["point"].Int();
        PointOffer::CountTaken(giftData["lists"][index]);
        DisplayEvent();
        ShowGiftPopup(ParseList<GiftItem>(reply["gifts"]));
      });
}
