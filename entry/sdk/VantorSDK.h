#pragma once
// The publisher's SDK, as the screens use it: login, logout, payment. Set a handler and call; each handler runs once.
//
//   VantorSDK::Instance().OnLogoutSuccessful = WayOut::ClearData;
//   VantorSDK::Instance().Logout();
//
// It is the same on every platform. Where the platform has no report to give, the answer comes by itself.

#include <functional>
#include <string>

enum class AndroidSdkPaymentResult;

class VantorSDK {
 public:
  static VantorSDK& Instance();
  VantorSDK();

  void Login();  // Does nothing on the desktop, where accounts are the game's own.
  void Logout();
  void ShowPayment();  // On the desktop it opens the operator's page, or the practice server's shop.
  void setServerID(std::string areaID, std::string roleID, std::string roleName,
                   std::string roleLevel);  // who plays where

  std::string token;  // of the last login

  std::function<void(const std::string& token)> OnLoginSuccessful;  // The token is empty after a failed login.
  std::function<void()> OnLogoutSuccessful;
  std::function<void(const std::string& orderId)> OnPaymentSuccessful;
  std::function<void()> OnPaymentFailed;  // Also runs when the player left the payment.

 private:
  void VantorDidLogin(const std::string& newToken);
  void VantorDidLogout();
  void AndroidPaymentComplete(AndroidSdkPaymentResult result, const std::string& orderID);
};
