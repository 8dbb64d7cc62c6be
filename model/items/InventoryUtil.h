#pragma once
// What the player owns besides heroes and treasures, in the sections that the inventory shows.

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/player/CollectionModel.h"

enum class InventoryType { Item, Shard, Equip, Gem, None };

struct InventoryData {
  std::string section;  // title
  InventoryType type = InventoryType::None;
  CollectionModel collection;
};

class InventoryUtil : public PerPlayer<InventoryUtil> {
 public:
  static constexpr int kMostSlots = 400;

  // There are always four sections: items and amulets, pieces, equipment, gems.
  const std::vector<InventoryData>& GetInventoryOrdered();
  void SetNeedOrder();  // Call it after changing the bag. It renews sections and badges, and tells `changed`.
  Signal<> changed;

  int GetInventoryCount();  // The slots in use. A stack takes one; gems and pieces take none.
  int GetGemCount();
  int GetShardCount();
  bool isMaxBag();

  static int PriceItemInResource(const BaseItem& item);
  static void BuySlotInventory();  // Buys ten slots without a question; BagService::OfferSlots asks first.

 private:
  const CollectionModel& Section(InventoryType type);
  std::vector<InventoryData> inventoryData;
};
