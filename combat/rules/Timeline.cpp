/*
 * Queues steps by due time in whole microseconds and sets the clock to each step's own time as it
 * runs, so delays asked for inside a step count from when it was due.
 */
#include "combat/rules/Timeline.h"

#include <algorithm>
#include <cmath>

namespace {
int64_t Microseconds(float seconds) { return std::llround(static_cast<double>(seconds) * 1e6); }
}  // namespace

void Timeline::After(float seconds, std::function<void()> step) {
  calls.push_back({now + Microseconds(seconds), made++, std::move(step)});
  std::push_heap(calls.begin(), calls.end());
}

void Timeline::Advance(float seconds) {
  const int64_t until = now + Microseconds(seconds);
  while (!calls.empty() && calls.front().time <= until) RunNext();
  now = until;
}

bool Timeline::RunNext() {
  if (calls.empty()) return false;
  std::pop_heap(calls.begin(), calls.end());
  // The call leaves the heap before it runs, because the step may queue further calls.
  const Call next = std::move(calls.back());
  calls.pop_back();
  now = next.time;
  next.step();
  return true;
}
