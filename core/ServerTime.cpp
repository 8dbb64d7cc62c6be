/*
 * Keeps the server's time by adding the time elapsed on the local clock to the value received at
 * login. Because only a difference of clock readings counts, a device set to the wrong time does
 * no harm. Dates are read in the server's zone, and the rest is text for the player.
 */
#include "core/ServerTime.h"

#include "engine/Clock.h"
#include "engine/text/TextTable.h"

namespace {

constexpr int dayLength = 86'400;

double loginTime = 0;   // the server's time at the login, in ms
double loginClock = 0;  // Clock::Real() at that moment
int gmt = 7;            // until a login tells the server's zone

}  // namespace

// All three belong together: the clock reading must be taken when the server's time is stored.
void ServerTime::SetLogin(double currentTimeServerMs, int gmtHours) {
  loginTime = currentTimeServerMs;
  loginClock = Clock::Real();
  gmt = gmtHours;
}

int64_t ServerTime::NowMs() { return static_cast<int64_t>(loginTime + (Clock::Real() - loginClock) * 1000); }

DateTime ServerTime::TimeServer() { return dateTimeFromUnixTimeMilliseconds(NowMs()); }

int ServerTime::GetCurrentDay() { return TimeServer().Weekday(); }
int ServerTime::GameTime() { return TimestampToDayTimeSecond(NowMs() / 1000); }
// Shifting by one before and after the remainder turns 0 into a whole day. At second 100, asking
// for 101 gives 1 and asking for 100 gives 86400.
int ServerTime::SecondsUntil(int secondOfDay) { return (secondOfDay - GameTime() + dayLength - 1) % dayLength + 1; }

// Shifts the seconds by the zone and reads them as UTC, so second 0 in zone 7 is 07:00.
DateTime ServerTime::dateTimeFromUnixTime(int64_t seconds) { return DateTime::Utc(seconds + gmt * 3600); }
DateTime ServerTime::dateTimeFromUnixTimeMilliseconds(int64_t ms) { return dateTimeFromUnixTime(ms / 1000); }

int ServerTime::TimestampToDayTimeSecond(int64_t seconds) {
  const DateTime time = dateTimeFromUnixTime(seconds);
  return time.hour * 3600 + time.minute * 60 + time.second;
}

// Hours don't wrap at a day: 90000 gives "25:00:00".
std::string ServerTime::FormatTime(int seconds) {
  return fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

std::string ServerTime::TimeStringFromDateTime(const DateTime& date) {
  return fmt::format("{}h{:02} {}/{}", date.hour, date.minute, date.day, date.month);
}

std::string ServerTime::convertTimeToRelativeTime(int64_t ms) {
  const int64_t away = (NowMs() - ms) / 1000;
  const auto count = [](int64_t number, std::string_view unit) { return fmt::format("{} {}", number, Text(unit)); };
  // Times in the future land here too and read as online.
  if (away < 60) return away < 1 ? Text("ui_dang_online") : count(away, "ui_giay_truoc");
  if (away < 120) return count(1, "ui_phut_truoc");
  if (away < 2700) return count(away / 60, "ui_phut_truoc");
  // From 45 to 90 minutes reads as one hour.
  if (away < 5400) return count(1, "ui_gio_truoc");
  if (away < dayLength) return count(away / 3600, "ui_gio_truoc");
  if (away < 2 * dayLength) return Text("ui_hom_qua");
  if (away < 30 * dayLength) return count(away / dayLength, "ui_ngay_truoc");
  // Months count as 30 days, so 70 days give 2. From 360 days on the text is empty.
  if (away < 360 * int64_t{dayLength}) return count(away / dayLength / 30, "ui_thang_truoc");
  return {};
}
