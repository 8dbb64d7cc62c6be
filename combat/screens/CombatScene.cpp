/*
 * After the base class has started, drops the two screens that lead into a battle from the stack,
 * then has the stage show its background.
 */
#include "combat/screens/CombatScene.h"

#include "combat/stage/Stage.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"

REGISTER_LAYOUT(CombatScene);

void CombatScene::OnStart() {
  ScreenController::OnStart();
  ScreenManager& screens = *ScreenManager::Instance();
  for (const char* wayIn : {"SelectSupportScene", "CombatPKInfoScene"}) screens.RemoveSceneFromStack(wayIn);
  cManager->ShowBackground();
}
