#pragma once
// For the shared tooltip: where a hero or a treasure comes from, and whether it is in use.

#include "model/items/IBaseItem.h"

struct RelationshipTooltipData {
  ItemPtr data;
};
