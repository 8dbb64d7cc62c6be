// How much the player bids, from the least that leads to the price that buys the lot out.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/guild/GuildScreen.h"
#include "features/guild/auction/AuctionStorePopupData.h"
#include "model/guild/GuildUtil.h"
#include "model/tables/DataManager.h"
#include "ui/growth/Costs.h"
#include "ui/offers/GiftStrip.h"
#include "ui/offers/Points.h"
#include "ui/widgets/CountSlider.h"

// Turns a slider position into a price, and hands that price to the opener's callback. The slider
// counts steps from 1, so Price has to shift them onto the range from `min` to `max`.
class AuctionStorePopup : public GuildScreen {
 public:
  void Bind(Binder& b) override {
    b.Click("ClickBtnBAuction", &AuctionStorePopup::ClickBtnBAuction);
    // Maps a place from 0 to 1 onto a count from 1 to `most`. With `most` 5, the middle gives 1 +
    // 2 = 3 and the right end 5. With `most` 1 the count stays 1.
    slider->rule = [](float place, int most) {
      return 1 + static_cast<int>(RoundHalfEven(double{place} * (most - 1)));
    };
    slider->changed.Add(this, [this](int) { OnChangeSlider(); });
  }

  void OnSet(const ScreenData& data) override {
    bid = data.ValueOf<AuctionStorePopupData>();
    if (bid.callback) {
      gifts->Show({bid.gift});
      nameLb->SetText(DataManager::Instance().GetNameOfItem(bid.gift));
    }
    min->SetText(Grouped(bid.min));
    max->SetText(Grouped(bid.max));
    // Both ends are prices that can be chosen, hence the 1: from 101 to 105 there are 5 steps, and
    // with equal ends there is one.
    slider->Show(bid.max - bid.min + 1);
    slider->Set(1);
  }

 private:
  // Count 1 is the least price. With `min` 101, count 5 gives 105.
  int Price() const { return bid.min + slider->Count() - 1; }

  void OnChangeSlider() {
    const int points = GuildUtil::Own().boss_point;
    priceLb->SetText(Grouped(Price()));
    hintLb->SetText(Text(Price() >= bid.max ? "auction_buys_out" : "auction_comes_back", Grouped(points)));
    bidBtn->Show(Points::Boss, Price(), points);
  }

  void ClickBtnBAuction() {
    // Checked at the click, because the points may have changed since the price was drawn. The
    // popup stays open, so the player can choose a lower price.
    if (GuildUtil::Own().boss_point < Price()) return ShowAlertPopup("", Text("auction_not_point"));
    // The callback is emptied before it runs, so a second tap can't send the bid twice.
    if (bid.callback) std::exchange(bid.callback, {})(Price());
    OnCloseBtnTapped();
  }

  AuctionStorePopupData bid;
  Bound<GiftStrip> gifts{"gifts"};
  Bound<Label> nameLb{"nameLb"}, min{"min"}, max{"max"}, priceLb{"priceLb"}, hintLb{"hintLb"};
  Bound<CountSlider> slider{"slider"};
  Bound<PriceButton> bidBtn{"bidBtn"};
};
REGISTER_LAYOUT(AuctionStorePopup);
