#include "core/PerPlayer.h"

#include <atomic>

namespace {
std::atomic<int> number = 1;
std::vector<Action> resets;
}  // namespace

int PlayerSession::Number() { return number; }

void PlayerSession::AtEnd(Action reset) { resets.push_back(std::move(reset)); }

void PlayerSession::End() {
  ++number;
  // A store that calls another one while it ends makes that one anew, and adds its reset to the list.
  while (!resets.empty()) {
    const Action reset = std::move(resets.back());
    resets.pop_back();
    reset();
  }
}
