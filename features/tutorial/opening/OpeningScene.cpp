#include "features/tutorial/opening/OpeningScene.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"

REGISTER_LAYOUT(OpeningScene);

void OpeningScene::Bind(Binder& b) { b.Offer("OnCloseClicked", &OpeningScene::OnCloseClicked); }

void OpeningScene::GoOnToCaptain() {
  ScreenManager::Instance()->Screen("CreateCharacter");
  Audio::StopMusic();
}
