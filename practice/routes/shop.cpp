// Offers for gold: the shop's lists, and the packs of the VIP levels. The same routes serve exchanges for points.

#include "practice/Features.h"
#include "practice/Offers.h"
#include "practice/PointExchange.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kShop = 28, kVipPacks = 29;  // conditions of lists
constexpr int kVipKey = 48;
const std::map<Sale, int> results = {
    {Sale::Done, 1}, {Sale::NoOffer, 2}, {Sale::TooPoor, 3}, {Sale::VipTooLow, 5}, {Sale::SoldOut, 6}};
// Takes the number that the table above leaves out. SellForPoints answers it in place of 3 when
// the purse falls short.
constexpr int kTooFewPoints = 4;

// A static inside the function is built at its first use, so a PointExchange constructed during
// start-up in another file can register whatever the order of initialization.
std::vector<PointExchange>& PointExchanges() {
  static std::vector<PointExchange> exchanges;
  return exchanges;
}

const JsonNode& TableOf(const Account& a, const PointExchange& exchange) {
  return a.tables.OfServer(exchange.table)["exchange"];
}

// The exchange is captured by value, but the account by reference, so the stall must not outlive
// the account. The payment ignores the count and takes the price of one offer, which fits
// SellForPoints, where no number is passed on.
Stall StallOf(Account& a, const PointExchange& exchange) {
  return {TableOf(a, exchange)["lists"], a.Today(fmt::format("points_{}", exchange.kind)),
          [&a, exchange](const JsonNode& offer, int) {
            return TakePoints(exchange.purse(a), exchange.points, offer["point"].Int());
          }};
}

JsonNode SellForPoints(Account& a, const PointExchange& exchange, int id) {
  const Stall stall = StallOf(a, exchange);
  const Sale sale = stall.Sell(a, id);
  if (sale != Sale::Done) return {{"exchange", sale == Sale::TooPoor ? kTooFewPoints : results.at(sale)}};
  return {{"exchange", results.at(sale)},
          {"gifts", RowWith(stall.offers, "id_gift", id)["gifts"]},
          {"point", exchange.purse(a)[exchange.points].Int()}};
}

// A pack is sold once. Of a single thing, the number is the most that a day allows; 0: any.
int Limit(const JsonNode& offer) { return offer.Has("title") ? 1 : offer["gifts"][0]["number"].Int(); }

// What has been bought of a list, by offer.
JsonNode Ledger(Account& a, int key) {
  // Packs are counted in a lasting part of the account, which makes their limit of 1 hold for
  // good. Other lists count in the day's records, under a name such as "shop_12" for key 12.
  return key == kVipKey ? a.Part("vip_packs") : a.Today(fmt::format("shop_{}", key));
}

// Works on a clone, because the source can be a table that all accounts share. With a limit of 5
// and 5 bought, the offer is no longer exchangeable; with a limit of 0 it stays so whatever the
// count.
JsonNode WithPurchases(Account& a, const JsonNode& source) {
  const JsonNode list = source.Clone(), bought = Ledger(a, list["key_event"].Int());
  for (JsonNode offer : list["lists"].Items()) {
    const int count = bought[offer["id_gift"].Text()].Int(), limit = Limit(offer);
    offer.Set("number_in_day", limit)
        .Set("number_receive_in_day", count)
        .Set("exchangeable", limit == 0 || count < limit);
  }
  return list;
}

JsonNode ListsOf(Account& a, int condition) {
  JsonNode lists = JsonNode::NewList();
  if (condition == kVipPacks) lists.Add(VipPacks(a));
  for (const PointExchange& exchange : PointExchanges()) {
    if (exchange.kind != condition) continue;
    // The table's raw offers are replaced by the stall's listing, which carries this player's
    // counts. Cloning first keeps them out of the shared table.
    lists.Add(TableOf(a, exchange).Clone().Set("lists", StallOf(a, exchange).Listed("number_receive_in_day")));
  }
  for (const JsonNode& list : a.tables.OfServer("shop")[std::to_string(condition)].Items())
    lists.Add(WithPurchases(a, list));
  return lists;
}

JsonNode GetExchangeByTypeCondition(Account& a, const JsonNode& body) {
  return {{"exchange", ListsOf(a, body["type_condition"].Int())}};
}

// Point exchanges are looked up first, so a shop list with the same key_event as one of them could
// not be reached here. For gold, the list is built anew by ListsOf, with the purchases up to now.
JsonNode ReceiveGiftsExchange(Account& a, const JsonNode& body) {
  const int key = body["key_event"].Int(), number = body["number"].Int(1);
  for (const PointExchange& exchange : PointExchanges()) {
    if (TableOf(a, exchange)["key_event"].Int() == key) return SellForPoints(a, exchange, body["id_gift"].Int());
  }
  const JsonNode list = RowWith(ListsOf(a, key == kVipKey ? kVipPacks : kShop), "key_event", key);
  const JsonNode offer = RowWith(list["lists"], "id_gift", body["id_gift"].Int());
  const bool isSingle = offer && !offer.Has("title");
  // In the table this number is the day's limit, which WithPurchases has already copied to
  // number_in_day. Here it becomes the size of one unit, in the cloned list that the stall sells
  // from. An offer with 5 thus sells single pieces, up to 5 a day.
  if (isSingle) JsonNode(offer["gifts"][0]).Set("number", 1);
  const auto pay = [&](const JsonNode& sold, int times) {
    // A special price counts only above 0. With a normal price of 100 and a special one of 80,
    // three pieces cost 240.
    return a.Take(GiftItemType::Gold,
                  sold[sold["price_special"].Int() > 0 ? "price_special" : "price_normal"].Int() * times);
  };
  const Sale sale = Stall{list["lists"], Ledger(a, key), pay}.Sell(a, body["id_gift"].Int(), number);
  if (sale != Sale::Done) return {{"exchange", results.at(sale)}};
  // The answer shows the whole purchase as one gift: 3 pieces bought appear as number 3.
  if (isSingle) JsonNode(offer["gifts"][0]).Set("number", number);
  return {{"exchange", results.at(sale)}, {"gifts", offer["gifts"]}};
}

const Routes routes = {
    {"area.pageExchangeHandler.getExchangeByTypeCondition", GetExchangeByTypeCondition},
    {"area.pageExchangeHandler.receiveGiftsExchange", ReceiveGiftsExchange},
};

}  // namespace

PointExchange::PointExchange(int kind, const char* table, JsonNode (*purse)(Account&), const char* points)
    : kind(kind), table(table), purse(purse), points(points) {
  // The list keeps a copy, made in the body, when all members are already set.
  PointExchanges().push_back(*this);
}

// Shaped like a shop list from the tables, so that WithPurchases can treat it the same way. Its
// key_event is what leads Ledger to the lasting record.
JsonNode VipPacks(Account& a) {
  return WithPurchases(a, {{"key_event", kVipKey},
                           {"title", "Quà VIP"},
                           {"line_desc", "Mỗi gói chỉ mua được một lần"},
                           {"type_condition", kVipPacks},
                           {"lists", a.tables.OfServer("vip")["packs"]}});
}
