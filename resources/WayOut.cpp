#include "resources/WayOut.h"

#include "core/NotificationCenter.h"
#include "core/PerPlayer.h"
#include "core/ScreenManager.h"
#include "core/TimeManager.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Saving.h"
#include "engine/scene/Application.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "net/AccountApi.h"
#include "resources/HomeEntry.h"
#include "resources/Popups.h"

namespace {

void AskForToken() {
  ScreenManager* manager = ScreenManager::Instance();
  const auto goOn = [manager](std::optional<bool> isValid) {
    if (!isValid) return ShowNoticeConfirmPopup(Text("msg_ko_co_ket_noi"), AskForToken);
    // The practice server knows nobody while its world can't be read. Once it can, the login is good again.
    if (!*isValid && !Saving::IsSpared(Files::Own("practice.json"))) ProtectedStorage::Delete("token");
    manager->Screen(*isValid ? "ServerListScene" : "LoginVersion2Scene");
  };
  AccountApi::GetUserInfo(ProtectedStorage::Get("token"), WithLoading(manager, goOn));
}

// Stores, services, the connection and its pending requests: each has registered its own end.
void ForgetPlayer() {
  PlayerSession::End();
  TimeManager::Instance().ClearTimer();
  NotificationCenter::ResetBadgeData();
}

}  // namespace

void WayOut::ClearData() {
  ProtectedStorage::Delete("token");
  ClearDataOnly();
}

void WayOut::ClearDataOnly() {
  // The screens go first, also one that is just opening: none of them may meet the empty stores.
  ScreenManager* manager = ScreenManager::Instance();
  if (manager) {
    manager->CloseAllPopUp();
    manager->DestroyCurrentStack();
    manager->DestroyInactiveScenes();
  }
  ForgetPlayer();
  HomeEntry::eventKey.clear();
  Audio::StopAll();
  if (!manager) return;
  manager->HideLoading();
  manager->Screen("StartScene");
}

void WayOut::GotoLogin() {
  if (Application::IsPhone()) ScreenManager::Instance()->Screen("ServerListScene");
  else if (ProtectedStorage::Get("token").empty()) ScreenManager::Instance()->Screen("LoginVersion2Scene");
  else AskForToken();
}
