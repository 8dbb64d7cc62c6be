#pragma once
// The show between pressing "use" and seeing what came out.

#include <string>
#include <vector>

#include "model/items/GiftItem.h"

struct BoxOpening {
  std::string name;
  int color = 0;   // quality of the box
  int number = 1;  // of boxes
  std::vector<GiftItem> gifts;
};

// Up to ten chests burst open, then the gifts land. A box that holds only a currency skips the chests.
void ShowOpening(BoxOpening opening);
