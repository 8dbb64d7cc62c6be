#pragma once
// A moment as a calendar and a clock on the wall show it.

#include <cstdint>
#include <string>
#include <string_view>

struct DateTime {
  int year = 1970, month = 1, day = 1;  // from 1
  int hour = 0, minute = 0, second = 0;

  static DateTime Local(int64_t unixSeconds);  // in the device's zone
  static DateTime Utc(int64_t unixSeconds);
  static DateTime Now();  // in the device's zone

  int Weekday() const;         // 0 is Sunday
  int64_t UtcSeconds() const;  // of a moment in UTC
  std::string Format(std::string_view pattern = "dd/MM/yyyy HH:mm:ss") const;
  auto operator<=>(const DateTime&) const = default;
};
