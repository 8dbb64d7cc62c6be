#pragma once
// A question for "ConfirmPopupScene". Texts left empty are those of the popup's layout.

#include <functional>
#include <string>

struct ConfirmPopupSceneData {
  std::string msg;
  std::function<void(bool yes)> callback;
  std::string title, acceptTitle, cancelTitle;
  float height = 0;  // above the middle of the window
};
