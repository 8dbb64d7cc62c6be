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

  // Always the same four: items and amulets, pieces, equipment, gems.
  const std::vector<InventoryData>& GetInventoryOrdered();
  void SetNeedOrder();  // the bag has changed: the sections follow at once, and the badges
  Signal<> changed;

  int GetInventoryCount();  // what takes room in the bag: entries, without gems and pieces
  int GetGemCount();
  int GetShardCount();
  bool isMaxBag();

  static int PriceItemInResource(const BaseItem& item);
  static void BuySlotInventory();  // room for ten more, after the player has agreed

 private:
  const CollectionModel& Section(InventoryType type);
  std::vector<InventoryData> inventoryData;
};
