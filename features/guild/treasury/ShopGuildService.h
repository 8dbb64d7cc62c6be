#pragma once
// The guild's treasury: the offers of its shop, and the box into which its members donate silver each day.

#include <functional>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/GiftItem.h"

struct ShopItemModel {
  int price = 0;        // prestige for one unit
  int neededLevel = 0;  // of the guild
  int id_gift = 0;
  int number_in_day = 0;  // How many are left today.
  int buy_in_day = 0;
  bool exchangeable = false;
  std::vector<GiftItem> gifts;

  void ParseData(const JsonNode& node);
};

struct ShopGuildModel {
  int uid = 0;
  std::vector<ShopItemModel> collection_shopguild;  // the cheapest first

  void ParseData(const JsonNode& node);
};

// A chest of the box.
struct DonationGift {
  int opensAt = 0;  // the guild's silver of the day
  int id_gift = 0;
  std::vector<GiftItem> gifts;

  void ParseData(const JsonNode& node);
};

// One way to donate into the box.
struct DonationSilver {
  int prestige = 0;  // that the donor gains
  int id_gift = 0;
  std::vector<GiftItem> condtions;

  void ParseData(const JsonNode& node);
  int Silver() const { return condtions.empty() ? 0 : condtions.front().number; }
};

struct TuBaoBonModel {
  enum Status { kLocked, kClaimable, kClaimed };

  int uguild_id = 0;
  int total_donation_inday = 0;  // of the whole guild
  int number_member_join = 0;    // How many members have donated today.
  int turn_donate_in_day = 0;    // How many donations the player has left today.
  double remainTime = 0;         // when the day ends, in seconds of the server's clock
  std::vector<DonationGift> listGift;
  std::vector<DonationSilver> listSilver;
  std::vector<int> listReceive;  // the chests that the player has claimed

  void ParseData(const JsonNode& node);
  void ReadTotals(const JsonNode& node);
  Status StatusOf(const DonationGift& chest) const;
  static float PlaceOnBar(int silver);  // from 0 to 1
};

struct DonationResult {
  bool up_level = false;
  int level_guild = 0;
};

class ShopGuildService : public PerPlayer<ShopGuildService> {
 public:
  ShopGuildService();

  // Only the first reading of each shows the loading overlay.
  void UpdateDataShop();
  void UpdateData();

  // The callbacks are called only after a success, and perhaps when their screen is gone.
  void BuyItemInShop(const ShopItemModel& offer, int qty, std::function<void(const GiftModel&)> bought);
  void DonateSilver(const DonationSilver& option, std::function<void(const DonationResult&)> donated);
  void ReceiveGift(int id_gift, std::function<void(const GiftModel&)> received);

  ShopGuildModel shopGuild;
  TuBaoBonModel tuBaoBon;
  bool firstUpdateShop = false, firstUpdateDonate = false;  // Whether the shop and the box have been loaded.
  Signal<> changed;

 private:
  void Refresh();
  void RemoveCache();
  void UpdateBadge();

  int shopLevel = 0;  // The guild's level when the offers were asked for.
};
