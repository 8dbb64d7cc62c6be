/*
 * Converts Unix seconds to calendar fields and back, and writes the fields by a pattern. Local
 * time is made by adding the zone's offset to the seconds and reading the sum as UTC. A DateTime
 * doesn't remember its zone, so UtcSeconds is right only for fields that are in UTC.
 */
#include "engine/DateTime.h"

#include <chrono>

#include "engine/Clock.h"

namespace {

std::chrono::sys_days DayOf(const DateTime& time) {
  using namespace std::chrono;
  return std::chrono::year(time.year) / static_cast<unsigned>(time.month) / static_cast<unsigned>(time.day);
}

}  // namespace

DateTime DateTime::Utc(int64_t unixSeconds) {
  using namespace std::chrono;
  const sys_seconds moment{seconds(unixSeconds)};
  // Rounds down, also before 1970: second -1 falls on 31 December 1969 and leaves 23:59:59 for the
  // clock.
  const sys_days day = floor<days>(moment);
  const year_month_day date(day);
  const hh_mm_ss clock(moment - day);
  return {static_cast<int>(date.year()),
          static_cast<int>(static_cast<unsigned>(date.month())),
          static_cast<int>(static_cast<unsigned>(date.day())),
          static_cast<int>(clock.hours().count()),
          static_cast<int>(clock.minutes().count()),
          static_cast<int>(clock.seconds().count())};
}

DateTime DateTime::Local(int64_t unixSeconds) { return Utc(unixSeconds + Clock::ZoneMinutes() * 60); }
DateTime DateTime::Now() { return Local(Clock::UtcMilliseconds() / 1000); }

int DateTime::Weekday() const { return static_cast<int>(std::chrono::weekday(DayOf(*this)).c_encoding()); }

int64_t DateTime::UtcSeconds() const {
  return std::chrono::duration_cast<std::chrono::seconds>(DayOf(*this).time_since_epoch()).count() + hour * 3600 +
         minute * 60 + second;
}

std::string DateTime::Format(std::string_view pattern) const {
  std::string text;
  for (size_t i = 0; i < pattern.size();) {
    const char letter = pattern[i];
    // The length of a run of one letter is the least number of digits, filled up with zeros: for
    // July "M" gives 7 and "MM" gives 07.
    size_t count = 1;
    while (i + count < pattern.size() && pattern[i + count] == letter) ++count;
    const auto put = [&](int value) { fmt::format_to(std::back_inserter(text), "{:0{}}", value, count); };
    switch (letter) {
      case 'y':
        // For 2026, "yy" gives 26 and "yyyy" gives 2026.
        put(count < 4 ? year % 100 : year);
        break;
      case 'M':
        put(month);
        break;
      case 'd':
        put(day);
        break;
      case 'H':
        put(hour);
        break;
      case 'h':
        // On a clock of twelve hours both 0 and 12 show as 12, and 15 shows as 3.
        put(hour % 12 == 0 ? 12 : hour % 12);
        break;
      case 'm':
        put(minute);
        break;
      case 's':
        put(second);
        break;
      default:
        // Separators and unknown letters are copied as they stand.
        text.append(count, letter);
    }
    i += count;
  }
  return text;
}
