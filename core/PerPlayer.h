#pragma once
// What belongs to the player who is logged in, and ends with the login.

#include <functional>
#include <memory>

#include "engine/MainQueue.h"
#include "engine/Ref.h"

class PlayerSession {
 public:
  // Changes with each logout, so that queued work can tell whether its player is still there.
  static int Number();
  // The action runs once, at the next logout. The one that was added last runs first.
  static void AtEnd(Action reset);
  // Logs the player out: runs all those actions, and so drops every store.
  static void End();
};

// Wraps a callback that has no owner, so that it does nothing when it is called after a logout.
template <class Callable>
auto InSession(Callable callable) {
  return [number = PlayerSession::Number(), callable = std::move(callable)](auto&&... args) mutable {
    if (number == PlayerSession::Number()) callable(std::forward<decltype(args)>(args)...);
  };
}

// The base of a store, which is made at its first use and dropped at the logout. It belongs to the main thread.
// Callbacks and observers that have the store as their owner end with it.
template <class T>
class PerPlayer : public Referable {
 public:
  static T& Instance() {
    if (!instance) {
      instance.reset(new T);
      PlayerSession::AtEnd(&Drop);
    }
    return *instance;
  }
  static bool Exists() { return instance != nullptr; }

 private:
  static void Drop() { instance.reset(); }

  static inline std::unique_ptr<T> instance;
};
