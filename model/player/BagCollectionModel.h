#pragma once
// The bag: equipment that nobody wears, gems, amulets and all other items. Equipment that comes or goes is told to the
// equipment store.

#include "model/items/BaseItem.h"
#include "model/player/CollectionModel.h"

class BagCollectionModel : public CollectionModel {
 public:
  void AddItem(ItemPtr item) override;
  void RemoveItem(const IBaseItem* item) override;

  void ParseData(const JsonNode& userBag);  // replaces everything
  // The same, but equipment that hasn't changed stays the same object.
  void ParseDataAppendEquipment(const JsonNode& userBag);

  template <class T = BaseItem>
  std::shared_ptr<T> GetItemById(int itemId) const {
    return GetItemWithId<T>(itemId);
  }
  std::vector<std::shared_ptr<BaseItem>> GetItemsByItemId(int itemId) const;
  std::shared_ptr<BaseItem> GetItemByUItemId(int uItemId) const;
  std::vector<std::shared_ptr<BaseItem>> GetItemsByItemUId(int uItemId) const;
  std::vector<std::shared_ptr<BaseItem>> GetItemsByType(ItemType type) const;

  template <class T>
  int GetTotalQuantityItem(int itemId) const {
    return QuantityOf<T>(itemId);
  }
};
