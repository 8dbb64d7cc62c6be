#pragma once
// Everything that the five pieces of one hero add to its stats: each piece's own stat, amulet, gems and legend
// attribute, and the bonuses for sets of amulets and for sets of stars.

#include <vector>

#include "model/items/EquipmentHelper.h"
#include "model/items/ItemValue.h"

std::vector<ItemValue> WornValues(const EquipmentHelper::Worn& pieces);
