/*
 * Keeps the shop's lists of offers for all screens, loads them by condition and carries out
 * purchases. Each answer replaces the lists of its own condition and then fires changed, on which
 * the screens redraw. Conditions that have been answered once are remembered in loaded and read
 * again in the background by Refresh. A purchase is counted in the kept lists at once, without
 * waiting for a reload.
 */
#include "features/events/shop/ShopService.h"

#include "core/FullHours.h"
#include "engine/Numbers.h"
#include "model/player/Charge.h"
#include "model/tables/Lookup.h"

namespace {

void CountPurchase(ShopItemObject& offer, int quantity) {
  offer.numberReceiveInDay = AddClamped(offer.numberReceiveInDay, quantity);
  // A pack is used up by one purchase, another offer only when its daily limit is reached. Without
  // a limit LeftToday() is empty, which doesn't equal 0, so the offer stays open.
  if (offer.IsPack() || offer.LeftToday() == 0) offer.exchangeAble = false;
}

}  // namespace

void ShopTableObject::ParseData(const JsonNode& node) {
  keyEvent = node["key_event"].Int();
  title = node["title"].Text();
  desc = node["line_desc"].Text();
  typeEvent = node["type_event"].Int();
  numDay = node["num_day"].Count();
  typeReceive = node["type_receive"].Int();
  typeCondition = node["type_condition"].Int();
  listShopItem = ParseList<ShopItemObject>(node["lists"]);
  // Offers without gifts are dropped here, because the cells and the counter take the first gift
  // without checking.
  std::erase_if(listShopItem, [](const ShopItemObject& offer) { return offer.gifts.empty(); });
}

ShopService::ShopService() {
  AtFullHours(this, [this] { Refresh(); });
  ReadAnew(this, [this] { Refresh(); });
}

void ShopService::Refresh() {
  for (const int condition : loaded) LoadDataByTypeCondition(condition, true);
}

void ShopService::LoadMissing() {
  for (const int condition : {ShopTableObject::kShop, ShopTableObject::kVipPacks}) {
    if (!loaded.contains(condition)) LoadDataByTypeCondition(condition, false);
  }
}

void ShopService::LoadDataByTypeCondition(int typeCondition, bool inBackground) {
  // Shared by answer and refusal, so the count of running loads goes down and the screens are told
  // either way.
  const auto answered = [this](const JsonNode&) {
    --loading;
    changed();
  };
  ++loading;
  Ask(this, "area.pageExchangeHandler.getExchangeByTypeCondition", {{"type_condition", typeCondition}},
      {.isQuiet = true, .inBackground = inBackground, .persists = inBackground, .refused = answered},
      [=, this](const JsonNode& reply) {
        loaded.insert(typeCondition);
        // The old lists of this condition go first, or a reload would show them twice. The answers
        // may come in any order, so sorting by condition fixes the order of the pages, and a
        // stable sort keeps the server's order within a condition.
        std::erase_if(listShopTable, [&](const auto& table) { return table.typeCondition == typeCondition; });
        for (const JsonNode& table : reply["exchange"].Items()) listShopTable.emplace_back().ParseData(table);
        std::ranges::stable_sort(listShopTable, {}, &ShopTableObject::typeCondition);
        answered(reply);
      });
}

// The parameter hides the member of the same name, so nothing is recorded for Refresh here. The
// levels go to the caller alone.
void ShopService::LoadVipLevels(std::function<void(VipLevels)> loaded, bool inBackground) {
  Ask(this, "area.pageUserVipHandler.getCollectionVip", JsonNode::NewObject(), {.inBackground = inBackground},
      [loaded](const JsonNode& reply) {
        VipLevels levels;
        for (const JsonNode& level : reply["collection_vip"].Items()) {
          levels.emplace_back(std::make_shared<ShopItemObject>())->ParseDataVipInfo(level);
        }
        loaded(std::move(levels));
      });
}

std::vector<Refusal> ShopService::Refusals() {
  return {{2, "shop_gift_not_found"},
          {3, "shop_not_enough_gold"},
          {4, "shop_not_enough_point"},
          {5, "shop_not_enough_vip"},
          {6, "shop_gift_expire"}};
}

void ShopService::Buy(const std::string& keyEvent, const ShopItemObject& offer, int quantity,
                      std::function<void(const std::vector<GiftItem>&)> bought) {
  // Taken before the request, since the offer may belong to a list that a reload replaces before
  // the answer comes. The total is that of all pieces: a price of 50 and a quantity of 3 make 150.
  const int key = JsonNode(keyEvent).Int(), id = offer.idGift, price = TimesClamped(offer.Price(), quantity);
  Ask(this, "area.pageExchangeHandler.receiveGiftsExchange",
      {{"key_event", keyEvent}, {"id_gift", id}, {"number", quantity}},
      {.result = "exchange",
       .refusals = Refusals(),
       .refused = [this](const JsonNode&) { Refresh(); }},  // our lists may be out of date
      [=, this](const JsonNode& reply) {
        Charge(reply, GiftItemType::Gold, price);
        for (ShopTableObject& table : listShopTable) {
          const auto kept = std::ranges::find(table.listShopItem, id, &ShopItemObject::idGift);
          // Both ids must match, so an offer with the same gift id in another list isn't counted.
          if (table.keyEvent == key && kept != table.listShopItem.end()) CountPurchase(*kept, quantity);
        }
        // The shelves are redrawn with the new count before the caller shows the gifts.
        changed();
        bought(ParseList<GiftItem>(reply["gifts"]));
      });
}

// The pointer leads into listShopTable and holds only until the lists are next changed. It is null
// when either id is unknown.
const ShopItemObject* ShopService::Find(int keyEvent, int idGift) const {
  const ShopTableObject* table = FindBy(listShopTable, &ShopTableObject::keyEvent, keyEvent);
  return table ? FindBy(table->listShopItem, &ShopItemObject::idGift, idGift) : nullptr;
}

std::string ShopService::VipKey() const {
  const auto packs = std::ranges::find(listShopTable, ShopTableObject::kVipPacks, &ShopTableObject::typeCondition);
  // Until the packs are loaded, the fixed key stands in for that of their list.
  return packs == listShopTable.end() ? VipInfoSceneData::kVipPacks : std::to_string(packs->keyEvent);
}
