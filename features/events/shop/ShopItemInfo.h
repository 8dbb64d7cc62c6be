#pragma once
// The shop's counter. It shows the chosen offer large, with its description or the contents of a pack.

#include "engine/scene/Component.h"

class Label;
class RecruitGiftItem;
class RewardRow;
class ScrollingText;
struct ShopItemObject;

class ShopItemInfo : public Component {
 public:
  void Bind(Binder& b) override;
  void Layout(const ShopItemObject* offer);  // Without an offer the counter is empty.

 private:
  Ref<Object> content;
  Ref<RecruitGiftItem> texIcon;
  Ref<Label> labelName, labelCondition;
  Ref<ScrollingText> labelUse;
  Ref<RewardRow> grid;
};
