/*
 * Starts a payment through VantorSDK, asks the server what it brought, and shows the VIP level to
 * aim for. A press on buy sets two handlers; success leads through GetPaymentInfo to
 * OnPaymentInfo, which reports the gold and updates BaseUser. The VIP levels come in a request of
 * their own, and Layout draws them on arrival and again on UPDATE_USERINFO.
 */
#include "entry/settings/RechargeScene.h"

#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "entry/sdk/VantorSDK.h"
#include "model/items/ShopItemObject.h"
#include "model/player/BaseUser.h"
#include "net/Ask.h"
#include "resources/ShortCut.h"
#include "ui/widgets/VipContain.h"

REGISTER_LAYOUT(RechargeScene);

void RechargeScene::Bind(Binder& b) {
  b.Click("OnVipInfoClicked", &RechargeScene::OnVipInfoClicked)
      .Click("OnBuyCoinClicked", &RechargeScene::OnBuyCoinClicked);
}

void RechargeScene::OnStart() {
  ScreenController::OnStart();
  NotificationCenter::AddObserver(this, NT::UPDATE_USERINFO, [this](const Notification&) { Layout(); });
  // Draws at once from BaseUser; listVip is still empty, so the label shows the next level until
  // ReadVip draws again.
  Layout();
  LoadData();
}

void RechargeScene::OnHide() { isBuyingOnDevice = false; }

void RechargeScene::LoadData() {
  Ask(this, "area.pageUserVipHandler.getCollectionVip", {}, [this](const JsonNode& reply) { ReadVip(reply); });
}

void RechargeScene::ReadVip(const JsonNode& reply) {
  listVip.clear();
  for (const JsonNode& level : reply["collection_vip"].Items()) {
    listVip.push_back(std::make_shared<ShopItemObject>());
    listVip.back()->ParseDataVipInfo(level);
  }
  Layout();
}

void RechargeScene::Layout() {
  const BaseUser& user = BaseUser::Instance();
  // At the highest listed level there is no next one: with levels up to 10, a player at 4 sees 5,
  // one at 10 sees 10.
  const bool isTop = !listVip.empty() && listVip.back()->vip == user.vip;
  labelVip->SetText(std::to_string(isTop ? user.vip : user.vip + 1));
  vipContain->Layout(listVip);
}

void RechargeScene::OnVipInfoClicked() { OpenFeature("VipInfoScene", VipInfoSceneData{.listVip = listVip}); }

// Until the payment has ended, the server's push about it shows no alert, because this screen shows one.
void RechargeScene::OnBuyCoinClicked() {
  isBuyingOnDevice = true;
  VantorSDK& sdk = VantorSDK::Instance();
  // Both handlers are set before ShowPayment, so that no report can come before they are there.
  sdk.OnPaymentSuccessful = OnMain(this, [this](const std::string& orderId) { GetPaymentInfo(orderId); });
  sdk.OnPaymentFailed = OnMain(this, [this] { isBuyingOnDevice = false; });
  sdk.ShowPayment();
}

void RechargeScene::GetPaymentInfo(const std::string& orderId) {
  JsonNode body = JsonNode::NewObject();
  // Without an id the request goes out with an empty body.
  if (!orderId.empty()) body.Set("order_id", orderId);
  const auto refused = [this](const JsonNode&) { isBuyingOnDevice = false; };
  Ask(this, "area.userHandler.getAfterPayment", body, {.refused = refused},
      [this](const JsonNode& reply) { OnPaymentInfo(reply); });
}

void RechargeScene::OnPaymentInfo(const JsonNode& reply) {
  isBuyingOnDevice = false;
  BaseUser& user = BaseUser::Instance();
  const JsonNode payment = reply["after_payment"];
  const int bought = payment["coin_purchase"].Int();
  // A payment may be credited later. The server's push then brings the news.
  if (bought > 0) ShowGoodNews(Text("payment_recharge_coin", Grouped(bought)));
  else ShowAlertPopup("", Text("payment_on_its_way"));
  user.ParseVip(payment["vip"]);
  // Set after ParseVip, so the redraw it causes already has the new VIP level. A reply without
  // total_coin leaves the gold as it was.
  user.SetCoin(payment["total_coin"].Int(user.coin));  // tells every screen that shows gold, this one too
}
