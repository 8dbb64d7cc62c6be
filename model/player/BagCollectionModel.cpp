/*
 * Builds the player's bag from JSON and keeps the equipment store in step with it. Adding or
 * removing a piece of equipment also updates the store and its notice; other items touch just the
 * bag. ParseData replaces the contents without telling the store, while ParseDataAppendEquipment
 * reuses unchanged pieces and reloads the store when equipment came or went.
 */
#include "model/player/BagCollectionModel.h"

#include "model/items/EquipItem.h"
#include "model/items/EquipmentHelper.h"
#include "model/items/OtherItem.h"

namespace {

// The id key that an entry carries says what it is.
std::shared_ptr<BaseItem> MakeItem(const JsonNode& entry) {
  std::shared_ptr<BaseItem> item;
  // Tested first, because an equipment entry may also carry a gems_id.
  if (entry.Has("equip_id")) item = std::make_shared<EquipItem>();
  else if (entry.Has("gems_id")) item = std::make_shared<GemItem>();
  else if (entry.Has("amulets_id")) item = std::make_shared<AmuletItem>();
  else item = std::make_shared<OtherItem>();
  item->ParseDataFromResource(entry);
  return item;
}

}  // namespace

void BagCollectionModel::AddItem(ItemPtr item) {
  CollectionModel::AddItem(item);
  if (auto equip = std::dynamic_pointer_cast<EquipItem>(item)) {
    EquipmentHelper::Instance().AddEquip(equip);
    EquipmentHelper::Instance().PostNotify();
  }
}

void BagCollectionModel::RemoveItem(const IBaseItem* item) {
  const auto* equip = dynamic_cast<const EquipItem*>(item);
  // The store goes first, while the piece surely exists: the bag may hold its last owner.
  // Afterwards the pointer is just tested for null.
  if (equip) EquipmentHelper::Instance().RemoveEquip(equip);
  CollectionModel::RemoveItem(item);
  if (equip) EquipmentHelper::Instance().PostNotify();
}

std::vector<std::shared_ptr<BaseItem>> BagCollectionModel::GetItemsByItemId(int itemId) const {
  return GetItemsWithId<BaseItem>(itemId);
}

std::shared_ptr<BaseItem> BagCollectionModel::GetItemByUItemId(int uItemId) const {
  return GetItemWithUId<BaseItem>(uItemId);
}

void BagCollectionModel::ParseData(const JsonNode& userBag) {
  Clear();
  for (const JsonNode& entry : userBag.Items()) items.push_back(MakeItem(entry));
}

void BagCollectionModel::ParseDataAppendEquipment(const JsonNode& userBag) {
  std::unordered_map<int, std::shared_ptr<EquipItem>> old;
  // These shared pointers keep the old pieces alive through Clear.
  for (auto& equip : ConvertType<EquipItem>()) old.emplace(equip->uItemId, equip);
  Clear();
  bool hasNewEquip = false;
  for (const JsonNode& entry : userBag.Items()) {
    const auto known = entry.Has("equip_id") ? old.find(entry["uequip_id"].Int()) : old.end();
    // The uid alone isn't enough, as a piece may have become another kind under the same uid.
    if (known != old.end() && known->second->itemId == entry["equip_id"].Int()) {
      items.push_back(known->second);
      continue;
    }
    items.push_back(MakeItem(entry));
    hasNewEquip |= entry.Has("equip_id");
  }
  // Catches pieces that vanished without a new one arriving, such as two kept out of three.
  const bool lostEquip = ConvertType<EquipItem>().size() < old.size();
  if (!hasNewEquip && !lostEquip) return;
  EquipmentHelper::Instance().LoadEquipInBag();
  EquipmentHelper::Instance().PostNotify();
}

// Gives a list, since an equipment and a gem may have the same uid.
std::vector<std::shared_ptr<BaseItem>> BagCollectionModel::GetItemsByItemUId(int uItemId) const {
  auto found = ConvertType<BaseItem>();
  std::erase_if(found, [&](const auto& item) { return item->uItemId != uItemId; });
  return found;
}

std::vector<std::shared_ptr<BaseItem>> BagCollectionModel::GetItemsByType(ItemType type) const {
  auto found = ConvertType<BaseItem>();
  std::erase_if(found, [&](const auto& item) { return item->type_items != type; });
  return found;
}
