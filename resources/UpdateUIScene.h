#pragma once
// Puts on another skin: atlases of the operator's that replace those of the theme. Then the login follows.

#include <string>
#include <string_view>

#include "core/ScreenController.h"

class UpdateUIScene : public ScreenController {
 public:
  static bool NeedLoadUI(std::string_view ui_name);  // it is another skin than the last one, and it lies on this machine
  static std::string LocalUIName();                  // the skin last put on
  static void SaveLocalUIName(std::string_view ui_name);

  void OnSet(const ScreenData& data) override;

 protected:
  void OnStart() override;

 private:
  void LoadUI();
  std::string loadUIName;
};
