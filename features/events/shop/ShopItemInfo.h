#pragma once
// The shop's counter: the chosen offer in the light, with what it is for or what it holds.

#include "engine/scene/Component.h"

class Label;
class RecruitGiftItem;
class RewardRow;
struct ShopItemObject;

class ShopItemInfo : public Component {
 public:
  void Bind(Binder& b) override;
  void Layout(const ShopItemObject* offer);  // none: the counter is bare

 private:
  Ref<Object> content;
  Ref<RecruitGiftItem> texIcon;
  Ref<Label> labelName, labelCondition, labelUse;
  Ref<RewardRow> grid;
};
