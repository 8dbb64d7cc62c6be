/*
 * Asks a question with texts from its data and hands the answer to the callback once CloseScene
 * reports back.
 */
#include "ui/popups/ConfirmPopupScene.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/popups/MessageText.h"

REGISTER_LAYOUT(ConfirmPopupScene);

void ConfirmPopupScene::Bind(Binder& b) {
  b.Click("OnAcceptBtnClicked", &ConfirmPopupScene::OnAcceptBtnClicked)
      .Click("OnCacnelBtnClicked", &ConfirmPopupScene::OnCacnelBtnClicked);
}

void ConfirmPopupScene::OnSet(const ScreenData& data) {
  if (const auto* given = data.As<ConfirmPopupSceneData>()) item = *given;
  // Empty texts leave what the layout has.
  if (!item.title.empty()) titleLb->SetText(item.title);
  if (!item.acceptTitle.empty()) acceptBtn->SetText(item.acceptTitle);
  if (!item.cancelTitle.empty()) cancelBtn->SetText(item.cancelTitle);
  msgLb->SetText(item.msg);
  msgLb->GetObject().Parent()->position.y = item.height;
}

void ConfirmPopupScene::Answer(bool yes) {
  // The callback moves into the lambda, so it doesn't depend on this popup still being there, and
  // a second press finds it empty.
  ScreenManager::Instance()->CloseScene(SceneName(), false, [callback = std::exchange(item.callback, {}), yes] {
    if (callback) callback(yes);
  });
}
