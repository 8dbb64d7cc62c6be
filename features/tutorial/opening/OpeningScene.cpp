#include "features/tutorial/opening/OpeningScene.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "resources/AssetBundleManager.h"

REGISTER_LAYOUT(OpeningScene);

void OpeningScene::Bind(Binder& b) { b.Offer("OnCloseClicked", &OpeningScene::OnCloseClicked); }

void OpeningScene::GoOnToCaptain() {
  AssetBundleManager::Instance().ClearHeroCache();  // the models of the story's heroes are not needed any more
  ScreenManager::Instance()->Screen("CreateCharacter");
}
