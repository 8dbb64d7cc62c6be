/*
 * Sorts what the player owns into four inventory sections, counts them, looks up prices and buys
 * more room. The sections are built on first use and kept until SetNeedOrder drops them, so
 * whoever changes the bag has to call it, or lists and counts stay old. The bag limit itself lives
 * in BaseUser and is compared with the counts made here.
 */
#include "model/items/InventoryUtil.h"

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/text/TextTable.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryItem.h"
#include "model/items/EquipItem.h"
#include "model/items/OtherItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"

namespace {

InventoryType SectionOf(const BaseItem& item) {
  switch (item.type_items) {
    case ItemType::Item:
    case ItemType::Amulet:
      return InventoryType::Item;
    case ItemType::Equip:
      return InventoryType::Equip;
    case ItemType::Gem:
      return InventoryType::Gem;
    case ItemType::None:
      break;
  }
  return InventoryType::None;
}

}  // namespace

// An empty vector means that the sections must be built. SetNeedOrder empties it, so don't hold
// the returned reference across that call.
const std::vector<InventoryData>& InventoryUtil::GetInventoryOrdered() {
  if (!inventoryData.empty()) return inventoryData;

  const BaseUser& user = BaseUser::Instance();
  inventoryData = {{Text("ui_nguyen_lieu"), InventoryType::Item},
                   {Text("ui_piece"), InventoryType::Shard},
                   {Text("ui_trang_bi"), InventoryType::Equip},
                   {Text("ui_ngoc"), InventoryType::Gem}};
  for (const auto& item : user.bag.OrderBag()) {
    for (InventoryData& section : inventoryData) {
      // Items of kind None match no section and are left out.
      if (section.type == SectionOf(*item)) section.collection.items.push_back(item);
    }
  }
  // Index 1 is the Shard section in the list above; keep the two in step. Hero pieces come before
  // accessory pieces.
  auto& shards = inventoryData[1].collection.items;
  for (const auto& piece : user.character_pieces.OrderPiece()) shards.push_back(piece);
  for (const auto& piece : user.accessories_pieces.OrderAccessoryPiece()) shards.push_back(piece);
  return inventoryData;
}

// The old sections go first, so that listeners of `changed` get fresh ones when they ask.
void InventoryUtil::SetNeedOrder() {
  inventoryData.clear();
  CharacterUtil::Instance().UpdateBadge();
  changed();
}

const CollectionModel& InventoryUtil::Section(InventoryType type) {
  // The result of the search isn't checked: pass one of the four listed types, not None.
  return std::ranges::find(GetInventoryOrdered(), type, &InventoryData::type)->collection;
}

int InventoryUtil::GetInventoryCount() {
  return Section(InventoryType::Item).Count() + Section(InventoryType::Equip).Count();
}
int InventoryUtil::GetGemCount() { return Section(InventoryType::Gem).Count(); }
int InventoryUtil::GetShardCount() { return Section(InventoryType::Shard).Count(); }
bool InventoryUtil::isMaxBag() { return GetInventoryCount() >= BaseUser::Instance().max_bag_objects; }

// Gives 0 when the item has no kind or its template isn't in the tables.
int InventoryUtil::PriceItemInResource(const BaseItem& item) {
  const DataManager& tables = DataManager::Instance();
  const BaseItem* resource = nullptr;
  switch (item.type_items) {
    case ItemType::Equip:
      resource = tables.GetEquipById(item.itemId);
      break;
    case ItemType::Item:
      resource = tables.GetOtherItemById(item.itemId);
      break;
    case ItemType::Gem:
      resource = tables.GetGemItemById(item.itemId);
      break;
    case ItemType::Amulet:
      resource = tables.GetAmuletItemById(item.itemId);
      break;
    case ItemType::None:
      break;
  }
  return resource ? resource->price : 0;
}

void InventoryUtil::BuySlotInventory() {
  BaseUser& user = BaseUser::Instance();
  // Both checks run before anything is sent: first the limit on slots, then the price of the next
  // extension.
  if (user.max_bag_objects >= kMostSlots) return ShowNoticePopup(Text("msg_ban_da_dat_so_luong_o_toi_da"));
  if (user.coin < user.coin_require_next_bag_object) return NapVangConfirm(user.coin_require_next_bag_object);
  const auto read = [&user](const JsonNode& reply) {
    // The balance is taken over whatever the outcome; a reply without "coin" leaves it as it is.
    user.SetCoin(reply["coin"].Int(user.coin));
    // Older servers send no "extend", and say only in "extend_slot" whether the player got the room.
    const int ofOlderServers = !reply.Has("extend_slot") ? 0 : reply["extend_slot"].Bool() ? 1 : 2;
    // 1 means that the room was granted, 2 leads to the same gold prompt as the check above, and
    // other values show a refusal. An older reply with "extend_slot" false therefore counts as 2,
    // and one with neither key as 0, a refusal.
    switch (reply["extend"].Int(ofOlderServers)) {
      case 1:
        // Matches the number sent in the request. It is raised before SetNeedOrder, so that
        // listeners asking isMaxBag see the new limit: with 50 slots in use out of 50, the bag is
        // no longer full at 60.
        user.max_bag_objects += 10;
        user.coin_require_next_bag_object = reply["coin_require_next"].Int(user.coin_require_next_bag_object);
        Instance().SetNeedOrder();  // takes "full" off the badge
        ShowNoticePopup(Text("add_slot_bad_success"));
        NotificationCenter::PostNotification(nullptr, NT::UPDATE_USERINFO);
        break;
      case 2:
        NapVangConfirm(user.coin_require_next_bag_object);
        break;
      default:
        ShowNoticePopup(Text("msg_ko_the_them"));
    }
  };
  Ask(&user, "area.pageBagHandler.extensionUserBagObj", {{"uid", user.uid}, {"number", 10}},
      {.otherwise = "error_reset_game"}, read);
}
