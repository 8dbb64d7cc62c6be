#pragma once
// Work that may throw: the failure is logged with the name of who failed, and the game goes on. Clicks, hooks, timers,
// routines and queued actions all run through here.

#include <string_view>

class Component;

// Of the exception that is being handled.
void LogFailure(std::string_view who);
void LogFailure(const Component& who);

// False when it failed. `who` is a component or a name.
template <class Who, class Work>
bool Guarded(const Who& who, Work&& work) {
  try {
    work();
    return true;
  } catch (...) {
    LogFailure(who);
    return false;
  }
}
