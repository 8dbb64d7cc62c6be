/*
 * Works out from the server's clock when the player may drink. Drinking needs an open window and a
 * `nextDrink` that is over, and the other answers build on CanDrink().
 */
#include "features/activities/hub/state/DrinkData.h"

#include "core/ServerTime.h"
#include "model/tables/BaseConfig.h"

namespace {
constexpr int kHour = 3600;
}

void DrinkData::ParseDataFromKyNgo(const JsonNode& node) {
  times.clear();
  for (const auto& [name, hours] : BaseConfig::Instance().configHobnobTime) {
    // The table counts in hours. A window that doesn't end after it starts, such as 22 to 2, is
    // left out, since Holds() could never be true for it.
    if (hours.start_time < hours.end_time) times.push_back({hours.start_time * kHour, hours.end_time * kHour});
  }
  nextDrink = {};
  // DoDrink() asks CanDrink(), so the windows must be filled and the old wait cleared first.
  if (node["drink"].Int() != 0) DoDrink();
}

void DrinkData::DoDrink() {
  if (CanDrink()) nextDrink = Cooldown::Until(times[*NextDrinkIndex()].end_time);
}

bool DrinkData::CanDrink() const {
  const int second = ServerTime::GameTime();
  return nextDrink.IsOver() && std::ranges::any_of(times, [&](const TimeHobNob& one) { return one.Holds(second); });
}

std::optional<size_t> DrinkData::NextDrinkIndex() const {
  if (times.empty()) return {};
  const auto waitFor = [second = ServerTime::GameTime(), isOpen = CanDrink()](const TimeHobNob& window) {
    // A wait of 0 lets the open window win. Once the player has drunk there, it is ranked by its
    // start like the others.
    return isOpen && window.Holds(second) ? 0 : ServerTime::SecondsUntil(window.start_time);
  };
  return std::ranges::min_element(times, {}, waitFor) - times.begin();
}

std::optional<int> DrinkData::SecondsToChange() const {
  const auto index = NextDrinkIndex();
  if (!index) return {};
  return ServerTime::SecondsUntil(CanDrink() ? times[*index].end_time : times[*index].start_time);
}
