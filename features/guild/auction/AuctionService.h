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
  int owner_id = 0;  // The player who holds the highest bid.
  std::string owner_name;
  int boss_point_buy = 0;  // The price at which a bid buys the lot at once.
  int boss_point_begin = 0;
  int boss_point_bid = 0;
  GiftItem gift;

  void ParseData(const JsonNode& node);
  void ReadBid(const JsonNode& node);
  bool IsOnSale() const { return boss_point_bid < boss_point_buy; }
  bool HasBidder() const { return boss_point_bid > boss_point_begin; }
  bool IsOwn() const;  // Whether the player holds the highest bid.
  int Price() const { return HasBidder() ? boss_point_bid : boss_point_begin; }
};

struct StoreGuildModel {
  double next_time_update = 0;   // When the auction closes, in milliseconds since 1970.
  std::vector<StoreItem> items;  // In the order of their `gitem_id`.

  void ParseData(const JsonNode& node);
  StoreItem* Find(int gitem_id);
};

class AuctionService : public PerPlayer<AuctionService> {
 public:
  AuctionService();

  static int SecondsClosed();  // What is left of the daily pause from 20:00 to 20:10, and 0 at other times.

  void UpdateDataStore();  // Only the first reading shows the loading overlay.
  // Sends a bid. At the price `boss_point_buy` it buys the lot. `done` is called only after a success, and perhaps when
  // its screen is gone.
  void AuctionStore(int gitem_id, int price, std::function<void()> done);
  // Buys the lot at once, and counts for no mission. No screen uses it.
  void BuyItemStore(const StoreItem& item, std::function<void()> done);

  StoreGuildModel storeGuild;
  bool firstUpdateStore = false;  // The lots have been loaded.
  Signal<> changed;

 private:
  void Pay(std::string_view method, JsonNode body, int price, std::function<void()> done);
  void HearBid(const JsonNode& push);
  void Refresh();
};
