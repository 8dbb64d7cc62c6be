#include "net/ReconnectScene.h"

#include "core/PerPlayer.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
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
  b("waiting", waiting)("textLb", textLb)("spinner", spinner);
  b("choice", choice)("reasonLb", reasonLb)("statusLb", statusLb);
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
  EveryFrame();
}

void ReconnectScene::OnFrame(float seconds) {
  GetObject().layer = ScreenManager::kFrontLayer;  // Others may have opened or closed meanwhile.
  spinner->angle -= 270 * seconds;
  if (!reconnector) return;
  reconnector->Update();
  const bool isChoice = !reconnector->Reason().empty();
  waiting->SetActive(!isChoice);
  choice->SetActive(isChoice);
  reasonLb->SetText(reconnector->Reason());
  (isChoice ? statusLb : textLb)->SetText(reconnector->Status());
}
