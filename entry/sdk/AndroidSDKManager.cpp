/*
 * Passes calls to SdkCore and hands the events that come back to the matching callback. The
 * constructor connects eventCallback to SdkCore, so a manager must exist before its results can
 * arrive.
 */
#include "entry/sdk/AndroidSDKManager.h"

#include "engine/JsonNode.h"
#include "engine/scene/Application.h"

AndroidSDKManager* AndroidSDKManager::Instance() {
  static AndroidSDKManager instance;
  return Application::IsQuitting() ? nullptr : &instance;
}

AndroidSDKManager::AndroidSDKManager() {
  sdk.sendEvent = [this](std::string_view act, std::string_view state, std::string_view id) {
    eventCallback(act, state, id);
  };
}

void AndroidSDKManager::setServerID(std::string areaID, std::string roleID, std::string roleName,
                                    std::string roleLevel) {
  sdk.setServerID(std::move(areaID), std::move(roleID), std::move(roleName), std::move(roleLevel));
}

// An event with an unknown name, or one whose callback isn't set, is dropped.
void AndroidSDKManager::eventCallback(std::string_view act, std::string_view state, std::string_view id) {
  using enum AndroidSdkPaymentResult;
  if (act == "onPayment" && OnPaymentComplete) {
    // Any state besides "1" and "0" counts as a closed dialog.
    OnPaymentComplete(state == "1"   ? PAYMENT_SUCCESS
                      : state == "0" ? PAYMENT_FAIL
                                     : PAYMENT_DISMISS_DIALOG,
                      std::string(id));
  } else if (act == "onLogin" && OnLoginCallback) {
    // The state of a login is JSON: {"token":"abc"} passes on "abc".
    OnLoginCallback(JsonNode::Parse(state)["token"].Text());
  } else if (act == "onLogout" && OnLogoutCallback) {
    OnLogoutCallback();
  }
}
