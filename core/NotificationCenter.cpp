/*
 * Keeps one process-wide board with a signal for each name and each badge type, plus the last text
 * of each badge. A post calls the handlers directly, before it returns, and a name without
 * observers is simply passed over. Work from other threads first goes through the main queue,
 * since the board has no lock.
 */
#include "core/NotificationCenter.h"

#include "engine/Log.h"
#include "engine/Signal.h"

namespace {

// An owner listens to a name once. Observers without an owner listen for as long as the game runs, and a name may have
// several of them.
std::string_view Key(const Referable* owner) { return owner ? "observer" : ""; }

// Listeners and badge texts are kept in separate maps, so that clearing the texts at a logout
// leaves the badges listening. The comparator std::less<> lets find take a string_view without
// building a string.
struct Board {
  std::map<std::string, Signal<const Notification&>, std::less<>> observers;
  std::map<BadgeType, Signal<const std::string&>> badgeuis;
  std::map<BadgeType, std::string> badgeuiData;
};

// Made at the first call, so it exists however early an observer is added.
Board& TheBoard() {
  static Board board;
  return board;
}

}  // namespace

void NotificationCenter::ExecuteInMainThread(Action action) {
  if (action) MainQueue::Post(std::move(action));
}

void NotificationCenter::AddObserver(const Referable* owner, std::string_view name, Handler handler) {
  if (name.empty()) {
    LogWarning("Null name specified for notification in AddObserver.");
    return;
  }
  TheBoard().observers[std::string(name)].Add(owner, std::move(handler), Key(owner));
}

void NotificationCenter::RemoveObserver(const Referable* owner, std::string_view name) {
  // Uses find and not [], which would add an empty signal for a name that nobody has observed.
  auto found = TheBoard().observers.find(name);
  if (found != TheBoard().observers.end()) found->second.Remove(owner);
}

void NotificationCenter::PostNotification(const Notification& notification) {
  if (notification.name.empty()) {
    LogWarning("Null name sent to PostNotification.");
    return;
  }
  auto found = TheBoard().observers.find(notification.name);
  if (found != TheBoard().observers.end()) found->second(notification);
}

void NotificationCenter::PostNotification(const Referable* sender, std::string_view name, JsonNode data) {
  PostNotification({sender, std::string(name), std::move(data)});
}

void NotificationCenter::PostNotificationOnMT(const Referable* sender, std::string_view name, JsonNode data) {
  // The job outlives this call: the name is copied because the caller's text may be gone by then,
  // and the sender is held in a Ref because it may be destroyed while the job waits.
  MainQueue::Post([sender = Ref<const Referable>(sender), name = std::string(name), data = std::move(data)] {
    PostNotification(sender.Get(), name, data);
  });
}

void NotificationCenter::AddBadgeUI(const Referable* owner, BadgeType type, BadgeHandler handler) {
  // The stored text isn't handed over here. A badge that is added after a post has to fetch it
  // with GetBadgeData.
  TheBoard().badgeuis[type].Add(owner, std::move(handler), Key(owner));
}

void NotificationCenter::RemoveBadgeUI(const Referable* owner, BadgeType type) {
  TheBoard().badgeuis[type].Remove(owner);
}

void NotificationCenter::PostUpdateBadge(std::string_view text, BadgeType type) {
  const std::string value(text);
  // Stored before the signal is raised, so that a handler which calls GetBadgeData already gets
  // the new text. An unchanged text is raised again too.
  TheBoard().badgeuiData[type] = value;
  TheBoard().badgeuis[type](value);
}

void NotificationCenter::PostUpdateBadge(int count, BadgeType type) { PostUpdateBadge(std::to_string(count), type); }

std::string NotificationCenter::GetBadgeData(BadgeType type) {
  auto found = TheBoard().badgeuiData.find(type);
  return found == TheBoard().badgeuiData.end() ? std::string() : found->second;
}

// Raises no signal: badges on the screen keep what they show until the next post.
void NotificationCenter::ResetBadgeData() { TheBoard().badgeuiData.clear(); }
