/*
 * Keeps chests and keys in an array where a kind's index is its number minus one. ParseData() must
 * come first, because it stores the item ids by which FollowBag() asks the bag; ReadRemains()
 * changes quantities only.
 */
#include "features/activities/hub/state/OpenCofferData.h"

#include "engine/Numbers.h"
#include "model/tables/DataManager.h"

void OpenCofferData::ParseData(const JsonNode& node) {
  constexpr const char* kMetals[] = {"bronze", "silver", "gold"};
  for (size_t i = 0; i < stocks.size(); ++i) {
    const auto read = [&](const char* thing) {
      // The keys are put together from metal and thing, as in "bronze_coffer" and "gold_key".
      const JsonNode& item = node[fmt::format("{}_{}", kMetals[i], thing)];
      return CofferItem{item["items_id"].Int(), item["quantity"].Int()};
    };
    stocks[i] = {read("coffer"), read("key")};
  }
  nextFreeBronze = node["turn_open_coffer_bronze"].Count() == 0 ? Cooldown() : Cooldown::Of(node["time"].Int());
}

void OpenCofferData::ReadRemains(const JsonNode& reply) {
  const int type = reply["type"].Int();
  // A type outside 1 to 3 would index beyond the array, so such a reply changes nothing.
  if (type < 1 || type > std::ssize(stocks)) return;
  Stock& stock = stocks[static_cast<size_t>(type - 1)];
  stock.coffer.quantity = reply["coffer_remain"].Int();
  stock.key.quantity = reply["key_remain"].Int();
}

void OpenCofferData::FollowBag() {
  for (Stock& stock : stocks) {
    for (CofferItem* item : {&stock.coffer, &stock.key})
      item->quantity = DataManager::Instance().GetItemQuantity(item->items_id, GiftItemType::Item);
  }
}

int OpenCofferData::NotifyNumber() const {
  int count = nextFreeBronze.IsOver() ? 1 : 0;
  // A chest needs its own key: 3 chests with 2 keys add 2, and a free bronze chest makes it 3.
  for (const Stock& stock : stocks) count = AddClamped(count, stock.Openable());
  return count;
}
