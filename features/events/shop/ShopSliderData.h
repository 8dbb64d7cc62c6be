#pragma once
// What "ShopSliderScene" opens with.

#include <functional>

#include "model/items/ShopItemObject.h"

struct ShopSliderData {
  ShopItemObject shopItemObject;
  int maxValue = 1;
  std::function<void(int quantity)> accepted;  // Runs after the popup has closed, unless it was cancelled.
};
