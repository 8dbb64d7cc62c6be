#pragma once
// What a player can be given or asked for: GiftItemType. The numbers are the wire's, in gifts, prices and totals alike.

#include "model/GiftItem.h"
