#pragma once
// The shop's counter. It shows the chosen offer large, with its description or the contents of a pack.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;
class RecruitGiftItem;
class RewardRow;
class ScrollingText;
struct ShopItemObject;

class ShopItemInfo : public Component {
 public:
  void Layout(const ShopItemObject* offer);  // Without an offer the counter is empty.

 private:
  Bound<Object> content{"content"};
  Bound<RecruitGiftItem> texIcon{"texIcon"};
  Bound<Label> labelName{"labelName"}, labelCondition{"labelCondition"};
  Bound<ScrollingText> labelUse{"labelUse"};
  Bound<RewardRow> grid{"grid"};
};
