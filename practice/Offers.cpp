/*
 * Sells from a list of offers: Sell checks the offer, the vip level and the limit before `pay`
 * takes the price, and writes the ledger and gives the gifts last, so a refusal changes neither.
 */
#include "practice/Offers.h"

#include "practice/Account.h"

JsonNode Stall::Listed(std::string_view boughtKey) const {
  return JsonNode::ListOf(offers.Items(), [&](const JsonNode& offer) {
    return offer.Clone().Set(boughtKey, ledger[offer["id_gift"].Text()].Int());
  });
}

Sale Stall::Sell(Account& a, int id, int number) const {
  constexpr int kMostAtOnce = 999;
  const JsonNode offer = RowWith(offers, "id_gift", id);
  if (!offer || number < 1 || number > kMostAtOnce) return Sale::NoOffer;
  if (a.Vip() < offer["vip"].Int()) return Sale::VipTooLow;
  const std::string key = std::to_string(id);
  const int limit = offer["number_in_day"].Int();
  // With a limit of 5 and 3 bought, 2 more pass, while 3 are refused whole.
  if (limit > 0 && ledger[key].Int() + number > limit) return Sale::SoldOut;
  if (!pay(offer, number)) return Sale::TooPoor;

  Increase(ledger, key, number);
  for (int i = 0; i < number; ++i) a.Give(offer["gifts"]);
  return Sale::Done;
}

bool TakePoints(JsonNode record, std::string_view key, int points) {
  if (points < 0 || record[key].Int() < points) return false;
  Increase(record, key, -points);
  return true;
}
