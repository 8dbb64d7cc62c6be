#pragma once
// The game server's clock, and what a player reads of times. Screens never ask the device what time it is.

#include <cstdint>
#include <string>

#include "engine/DateTime.h"

class ServerTime {
 public:
  // The server's time at the login, and its zone: whole hours from UTC.
  static void SetLogin(double currentTimeServerMs, int gmtHours);
  static int64_t NowMs();        // since 1970, UTC
  static DateTime TimeServer();  // now, in the server's zone
  static int GetCurrentDay();    // its weekday, 0 is Sunday

  // In the server's zone.
  static DateTime dateTimeFromUnixTime(int64_t seconds);
  static DateTime dateTimeFromUnixTimeMilliseconds(int64_t ms);
  static int TimestampToDayTimeSecond(int64_t seconds);  // since midnight

  // The day clock: seconds since midnight, as the daily activities count them. It goes with the frames.
  static void SetSystemTime(int64_t seconds);
  static int GameTime();
  // Grows by one each time that GameTime is read after the end of a day.
  static int DayFromStart();

  static std::string FormatTime(int seconds);                       // "01:02:05"
  static std::string TimeStringFromDateTime(const DateTime& date);  // "9h05 18/12"
  static std::string convertTimeToRelativeTime(int64_t ms);         // "5 phút trước"
};
