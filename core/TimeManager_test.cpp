/*
 * Checks the timers with a clock that moves only when a test steps it. Pass moves it one second at
 * a time and calls Update after each step, as frames would, and the tests compare what the actions
 * have written or counted by then.
 */
#include "core/TimeManager.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

namespace {

class TimeManagerTest : public testing::Test {
 protected:
  TimeManagerTest() { Clock::UseManual(); }
  // Seconds are passed singly because a repeating timer fires at most once in an Update: one step
  // of 5 would count one tick, not five.
  void Pass(int seconds) {
    for (int i = 0; i < seconds; ++i) {
      Clock::Step(1);
      timers.Update();
    }
  }
  TimeManager timers;
};

TEST_F(TimeManagerTest, ANameHasOneTimer) {
  std::string ran;
  timers.InvokeMethod([&] { ran += "a"; }, 2, "bet");
  timers.InvokeMethod([&] { ran += "b"; }, 3, "bet");
  timers.InvokeMethod([&] { ran += "c"; }, 1);
  timers.InvokeMethod([&] { ran += "d"; }, 1);
  Pass(5);
  // "a" was replaced before it was due. "c" and "d" have no name, so both live and run after 1
  // second in the order they were started, and "b" follows after 3.
  EXPECT_EQ(ran, "cdb");
}

TEST_F(TimeManagerTest, RepeatsInRealTimeUntilStopped) {
  int ticks = 0;
  // The timers must go on at speed 0, since they read the real clock.
  Clock::SetSpeed(0);
  timers.InvokeMethodRepeated(
      [&] {
        // Stops the timer from inside its own action, during the third second.
        if (++ticks == 4) timers.StopMethod("clock");
      },
      1, "clock");
  EXPECT_EQ(ticks, 1);
  Pass(2);
  EXPECT_EQ(ticks, 3);
  Pass(5);
  EXPECT_EQ(ticks, 4);
  Clock::SetSpeed(1);

  timers.InvokeMethodRepeated([&] { ++ticks; }, 1, "clock");
  timers.ClearTimer();
  Pass(2);
  // The fifth tick is the one made at once by the start; ClearTimer leaves no other.
  EXPECT_EQ(ticks, 5);
}

TEST_F(TimeManagerTest, CountsALabelDown) {
  std::string text;
  bool done = false;
  {
    Object object("label");
    Component& label = object.Add<Component>();
    // Replaced by the next countdown, so its `done` must not run, even after its 2 seconds.
    timers.CountDownTimer(
        2, &label, [&](const std::string&) { text = "replaced"; }, [] { FAIL(); });
    timers.CountDownTimer(
        3, &label, [&](const std::string& t) { text = t; }, [&] { done = true; });
    EXPECT_EQ(text, "0:00:03");
    Pass(2);
    EXPECT_EQ(text, "0:00:01");
    Pass(1);
    EXPECT_EQ(text, "");
    EXPECT_TRUE(done);
    timers.ShowTimer(3600, &label, [&](const std::string& t) { text = t; });
  }
  // The label died with the block above, and its countdown must not write over this text.
  text = "of another";
  Pass(2);
  EXPECT_EQ(text, "of another");
}

TEST_F(TimeManagerTest, WritesWhatIsLeft) {
  EXPECT_EQ(TimeManager::TimerText(90061), "1D 1H 01M ");
  EXPECT_EQ(TimeManager::TimerText(3599), "  59M ");
  EXPECT_EQ(TimeManager::TimerText(3600), " 1H 00M ");
  EXPECT_EQ(TimeManager::CountDownText(3725), "1:02:05");
}

}  // namespace
