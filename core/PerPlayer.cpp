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
  // A store that a dying one calls into is made anew, and goes as well.
  while (!resets.empty()) {
    const Action reset = std::move(resets.back());
    resets.pop_back();
    reset();
  }
}
