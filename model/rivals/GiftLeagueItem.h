#pragma once
// What some ranks of a contest are given.

#include <vector>

#include "model/items/GiftItem.h"

struct GiftLeagueItem {
  int firstRank = 0, lastRank = 0;  // 0: the tier is not one of ranks
  std::vector<GiftItem> list;

  void ParseData(const JsonNode& data) {
    firstRank = data["value_1"].Int(data["top_start"].Int());
    lastRank = data["value_2"].Int(data["top_end"].Int());
    list = ParseList<GiftItem>(data["gifts"]);
  }
};
