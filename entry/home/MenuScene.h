#pragma once
// The overlay above the home screen and many others: the player's bar above, the main menu below.

#include "core/MenuController.h"
#include "engine/Signal.h"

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

  void Show() override;
  void Hide() override;
  void ShowTop();
  void HideTop();
  void ShowBottom();
  void HideBottom();
  void ScrollToMenuBtn(int btnIndex);
  void ScrollLeft();  // by a page
  void ScrollRight();

  Ref<UserInfoWidget> infoWidget;
  Signal<> menuShown;  // the lower bar has arrived

 private:
  void CheckFeatures();
  bool CanPage() const;
  void ShowArrows();
  void BtnClicked(Widget& button);
  void KyNgoBtnClicked();
  void BangBtnClicked();

  Ref<Widget> topObj, bottomObj;
  Ref<Grid> itemsGrid;
  Ref<ScrollView> mainMenu;
  Ref<Button> btnLeft, btnRight;
  Ref<Object> kyNgoBtn, communityBtn, recruitBtn, shopBtn;
  bool isShowTop = false, isShowBottom = false;
};
