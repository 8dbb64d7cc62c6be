/*
 * Turns typed calls into calls by name, and results into events for sendEvent. Calls leave through
 * AndroidNativeCall; results enter at the three callback methods, which do nothing while sendEvent
 * is unset.
 */
#include "entry/sdk/SdkCore.h"

#include "entry/sdk/AndroidNativeCall.h"

namespace {
constexpr auto Call = AndroidNativeCall::CallActivityFunction;
}

void SdkCore::setServerID(std::string areaID, std::string roleID, std::string roleName, std::string roleLevel) {
  Call("setServerId", {std::move(areaID), std::move(roleID), std::move(roleName), std::move(roleLevel)});
}
void SdkCore::showToast(std::string data) { Call("showToast", {std::move(data)}); }
void SdkCore::login() { Call("loginSDK", {}); }
void SdkCore::logout() { Call("logoutSDK", {}); }
void SdkCore::showPayment(bool isShowToastCallback) { Call("callPayment", {isShowToastCallback}); }
void SdkCore::showPaymentMonth(std::string price, bool isShowToastCallback) {
  // The activity gets the flag first, in the opposite order to this method's parameters.
  Call("callPaymentMonth", {isShowToastCallback, std::move(price)});
}
void SdkCore::showPaymentById(std::string id, bool isShowToastCallback) {
  Call("callPaymentId", {isShowToastCallback, std::move(id)});
}

void SdkCore::onLoginCallback(const std::string& loginData) {
  if (sendEvent) sendEvent("onLogin", loginData, "");
}

void SdkCore::onLogoutCallback(const std::string&) {
  if (sendEvent) sendEvent("onLogout", "", "");
}

// A text that isn't exactly a state and an id counts as a payment that the player left.
void SdkCore::onPaymentCallback(std::string_view data) {
  if (!sendEvent) return;
  std::vector<std::string_view> pieces;
  // Splits at each '|' and drops empty pieces: "1|A7" gives "1" and "A7", but "1|" gives a single
  // piece and so isn't whole.
  while (!data.empty()) {
    const size_t end = std::min(data.find('|'), data.size());
    if (end > 0) pieces.push_back(data.substr(0, end));
    // For the last piece end is already the size, and removing end + 1 characters would go past
    // the text.
    data.remove_prefix(std::min(end + 1, data.size()));
  }
  const bool isWhole = pieces.size() == 2;
  if (isWhole && pieces[0] == "1") return sendEvent("onPayment", "1", pieces[1]);
  // "0|A7" reports a failure; "2|0" and an empty text report "2". The id is "0" in all these
  // cases.
  sendEvent("onPayment", isWhole && pieces[0] == "0" ? "0" : "2", "0");
}
