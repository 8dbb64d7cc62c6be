#pragma once
// The publisher's SDK as the app's native part knows it: its methods by name, and callbacks that bring a text each.

#include <functional>
#include <string>
#include <string_view>

class SdkCore {
 public:
  void setServerID(std::string areaID, std::string roleID, std::string roleName, std::string roleLevel);
  void showToast(std::string data);
  void login();
  void logout();
  void showPayment(bool isShowToastCallback);
  void showPaymentMonth(std::string price, bool isShowToastCallback);
  void showPaymentById(std::string id, bool isShowToastCallback);

  // The native part calls these, on the main thread.
  void onLoginCallback(const std::string& loginData);  // {"token": "..."}, without it after a failed login
  void onLogoutCallback(const std::string& data);
  void onPaymentCallback(std::string_view data);  // "1|order id", "0|..." when it failed, "2|..." when it was left

  // The callbacks above are passed on to this, as "onLogin", "onLogout" or "onPayment" with a state and an id.
  std::function<void(std::string_view action, std::string_view state, std::string_view id)> sendEvent;
};
