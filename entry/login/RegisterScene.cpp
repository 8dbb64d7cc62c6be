/*
 * Creates an account from an address and a password typed twice, then passes the token in the
 * reply to Enter. The button and the form's Submit both lead to OnRegister, which checks the
 * fields before it asks the server.
 */
#include "entry/login/RegisterScene.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextInput.h"
#include "net/AccountApi.h"

REGISTER_LAYOUT(RegisterScene);

void RegisterScene::Bind(Binder& b) { b.Click("OnRegister", &RegisterScene::OnRegister); }

void RegisterScene::OnSet(const ScreenData& data) {
  // Without a text the field keeps what it holds.
  if (const auto typed = data.Text(); !typed.empty()) iMail->SetText(typed);
}

void RegisterScene::OnStart() {
  AccountForm::OnStart();
  SetFields({iMail, iPass, iConfirmPass});
}

void RegisterScene::OnTyping(bool isTyping) {
  const float light = isTyping ? 0.5f : 1;
  icon->color = {light, light, light, 1};
}

void RegisterScene::OnRegister() {
  if (!IsFilled()) return;
  if (iPass->GetText() != iConfirmPass->GetText()) return ShowAlertPopup("", Text("register_password_differs"));
  AccountApi::RegisterUser(iMail->GetText(), iPass->GetText(), iConfirmPass->GetText(),
                           WithLoading(this, [this](const RegisterSceneData& result) { OnRegistered(result); }));
}

// An empty token counts as a refusal: the reply's message is shown and Enter isn't called, so the
// player can try again.
void RegisterScene::OnRegistered(const RegisterSceneData& result) {
  if (result.token.empty()) ShowAlertPopup("", result.message);
  else Enter(result.token);
}
