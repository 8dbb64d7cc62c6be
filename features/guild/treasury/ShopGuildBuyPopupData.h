#pragma once
// What opens "ShopGuildBuyPopup".

#include "features/guild/treasury/ShopGuildService.h"

struct ShopGuildBuyPopupData {
  ShopItemModel items;
  std::function<void(int qty)> callback;  // Called only for a number that the player can pay for.
};
