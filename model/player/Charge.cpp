/*
 * Takes what the player has paid off the local model, unless the server has already named the new
 * total. The three functions ask TellsTotal first, then change the user's currency, the pieces or
 * the bag.
 */
#include "model/player/Charge.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/Numbers.h"
#include "model/items/OtherItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"

namespace {

// Whether the reply, or a push just before it, carried the new total of this kind. Currencies are asked for without an
// id.
bool TellsTotal(const JsonNode& reply, GiftItemType kind, std::optional<int> id = {}) {
  // Without an id the type alone decides, which is enough for currencies.
  const auto isIt = [&](const JsonNode& change) {
    return change["type"].Int() == static_cast<int>(kind) && (!id || change["id"].Int() == id);
  };
  return std::ranges::any_of(std::array{"add", "subtract", kPushedTotals},
                             [&](const char* list) { return std::ranges::any_of(reply[list].Items(), isIt); });
}

}  // namespace

void Charge(const JsonNode& reply, GiftItemType currency, int price) {
  if (TellsTotal(reply, currency)) return;
  BaseUser& user = BaseUser::Instance();
  // Never goes below zero: 100 held and a price of 30 leave 70, but 30 held and a price of 50
  // leave 0.
  const auto less = [price](int held) { return std::max(0, AddClamped(held, -price)); };
  if (currency == GiftItemType::Gold) user.SetCoin(less(user.coin));
  if (currency == GiftItemType::Silver) user.SetSilver(less(user.silver));
  if (currency == GiftItemType::Food) user.SetFood(less(user.rice));
  if (currency == GiftItemType::Heart) user.SetHeart(less(user.num_heart));
}

void SpendPieces(const JsonNode& reply, GiftItemType kind, int id, int number) {
  DataManager& model = DataManager::Instance();
  const int held = model.GetItemQuantity(id, kind);
  if (held == 0 || TellsTotal(reply, kind, id)) return;
  JsonNode totals;
  // "number" is what remains, not what is spent: 12 held and 10 spent are passed on as 2.
  totals.Add({{"type", static_cast<int>(kind)}, {"id", id}, {"number", std::max(0, AddClamped(held, -number))}});
  model.SyncAS({{"subtract", totals}});
}

void SpendItems(const JsonNode& reply, int id, int number) {
  BagCollectionModel& bag = BaseUser::Instance().bag;
  if (const auto item = bag.GetItemById<OtherItem>(id); item && !TellsTotal(reply, GiftItemType::Item, id)) {
    item->quantity -= number;
    // `item` shares ownership, so the object outlives its removal from the bag.
    if (item->quantity < 1) bag.RemoveItem(item.get());
  }
  // Posted even when nothing was taken here, since the total may have come with the reply.
  NotificationCenter::PostNotification(nullptr, NT::RELOAD_BAG);
}
