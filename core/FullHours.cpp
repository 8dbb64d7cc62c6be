#include "core/FullHours.h"

#include "core/ServerTime.h"
#include "core/TimeManager.h"
#include "engine/Random.h"

void AtFullHours(const Referable* owner, std::function<void()> action) {
  constexpr int kHour = 3600;
  const int late = Random::ForShow().Range(2, 30);  // clocks differ, and not all players ask in the same second
  const auto wait = static_cast<float>(kHour - ServerTime::NowMs() / 1000 % kHour + late);
  TimeManager::Instance().InvokeMethod(
      [owner, action] {
        AtFullHours(owner, action);
        action();
      },
      wait, {}, owner);
}
