#pragma once
// A reward, a cost or a price: what, and how much of it.

#include <string>
#include <vector>

#include "engine/JsonNode.h"
#include "model/items/GiftItemType.h"

struct GiftItem {
  GiftItemType type = GiftItemType::None;
  int itemId = 0;  // the template's id; 0 for currencies
  int number = 0;
  int uItemId = 0;  // of the owned thing, when a screen made this record from one
  std::string desc;
  bool useMyDescription = false;  // tooltips show `desc`, not the text of the tables

  void ParseData(const JsonNode& node);
};

struct GiftModel {
  std::vector<GiftItem> list;
  void ParseData(const JsonNode& node);  // adds what the reply has under "gifts"
};
