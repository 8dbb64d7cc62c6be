#pragma once
// Between the native part and the game: passes calls on, and turns the texts that come back into typed results.

#include "entry/sdk/SdkCore.h"

enum class AndroidSdkPaymentResult { PAYMENT_SUCCESS, PAYMENT_FAIL, PAYMENT_DISMISS_DIALOG };

class AndroidSDKManager {
 public:
  static AndroidSDKManager* Instance();  // Null once the game is quitting.
  AndroidSDKManager();

  void setServerID(std::string areaID, std::string roleID, std::string roleName, std::string roleLevel);
  void showToast(std::string text) { sdk.showToast(std::move(text)); }
  void loginVantor() { sdk.login(); }
  void logoutVantor() { sdk.logout(); }
  void showPayment(bool isShowToastCallback) { sdk.showPayment(isShowToastCallback); }
  void showPaymentMonth(std::string price, bool isShowToastCallback) {
    sdk.showPaymentMonth(std::move(price), isShowToastCallback);
  }
  void showPaymentById(std::string id, bool isShowToastCallback) {
    sdk.showPaymentById(std::move(id), isShowToastCallback);
  }

  std::function<void(AndroidSdkPaymentResult result, const std::string& orderID)> OnPaymentComplete;
  std::function<void(const std::string& token)> OnLoginCallback;  // The token is empty after a failed login.
  std::function<void()> OnLogoutCallback;

  SdkCore sdk;

 private:
  void eventCallback(std::string_view act, std::string_view state, std::string_view id);
};
