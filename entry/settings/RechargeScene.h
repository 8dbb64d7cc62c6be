#pragma once
// Gold for money, and how far the player is from the next VIP level.

#include <memory>
#include <string>
#include <vector>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;
class VipContain;
struct ShopItemObject;

class RechargeScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnHide() override;

  bool isBuyingOnDevice = false;  // While it is set, the purchase's push shows no alert: this screen does.

 protected:
  void OnStart() override;

 private:
  void LoadData();
  void ReadVip(const JsonNode& reply);
  void OnVipInfoClicked();
  void OnBuyCoinClicked();
  void GetPaymentInfo(const std::string& orderId);
  void OnPaymentInfo(const JsonNode& reply);
  void Layout();

  Bound<VipContain> vipContain{"vipContain"};
  Bound<Label> labelVip{"labelVip"};
  std::vector<std::shared_ptr<ShopItemObject>> listVip;  // the levels, from the lowest
};
