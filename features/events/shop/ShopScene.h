#pragma once
// Things and packs for gold: a page for each list of offers, and a counter for the chosen one.

#include "core/ScreenController.h"

class Label;
class MyScrollViewControl;
class PriceButton;
class ShopItemInfo;
class TabBar;
struct ShopItemObject;
struct ShopTableObject;

class ShopScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;

 private:
  // By its ids: the lists may be read anew at any time.
  struct Choice {
    int keyEvent = 0, idGift = 0;
    bool operator==(const Choice&) const = default;
  };

  void Layout();
  void FillPage(Object& page, const ShopTableObject& table);
  const ShopItemObject* Selected() const;

  void OnBuyClicked();
  void OnVipInfoClicked();
  void OnBuyCoinClicked();
  void OnBtnBagClicked();

  Choice selected;
  Ref<MyScrollViewControl> scrollView;
  Ref<TabBar> tabs;
  Ref<ShopItemInfo> info;
  Ref<PriceButton> btnBuy;
  Ref<Label> labelVip;
  Ref<Object> closedLb;
};
