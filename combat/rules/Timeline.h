#pragma once
// What is to happen, in the order of its times. A step counts its own delays from the moment it was due, not from the
// frame in which it ran: so a battle goes the same way at any speed and frame rate.

#include <cstdint>
#include <functional>
#include <vector>

class Timeline {
 public:
  void After(float seconds, std::function<void()> step);
  void Advance(float seconds);
  bool RunNext();  // lets time pass to the next step; false when there is none
  void Clear() { calls.clear(); }

 private:
  struct Call {
    int64_t time;
    uint64_t order;
    std::function<void()> step;
    bool operator<(const Call& other) const { return std::pair(time, order) > std::pair(other.time, other.order); }
  };
  std::vector<Call> calls;  // a heap, the next one first
  int64_t now = 0;          // microseconds
  uint64_t made = 0;
};
