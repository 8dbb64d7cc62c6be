/*
 * Fills in the player's uid and lets two buttons copy it or the support's address to the
 * clipboard, each with a notice.
 */
#include "entry/settings/ThongTinScene.h"

#include "core/Notice.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"

REGISTER_LAYOUT(ThongTinScene);

namespace {

void Copy(const std::string& text) {
  Application::GetWindow().SetClipboard(text);
  ShowNoticePopup(Text("setting_copy_complete"));
}

}  // namespace

void ThongTinScene::Bind(Binder& b) {
  b.Click("OnBtnCopyUIDClicked", &ThongTinScene::OnBtnCopyUIDClicked)
      .Click("OnBtnSupportClicked", &ThongTinScene::OnBtnSupportClicked);
}

void ThongTinScene::OnSet(const ScreenData&) { labelUId->SetText("UID: " + BaseUser::Instance().uid); }

// Copied from the user and not from the label, whose text has "UID: " in front. The support's
// address is taken from its label as it stands.
void ThongTinScene::OnBtnCopyUIDClicked() { Copy(BaseUser::Instance().uid); }
void ThongTinScene::OnBtnSupportClicked() { Copy(labelSupport->GetText()); }
