#pragma once
// Notifications that a phone shows later, also while the game is closed. A plugin of the app does the work.

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

enum class NotificationExecuteMode { Inexact, Exact, ExactAndAllowWhileIdle };

struct LocalNotification {
  int id = 0;
  int64_t delay = 0;  // seconds until it shows
  std::string title, message;
  uint32_t bgColor = 0xffffff;  // 0xrrggbb
  bool sound = true, vibrate = true, lights = true;
  std::string bigIcon = "app_icon_default";
};

class AndroidLocalNotification {
 public:
  static void SendNotification(const LocalNotification& note,
                               NotificationExecuteMode executeMode = NotificationExecuteMode::Inexact);
  static void SendRepeatingNotification(const LocalNotification& note, int64_t timeout);  // seconds between showings
  static void CancelNotification(int id);

  // Calls a static method of a class of the app. A phone's build sets it; elsewhere nothing is scheduled.
  using Arguments = std::vector<std::variant<int32_t, int64_t, std::string>>;
  static inline std::function<void(std::string_view className, std::string_view method, const Arguments&)> callStatic;
};
