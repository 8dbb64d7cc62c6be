// The auction as a page of the forbidden ground: the auctioneer's desk, the time that is left, and the lots on sale.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Tween.h"
#include "engine/scene/Watch.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/guild/auction/AuctionService.h"
#include "features/guild/auction/AuctionStorePopupData.h"
#include "model/guild/GuildUtil.h"
#include "model/tables/DataManager.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/offers/GiftStrip.h"
#include "ui/offers/Points.h"
#include "ui/widgets/Countdown.h"

namespace {

AuctionService& Service() { return AuctionService::Instance(); }

// Buying is a bid at the full price, so it goes through AuctionStore and counts for the mission
// like other bids. The check of the points spares a request that would be refused.
void BuyItem(const StoreItem& item) {
  if (GuildUtil::Own().boss_point < item.boss_point_buy) return ShowAlertPopup("", Text("store_guild_2"));
  Service().AuctionStore(item.gitem_id, item.boss_point_buy, [] { ShowGoodNews(Text("auction_buy")); });
}

void BidFor(const StoreItem& item) {
  // Holds its own copy of the lot, since the list can be read anew while the popup is open.
  const auto bid = [item](int price) {
    Service().AuctionStore(item.gitem_id, price, [isLast = price == item.boss_point_buy] {
      if (isLast) ShowGoodNews(Text("auction_max"));
    });
  };
  // The least bid is one point above the present price, even for a lot without a bidder, because a
  // bid equal to the opening price doesn't count as one. At price 100 it is 101. The cap keeps it
  // from passing the price that buys the lot out.
  const int least = std::min(AddClamped(item.Price(), 1), item.boss_point_buy);
  ScreenManager::Instance()->PopUp("AuctionStorePopup",
                                   AuctionStorePopupData{item.gift, least, item.boss_point_buy, bid});
}

// One row of the list. It remembers the lot it showed last, both for its two buttons and to notice
// a rise in price.
class AuctionItem : public Component {
 public:
  void Bind(Binder& b) override {
    b.Handle("OnClickAuction", [this](Widget&) { BidFor(item); });
    b.Handle("OnClickBuy", [this](Widget&) { BuyItem(item); });
  }

  void SetData(const StoreItem& shown, bool isOpen) {
    // Compared before `item` is overwritten. The id must match as well, because a row can be given
    // another lot, whose higher price is no new bid.
    if (shown.gitem_id == item.gitem_id && shown.Price() > item.Price()) Burst(auction->GetObject());
    item = shown;
    // The pause outranks ownership: while no bids are taken, even the player's own lot gets the
    // closed look.
    ground->SetSprite(!isOpen ? "row_read" : item.IsOwn() ? "row_selected" : "row");
    gift->Show({item.gift});
    nameLb->SetText(DataManager::Instance().GetNameOfItem(item.gift));
    captionLb->SetText(Text(!isOpen ? "msg_het_time" : item.HasBidder() ? "auction_highest" : "auction_first_price"));
    auction->SetText(Grouped(item.Price()));
    priceName->SetText(item.HasBidder() ? item.owner_name : Text("ui_chua_co"));
    leading->SetActive(item.IsOwn());
    // Grey is only a look here. While the auction is open, players can still raise their own bid.
    bidBtn->SetStyle(item.IsOwn() ? "small_grey" : "small_green");
    bidBtn->SetInteractable(isOpen);
    buy->GetButton().SetInteractable(isOpen);
    buy->Show(Points::Boss, item.boss_point_buy, GuildUtil::Own().boss_point);
  }

 private:
  StoreItem item;
  Bound<Image> ground{"ground"};
  Bound<GiftStrip> gift{"gift"};
  Bound<Label> nameLb{"nameLb"}, captionLb{"captionLb"}, auction{"auction"}, priceName{"priceName"};
  Bound<Object> leading{"leading"};
  Bound<Button> bidBtn{"bidBtn"};
  Bound<PriceButton> buy{"buy"};
};

// Draws what AuctionService holds and keeps no lots of its own. Enabling the page asks for a
// reading, and the answer comes back through `changed` to ReLoadData.
class AuctionTab : public Component {
 protected:
  void OnStart() override {
    Watch(*this, Service().changed, [this] { ReLoadData(); });
    // The buy buttons compare prices with the player's boss points, so news of the guild must
    // redraw the rows too.
    Watch(*this, GuildUtil::Instance().changed, [this] { ReLoadData(); });
    MoveBy(prize->GetObject(), {0, 8}, 1.4f).By(Ease::InOutSine).BackAndForth();
    ReLoadData();
  }
  void OnEnable() override { Service().UpdateDataStore(); }

