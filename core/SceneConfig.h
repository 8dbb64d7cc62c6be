#pragma once
// Tells which screens stay loaded when they close, so that they open again at once. The screens that SceneConfig.cpp
// lists are destroyed instead, and built anew each time.

#include <string_view>

class SceneConfig {
 public:
  static bool IsKept(std::string_view sceneName);
};
