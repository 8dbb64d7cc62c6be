#pragma once
// The overlay above the home screen and many others: the player's bar above, the main menu below.

#include "core/MenuController.h"
#include "engine/scene/Bound.h"

class Button;
class Grid;
class ScrollView;
class UserInfoWidget;
class Widget;

class MenuScene : public MenuController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnShow() override { Show(); }

  void ShowTop() override;
  void HideTop() override;
  void ShowBottom() override;
  void HideBottom() override;
  void ScrollToMenuBtn(int btnIndex) override;
  void ScrollLeft();  // Both turn the menu by one page.
  void ScrollRight();

  Bound<UserInfoWidget> infoWidget{"infoWidget"};

 protected:
  void OnFrame(float seconds) override;

 private:
  void CheckFeatures();
  void ArrangeButtons();
  void ShowDots();
  bool CanPage() const;
  void ShowArrows();
  void BtnClicked(Widget& button);

  Bound<Widget> topObj{"topObj"}, bottomObj{"bottomObj"};
  Bound<Grid> itemsGrid{"itemsGrid"};
  Bound<ScrollView> mainMenu{"mainMenu"};
  Bound<Button> btnLeft{"btnLeft"}, btnRight{"btnRight"};
  Bound<Object> kyNgoBtn{"kyNgoBtn"}, communityBtn{"communityBtn"}, recruitBtn{"recruitBtn"}, shopBtn{"shopBtn"};
  Bound<Object> leftDot{"leftDot"}, rightDot{"rightDot"};
  float arrangedWidth = 0;  // The width of the menu for which its buttons were last arranged.
  bool isShowTop = false, isShowBottom = false;
};
