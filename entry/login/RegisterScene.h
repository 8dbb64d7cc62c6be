#pragma once
// A new account: e-mail, and the password twice.

#include "engine/scene/Bound.h"
#include "entry/login/AccountForm.h"

class Image;
struct RegisterSceneData;

class RegisterScene : public AccountForm {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;  // the address that was typed into the login form

 protected:
  void OnStart() override;
  void Submit() override { OnRegister(); }
  void OnTyping(bool isTyping) override;

 private:
  void OnRegister();
  void OnRegistered(const RegisterSceneData& result);

  Bound<TextInput> iMail{"accountInput"}, iPass{"passwordInput"}, iConfirmPass{"confirmInput"};
  Bound<Image> icon{"icon"};
};
