#pragma once
// The wine feast: one drink in each window of the server's day.

#include <optional>
#include <vector>

#include "engine/JsonNode.h"
#include "features/activities/hub/state/Cooldown.h"

// A window holds the seconds of the day from its start up to, but not including, its end.
struct TimeHobNob {
  int start_time = 0, end_time = 0;

  bool Holds(int second) const { return start_time <= second && second < end_time; }
};

class DrinkData {
 public:
  static constexpr int kHearts = 50;  // What one drink gives.

  void ParseDataFromKyNgo(const JsonNode& node);
  void DoDrink();

  bool CanDrink() const;
  // The window that the player can drink in now, else the next one to open. None when the feast has no windows.
  std::optional<size_t> NextDrinkIndex() const;
  std::optional<int> SecondsToChange() const;  // The time until that window closes or opens.

  std::vector<TimeHobNob> times;
  Cooldown nextDrink;  // over, unless the player has drunk in this window
};
