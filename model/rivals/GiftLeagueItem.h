#pragma once
// What the ranks from `value_1` to `value_2` of a contest are given.

#include <vector>

#include "model/items/GiftItem.h"

struct GiftLeagueItem {
  int value_1 = 0, value_2 = 0;  // 0: the tier is not one of ranks
  std::vector<GiftItem> list;

  void ParseData(const JsonNode& data) {
    value_1 = data["value_1"].Int(data["top_start"].Int());
    value_2 = data["value_2"].Int(data["top_end"].Int());
    list = ParseList<GiftItem>(data["gifts"]);
  }
};
