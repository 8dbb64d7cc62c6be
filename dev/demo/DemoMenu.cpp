// The demo's menu: two tabs that follow whichever root screen is opened, by them or by anybody else.

#include "core/MenuController.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/widgets/Image.h"

class DemoMenu : public MenuController {
 public:
  void Bind(Binder& b) override {
    b.Click("OnTab1ButtonTap", &DemoMenu::OnTab1ButtonTap).Click("OnTab2ButtonTap", &DemoMenu::OnTab2ButtonTap);
  }

  // This menu has no top part and no row of buttons to scroll, so only the bar answers to the
  // manager.
  void ShowTop() override {}
  void HideTop() override {}
  void ShowBottom() override { bar->SetActive(true); }
  void HideBottom() override { bar->SetActive(false); }
  void ScrollToMenuBtn(int) override {}

 protected:
  void OnEnable() override {
    MenuController::OnEnable();
    ScreenManager* manager = ScreenManager::Instance();
    if (!manager) return;
    manager->onScreenStartChange.Add(this, [this](const std::string& sceneName) { OnScreenStartChange(sceneName); });
    // The event tells of later changes only, so the screen that is already at the bottom of the
    // stack is marked here.
    OnScreenStartChange(manager->StackScreenBottom());
  }
  void OnDisable() override {
    // The handler holds this menu, so it must come off. The manager may already be gone when the
    // game ends.
    if (ScreenManager* manager = ScreenManager::Instance()) manager->onScreenStartChange.Remove(this);
  }

 private:
  // Colours are left to OnScreenStartChange, which hears of the new screen from the manager.
  void OnTab1ButtonTap() { ScreenManager::Instance()->Screen("DemoScreen1"); }
  void OnTab2ButtonTap() { ScreenManager::Instance()->Screen("DemoScreen3"); }

  void OnScreenStartChange(const std::string& sceneName) {
    // Screens without a tab, such as DemoPlay, leave the last marking as it is.
    if (sceneName != "DemoScreen1" && sceneName != "DemoScreen3") return;
    m_Tap1Image->color = Theme::GetColor(sceneName == "DemoScreen1" ? "grey" : "white");
    m_Tap2Image->color = Theme::GetColor(sceneName == "DemoScreen3" ? "grey" : "white");
  }

  Bound<Object> bar{"bar"};
  Bound<Image> m_Tap1Image{"m_Tap1Image"}, m_Tap2Image{"m_Tap2Image"};
};
REGISTER_LAYOUT(DemoMenu);
