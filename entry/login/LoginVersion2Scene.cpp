/*
 * Logs in by two requests in a row. OnLogin trades address and password for a token, OnToken has
 * that token checked, and OnChecked hands a valid one to OnLoggedIn, which a derived screen may
 * override. A failure on the way leaves this screen open.
 */
#include "entry/login/LoginVersion2Scene.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/TextInput.h"
#include "net/AccountApi.h"

REGISTER_LAYOUT(LoginVersion2Scene);

void LoginVersion2Scene::Bind(Binder& b) {
  b.Click("OnLogin", &LoginVersion2Scene::OnLogin)
      .Offer("OnRegis", &LoginVersion2Scene::OnRegis)
      .Offer("OnForgotPassword", &LoginVersion2Scene::OnForgotPassword);
}

void LoginVersion2Scene::OnStart() {
  AccountForm::OnStart();
  SetFields({email, password});
}

void LoginVersion2Scene::OnLogin() {
  if (!IsFilled()) return;
  account = email->GetText();
  AccountApi::OnLogin(account, password->GetText(),
                      WithLoading(this, [this](const std::string& token) { OnToken(token); }));
}

void LoginVersion2Scene::OnToken(const std::string& token) {
  if (token.empty()) return;  // the player has been told why
  AccountApi::GetUserInfo(token,
                          WithLoading(this, [this, token](std::optional<bool> isValid) { OnChecked(token, isValid); }));
}

void LoginVersion2Scene::OnChecked(const std::string& token, std::optional<bool> isValid) {
  // No value means the check itself got no answer, so the fields stay filled for another try. A
  // plain false is a refusal and empties both.
  if (!isValid) return ShowNoticePopup(Text("msg_ko_co_ket_noi"));
  if (*isValid) return OnLoggedIn(token);
  ShowNoticePopup(Text("msg_ko_the_dang_nhap_lien_he_gm"));
  email->SetText("");
  password->SetText("");
}

// What was typed as the address goes along, so that the player needn't type it again.
void LoginVersion2Scene::OnRegis() { ScreenManager::Instance()->AddScreen("RegisterScene", email->GetText()); }
void LoginVersion2Scene::OnForgotPassword() { ScreenManager::Instance()->AddScreen("ForgotPasswordScene"); }
