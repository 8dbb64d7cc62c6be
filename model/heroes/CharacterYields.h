#pragma once
// What a rebirth gives back for a hero. The rules are a parameter because the practice server has a copy of its own.
// The entry of gold in the result is the price of the rebirth, not a gift.

#include <vector>

#include "model/items/GiftItem.h"

class BaseCharacter;
class BaseConfig;

std::vector<GiftItem> RebirthYield(const BaseConfig& rules, const BaseCharacter& hero);
