#include "core/FullHours.h"

#include "core/ServerTime.h"
#include "core/TimeManager.h"
#include "engine/Random.h"

void AtFullHours(const Referable* owner, std::function<void()> action) {
  constexpr int kHour = 3600;
  // The device's clock may be ahead, and the players shouldn't all ask in the same second.
  const int late = Random::ForShow().Range(2, 30);
  const auto wait = static_cast<float>(kHour - ServerTime::NowMs() / 1000 % kHour + late);
  TimeManager::Instance().InvokeMethod(
      [owner, action] {
        AtFullHours(owner, action);
        action();
      },
      wait, {}, owner);
}
