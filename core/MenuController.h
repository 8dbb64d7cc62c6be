#pragma once
// The menu overlay, as the screen manager knows it: two bars that slide in and out.

#include "core/ScreenController.h"

class MenuController : public ScreenController {
 public:
  virtual void Show() = 0;
  virtual void Hide() = 0;
};
