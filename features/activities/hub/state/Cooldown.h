#pragma once
// A wait, such as that for the next free chest. It ends by the server's clock, whether anybody looks or not.

#include <cstdint>

#include "core/ServerTime.h"

struct Cooldown {
  static Cooldown Of(int seconds) { return {ServerTime::NowMs() + seconds * int64_t{1000}}; }
  // Ends with the beginning of that second, not some part of a second later.
  static Cooldown Until(int secondOfDay) {
    return {(ServerTime::NowMs() / 1000 + ServerTime::SecondsUntil(secondOfDay)) * 1000};
  }

  double SecondsLeft() const { return (static_cast<double>(endMs) - static_cast<double>(ServerTime::NowMs())) / 1000; }
  bool IsOver() const { return SecondsLeft() <= 0; }

  int64_t endMs = 0;
};