 private:
  void ReLoadData() {
    if (!Service().firstUpdateStore) return;
    const bool isOpen = ShowTime();
    // A copy, since the lots that are sold get erased from it below while the service keeps them.
    std::vector<StoreItem> lots = Service().storeGuild.items;
    // Summed over all lots before the sold ones go, so that a buyout shows as a change of price.
    // Prices of 100 and 200 give 300, and a bid of 250 on the second gives 350, which knocks. The
    // first filling finds 0 in `shownBids` and stays silent.
    int bids = 0;
    for (const StoreItem& lot : lots) bids = AddClamped(bids, lot.Price());
    if (const int before = std::exchange(shownBids, bids); before > 0 && before != bids) Knock();

    std::erase_if(lots, [](const StoreItem& lot) { return !lot.IsOnSale(); });
    // A lot that somebody buys out leaves the list, and another one moves under a finger that is on its way to buy.
    if (std::exchange(shownLots, lots.size()) > lots.size()) Touch::Uncovered();
    wrap->Fill(lots, [isOpen](AuctionItem& row, const StoreItem& lot) { row.SetData(lot, isOpen); });
    prize->GetObject().SetActive(!lots.empty());
    // The desk shows the gift of the lot that costs most to buy out. The check matters, since the
    // maximum of an empty list is undefined.
    if (!lots.empty()) prize->SetData(std::ranges::max(lots, {}, &StoreItem::boss_point_buy).gift);
  }

  // Returns true while bids are taken. A countdown to a time that has passed never reaches its end, so a late record
  // doesn't make the game ask the server again and again.
  bool ShowTime() {
    constexpr int kGrace = 2;  // seconds, for a server whose clock is a little behind
    if (const int pause = AuctionService::SecondsClosed(); pause > 0) {
      stateLb->SetText(Text("auction_opens_in"));
      // With 500 seconds of pause left, this counts down 502 and then reads the new lots.
      timeLb->For(pause + kGrace, [] { Service().UpdateDataStore(); });
      return false;
    }
    stateLb->SetText(Text("auction_closes_in"));
    // The record is in milliseconds and the countdown in seconds. At the end, ReLoadData runs
    // first to redraw the rows by the new state, and the request for fresh lots follows.
    timeLb->Until(Service().storeGuild.next_time_update / 1000, [this] {
      Knock();
      ReLoadData();
      Service().UpdateDataStore();
    });
    // Once the closing time has passed the countdown doesn't run, so the rows stay closed until a
    // later record arrives.
    return timeLb->IsRunning();
  }

  void Knock() {
    constexpr float kRaised = -34;  // degrees
    // A new knock can come while the gavel is still moving, and two tweens would pull it in
    // different directions.
    StopTweens(*gavel);
    // The blow falls in 0.1 seconds, the sound plays when it lands, and after 0.15 seconds the
    // gavel rises again over half a second.
    RotateTo(*gavel, 0, 0.1f).By(Ease::InQuad).Then([this] {
      Audio::Play("knock");
      RotateTo(*gavel, kRaised, 0.5f).Wait(0.15f);
    });
  }

  int shownBids = 0;  // The sum of all prices.
  size_t shownLots = 0;
  Bound<RecycleList> wrap{"wrap"};
  Bound<Countdown> timeLb{"timeLb"};
  Bound<Label> stateLb{"stateLb"};
  Bound<Object> gavel{"gavel"};
  Bound<RecruitGiftItem> prize{"prize"};
};

}  // namespace

REGISTER_LAYOUT(AuctionItem);
REGISTER_LAYOUT(AuctionTab);
