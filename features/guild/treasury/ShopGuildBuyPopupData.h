#pragma once
// What opens "ShopGuildBuyPopup".

#include "features/guild/treasury/ShopGuildService.h"

struct ShopGuildBuyPopupData {
  ShopItemModel items;
  std::function<void(int qty)> callback;  // when the player can pay for so many
};
