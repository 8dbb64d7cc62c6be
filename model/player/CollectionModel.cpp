/*
 * Keeps owned things in one ordered list of shared pointers, changes them by object, by unit or by
 * merging a server list, and hands out sorted views. Units are matched by exact class and item id,
 * whereas SyncData matches by the id of the single thing. The Order methods sort copies of the
 * pointers, so the views share their objects with the collection but leave its order alone.
 */
#include "model/player/CollectionModel.h"

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/items/AccessoryItem.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/BaseItem.h"
#include "model/tables/DataManager.h"

namespace {

// Takes the vector by value, so the caller's order isn't touched. The sort is stable: items that
// `less` finds equal stay in the collection's order.
template <class Item, class Less>
std::vector<std::shared_ptr<Item>> Sorted(std::vector<std::shared_ptr<Item>> items, Less less) {
  std::ranges::stable_sort(items, [&](const auto& a, const auto& b) { return less(*a, *b); });
  return items;
}

// Best quality first, then the strongest, then by name.
bool HeroLess(const BaseCharacter& a, const BaseCharacter& b) {
  if (a.color != b.color) return a.color > b.color;
  if (a.force != b.force) return a.force > b.force;
  return a.name < b.name;
}

// Pieces of these heroes are listed whatever their quality.
bool IsAlwaysListed(int charId) { return charId >= 98 && charId <= 100; }

}  // namespace

// A NullItem counts as an entry, so a team filled with empty places takes nothing here; use
// ReplaceObjectAtIndex for it.
void CollectionModel::AddItem(ItemPtr item) {
  if (maxOfSlot < 1 || Count() != maxOfSlot) items.push_back(std::move(item));
}

// Looks for this very object, not for an equal id, and does nothing if it isn't there. Later
// entries move up by one. The list may hold the last reference, so a caller who still needs the
// item must own one.
void CollectionModel::RemoveItem(const IBaseItem* item) {
  auto found = std::ranges::find(items, item, &ItemPtr::get);
  if (found != items.end()) items.erase(found);
}

void CollectionModel::FillAllSlotNullItem() {
  while (Count() < maxOfSlot) items.push_back(std::make_shared<NullItem>());
}

// Null means that the index is out of range; an empty place gives a NullItem.
ItemPtr CollectionModel::GetItemAtIndex(int index) const {
  return index >= 0 && index < Count() ? items[index] : nullptr;
}

void CollectionModel::ReplaceObjectAtIndex(int index, ItemPtr item) {
  if (index >= 0 && index < Count()) items[index] = std::move(item);
}

std::vector<std::shared_ptr<BaseCharacter>> CollectionModel::GetItemNotNull() const {
  return ConvertType<BaseCharacter>();
}

ItemPtr CollectionModel::FindSame(const IBaseItem& item) const {
  for (const ItemPtr& entry : items) {
    // The exact class has to match, because different kinds of things may use the same number as
    // id.
    if (typeid(*entry) == typeid(item) && item.IsSameItem(entry->ItemIDInt())) return entry;
  }
  return nullptr;
}

void CollectionModel::AddItemUnit(const ItemPtr& item, int numOfUnit) {
  if (numOfUnit < 1) return;
  if (const ItemPtr same = FindSame(*item)) {
    same->quantity = AddClamped(same->quantity, numOfUnit);
    return;
  }
  // A BaseItem is cloned, so setting the quantity below doesn't touch the caller's object.
  // Anything else is stored as it is, and the caller sees its quantity change.
  const auto* bagItem = dynamic_cast<const BaseItem*>(item.get());
  items.push_back(bagItem ? bagItem->Clone() : item);
  items.back()->quantity = numOfUnit;
}

// Returns false when there is nothing to take or no such entry. Taking more than is held still
// succeeds: 3 held minus 5 removes the entry.
bool CollectionModel::RemoveItemUnit(const IBaseItem& item, int numOfUnit) {
  const ItemPtr same = numOfUnit < 1 ? nullptr : FindSame(item);
  if (!same) return false;
  same->quantity -= numOfUnit;
  // The qualified call bypasses an override such as the bag's.
  if (same->quantity < 1) CollectionModel::RemoveItem(same.get());
  return true;
}

