#pragma once

#include "model/items/GiftItem.h"

// Takes a price in gold, silver, food or hearts off the player, unless the reply has brought that total itself.
void Charge(const JsonNode& reply, GiftItemType currency, int price);
