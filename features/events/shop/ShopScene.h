#pragma once
// Sells items and packs for gold. It has a page for each list of offers, and a counter for the chosen one.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "features/events/shop/ShopPage.h"

class Label;
class MyScrollViewControl;
class PriceButton;
class ShopItemInfo;
class TabBar;
struct ShopItemObject;

class ShopScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;

 private:
  void Layout();
  void MakePages(size_t count);
  void ShowShelves();
  void ShowCounter();
  const ShopItemObject* Selected() const;

  void OnBuyClicked();
  void OnVipInfoClicked();
  void OnBuyCoinClicked();
  void OnBtnBagClicked();

  OfferChoice selected;
  bool hasChosen = false;  // The player has chosen it. Until then it is the first offer of all.
  Bound<MyScrollViewControl> scrollView{"scrollView"};
  Bound<TabBar> tabs{"tabs"};
  Bound<ShopItemInfo> info{"info"};
  Bound<PriceButton> btnBuy{"btnBuy"};
  Bound<Label> labelVip{"labelVip"};
  Bound<Object> closedLb{"closedLb"};
};
