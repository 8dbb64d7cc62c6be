#pragma once
// What opens "AuctionStorePopup".

#include <functional>

#include "model/items/GiftItem.h"

struct AuctionStorePopupData {
  GiftItem gift;
  int min = 0, max = 0;                     // the highest price buys the lot out
  std::function<void(int price)> callback;  // when the player can pay it
};
