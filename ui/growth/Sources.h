#pragma once
// Where a thing can be had, as the tables say it.

#include <string>

#include "model/items/GiftItem.h"

// One sentence. Where the tables don't name the thing's sources, it tells what holds for its kind.
std::string WhereToGet(const GiftItem& thing);

// For "SourcesPopup": the thing, and a button to each of its sources.
struct SourcesPopupData {
  GiftItem cost;
  int owned = 0;
};
