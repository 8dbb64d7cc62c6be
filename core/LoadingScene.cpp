#include "core/LoadingScene.h"

#include "core/NotificationCenter.h"
#include "engine/scene/Layout.h"

REGISTER_LAYOUT(LoadingScene);

void LoadingScene::Bind(Binder& b) { b("spinAnimation", spinAnimation)("networkNotification", networkNotification); }

void LoadingScene::OnStart() {
  ScreenController::OnStart();
  EveryFrame();
}

// From the start: the network may go while the overlay is hidden.
void LoadingScene::OnCreate() {
  NotificationCenter::AddObserver(this, "InternetOff",
                                  [this](const Notification&) { networkNotification->SetActive(true); });
  NotificationCenter::AddObserver(this, "InternetOn",
                                  [this](const Notification&) { networkNotification->SetActive(false); });
}

void LoadingScene::OnFrame(float seconds) { spinAnimation->angle -= 270 * seconds; }
