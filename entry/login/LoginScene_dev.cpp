/*
 * Logs in with a typed address and password and leaves the token in ProtectedStorage before the
 * server list opens.
 */
#include "entry/login/LoginScene_dev.h"

#include "core/ScreenManager.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/TextInput.h"
#include "net/AccountApi.h"

REGISTER_LAYOUT(LoginScene);

void LoginScene::Bind(Binder& b) { b.Click("DoLogin", &LoginScene::DoLogin); }

void LoginScene::OnStart() {
  ScreenController::OnStart();
  ScreenManager* manager = ScreenManager::Instance();
  // On a phone, or with a token kept from an earlier login, there is nothing to type and the
  // server list opens at once.
  if (Application::IsPhone() || !ProtectedStorage::Get("token").empty()) manager->Screen("ServerListScene");
  manager->DestroyInactiveScenes({"Login"});
}

void LoginScene::DoLogin() {
  if (email->GetText().empty()) return email->Select();
  if (password->GetText().empty()) return password->Select();
  AccountApi::GameLoginTest(email->GetText(), password->GetText(),
                            WithLoading(this, [this](const std::string& token) { OnToken(token); }));
}

void LoginScene::OnToken(const std::string& token) {
  // An empty token stands for a failed login: nothing is stored and the form stays open.
  if (token.empty()) return;
  ProtectedStorage::Set("token", token);
  ScreenManager::Instance()->Screen("ServerListScene");
}
