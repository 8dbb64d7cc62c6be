#include "core/LoadingScene.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(LoadingScene);

void LoadingScene::OnStart() {
  ScreenController::OnStart();
  EveryFrame();
}

// The overlay listens from its creation on, because the network may go away while it is hidden.
void LoadingScene::OnCreate() {
  NotificationCenter::AddObserver(this, NT::INTERNET_OFF, [this](const Notification&) {
    networkLb->SetText(Text("ui_mat_ket_noi_mang"));  // the overlay is older than the texts
    networkNotification->SetActive(true);
  });
  NotificationCenter::AddObserver(this, NT::INTERNET_ON,
                                  [this](const Notification&) { networkNotification->SetActive(false); });
}

void LoadingScene::OnFrame(float seconds) { spinAnimation->angle -= 270 * seconds; }
