// What the points of the arena across servers buy.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "features/pvp/across/SeasonService.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "resources/Popups.h"
#include "ui/offers/Offers.h"
#include "ui/popups/GiftPopup.h"

namespace {

// Returns a reference, so that OnSet can write the points through it.
int& CurrentPoint() { return DauTruongLienServerManager::Instance().arenaPoint; }

class DoiThuongDauTruongLienServer : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    Watch(*this, SeasonService::Instance().offersChanged, [this] { DisplayEvent(); });
    // If the caller passes no "point", the manager's own value is the default and stays as it is.
    CurrentPoint() = data.Json()["point"].Int(CurrentPoint());
    shop->Clear(CurrentPoint());
    GetGiftList();
  }

 private:
  void GetGiftList() {
    SeasonService::Instance().GetGiftList(IfAlive(this, [this](bool isRead) {
      if (isRead) DisplayEvent();
      else CloseWithAlert(SceneName(), Text("msg_ko_lay_duoc_danh_sach_thu_lai"));
    }));
  }

  void DisplayEvent() {
    const std::vector<PointOffer> offers = SeasonService::GiftData();
    // The handler holds its own copy of the list, so index `i` still means the offer that was
    // drawn, even if the kept offers are replaced before the press.
    shop->Show(offers, CurrentPoint(), [this, offers](size_t i) { OnAcceptGift(offers[i]); });
  }

  void OnAcceptGift(const PointOffer& offer) {
    SeasonService::Instance().Exchange(offer, IfAlive(this, [this](const std::vector<GiftItem>& gifts) {
                                         // After a purchase the offers are usually still fresh,
                                         // and this redraws them at once with the new points and
                                         // count. After a refusal they are stale and are read
                                         // anew. No gifts means a refusal, so no popup follows.
                                         GetGiftList();
                                         if (!gifts.empty()) ShowGiftPopup(gifts);
                                       }));
  }

  Bound<PointShop> shop{"shop"};
};
REGISTER_LAYOUT(DoiThuongDauTruongLienServer);

}  // namespace
