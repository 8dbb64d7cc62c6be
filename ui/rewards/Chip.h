#pragma once
// Money on its way to where it is counted. <Chip type="Silver"/> (Coin, Rice, Heart) is such a place, 150 by 36; so is
// any icon that is named like its own: "chipSilver".

#include <string_view>
#include <vector>

#include "model/items/GiftItem.h"

class Object;

std::string_view MoneySprite(GiftItemType type);  // The icon on that money's chip. It is empty for any other type.

// Silver, gold, rice and hearts among the gifts fly from there; where no chip shows, up and out of the window. They
// fly on when `from` is gone.
void FlyToChips(const std::vector<GiftItem>& gifts, const Object& from);
