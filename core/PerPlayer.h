#pragma once
// What belongs to the player who is logged in, and ends with the login.

#include <functional>
#include <memory>

#include "engine/MainQueue.h"
#include "engine/Ref.h"

class PlayerSession {
 public:
  static int Number();              // another one after each logout
  static void AtEnd(Action reset);  // runs once, at the next logout; the latest first
  static void End();                // logout
};

// For work that no store owns: a call that comes after the logout does nothing.
template <class Callable>
auto InSession(Callable callable) {
  return [number = PlayerSession::Number(), callable = std::move(callable)](auto&&... args) mutable {
    if (number == PlayerSession::Number()) callable(std::forward<decltype(args)>(args)...);
  };
}

// Base of a store that a logout drops: class MailService : public PerPlayer<MailService>. Main thread only.
// What runs for it, by OnMain(this, ...) or as an observer, ends with it.
template <class T>
class PerPlayer : public Referable {
 public:
  static T& Instance() {
    if (!instance) {
      instance = std::make_unique<T>();
      PlayerSession::AtEnd([] { instance.reset(); });
    }
    return *instance;
  }
  static bool Exists() { return instance != nullptr; }

 private:
  static inline std::unique_ptr<T> instance;
};
