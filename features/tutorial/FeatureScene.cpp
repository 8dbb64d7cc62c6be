/*
 * Presents the first item of a list and hands the rest to a new popup of the same kind when it is
 * closed. OnSet takes the items or closes the screen if there are none, and OnCloseClicked either
 * goes on with the rest or starts the tutorial. An empty list means that the screen is already on
 * its way out, which OnShow and OnCloseClicked both check.
 */
#include "features/tutorial/FeatureScene.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/tutorial/TutoManager.h"
#include "resources/TextureManager.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(FeatureScene);

void FeatureScene::Bind(Binder& b) { b.Click("OnCloseClicked", &FeatureScene::OnCloseClicked); }

void FeatureScene::OnSet(const ScreenData& data) {
  if (const auto* item = data.As<FeatureItem>()) items = {*item};
  else if (const auto* list = data.As<std::vector<FeatureItem>>()) items = *list;
  items.empty() ? OnCloseBtnTapped() : ShowData();
}

void FeatureScene::ShowData() {
  const FeatureItem& item = items.front();
  nameLb->SetText(item.name);
  aboutLb->SetText(item.about);
  closeBtn->SetText(Text(items.size() > 1 ? "ui_tiep_tuc" : "tuto_discover"));
  if (!item.image.empty()) TextureManager::Instance().ShowGlobalImg(*iconTexture, item.image);
  PopIn(iconTexture->GetObject(), 0.1f);
}

void FeatureScene::OnShow() {
  if (items.empty()) return;
  Burst(iconTexture->GetObject(), {1, 0.85f, 0.4f, 1}, 260);
  Audio::Play("Open_Heroes");
}

void FeatureScene::OnCloseClicked() {
  if (items.empty()) return;
  // Emptying the member makes a second tap or the back key do nothing. The local list doesn't
  // depend on the screen, which closes before the list is used.
  std::vector<FeatureItem> rest = std::exchange(items, {});
  const int tutoId = rest.front().tutoId;
  rest.erase(rest.begin());
  OnCloseBtnTapped();
  // For A, B and C the popups get [A, B, C], [B, C] and [C], and only C's tutorial is run.
  if (rest.empty()) TutoManager::Instance().ManualRun(tutoId);
  else ScreenManager::Instance()->PopUp("FeatureScene", std::move(rest));
}
