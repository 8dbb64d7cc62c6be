/*
 * Steps a manual clock and draws frames of the world to check tweens on real objects.
 */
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
    // A quarter of the way, the size is 1 + 0.2 * sin(45°), about 1.14.
    EXPECT_GT(counter.scale.y, 1.05f);
  }
  Clock::Step(1);
  World::Frame();
  EXPECT_NEAR(counter.scale.y, 1, 1e-5f);
  World::Clear();
}

TEST(Tween, AnEndlessMotionGoesOnAfterWeeksAsOnTheFirstDay) {
  Clock::UseManual();
  Object& buoy = World::Root().NewChild("buoy");
  MoveXTo(buoy, 100, 1).By(Ease::Linear).BackAndForth();
  // A float this large moves in steps of 0.25, which would swallow frames of 0.01. The extra half
  // second puts the buoy at 50, on its way out.
  Clock::Step(40 * 86'400 + 0.5);
  World::Frame();
  for (const float way : {1.0f, -1.0f}) {
    const float before = buoy.position.x;
    for (int frame = 0; frame < 25; ++frame) {
      Clock::Step(0.01);
      World::Frame();
    }
    EXPECT_NEAR(buoy.position.x - before, 25 * way, 0.5f);
    Clock::Step(0.75);
    World::Frame();
  }
  World::Clear();
}
