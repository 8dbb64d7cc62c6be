/*
 * Keeps the guild's auction lots in `storeGuild` and tells listeners about news through `changed`.
 * UpdateDataStore reads the whole list, and after that a single lot can change alone: through Pay
 * for the player's own bid, or through a push that ends in HearBid. Refresh reads the list anew,
 * but only once a first reading has set `firstUpdateStore`. Boss points are taken off locally when
 * a payment succeeds, while points that come back from an earlier bid are learned by reloading the
 * membership.
 */
#include "features/guild/auction/AuctionService.h"

#include "core/Notice.h"
#include "core/ServerTime.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "model/guild/GuildUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "model/tables/Lookup.h"
#include "net/Ask.h"

void StoreItem::ParseData(const JsonNode& node) {
  gitem_id = node["gitem_id"].Int();
  boss_point_buy = node["boss_point_buy"].Int();
  boss_point_begin = node["boss_point_begin"].Int();
  gift = {static_cast<GiftItemType>(node["type"].Int()), node["id"].Int(), node["number"].Int()};
  ReadBid(node);
}

// These three fields are read apart from the rest because Pay and HearBid replace them alone,
// leaving the lot's prices and gift untouched.
void StoreItem::ReadBid(const JsonNode& node) {
  boss_point_bid = node["boss_point_bid"].Int();
  owner_id = node["owner_id"].Int();
  owner_name = node["owner_name"].Text();
}

// An `owner_id` counts only once the bid is above the opening price: a lot with begin 100 and bid
// 100 belongs to nobody, whatever id it carries.
bool StoreItem::IsOwn() const { return HasBidder() && owner_id == BaseUser::OwnUid(); }

void StoreGuildModel::ParseData(const JsonNode& node) {
  next_time_update = node["next_time_update"].Double();
  items = ParseList<StoreItem>(node["collection_items"]);
  std::ranges::stable_sort(items, {}, &StoreItem::gitem_id);
}

// The pointer leads into `items`, so it lasts only until the next reading replaces the list. Pay
// therefore looks the lot up again when its answer comes.
StoreItem* StoreGuildModel::Find(int gitem_id) { return FindBy(items, &StoreItem::gitem_id, gitem_id); }

AuctionService::AuctionService() {
  ReadAnew(this, [this] { Refresh(); });
  GuildUtil& guild = GuildUtil::Instance();
  guild.cacheRemoved.Add(this, [this] {
    // Clearing the flag together with the lots keeps Refresh quiet until a screen asks again, and
    // makes that next reading count as a first one.
    storeGuild = {};
    firstUpdateStore = false;
    changed();
  });
  guild.heard.Add(this, [this](GuildAction action, const JsonNode& push) {
    if (action == GuildAction::Bid) HearBid(push);
  });
}

int AuctionService::SecondsClosed() {
  // Both are seconds of the day, 72000 and 72600. At 72100 the result is 500, and at 72600 it is
  // already 0.
  constexpr int kCloses = 20 * 3600, kOpens = kCloses + 600;
  const int now = ServerTime::GameTime();
  return now >= kCloses && now < kOpens ? kOpens - now : 0;
}

void AuctionService::UpdateDataStore() {
  if (!GuildUtil::isJoinGuild()) return;
  Ask(this, GuildRoute("getStoreGuild"), {}, {.otherwise = "boss_guild_error", .inBackground = firstUpdateStore},
      [this, guild = GuildUtil::Own().uguild_id](const JsonNode& reply) {
        // The player may have changed guilds while the request ran, and the lots of the old one
        // must not be shown.
        if (guild != GuildUtil::Own().uguild_id) return;
        storeGuild.ParseData(reply["storeguild"]);
        // A bid of an earlier visit may have come back unheard.
        if (!std::exchange(firstUpdateStore, true)) BaseUser::Instance().GetUserGuild();
        changed();
      });
}

void AuctionService::AuctionStore(int gitem_id, int price, std::function<void()> done) {
  Pay("bidItemStoreGuild", {{"gitem_id", gitem_id}, {"price", price}}, price, [done] {
    MissionService::Instance().AddScore(MissionType::DAUGIABANG);
    done();
  });
}

void AuctionService::BuyItemStore(const StoreItem& item, std::function<void()> done) {
  Pay("buyItemStoreGuild", {{"gitem_id", item.gitem_id}}, item.boss_point_buy, std::move(done));
}

void AuctionService::Pay(std::string_view method, JsonNode body, int price, std::function<void()> done) {
  // Read before `body` is moved into the request. `wasOwn` is settled here too, since a push can
  // change the lot's owner before the answer arrives.
  const int id = body["gitem_id"].Int();
  const StoreItem* before = storeGuild.Find(id);
  const bool wasOwn = before && before->IsOwn();
  Ask(this, GuildRoute(method), std::move(body),
      {.result = "store",
       .refusals = {{2, "store_guild_2"},
                    {3, "store_guild_3"},
                    {4, "store_guild_4"},
                    {5, "store_guild_5"},
                    {6, "store_guild_6"}},
       .otherwise = "boss_guild_error",
       .refused = [this](const JsonNode&) { Refresh(); }},
      [=, this](const JsonNode&) {
        // The full price goes off, even when the player raises their own bid. After 300 and then
        // 500, this takes 500, and the reload below brings the count that includes the returned
        // 300.
        GuildUtil::Book([price](UserGuild& own, GuildBaseItem&) { own.boss_point -= price; });
        if (wasOwn) BaseUser::Instance().GetUserGuild();  // the player's earlier bid has come back
        // The push about a higher bid may be ahead of this answer.
        if (StoreItem* item = storeGuild.Find(id); item && item->boss_point_bid < price) {
          // Reached only while the known bid is lower than `price`. If a push of 520 overtakes the
          // answer to a bid of 500, the lot keeps 520 and its owner.
          const UserGuild& own = GuildUtil::Own();
          item->ReadBid({{"boss_point_bid", price}, {"owner_id", own.uid}, {"owner_name", own.name}});
        }
        changed();
        done();
      });
}

void AuctionService::HearBid(const JsonNode& push) {
  StoreItem* item = storeGuild.Find(push["gitem_id"].Int());
  if (!item) return;
  // Must be asked before ReadBid overwrites the owner.
  const bool wasOwn = item->IsOwn();
  item->ReadBid(push);
  changed();
  // The notice is only for a lot that passes from the player to somebody else. Bids between other
  // members, or the player's own raise, end here.
  if (!wasOwn || item->IsOwn()) return;
  ShowNoticePopup(
      Text("auction_outbid", PlayerWords(item->owner_name), DataManager::Instance().GetNameOfItem(item->gift)));
  BaseUser::Instance().GetUserGuild();  // for the points that come back
}

void AuctionService::Refresh() {
  if (firstUpdateStore) UpdateDataStore();
}
