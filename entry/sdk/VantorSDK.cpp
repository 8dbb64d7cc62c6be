/*
 * Turns calls from the screens into calls on AndroidSDKManager, and the manager's callbacks into
 * handlers that run once. The constructor hooks three private methods into the manager, and each
 * of them takes its handler out before running it. Where HasSDK() is false, a logout or a failed
 * payment is reported through MainQueue instead, by way of the same methods.
 */
#include "entry/sdk/VantorSDK.h"

#include "engine/MainQueue.h"
#include "engine/scene/Application.h"
#include "entry/sdk/AndroidNativeCall.h"
#include "entry/sdk/AndroidSDKManager.h"

namespace {

// The handler is taken out before it runs, because it may set the next one.
template <class... Args>
void RunOnce(std::function<void(Args...)>& handler, std::type_identity_t<Args>... args) {
  // An empty handler is skipped, so a second report of the same event does nothing unless a new
  // handler was set in between.
  if (const auto once = std::exchange(handler, {})) once(args...);
}

// False on phones for which the publisher has no SDK.
bool HasSDK() { return AndroidNativeCall::currentActivity || !Application::IsPhone(); }

}  // namespace

VantorSDK& VantorSDK::Instance() {
  static VantorSDK instance;
  return instance;
}

VantorSDK::VantorSDK() {
  AndroidSDKManager* manager = AndroidSDKManager::Instance();
  if (!manager) return;
  manager->OnLoginCallback = [this](const std::string& newToken) { VantorDidLogin(newToken); };
  manager->OnLogoutCallback = [this] { VantorDidLogout(); };
  manager->OnPaymentComplete = [this](AndroidSdkPaymentResult result, const std::string& orderID) {
    AndroidPaymentComplete(result, orderID);
  };
}

void VantorSDK::Login() {
  if (AndroidSDKManager* manager = AndroidSDKManager::Instance()) manager->loginVantor();
}

void VantorSDK::Logout() {
  if (!HasSDK()) return MainQueue::Post([this] { VantorDidLogout(); });
  if (AndroidSDKManager* manager = AndroidSDKManager::Instance()) manager->logoutVantor();
}

void VantorSDK::ShowPayment() {
  if (!HasSDK()) return MainQueue::Post([this] { AndroidPaymentComplete(AndroidSdkPaymentResult::PAYMENT_FAIL, ""); });
  if (AndroidSDKManager* manager = AndroidSDKManager::Instance()) manager->showPayment(false);
}

void VantorSDK::setServerID(std::string areaID, std::string roleID, std::string roleName, std::string roleLevel) {
  AndroidSDKManager* manager = AndroidSDKManager::Instance();
  if (manager) manager->setServerID(std::move(areaID), std::move(roleID), std::move(roleName), std::move(roleLevel));
}

void VantorSDK::VantorDidLogin(const std::string& newToken) {
  // Stored before the handler runs, so that a handler which reads the member sees the new token,
  // or an empty one after a failure.
  token = newToken;
  RunOnce(OnLoginSuccessful, token);
}

void VantorSDK::VantorDidLogout() {
  token.clear();
  RunOnce(OnLogoutSuccessful);
}

void VantorSDK::AndroidPaymentComplete(AndroidSdkPaymentResult result, const std::string& orderID) {
  const bool isPaid = result == AndroidSdkPaymentResult::PAYMENT_SUCCESS;
  // Both are taken whatever the result, so a success also drops the failure handler and it can't
  // run for a later payment.
  const auto paid = std::exchange(OnPaymentSuccessful, {});
  const auto failed = std::exchange(OnPaymentFailed, {});
  if (isPaid && paid) paid(orderID);
  if (!isPaid && failed) failed();
}
