#pragma once
// Which screens stay loaded when they close, to open again at once. The others begin anew each time.

#include <string_view>

class SceneConfig {
 public:
  static bool IsKept(std::string_view sceneName);
};
