/*
 * Reads the fields that all things of the bag share, and turns the user's id from text into a
 * number.
 */
#include "model/items/BaseItem.h"

#include <charconv>

#include "model/player/ASItem.h"
#include "model/player/BaseUser.h"

void BaseItem::ParseData(const JsonNode& node) {
  name = node["name"].Text();
  color = node["color"].Int();
  price = node["price"].Int();
}

void BaseItem::ParseDataAS(const ASItem& item) {
  itemId = item.itemId;
  uItemId = item.uItemId;
  quantity = item.number;
}

int BaseItem::uid() {
  const std::string& text = BaseUser::Instance().uid;
  int number = 0;
  // `from_chars` leaves `number` at 0 when the text is empty or doesn't begin with a number.
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}
