#pragma once
// An offer: of a shop, or what a VIP level brings.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "model/items/GiftItem.h"

struct ShopItemObject {
  int idGift = 0;
  int vip = 0;  // the VIP level that it needs, or that it is about
  int priceNormal = 0;
  int priceSpecial = 0;        // 0: no discount
  int numberReceiveInDay = 0;  // bought today
  bool exchangeAble = false;
  int vipShow = 0;    // the VIP level from which it is listed
  std::string title;  // of a pack; a single thing has none
  std::string desc;
  std::vector<GiftItem> gifts;
  int xp = 0;  // VIP points that the level requires

  void ParseData(const JsonNode& node);
  void ParseDataVipInfo(const JsonNode& node);  // an entry of the list of VIP levels

  bool IsPack() const { return !title.empty(); }
  int Price() const { return priceSpecial != 0 ? priceSpecial : priceNormal; }
  int Discount() const;  // percent
  // The number of its first gift is the most that a day allows; none when there is no limit.
  std::optional<int> LeftToday() const;
};

// What the screen of all VIP levels opens with.
struct VipInfoSceneData {
  static constexpr const char* kVipPacks = "48";  // the exchange that sells their packs
  std::string keyEvent = kVipPacks;
  std::vector<std::shared_ptr<ShopItemObject>> listVip;  // none: the screen loads its own
};
