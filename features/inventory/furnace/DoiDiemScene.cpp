// Spends the points of the furnace on pieces. It opens with a bool: true for hero pieces, false for treasure pieces.

#include "core/FullHours.h"
#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/Clock.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/RecycleList.h"
#include "features/inventory/furnace/DonViField.h"
#include "features/inventory/furnace/FurnaceService.h"
#include "ui/growth/Costs.h"
#include "ui/offers/Offers.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/TabBar.h"

// The open tab decides the type of points, and Mode passes it on to the service, the money field
// and the offers. Lists arrive through the service's changed signal, which draws them with
// ShowList. That also sets the renewal price and starts the countdown, and when the countdown
// ends, the list is requested again.
class DoiDiemScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  DoiDiemType Mode() const { return tabs->Index() == 0 ? DoiDiemType::Martial : DoiDiemType::Elite; }
  void GetExchangeList();
  void ShowList();

  // False from a request until the service signals a change, so that an outdated list isn't drawn
  // in between. The request at full hours leaves it as it is, and the offers stay on show
  // meanwhile.
  bool isLoaded = false;
  Bound<TabBar> tabs{"tabs"};
  Bound<RecycleList> cells{"cells"};
  Bound<DonViField> moneyField{"moneyField"};
  Bound<Countdown> refreshTimeLabel{"refreshTimeLabel"};
  Bound<PriceButton> refreshButton{"refreshButton"};
};
REGISTER_LAYOUT(DoiDiemScene);

void DoiDiemScene::Bind(Binder& b) {
  b.Handle("Refresh", [this](Widget&) {
    // Checks the price the button displays, which ShowList has set; it is 0 while a renewal is
    // free.
    if (CanPay({refreshButton->Price()})) FurnaceService::Instance().Refresh(Mode());
  });
  tabs->changed.Add(this, [this](int) { ShowList(); });
}

void DoiDiemScene::OnSet(const ScreenData& data) {
  const bool* isMartial = data.As<bool>();
  // Without a bool the first tab opens, as for true.
  tabs->Show({Text("furnace_hero_pieces"), Text("furnace_treasure_pieces")}, !isMartial || *isMartial ? 0 : 1);
  // Set up before the first request below, so that its answer can't be missed.
  Watch(*this, FurnaceService::Instance().changed, [this] {
    isLoaded = true;
    ShowList();
  });
  // A new day brings free renewals.
  AtFullHours(this, [] { FurnaceService::Instance().GetExchangeList(); });
  moneyField->Show(Mode());
  GetExchangeList();
}

void DoiDiemScene::GetExchangeList() {
  isLoaded = false;
  // Otherwise the old countdown could run out during the request and send another.
  refreshTimeLabel->Stop();
  // This callback is for failure only: it closes the scene and shows the alert. A list that
  // arrives is announced by the changed signal.
  FurnaceService::Instance().GetExchangeList(IfAlive(this, [this] {
    OnCloseBtnTapped();
    ShowAlertPopup("", Text("msg_co_loi_xay_ra_thu_lai"));
  }));
}

// The countdown at the end never starts below one second: an expiry 30 seconds ahead counts 31,
// one already past counts 1. A stale list is therefore requested again after a pause, not in a
// tight loop.
void DoiDiemScene::ShowList() {
  // Stands before the early return, so the points follow the tab even while the list is loading.
  moneyField->Show(Mode());
  if (!isLoaded) return;
  const FurnaceService& store = FurnaceService::Instance();
  const ExchangeList& list = store.List(Mode());
  std::vector<PointOffer> offers;
  for (const ExchangeOffer& offer : list.offers) {
    offers.push_back({.gifts = {offer.gift},
                      .price = offer.price,
                      .isSoldOut = offer.isTaken,
                      .note = Text("bag_owned", Owned(offer.gift)),
                      .explainsLack = true});
  }
  // The callback keeps the type of the list it was made for, because an index means something only
  // within that list.
  ShowOffers(*cells, offers, Mode() == DoiDiemType::Martial ? Points::Martial : Points::Elite,
             FurnaceService::Points(Mode()),
             [type = Mode()](size_t index) { FurnaceService::Instance().Exchange(type, index); });
  refreshButton->Show({.type = GiftItemType::Gold, .number = store.IsRenewalFree(Mode()) ? 0 : list.renewalPrice});
  Touch::Rest(refreshButton->GetButton());  // a list is read before it is renewed again
  // The server renews its list in the second after the last.
  refreshTimeLabel->For(std::max(0.0, list.expiry - Clock::Real()) + 1, [this] { GetExchangeList(); });
}
