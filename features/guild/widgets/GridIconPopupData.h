#pragma once
// What opens "GuildIconPopup".

#include <functional>
#include <vector>

#include "model/guild/GuildCondition.h"

struct GridIconPopupData {
  std::vector<GuildConditionIcon> list;
  std::function<void(GuildConditionIcon chosen)> callback;
  int current = 0;  // the one that is marked
};
