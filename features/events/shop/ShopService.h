#pragma once
// The shop's offers and the packs of the VIP levels. The lists are kept for the login, and follow what is bought.

#include <functional>
#include <set>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/ShopItemObject.h"
#include "net/Ask.h"

// A list of offers: a page of the shop.
struct ShopTableObject {
  static constexpr int kShop = 28, kVipPacks = 29;

  int keyEvent = 0;
  std::string title, desc;
  int typeCondition = 0;                           // kShop or kVipPacks
  int typeEvent = 0, numDay = 0, typeReceive = 0;  // kept as the server sent them
  std::vector<ShopItemObject> listShopItem;

  void ParseData(const JsonNode& node);
};

class ShopService : public PerPlayer<ShopService> {
 public:
  using VipLevels = std::vector<std::shared_ptr<ShopItemObject>>;

  ShopService();
  void LoadMissing();  // Asks for those of the two lists that have not been loaded yet.
  void LoadVipLevels(std::function<void(VipLevels)> loaded, bool inBackground = false);
  // What the results of "receiveGiftsExchange" mean, which sells for gold and for points.
  static std::vector<Refusal> Refusals();
  // After a refusal the player is told, and `bought` isn't called.
  void Buy(const std::string& keyEvent, const ShopItemObject& offer, int quantity,
           std::function<void(const std::vector<GiftItem>&)> bought);

  // True when there is no list, and none is being loaded.
  bool IsBare() const { return listShopTable.empty() && loading == 0; }
  const ShopItemObject* Find(int keyEvent, int idGift) const;
  std::string VipKey() const;  // The "key_event" under which VIP packs are bought.

  std::vector<ShopTableObject> listShopTable;  // The shop's own lists come before those of VIP packs.
  Signal<> changed;

 private:
  void Refresh();
  void LoadDataByTypeCondition(int typeCondition, bool inBackground);

  std::set<int> loaded;  // The type conditions whose lists have arrived.
  int loading = 0;       // The number of requests for lists that are under way.
};
