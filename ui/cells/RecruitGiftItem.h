#pragma once
// The picture of a reward in the colour of its quality: the one icon for rewards, costs and prices of every kind.
//   <RecruitGiftItem id="icon" at="..." size="64,64"/>      icon->SetData(gift);
// With a count, a name and the details at a press: ui/cells/GiftCells.h.

#include "ui/cells/ItemFrame.h"

struct GiftItem;

class RecruitGiftItem : public ItemFrame {
 public:
  void SetData(const GiftItem& gift);
};

// What a reward's frame is tinted with; white for what has no quality.
Color QualityColor(const GiftItem& gift);
