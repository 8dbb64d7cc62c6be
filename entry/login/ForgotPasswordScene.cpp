/*
 * Fills in the help text while binding, with the support contact set into it; the button just
 * closes the screen.
 */
#include "entry/login/ForgotPasswordScene.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(ForgotPasswordScene);

void ForgotPasswordScene::Bind(Binder& b) {
  b.Click("OnSendMail", &ForgotPasswordScene::OnSendMail);
  help->SetText(Text("login_forgot_help", Text("settings_support_contact")));
}
