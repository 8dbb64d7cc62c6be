#pragma once
// The guild's auction: lots for boss points, kept fresh by the pushes about other members' bids.

#include <functional>
#include <string>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/GiftItem.h"

struct StoreItem {
  int gitem_id = 0;
  int owner_id = 0;  // who holds the highest bid
  std::string owner_name;
  int boss_point_buy = 0;  // the price that buys it out
  int boss_point_begin = 0;
  int boss_point_bid = 0;
  GiftItem gift;

  void ParseData(const JsonNode& node);
  void ReadBid(const JsonNode& node);
  bool IsOnSale() const { return boss_point_bid < boss_point_buy; }
  bool HasBidder() const { return boss_point_bid > boss_point_begin; }
  bool IsOwn() const;  // the player holds the highest bid
  int Price() const { return HasBidder() ? boss_point_bid : boss_point_begin; }
};

struct StoreGuildModel {
  double next_time_update = 0;   // when it closes, in milliseconds since 1970
  std::vector<StoreItem> items;  // by their `gitem_id`

  void ParseData(const JsonNode& node);
  StoreItem* Find(int gitem_id);
};

class AuctionService : public PerPlayer<AuctionService> {
 public:
  AuctionService();

  static int SecondsClosed();  // that are left of the daily pause, from 20:00 to 20:10; 0 at other times

  void UpdateDataStore();  // the player waits only for the first one
  // A bid, which buys the lot out at its last price. `done` comes only after a success, perhaps when its screen is
  // gone.
  void AuctionStore(int gitem_id, int price, std::function<void()> done);
  void BuyItemStore(const StoreItem& item, std::function<void()> done);  // buys it out, and counts for no mission

  StoreGuildModel storeGuild;
  bool firstUpdateStore = false;  // it has been loaded
  Signal<> changed;

 private:
  void Pay(std::string_view method, JsonNode body, int price, std::function<void()> done);
  void HearBid(const JsonNode& push);
  void Refresh();
};
