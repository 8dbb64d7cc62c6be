#pragma once
// What a rebirth gives back for a hero, by given rules: the practice server has its own, and pays what the player was
// shown. The gold among the gifts is the price.

#include <vector>

#include "model/items/GiftItem.h"

class BaseCharacter;
class BaseConfig;

std::vector<GiftItem> RebirthYield(const BaseConfig& rules, const BaseCharacter& hero);
