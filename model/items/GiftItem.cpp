/*
 * Reads reward and cost records; "value" is preferred to "number" as the amount, and lists grow
 * with each parse.
 */
#include "model/items/GiftItem.h"

void GiftItem::ParseData(const JsonNode& node) {
  type = static_cast<GiftItemType>(node["type"].Int());
  itemId = node["id"].Int();
  number = node[node.Has("value") ? "value" : "number"].Int();
  if (node.Has("desc")) desc = node["desc"].Text();
}

void GiftModel::ParseData(const JsonNode& node) {
  for (const JsonNode& gift : node["gifts"].Items()) list.emplace_back().ParseData(gift);
}
