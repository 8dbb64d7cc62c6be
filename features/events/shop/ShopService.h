#pragma once
// The shop's offers and the packs of the VIP levels. The lists are kept for the login, and follow what is bought.

#include <functional>
#include <set>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/ShopItemObject.h"

// A list of offers: a page of the shop.
struct ShopTableObject {
  static constexpr int kShop = 28, kVipPacks = 29;

  int keyEvent = 0;
  std::string title, desc;
  int typeCondition = 0;  // one of the two above
  std::vector<ShopItemObject> listShopItem;

  void ParseData(const JsonNode& node);
};

class ShopService : public PerPlayer<ShopService> {
 public:
  using VipLevels = std::vector<std::shared_ptr<ShopItemObject>>;

  ShopService();
  void LoadMissing();
  void LoadVipLevels(std::function<void(VipLevels)> loaded);
  // A refusal is told, and `bought` isn't called.
  void Buy(const std::string& keyEvent, const ShopItemObject& offer, int quantity,
           std::function<void(const std::vector<GiftItem>&)> bought);

  bool IsBare() const { return listShopTable.empty() && loading == 0; }  // and nothing more is coming
  const ShopItemObject* Find(int keyEvent, int idGift) const;
  std::string VipKey() const;  // under which the packs are bought

  std::vector<ShopTableObject> listShopTable;  // the shop's own first
  Signal<> changed;

 private:
  void Refresh();
  void LoadDataByTypeCondition(int typeCondition, bool inBackground);

  std::set<int> loaded;  // conditions
  int loading = 0;       // lists on their way
};
