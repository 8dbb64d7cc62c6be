/*
 * Puts a third field on the login and, once the operator's own login has succeeded, enters with
 * the typed token in place of the one just received.
 */
#include "entry/login/LoginTokenScene_dev.h"

#include "core/Notice.h"
#include "engine/files/Settings.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/TextInput.h"

REGISTER_LAYOUT(LoginTokenScene);

namespace {
const Setting operatorAccount("operator-account", "", "the e-mail that may log in as another player; none for nobody");
}

void LoginTokenScene::OnStart() {
  LoginVersion2Scene::OnStart();
  // Comes after the base's OnStart, which sets a list of two fields that this one replaces.
  SetFields({email, password, tokenInput});
}

void LoginTokenScene::OnTyping(bool isTyping) { FadeTo(*gameIcon, isTyping ? 0 : 1, 0.25f); }

void LoginTokenScene::OnLoggedIn(const std::string&) {
  const std::string& wanted = operatorAccount();
  if (wanted.empty() || account != wanted) return ShowNoticePopup(Text("login_no_operator"));
  Enter(tokenInput->GetText());
}
