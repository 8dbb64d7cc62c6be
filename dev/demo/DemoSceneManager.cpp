#include "dev/demo/DemoSceneManager.h"

#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "net/GameClient.h"

void DemoSceneManager::TakeOver() {
  GameClient::Instance().slient_disconnect();  // the game's manager is the one who looks after the connection
  Instance()->GetObject().Destroy();
  auto& manager = World::Root().NewChild("DemoSceneManager").Add<DemoSceneManager>();
  manager.m_FirstSceneName = "DemoScreen1";
  manager.m_LoadingSceneName = "DemoLoading";
}

void DemoSceneManager::OnFirstSceneLoad() {
  ScreenManager::OnFirstSceneLoad();
  LoadMenu("DemoMenu");
}
