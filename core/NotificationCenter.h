#pragma once
// The meeting point of model and screens: named notifications, and the counts behind the red dots.
// Only ExecuteInMainThread and PostNotificationOnMT may be called from other threads.

#include <functional>
#include <string>
#include <string_view>

#include "core/BadgeType.h"
#include "engine/JsonNode.h"
#include "engine/MainQueue.h"

struct Notification {
  const Referable* sender = nullptr;
  std::string name;
  JsonNode data;  // members by name, or none
};

class NotificationCenter {
 public:
  using Handler = std::function<void(const Notification&)>;
  using BadgeHandler = std::function<void(const std::string&)>;

  static void ExecuteInMainThread(Action action);

  // An owner listens to each name once, and no longer than it lives. Without an owner, the handler stays for as long as
  // the game runs.
  static void AddObserver(const Referable* owner, std::string_view name, Handler handler);
  static void RemoveObserver(const Referable* owner, std::string_view name);
  static void PostNotification(const Notification& notification);
  static void PostNotification(const Referable* sender, std::string_view name, JsonNode data = {});
  static void PostNotificationOnMT(const Referable* sender, std::string_view name, JsonNode data = {});

  static void AddBadgeUI(const Referable* owner, BadgeType type, BadgeHandler handler);
  static void RemoveBadgeUI(const Referable* owner, BadgeType type);
  static void PostUpdateBadge(std::string_view text, BadgeType type);
  static void PostUpdateBadge(int count, BadgeType type);
  // The text is empty until a value has been posted. A badge hides when its text is empty or "0".
  static std::string GetBadgeData(BadgeType type);
  static void ResetBadgeData();
};

inline void PostBadge(BadgeType type, int count) { NotificationCenter::PostUpdateBadge(count, type); }
