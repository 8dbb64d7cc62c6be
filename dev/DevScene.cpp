// The way to every development screen: gullwake --as Ann --first DevScene. No way of the game leads here.

#include "core/ScreenManager.h"
#include "dev/demo/DemoSceneManager.h"
#include "dev/tools/FPSDisplay.h"
#include "dev/tools/HeroTestWindow.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Widget.h"

namespace {

// Shows the version from now on, and gives every fighter a button that opens its test window.
void SwitchToolsOn(ScreenManager& screens) {
  if (screens.GetObject().Child("FPSDisplay")) return;
  screens.GetObject().NewChild("FPSDisplay").Add<FPSDisplay>();
  screens.onSceneShown.Add(&screens, [&screens](const std::string& sceneName) {
    if (Object* screen = screens.GetRoot(sceneName)) HeroTestWindow::AddButtons(*screen);
  });
}

}  // namespace

class DevScene : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Handle("Open", [](Widget& button) { ScreenManager::Instance()->AddScreen(button.GetObject().name); });
    b.Handle("Replace", [](Widget& button) { ScreenManager::Instance()->Screen(button.GetObject().name); });
    b.Handle("Demo", [](Widget&) { DemoSceneManager::TakeOver(); });
  }
  void OnFocus(bool isFocus) override {
    if (!isFocus) return;
    SwitchToolsOn(*ScreenManager::Instance());
    levelWidget->SetActive(true);
  }

 private:
  Bound<Object> levelWidget{"levelWidget"};
};
REGISTER_LAYOUT(DevScene);
