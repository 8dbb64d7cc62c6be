#pragma once
// A new day brings new plays, but only the server knows at which hour its day begins: what was loaded holds until the
// next full one.

#include <cstdint>

#include "core/ServerTime.h"

class ServerHour {
 public:
  void SetNow() { hour = Now(); }
  bool IsNow() const { return hour == Now(); }

 private:
  static int64_t Now() { return ServerTime::NowMs() / 3'600'000; }
  int64_t hour = -1;
};
