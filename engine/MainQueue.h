#pragma once
// The one way from another thread to the main thread. Actions run once a frame, in the order they came.

#include <functional>
#include <type_traits>

#include "engine/Ref.h"

using Action = std::function<void()>;

class MainQueue {
 public:
  static void Post(Action action);                          // from any thread
  static void Post(const Referable* owner, Action action);  // dropped when the owner is gone by then

  // From the main thread: in the next drain, not in this one. For work that is spread over frames.
  static void PostNextFrame(const Referable* owner, Action action);

  // Runs what waits, and what that posts in turn. An action that throws is logged; the rest waits for the next call.
  static void Drain();
  // Waits at most that long for another thread to post something. True when one has done so since the last drain.
  static bool WaitForNews(double seconds);
  static void Clear();
  static bool IsMainThread();
  static void BecomeMainThread();  // called once, by the thread that runs the game
};

// Wraps a callback so that it may be called on any thread: it then runs on the main thread, if its owner still lives.
template <class Callable>
auto OnMain(const Referable* owner, Callable callable) {
  return [life = Referable::Life(owner), callable = std::move(callable)](auto&&... args) {
    MainQueue::Post([life, callable, ... args = std::decay_t<decltype(args)>(args)]() mutable {
      if (!life.IsOver()) callable(std::move(args)...);
    });
  };
}

// Wraps a callback for an owner that may be gone by the time it is called, such as a screen that the player has closed.
// It runs as soon as the caller has returned, so a store is never changed in the middle of its own work.
template <class Callable>
auto IfAlive(const Referable* owner, Callable callable) {
  return OnMain(owner, std::move(callable));
}
