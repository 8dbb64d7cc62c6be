#include "entry/login/ForgotPasswordScene.h"

#include "engine/Layout.h"
#include "engine/TextInput.h"

REGISTER_LAYOUT(ForgotPasswordScene);

void ForgotPasswordScene::Bind(Binder& b) {
  b("accountInput", email).Click("OnSendMail", &ForgotPasswordScene::OnSendMail);
}
