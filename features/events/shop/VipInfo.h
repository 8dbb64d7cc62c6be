#pragma once
// The card of a VIP level: what it gives, and its pack.

#include <functional>

#include "engine/scene/Bound.h"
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

  Bound<ScrollingText> labelContent{"labelContent"};
  Bound<Label> labelTitle{"labelTitle"}, labelLevel{"labelLevel"}, labelPrice{"labelPrice"};
  Bound<Label> labelPriceDiscount{"labelPriceDiscount"}, labelState{"labelState"};
  Bound<Object> objPrice{"objPrice"}, listPrice{"listPrice"};
  Bound<Button> btnBuy{"btnBuy"};
  Bound<Chest> chest{"chest"};
  Bound<RewardRow> grid{"grid"};
};
