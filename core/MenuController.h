#pragma once
// The menu overlay and the home screen, as the floors below them know them.
//
// A screen says in its layout which bars it wants, menu="top" or menu="both", and the screen manager sees to it. One
// that says nothing has none; a popup leaves them as they are, unless it says menu="none".

#include "core/ScreenController.h"
#include "engine/Signal.h"

// ScreenManager::GetMenu(): the player's bar above and the main menu below, which slide in and out.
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

  Signal<> menuShown;  // the lower bar has arrived
};

// ScreenManager::GetActive<HomeController>("Home")
class HomeController : public ScreenController {
 public:
  virtual void ScrollToBtn(int btnIndex) = 0;  // into the middle: 0 activities, 1 the story, 2 the arena
};
