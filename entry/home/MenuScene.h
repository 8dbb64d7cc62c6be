#pragma once
// The overlay above the home screen and many others: the player's bar above, the main menu below.

#include "core/MenuController.h"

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

  Ref<UserInfoWidget> infoWidget;

 protected:
  void OnFrame(float seconds) override;

 private:
  void CheckFeatures();
  void ArrangeButtons();
  void ShowDots();
  bool CanPage() const;
  void ShowArrows();
  void BtnClicked(Widget& button);

  Ref<Widget> topObj, bottomObj;
  Ref<Grid> itemsGrid;
  Ref<ScrollView> mainMenu;
  Ref<Button> btnLeft, btnRight;
  Ref<Object> kyNgoBtn, communityBtn, recruitBtn, shopBtn, leftDot, rightDot;
  float arrangedWidth = 0;  // The width of the menu for which its buttons were last arranged.
  bool isShowTop = false, isShowBottom = false;
};
