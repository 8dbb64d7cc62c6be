#pragma once
// One change that a reply brought: of a currency or of one owned thing. `number` is what the player holds now, in the
// list "subtract" as in "add".

#include "engine/JsonNode.h"
#include "model/items/GiftItemType.h"

struct ASItem {
  GiftItemType type = GiftItemType::None;
  int uItemId = 0;
  int itemId = 0;
  int number = 0;
  JsonNode ext;  // more about a thing that is new to the player

  void ParseData(const JsonNode& node) {
    type = static_cast<GiftItemType>(node["type"].Int());
    uItemId = node["u_id"].Int();
    itemId = node["id"].Int();
    number = node["number"].Int();
    ext = node["ext"];
  }
};
