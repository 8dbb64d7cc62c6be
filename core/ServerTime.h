#pragma once
// The game server's clock, and what a player reads of times. Screens never ask the device what time it is.

#include <cstdint>
#include <string>

#include "engine/DateTime.h"

class ServerTime {
 public:
  // The server's time at the login, and its zone: whole hours from UTC.
  static void SetLogin(double currentTimeServerMs, int gmtHours);
  static int64_t NowMs();                    // since 1970, UTC
  static DateTime TimeServer();              // now, in the server's zone
  static int GetCurrentDay();                // its weekday, 0 is Sunday
  static int GameTime();                     // its second of the day
  static int SecondsUntil(int secondOfDay);  // Between 1 and a whole day.

  // In the server's zone.
  static DateTime dateTimeFromUnixTime(int64_t seconds);
  static DateTime dateTimeFromUnixTimeMilliseconds(int64_t ms);
  static int TimestampToDayTimeSecond(int64_t seconds);  // since midnight

  static std::string FormatTime(int seconds);                       // "01:02:05"
  static std::string TimeStringFromDateTime(const DateTime& date);  // "9h05 18/12"
  static std::string convertTimeToRelativeTime(int64_t ms);         // "5 phút trước"
};
