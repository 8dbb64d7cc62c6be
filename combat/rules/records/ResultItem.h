#pragma once
// What a battle has brought, for the result screens.

#include <memory>
#include <vector>

#include "model/items/GiftItem.h"

class SlotItem;

struct ResultItem {
  bool isWin = false;
  bool isOutOfTime = false;
  int star = 0;
  int add_exp = 0;
  int current_exp = 0;
  int level = 0;
  int correct = 0;  // 1: the server has accepted the record
  int silverBonus = 0;
  int foodBonus = 0;
  int rice = 0;
  int silver = 0;
  std::vector<std::shared_ptr<SlotItem>> items;  // the player's fighters; none for a sweep
  std::vector<GiftItem> gifts;
  std::vector<GiftItem> luckyGifts;

  void ParseData(const JsonNode& data);
};

struct BossResultItem {
  int correct = 0;
  int silverBonus = 0;
  int foodBonus = 0;
  int totalDam = 0;
  bool hasFelledBoss = false;  // It fell on this stage; others may have felled it meanwhile.
};
