#pragma once
// Calls methods of the app that surrounds the game, by name.

#include <string>
#include <string_view>
#include <variant>
#include <vector>

// The native side of the app. A phone's build brings one that reaches the publisher's SDK.
class NativeActivity {
 public:
  using Arguments = std::vector<std::variant<bool, std::string>>;
  virtual ~NativeActivity() = default;
  virtual void Call(std::string_view method,
                    const Arguments& arguments) = 0;  // on a thread of its own; returns at once
};

class AndroidNativeCall {
 public:
  // Nothing happens without an activity; what it throws is logged, and the call is dropped.
  static void CallActivityFunction(std::string_view method, const NativeActivity::Arguments& arguments = {});

  static inline NativeActivity* currentActivity = nullptr;  // While it is null, a desktop uses DesktopActivity.
};
