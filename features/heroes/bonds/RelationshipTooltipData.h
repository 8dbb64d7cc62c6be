#pragma once
// With this data the shared tooltip says where a hero or a treasure comes from, and whether it is in use.

#include "model/items/IBaseItem.h"

struct RelationshipTooltipData {
  ItemPtr data;
};
