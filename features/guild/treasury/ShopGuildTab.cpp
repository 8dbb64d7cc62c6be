// The treasury's shop. It sells offers for prestige, each a limited number of times a day.

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/RecycleList.h"
#include "features/guild/treasury/ShopGuildBuyPopupData.h"
#include "model/guild/GuildUtil.h"
#include "model/tables/Lookup.h"
#include "ui/offers/Offers.h"
#include "ui/popups/GiftPopup.h"

namespace {

ShopGuildService& Service() { return ShopGuildService::Instance(); }

PointOffer AsOffer(const ShopItemModel& item, int guildLevel) {
  PointOffer offer{.gifts = item.gifts, .price = item.price, .left = item.number_in_day, .explainsLack = true};
  if (item.exchangeable) return offer;
  // An offer that cannot be exchanged is either used up or still locked, and the guild's level
  // decides which. If it needs level 5, a guild at level 3 sees it locked and one at level 5 sees
  // it sold out.
  offer.isSoldOut = guildLevel >= item.neededLevel;
  if (offer.isSoldOut) offer.note = Text("shop_guild_2");
  else offer.lockedBy = fmt::format("{} {}", Text("ui_bang_cap"), item.neededLevel);
  return offer;
}

void OnClickBtnBuy(const ShopItemModel& item) {
  const auto buy = [item](int qty) {
    // The list may have been read anew while the player chose how many.
    const ShopItemModel* now = FindBy(Service().shopGuild.collection_shopguild, &ShopItemModel::id_gift, item.id_gift);
    // The player agreed to the price shown in the popup, so the purchase is dropped if the offer
    // has vanished or now costs something else.
    if (!now || now->price != item.price) return ShowNoticePopup(Text("price_changed"));
    Service().BuyItemInShop(item, qty, [](const GiftModel& gifts) { ShowGiftPopup(gifts.list); });
  };
  ScreenManager::Instance()->PopUp("ShopGuildBuyPopup", ShopGuildBuyPopupData{item, buy});
}

// Draws the offers from the service's list and the guild's level. It watches both sources, because
// the offers come from one and the locks and the prestige from the other.
class ShopGuildTab : public Component {
 protected:
  void OnStart() override {
    Watch(*this, Service().changed, [this] { ReLoadData(); });
    Watch(*this, GuildUtil::Instance().changed, [this] { ReLoadData(); });
    ReLoadData();
  }
  void OnEnable() override {
    // Asks only while nothing is loaded, which is again the case after the service has emptied its
    // cache.
    if (!Service().firstUpdateShop) Service().UpdateDataShop();
  }

 private:
  void ReLoadData() {
    const GuildBaseItem* guild = GuildUtil::Guild();
    // Signals can arrive before the first reading or after the player has left the guild; the grid
    // then stays as it was.
    if (!guild || !Service().firstUpdateShop) return;
    const std::vector<ShopItemModel>& shopItems = Service().shopGuild.collection_shopguild;
    std::vector<PointOffer> offers;
    for (const ShopItemModel& item : shopItems) offers.push_back(AsOffer(item, guild->level));
    // The callback holds its own copy of the list, so an index still means the offer that was
    // drawn even after the service has read a new list.
    ShowOffers(*grid, offers, Points::Guild, GuildUtil::Own().reputation_using_point,
               [shopItems](size_t index) { OnClickBtnBuy(shopItems[index]); });
  }

  Bound<RecycleList> grid{"grid"};
};

}  // namespace

REGISTER_LAYOUT(ShopGuildTab);
