#include "net/ReconnectScene.h"

#include "core/ScreenManager.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Label.h"
#include "net/GameClient.h"
#include "net/Reconnector.h"

REGISTER_LAYOUT(ReconnectScene);

namespace {
constexpr const char* kName = "ReconnectScene";
}  // namespace

// Asked for again in each frame, so it needn't stand in line while another screen opens.
void ReconnectScene::Open() {
  ScreenManager* manager = ScreenManager::Instance();
  if (manager && !manager->IsBusy() && !manager->SceneIsPopup(kName)) manager->PopUp(kName);
}

void ReconnectScene::Bind(Binder& b) {
  b.Click("Retry", &ReconnectScene::Retry).Click("ToLogin", &ReconnectScene::ToLogin);
}

// No answer shall open something below the popup, whoever closes it.
void ReconnectScene::OnSet(const ScreenData&) { GameClient::Instance().HoldPending(); }
void ReconnectScene::OnHide() { GameClient::Instance().SendPending(); }

void ReconnectScene::Retry() { GameClient::Instance().WayBack().RetryConnect(); }

void ReconnectScene::ToLogin() {
  if (const auto logOut = GameClient::Instance().logOut) logOut({});
}

void ReconnectScene::OnStart() {
  ScreenController::OnStart();
  constexpr float kSwell = 1.3f, kTurn = 1.6f;  // seconds
  ship->angle = -5;
  RotateTo(*ship, 5, kSwell).By(Ease::InOutSine).BackAndForth();
  MoveBy(*ship, {10, 8}, kSwell * 1.4f).By(Ease::InOutSine).BackAndForth();
  MoveBy(*surf, {-40, 0}, 2 * kSwell).By(Ease::InOutSine).BackAndForth();
  MoveBy(*cloud, {120, 0}, 9).By(Ease::InOutSine).BackAndForth();
  // The lamp turns, and is seen from the side.
  Animate(*beam, 1, -1, kTurn, [this](float side) { beam->scale.x = side; }).By(Ease::InOutSine).BackAndForth();
  EveryFrame();
}

void ReconnectScene::OnFrame(float) {
  Application::KeepAwake();  // the ship goes on while no hand moves
  // Others may have opened or closed meanwhile. Only a celebration lies above it, and ends by itself.
  GetObject().layer = ScreenManager::kFrontLayer - 2;
  GameClient& client = GameClient::Instance();
  ScreenManager* manager = ScreenManager::Instance();
  if (client.connected() && !manager->IsBusy()) return manager->CloseScene(kName, true);
  const std::string reason = client.WayBack().Reason(), status = client.WayBack().Status();
  const bool isChoice = !reason.empty();
  waiting->SetActive(!isChoice);
  choice->SetActive(isChoice);
  reasonLb->SetText(reason);
  (isChoice ? statusLb : textLb)->SetText(status);
}
