#pragma once
// An ordered collection of owned things. One with a fixed number of places holds a NullItem where a place is empty.

#include <memory>
#include <typeinfo>
#include <vector>

#include "engine/Numbers.h"
#include "model/items/IBaseItem.h"
#include "model/player/ASItem.h"
#include "model/tables/DataFault.h"

class AccessoryItem;
class AccessoryItemPiece;
class BaseCharacter;
class BaseItem;
class CharacterPiece;

class CollectionModel {
 public:
  CollectionModel() = default;
  explicit CollectionModel(int maxOfSlot) : maxOfSlot(maxOfSlot) {}
  virtual ~CollectionModel() = default;

  virtual void AddItem(ItemPtr item);  // does nothing when all places are taken
  virtual void RemoveItem(const IBaseItem* item);
  void Clear() { items.clear(); }
  int Count() const { return static_cast<int>(items.size()); }
  void FillAllSlotNullItem();
  ItemPtr GetItemAtIndex(int index) const;
  void ReplaceObjectAtIndex(int index, ItemPtr item);

  // Of class T, or of one derived from it.
  template <class T>
  std::shared_ptr<T> GetItemWithId(int itemId) const {
    return FindItem<T>([&](const IBaseItem& item) { return item.ItemIDInt() == itemId; });
  }
  template <class T>
  std::shared_ptr<T> GetItemWithUId(int uItemId) const {
    return FindItem<T>([&](const IBaseItem& item) { return item.UItemID() == uItemId; });
  }
  template <class T>
  std::vector<std::shared_ptr<T>> ConvertType() const {
    std::vector<std::shared_ptr<T>> found;
    found.reserve(items.size());
    for (const ItemPtr& item : items) {
      if (auto wanted = std::dynamic_pointer_cast<T>(item)) found.push_back(std::move(wanted));
    }
    return found;
  }
  template <class T>
  std::vector<std::shared_ptr<T>> GetItemsWithId(int itemId) const {
    auto found = ConvertType<T>();
    std::erase_if(found, [&](const auto& item) { return item->ItemIDInt() != itemId; });
    return found;
  }
  template <class T = IBaseItem>
  int QuantityOf(int itemId) const {
    int sum = 0;
    for (const auto& item : GetItemsWithId<T>(itemId)) sum = AddClamped(sum, item->quantity);
    return sum;
  }
  std::vector<std::shared_ptr<BaseCharacter>> GetItemNotNull() const;  // the heroes of a team

  // Units of one kind add up in one entry. `data` describes the first of its kind.
  template <class T>
  void AddItemUnit(const JsonNode& data, int itemId, int numOfUnit) {
    for (const ItemPtr& item : items) {
      if (typeid(*item) == typeid(T) && item->IsSameItem(itemId)) {
        item->quantity = AddClamped(item->quantity, numOfUnit);
        return;
      }
    }
    auto item = std::make_shared<T>();
    item->ParseData(data);
    item->quantity = numOfUnit;
    items.push_back(std::move(item));
  }
  void AddItemUnit(const ItemPtr& item, int numOfUnit);
  bool RemoveItemUnit(const IBaseItem& item, int numOfUnit);

  // Sets what the player now holds of one thing.
  template <class T>
  void SyncASItemData(const ASItem& change) {
    for (const ItemPtr& item : items) {
      if (item->UItemID() != change.uItemId || typeid(*item) != typeid(T)) continue;
      item->quantity = std::max(change.number, 0);
      if (change.number < 1) RemoveItem(ItemPtr(item).get());
      return;
    }
    if (change.number < 1) return ReportDataFault("the player never had {} #{}", change.itemId, change.uItemId);
    auto item = std::make_shared<T>();
    item->ParseDataAS(change);
    AddItem(std::move(item));
  }

  // Adds a thing for each record of the server's list.
  template <class T>
  void ParseDataObject(const JsonNode& list) {
    items.reserve(items.size() + list.Size());
    for (const JsonNode& node : list.Items()) {
      auto item = std::make_shared<T>();
      item->ParseData(node);
      items.push_back(std::move(item));
    }
  }

  // Becomes the server's list, ascending by id; what is still there stays the same object.
  template <class T>
  void SyncData(const JsonNode& list, const char* uItemIdKey, const char* quantityKey = nullptr) {
    SyncData(list, uItemIdKey, quantityKey, []() -> ItemPtr { return std::make_shared<T>(); });
  }

  // Sorted views. The collection itself stays as it is.
  std::vector<std::shared_ptr<BaseCharacter>> OrderCharacter() const;
  std::vector<std::shared_ptr<CharacterPiece>> OrderPiece() const;  // without those of the plainest heroes
  std::vector<std::shared_ptr<AccessoryItem>> OrderAccessory() const;
  std::vector<std::shared_ptr<AccessoryItemPiece>> OrderAccessoryPiece() const;
  std::vector<std::shared_ptr<BaseItem>> OrderBag() const;

  int maxOfSlot = 0;  // 0: as many as come
  std::vector<ItemPtr> items;

 private:
  template <class T, class Test>
  std::shared_ptr<T> FindItem(Test isWanted) const {
    for (const ItemPtr& item : items) {
      if (!isWanted(*item)) continue;
      if (auto wanted = std::dynamic_pointer_cast<T>(item)) return wanted;
    }
    return nullptr;
  }
  ItemPtr FindSame(const IBaseItem& item) const;
  void SyncData(const JsonNode& list, const char* uItemIdKey, const char* quantityKey, ItemPtr (*make)());
};
