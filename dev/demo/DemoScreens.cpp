// The demo's plain screens: the two behind the tabs, the one that the first adds, and the loading step.

#include "core/ScreenManager.h"
#include "dev/demo/DemoPopup.h"
#include "engine/scene/Layout.h"

class DemoScreen1 : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("OnNextButtonTap", &DemoScreen1::OnNextButtonTap); }

 private:
  void OnNextButtonTap() { ScreenManager::Instance()->AddScreen("DemoScreen2"); }
};
REGISTER_LAYOUT(DemoScreen1);

class DemoScreen2 : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Click("OnPlayButtonTap", &DemoScreen2::OnPlayButtonTap).Click("OnBackButtonTap", &DemoScreen2::OnBackButtonTap);
  }

 private:
  void OnPlayButtonTap() {
    constexpr float kLoadingSeconds = 2;
    ScreenManager::Instance()->ShowLoading(this);  // until this screen closes
    After(kLoadingSeconds, [] { ScreenManager::Instance()->Screen("DemoPlay"); });
  }
  void OnBackButtonTap() { ScreenManager::Instance()->Close(); }
};
REGISTER_LAYOUT(DemoScreen2);

class DemoScreen3 : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("OnPopupButtonTap", &DemoScreen3::OnPopupButtonTap); }

 private:
  void OnPopupButtonTap() {
    ScreenManager::Instance()->PopUp("DemoPopup", DemoPopupData{"This is a popup", DemoPopupType::OK});
  }
};
REGISTER_LAYOUT(DemoScreen3);

// What the demo's manager shows as its loading overlay.
class DemoLoading : public ScreenController {};
REGISTER_LAYOUT(DemoLoading);
