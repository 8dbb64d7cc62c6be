#pragma once
// The VIP levels, a card each, and how far the player is from the next.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "model/items/ShopItemObject.h"

class MyScrollViewControl;
class VipContain;
class VipInfo;

class VipInfoScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void Layout(std::vector<std::shared_ptr<ShopItemObject>> levels);
  void ReadLevelsAnew();
  void ShowLevels();
  void Buy(VipInfo& card, const std::shared_ptr<ShopItemObject>& level);
  void OnBtnBagClicked();

  std::vector<std::shared_ptr<ShopItemObject>> listVip;
  std::string keyEventVip;
  Bound<MyScrollViewControl> scrollView{"scrollView"};
  Bound<VipContain> vipContain{"vipContain"};
};
