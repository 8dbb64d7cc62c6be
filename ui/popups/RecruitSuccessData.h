#pragma once
// What the popup "RecruitSuccess" reveals.

#include <functional>
#include <vector>

#include "model/items/GiftItem.h"
#include "model/items/IBaseItem.h"

struct RecruitSuccessData {
  std::vector<ItemPtr> collection;  // new heroes, and pieces in place of those who are aboard already
  std::vector<GiftItem> gift;
  std::function<void(int time, int recruit_with)> callback;  // Draws again. Without it the popup doesn't offer that.
};
