#include "net/ReconnectScene.h"

#include "core/PerPlayer.h"
#include "core/ScreenManager.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Label.h"
#include "net/GameClient.h"

REGISTER_LAYOUT(ReconnectScene);

namespace {
constexpr const char* kName = "ReconnectScene";
int openingIn = 0;  // The number of the login in which the popup was asked for, while it is still opening.
}  // namespace

void ReconnectScene::Open(const ReconnectObject*) {
  ScreenManager* manager = ScreenManager::Instance();
  if (!manager || openingIn == PlayerSession::Number() || manager->GetController(kName)) return;
  openingIn = PlayerSession::Number();
  manager->PopUp(kName, ScreenData(), [](ScreenController&) { openingIn = 0; });
}

void ReconnectScene::Bind(Binder& b) {
  b.Click("Retry", &ReconnectScene::Retry).Click("ToLogin", &ReconnectScene::ToLogin);
}

void ReconnectScene::OnSet(const ScreenData&) {
  reconnector = std::make_unique<Reconnector>(GameClient::Instance(), [](std::function<void()> closed) {
    ScreenManager::Instance()->CloseScene(kName, true, std::move(closed));
  });
  reconnector->Start();
}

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
  Application::KeepAwake();                        // the ship goes on while no hand moves
  GetObject().layer = ScreenManager::kFrontLayer;  // Others may have opened or closed meanwhile.
  if (!reconnector) return;
  reconnector->Update();
  const bool isChoice = !reconnector->Reason().empty();
  waiting->SetActive(!isChoice);
  choice->SetActive(isChoice);
  reasonLb->SetText(reconnector->Reason());
  (isChoice ? statusLb : textLb)->SetText(reconnector->Status());
}
