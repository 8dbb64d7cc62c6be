#include "engine/scene/Tween.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"

TEST(Tween, PulsesThatOverlapLeaveTheSizeAsItWas) {
  Clock::UseManual();
  Object& counter = World::Root().NewChild("counter");
  for (int i = 0; i < 5; ++i) {
    Pulse(counter, 1.2f, 0.4f);
    Clock::Step(0.1);
    World::Frame();
    EXPECT_GT(counter.scale.y, 1.05f);
  }
  Clock::Step(1);
  World::Frame();
  EXPECT_NEAR(counter.scale.y, 1, 1e-5f);
  World::Clear();
}
