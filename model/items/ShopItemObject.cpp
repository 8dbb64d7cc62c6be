/*
 * Reads an offer from JSON and derives its discount and what may still be bought today.
 */
#include "model/items/ShopItemObject.h"

#include "engine/Numbers.h"

void ShopItemObject::ParseData(const JsonNode& node) {
  idGift = node["id_gift"].Int();
  vip = node["vip"].Count();
  priceNormal = node["price_normal"].Int();
  priceSpecial = node["price_special"].Int();
  numberReceiveInDay = node["number_receive_in_day"].Int();
  exchangeAble = node["exchangeable"].Bool();
  vipShow = node["vip_show"].Count();
  title = node["title"].Text();
  desc = node["desc"].Text();
  gifts = ParseList<GiftItem>(node["gifts"]);
}

void ShopItemObject::ParseDataVipInfo(const JsonNode& node) {
  ParseData(node["gifts"]);
  xp = node["xp"].Int();
  // Must follow ParseData, which has just set desc from the nested node.
  desc = node["desc"].Text();
}

// With prices of 200 and 150 this gives 25; a normal price of 0 gives 0 and avoids the division.
int ShopItemObject::Discount() const {
  return priceNormal > 0 ? static_cast<int>(std::lround(100.0 * AddClamped(priceNormal, -Price()) / priceNormal)) : 0;
}

std::optional<int> ShopItemObject::LeftToday() const {
  if (gifts.empty() || gifts.front().number == 0) return std::nullopt;
  // A limit of 5 with 7 bought gives 0, not -2.
  return std::max(0, AddClamped(gifts.front().number, -numberReceiveInDay));
}
