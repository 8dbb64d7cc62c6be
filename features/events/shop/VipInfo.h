#pragma once
// The card of a VIP level: what it gives, and its pack.

#include <functional>

#include "engine/scene/Component.h"

class Button;
class Chest;
class Label;
class RewardRow;
class ScrollingText;
struct ShopItemObject;

class VipInfo : public Component {
 public:
  void Bind(Binder& b) override;
  void Layout(const ShopItemObject& level);
  void Unpack();  // Opens the chest, after the pack was bought.

  std::function<void()> buyGiftCallback;

 private:
  void OnBuyGiftClicked() { buyGiftCallback(); }

  Ref<ScrollingText> labelContent;
  Ref<Label> labelTitle, labelLevel, labelPrice, labelPriceDiscount, labelState;
  Ref<Object> objPrice, listPrice;
  Ref<Button> btnBuy;
  Ref<Chest> chest;
  Ref<RewardRow> grid;
};