void CollectionModel::SyncData(const JsonNode& list, const char* uItemIdKey, const char* quantityKey,
                               ItemPtr (*make)()) {
  struct SyncItem {
    int syncId = 0;
    int quantity = 1;
    JsonNode data;
  };
  std::vector<SyncItem> synced;
  for (const JsonNode& node : list.Items()) {
    // Without a quantity key each record stands for one piece. Records with a count below 1 are
    // left out, so their old entries vanish as well.
    const int count = quantityKey ? node[quantityKey].Int() : 1;
    if (count > 0) synced.push_back({node[uItemIdKey].Int(), count, node});
  }
  // Both lists must ascend by id for the single pass below.
  std::ranges::stable_sort(synced, {}, &SyncItem::syncId);
  std::ranges::stable_sort(items, {}, [](const ItemPtr& item) { return item->UItemID(); });

  // Example: with old ids 2, 5, 7 and server ids 5, 8, the 2 is skipped, 5 is kept and parsed
  // again, and 8 is made new; 7 is left behind. If an id comes twice, an old object is used for
  // one record at most.
  std::vector<ItemPtr> merged;
  size_t old = 0;
  for (const SyncItem& entry : synced) {
    while (old < items.size() && items[old]->UItemID() < entry.syncId) ++old;  // the server no longer has these
    const bool isKept = old < items.size() && items[old]->UItemID() == entry.syncId;
    merged.push_back(isKept ? items[old++] : make());
    merged.back()->ParseData(entry.data);
    // Set after ParseData, so that the count read above has the last word.
    merged.back()->quantity = entry.quantity;
  }
  items = std::move(merged);
}

std::vector<std::shared_ptr<BaseCharacter>> CollectionModel::OrderCharacter() const {
  auto heroes = ConvertType<BaseCharacter>();
  // One hero with charID -1 is enough to leave the whole list in the collection's order.
  if (std::ranges::any_of(heroes, [](const auto& hero) { return hero->charID == -1; })) return heroes;
  return Sorted(std::move(heroes), HeroLess);
}

std::vector<std::shared_ptr<CharacterPiece>> CollectionModel::OrderPiece() const {
  const DataManager& tables = DataManager::Instance();
  const auto all = ConvertType<CharacterPiece>();
  auto listed = all;
  std::erase_if(listed, [&](const auto& piece) {
    const BaseCharacter* hero = tables.GetCharacterById(piece->charID);
    return !hero || (hero->color <= 1 && !IsAlwaysListed(piece->charID));
  });
  // When the filter leaves nothing, the pieces are shown unfiltered and unsorted instead of an
  // empty list.
  if (listed.empty()) return all;
  // The lookups can be dereferenced because pieces without a hero in the tables were erased above.
  // The order follows the hero, not the piece.
  return Sorted(std::move(listed), [&](const CharacterPiece& a, const CharacterPiece& b) {
    return HeroLess(*tables.GetCharacterById(a.charID), *tables.GetCharacterById(b.charID));
  });
}

// Treasures that a hero wears come first, then those that one could wear, then those that only feed others.
std::vector<std::shared_ptr<AccessoryItem>> CollectionModel::OrderAccessory() const {
  const auto group = [](const AccessoryItem& treasure) {
    return treasure.ucharID >= 0 ? 0 : AccessoryUtil::IsExpAccessory(treasure.accesID) ? 2 : 1;
  };
  return Sorted(ConvertType<AccessoryItem>(), [&](const AccessoryItem& a, const AccessoryItem& b) {
    if (group(a) != group(b)) return group(a) < group(b);
    // Worn treasures count as equal and so keep the collection's order.
    if (group(a) == 0) return false;
    if (a.color != b.color) return a.color > b.color;
    return a.accesID > b.accesID;
  });
}

std::vector<std::shared_ptr<AccessoryItemPiece>> CollectionModel::OrderAccessoryPiece() const {
  const auto color = [](const AccessoryItemPiece& piece) {
    const AccessoryItem* treasure = DataManager::Instance().GetAccessoryById(piece.acessID);
    // A piece whose treasure isn't in the tables gets color 0 instead of being dropped.
    return treasure ? treasure->color : 0;
  };
  return Sorted(ConvertType<AccessoryItemPiece>(), [&](const AccessoryItemPiece& a, const AccessoryItemPiece& b) {
    return color(a) != color(b) ? color(a) > color(b) : a.acessID > b.acessID;
  });
}

// Groups by type, ascending; within a type the best color comes first, then the largest quantity,
// then the name.
std::vector<std::shared_ptr<BaseItem>> CollectionModel::OrderBag() const {
  return Sorted(ConvertType<BaseItem>(), [](const BaseItem& a, const BaseItem& b) {
    if (a.type_items != b.type_items) return a.type_items < b.type_items;
    if (a.color != b.color) return a.color > b.color;
    if (a.quantity != b.quantity) return a.quantity > b.quantity;
    return a.name < b.name;
  });
}
