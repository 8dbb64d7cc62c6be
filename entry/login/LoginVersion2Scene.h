#pragma once
// Login with e-mail and password, where accounts are the game's own.

#include <optional>

#include "engine/scene/Bound.h"
#include "entry/login/AccountForm.h"

class LoginVersion2Scene : public AccountForm {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnStart() override;
  void Submit() override { OnLogin(); }
  virtual void OnLoggedIn(const std::string& token) { Enter(token); }

  Bound<TextInput> email{"accountInput"}, password{"passwordInput"};
  std::string account;  // The e-mail that is logging in; the field may have changed since.

 private:
  void OnLogin();
  void OnToken(const std::string& token);
  void OnChecked(const std::string& token, std::optional<bool> isValid);
  void OnRegis();
  void OnForgotPassword();
};
