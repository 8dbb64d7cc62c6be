#pragma once
// The parts of the menu overlay and the home screen that lower floors may use. The screens themselves are in
// entry/home.
//
// A screen says in its layout which bars it wants, menu="top" or menu="both", and the screen manager shows them. A
// screen that says nothing has no bars. A popup leaves them as they are, unless it says menu="none".

#include "core/ScreenController.h"
#include "engine/Signal.h"

// The player's bar at the top and the main menu at the bottom. ScreenManager::GetMenu() finds it.
class MenuController : public ScreenController {
 public:
  void Show() {
    ShowTop();
    ShowBottom();
  }
  void Hide() {
    HideTop();
    HideBottom();
  }
  virtual void ShowTop() = 0;
  virtual void HideTop() = 0;
  virtual void ShowBottom() = 0;
  virtual void HideBottom() = 0;
  virtual void ScrollToMenuBtn(int btnIndex) = 0;  // 0 brings the first button into view

  Signal<> menuShown;  // raised when the lower bar has slid in
};

// The home screen. ScreenManager::GetActive<HomeController>("Home") finds it while it is shown.
class HomeController : public ScreenController {
 public:
  // Scrolls a card into the middle: 0 is the activities, 1 the story and 2 the arena.
  virtual void ScrollToBtn(int btnIndex) = 0;
};
