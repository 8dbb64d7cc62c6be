#include "features/activities/hub/state/DrinkData.h"

#include "core/ServerTime.h"
#include "engine/Clock.h"
#include "model/tables/BaseConfig.h"

namespace {
constexpr int kHour = 3600, kDay = 24 * kHour;
}

void DrinkData::ParseDataFromKyNgo(const JsonNode& node) {
  times.clear();
  for (const auto& [name, hours] : BaseConfig::Instance().configHobnobTime) {
    if (hours.start_time < hours.end_time) times.push_back({hours.start_time * kHour, hours.end_time * kHour});
  }
  now_ms = node["now_hours"].Long(ServerTime::NowMs());
  readAt = Clock::Real();
  drunkUntil = 0;
  if (node["drink"].Int() != 0) DoDrink();
}

void DrinkData::DoDrink() {
  if (CanDrink()) drunkUntil = Now() + *SecondsToChange();
}

bool DrinkData::CanDrink() const {
  const int second = SecondOfDay();
  return Now() >= drunkUntil && std::ranges::any_of(times, [&](const TimeHobNob& one) { return one.Holds(second); });
}

std::optional<size_t> DrinkData::NextDrinkIndex() const {
  if (times.empty()) return {};
  const auto waitFor = [this, second = SecondOfDay(), isOpen = CanDrink()](const TimeHobNob& window) {
    return isOpen && window.Holds(second) ? 0 : SecondsUntil(window.start_time);
  };
  return std::ranges::min_element(times, {}, waitFor) - times.begin();
}

std::optional<int> DrinkData::SecondsToChange() const {
  const auto index = NextDrinkIndex();
  if (!index) return {};
  return SecondsUntil(CanDrink() ? times[*index].end_time : times[*index].start_time);
}

int DrinkData::SecondsUntil(int secondOfDay) const { return (secondOfDay - SecondOfDay() + kDay - 1) % kDay + 1; }

int64_t DrinkData::Now() const { return (now_ms + std::llround((Clock::Real() - readAt) * 1000)) / 1000; }

int DrinkData::SecondOfDay() const { return ServerTime::TimestampToDayTimeSecond(Now()); }
