/*
 * Fits the title's frame to the printed text and answers the button. Read passes the layout's
 * title key, translated, to SetTitle; without a key the title is empty and its frame hidden.
 */
#include "ui/widgets/BackBtnWG.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(BackBtnWG);

void BackBtnWG::Bind(Binder& b) { b.Click("OnBtnClicked", &BackBtnWG::OnBtnClicked); }

void BackBtnWG::Read(const Element& element) {
  SetTitle(element.Has("title") ? Text(element.Text("title")) : std::string());
}

void BackBtnWG::SetTitle(std::string_view title) {
  constexpr float kStart = 36, kEnd = 24, kWidest = 420;
  titleWg->GetObject().SetActive(!title.empty());
  titleLb->size.x = kWidest;
  titleLb->SetText(title);
  const float text = std::min(titleLb->PrintedSize().x, kWidest);
  // A title printed 100 wide gives a frame of 36 + 100 + 24 = 160, centred at 80 so that its left
  // edge stays at 0. The label keeps its full 420, and the frame stops at 480.
  titleWg->size.x = kStart + text + kEnd;
  titleWg->GetObject().position.x = titleWg->size.x / 2;
  titleLb->GetObject().position.x = kStart + kWidest / 2;
}

void BackBtnWG::OnBtnClicked() {
  // A callback replaces closing altogether, so it must close the screen itself if that is wanted.
  if (callback) return callback();
  // Its own screen, also when a notice has come in front of it meanwhile.
  ScreenManager* manager = ScreenManager::Instance();
  const auto* screen = GetObject().GetAbove<ScreenController>();
  if (manager && screen) manager->CloseScene(screen->SceneName());
}
