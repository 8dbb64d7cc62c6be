#pragma once
// A worked example of the screen framework: a manager with a menu of its own, two tabs, a screen that is added, a
// loading step, and a popup that answers through callbacks. DevScene starts it in the place of the game's manager.

#include "core/ScreenManager.h"

class DemoSceneManager : public ScreenManager {
 public:
  static void TakeOver();  // ends the present manager and all its screens

 protected:
  void OnFirstSceneLoad() override;
};
