/*
 * Sends one loud burst within a quiet wave through the limiter and compares what comes out with
 * what went in, shifted by the delay.
 */
#include "engine/sound/Limiter.h"

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

namespace {

TEST(Limiter, ASuddenCrashStaysBelowTheCeilingAndWhatIsQuietPassesUnchanged) {
  constexpr size_t kSecond = 88'200, kDelay = 2 * Limiter::kBlock, kCrash = kSecond + 77;
  std::vector<float> sound(5 * kSecond);
  for (size_t i = 0; i < sound.size(); ++i)
    sound[i] = std::sin(static_cast<float>(i) * 0.03f) * (i >= kCrash && i < kCrash + 9000 ? 6 : 0.5f);
  std::vector<float> heard = sound;
  Limiter limiter;
  // 900 is no multiple of kBlock, so blocks run across calls; 490 calls cover the sound exactly.
  for (size_t at = 0; at < heard.size(); at += 900) limiter.Process({&heard[at], 900});

  const auto [lowest, highest] = std::ranges::minmax(heard);
  EXPECT_NEAR(std::max(-lowest, highest), Limiter::kCeiling, 0.001f);
  for (const size_t from : {size_t{0}, 4 * kSecond}) {
    for (size_t i = from; i < from + kSecond / 2; ++i) ASSERT_NEAR(heard[i + kDelay], sound[i], 0.001f) << i;
  }
}

}  // namespace
