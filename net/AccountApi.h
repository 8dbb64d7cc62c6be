#pragma once
// Accounts: the operator's web API, and the publisher's for a test login. Callbacks come on the main thread; what went
// wrong is shown to the player here.

#include <functional>
#include <optional>
#include <string>
#include <string_view>

struct RegisterSceneData {
  bool success = false;
  std::string message;
  std::string token;
};

class AccountApi {
 public:
  static constexpr int OSType = 2;  // the platform, as the operator counts them

  using TokenCallback = std::function<void(std::string token)>;  // empty on failure

  static void OnLogin(std::string_view email, std::string_view password, TokenCallback callback);
  static void RegisterUser(std::string_view email, std::string_view password, std::string_view repeated,
                           std::function<void(RegisterSceneData)> callback);
  // Checks a token. The callback gets no value when nobody has said whether it is valid, and `withoutCheck` when the
  // operator has no such check.
  static void GetUserInfo(std::string_view token, std::function<void(std::optional<bool> isValid)> callback,
                          bool withoutCheck = true);
  static void GameLoginTest(std::string_view email, std::string_view password, TokenCallback callback);
};
