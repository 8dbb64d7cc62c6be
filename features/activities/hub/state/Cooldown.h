#pragma once
// The wait for the next sea fight or the next free chest. It ends by the server's clock, whether anybody looks or not.

#include <cstdint>

#include "core/ServerTime.h"

struct Cooldown {
  static Cooldown Of(int seconds) { return {ServerTime::NowMs() + seconds * int64_t{1000}}; }

  double SecondsLeft() const { return static_cast<double>(endMs - ServerTime::NowMs()) / 1000; }
  bool IsOver() const { return SecondsLeft() <= 0; }

  int64_t endMs = 0;
};
