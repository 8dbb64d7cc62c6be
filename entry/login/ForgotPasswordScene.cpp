#include "entry/login/ForgotPasswordScene.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/TextInput.h"

REGISTER_LAYOUT(ForgotPasswordScene);

void ForgotPasswordScene::Bind(Binder& b) {
  b("accountInput", email).Click("OnSendMail", &ForgotPasswordScene::OnSendMail);
}
