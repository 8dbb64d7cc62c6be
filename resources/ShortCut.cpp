#include "resources/ShortCut.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "resources/GlobalShared.h"

namespace {

bool IsCharted(const std::string& sceneName) {
  if (Layout::Has(sceneName)) return true;
  GlobalShared::ShowNoticePopup(Text("home_not_charted"));
  return false;
}

}  // namespace

void OpenFeature(const std::string& sceneName, ScreenData data) {
  if (!IsCharted(sceneName)) return;
  ScreenManager::Instance()->HideMenu();
  ScreenManager::Instance()->AddScreen(sceneName, std::move(data));
}

void PushFeature(const std::string& sceneName, ScreenData data) {
  if (IsCharted(sceneName)) ScreenManager::Instance()->AddScreen(sceneName, std::move(data));
}

void PopUpFeature(const std::string& sceneName, ScreenData data) {
  if (IsCharted(sceneName)) ScreenManager::Instance()->PopUp(sceneName, std::move(data));
}
