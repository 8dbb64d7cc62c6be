#pragma once
// What opens "AuctionStorePopup".

#include <functional>

#include "model/items/GiftItem.h"

struct AuctionStorePopupData {
  GiftItem gift;
  int min = 0, max = 0;                     // The highest price buys the lot at once.
  std::function<void(int price)> callback;  // Called only for a price that the player can pay.
};
