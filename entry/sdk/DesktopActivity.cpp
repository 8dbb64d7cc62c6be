#include "entry/sdk/DesktopActivity.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/files/Settings.h"
#include "engine/scene/Application.h"
#include "engine/text/TextTable.h"
#include "entry/sdk/AndroidSDKManager.h"
#include "entry/sdk/PracticeShopPopup.h"

namespace {

const Setting paymentPage("payment-page", "", "the operator's web page for buying gold");
const Setting practiceShop("practice-shop", "off", "on: without such a page, the practice server's shop opens");

// Reports a result in the next frame, since a phone's results never come during the call either.
void Answer(void (*callback)(SdkCore& sdk)) {
  MainQueue::Post([callback] {
    if (AndroidSDKManager* manager = AndroidSDKManager::Instance()) callback(manager->sdk);
  });
}

}  // namespace

void DesktopActivity::Call(std::string_view method, const Arguments& arguments) {
  if (method == "logoutSDK") Answer([](SdkCore& sdk) { sdk.onLogoutCallback(""); });
  else if (method.starts_with("callPayment")) ShowPayment();
  else if (method == "showToast") ShowNoticePopup(std::get<std::string>(arguments.at(0)));
}

void DesktopActivity::ShowPayment() {
  if (paymentPage().empty() && practiceShop.IsOn()) return PracticeShopPopup::Open();
  if (paymentPage().empty()) ShowNoticePopup(Text("home_not_offered"));
  else Application::OpenUrl(paymentPage());
  // The page reports nothing to the game. The server tells of the purchase by a push.
  Answer([](SdkCore& sdk) { sdk.onPaymentCallback(""); });
}
