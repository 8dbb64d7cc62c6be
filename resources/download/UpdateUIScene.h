#pragma once
// Puts on the operator's skin: atlases that replace those of the theme, by name. Then the login follows.
//
// A skin "winter" lies among the downloaded data as u/winter/ui.json and ui.png, and so on, made like theme/ui.json.

#include <string>
#include <string_view>

#include "core/ScreenController.h"

class UpdateUIScene : public ScreenController {
 public:
  // True when this skin has been downloaded and hasn't been put on since the game started. The name "origin" stands for
  // the game's own look, to which this call returns at once.
  static bool NeedLoadUI(std::string_view ui_name);
  static std::string LocalUIName();  // the skin last put on
  static void SaveLocalUIName(std::string_view ui_name);

  void OnSet(const ScreenData& data) override;
  void OnShow() override;

 private:
  Routine LoadUI();  // an atlas a frame
  std::string loadUIName;
};
