/*
 * Plays touches against a scrolling list and its buttons, on a clock that moves only when a test
 * steps it. Each test sends events to Touch::Handle, lets frames pass and then compares the list's
 * offset or the count of clicks. The limits in Touch.cpp, as 0.1 s of rest or 0.4 s of refusal,
 * decide the times chosen here.
 */
#include "engine/scene/Touch.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/Window.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"

namespace {

using Kind = InputEvent::Kind;

class TouchTest : public testing::Test {
 protected:
  void SetUp() override {
    Clock::UseManual();
    Application::Open({.noDrawing = true});
    // What Touch remembers of earlier presses is global and would outlive the test before.
    Touch::TakeAim();
    list = &World::Root().NewChild("list").Add<ScrollView>();
    list->size = {600, 400};
    list->SetContentLength(100'000);
    // The rows are 300 wide and their positions 300 apart, so they lie side by side without a gap.
    for (const float side : {-150.0f, 150.0f}) {
      auto& row = list->Content().NewChild("row").Add<Button>();
      row.size = {300, 200'000};  // it lies under the finger wherever the list stands
      row.GetObject().position.x = 300 + side;
      row.clicked.Add(nullptr, [this] { ++presses; });
    }
  }
  void TearDown() override { Application::Close(); }

  // Runs whole frames until at least this time has passed; zero runs none.
  static void Pass(double seconds) {
    constexpr double kFrame = 1.0 / 60;
    for (double passed = 0; passed < seconds; passed += kFrame) Frame(kFrame);
  }
  static void Frame(double seconds) {
    Clock::Step(seconds);
    World::Frame();
    // Comes after the world's frame, so that Touch notices what that frame put under the finger.
    Touch::EndFrame();
  }

  // As an ordinary mouse does it: the moves of a frame are handled together, some microseconds apart.
  static void Drag(float way, int frames) {
    // Eight moves take 80 microseconds, less than the 8 ms that Touch needs to tell a speed. So it
    // adds up their ways and takes the speed at the first move of the next frame. The finger stays
    // down afterwards: the caller ends the touch.
    constexpr int kMovesAFrame = 8;
    constexpr double kApart = 1e-5;
    Touch::Handle({.kind = Kind::TouchDown, .point = {}});
    for (int i = 1; i <= frames * kMovesAFrame; ++i) {
      Clock::Step(kApart);
      Touch::Handle({.kind = Kind::TouchMove, .point = {0, way * static_cast<float>(i) / (frames * kMovesAFrame)}});
      if (i % kMovesAFrame == 0) Frame(1.0 / 60);
    }
  }

  static void Press(Vec2 point = {-100, 150}) {
    Touch::Handle({.kind = Kind::TouchDown, .point = point});
    Pass(0.1);
    Touch::Handle({.kind = Kind::TouchUp, .point = point});
  }

  ScrollView* list = nullptr;
  int presses = 0;
};

TEST_F(TouchTest, AListRunsOnOnlyAfterAFlick) {
  const struct {
    const char* how;
    float way;
    int frames;
    double rest;  // seconds before the finger leaves
    // Bounds of the way that the list runs on after the release. 300 units in 6 frames are about
    // 3000 a second, in 60 frames about 300. A rest of 0.5 s is beyond the 0.1 s after which the
    // speed counts as zero.
    float least, most;
  } kDrags[] = {
      {"slowly, then it rests", 300, 60, 0.5, 0, 1},
      {"slowly", 300, 60, 0, 0, 100},
      {"fast, then it rests", 300, 6, 0.5, 0, 1},
      {"fast", 300, 6, 0, 300, 1500},
  };
  for (const auto& drag : kDrags) {
    Drag(drag.way, drag.frames);
    Pass(drag.rest);
    const float held = list->Offset();
    // Less than 300, because the way that tells a drag from a press doesn't move the list: 12.5
    // units, or two moves, in the fast drag.
    EXPECT_GT(held, 200);
    Touch::Handle({.kind = Kind::TouchUp, .point = {0, drag.way}});
    Pass(3);
    EXPECT_GE(list->Offset() - held, drag.least) << drag.how;
    EXPECT_LE(list->Offset() - held, drag.most) << drag.how;
    list->StopMotion();
    list->SetOffset(0);
  }
}

TEST_F(TouchTest, APressOnARunningListOnlyStopsIt) {
  Drag(300, 6);
  Touch::Handle({.kind = Kind::TouchUp, .point = {0, 300}});
  Pass(0.5);
  Press({-5, 150});
  // Comes about 0.1 s after the first press, within the 0.4 s in which a caught list refuses every
  // press, so it doesn't click either.
  Press({5, 150});
  const float stopped = list->Offset();
  Pass(1);
  EXPECT_EQ(list->Offset(), stopped);
  EXPECT_EQ(presses, 0);
  Press();
  EXPECT_EQ(presses, 1);
}

TEST_F(TouchTest, APressOnAListThatSpringsBackLeavesItItsWay) {
  for (const double moment : {0.05, 0.35}) {  // while it still goes beyond its end, and on the way back
    presses = 0;
    Drag(-300, 6);
    Touch::Handle({.kind = Kind::TouchUp, .point = {0, -300}});
    Pass(moment);
    Press();
    Pass(1);
    // The refused press must not hold the list where it was caught: it still has to reach its end.
    EXPECT_EQ(list->Offset(), 0) << moment;
    EXPECT_EQ(presses, 0) << moment;
    Press();
    EXPECT_EQ(presses, 1) << moment;
  }
}

TEST_F(TouchTest, ASecondTapPressesNoButtonThatSaysSomethingElseNow) {
  const struct {
    const char *before, *after;
    // Clicks after two taps. Numbers at the start of a word don't count, so "Mua 1.000" and "Mua
    // 900" are the same button; in "X10" the digits follow a letter and do count.
    int presses;
  } kTexts[] = {{"Mua", "Bán", 1}, {"X10", "X1", 1}, {"Mua 1.000", "Mua 900", 2}, {"1.000", "900", 2}};
  // Added after the list and as large, so it takes the presses in place of the rows.
  auto& button = World::Root().NewChild("button").Add<Button>();
  button.SetStyle("red");
  button.size = {600, 400};
  const char* next = "";
  button.clicked.Add(nullptr, [&] {
    ++presses;
    button.SetText(next);
  });
  for (const auto& text : kTexts) {
    button.SetText(text.before);
    next = text.after;
    presses = 0;
    // Outlasts the wait that the change of text has just begun, so the first tap counts.
    Pass(3);
    Press();
    Pass(0.1);
    Press();
    EXPECT_EQ(presses, text.presses) << text.before;
  }
}

TEST_F(TouchTest, AnotherWindowEndsAPress) {
  Drag(300, 6);
  Touch::Handle({.kind = Kind::Away});
  const float left = list->Offset();
  // The press is over, so these two must do nothing. Without the cancel, the release would let the
  // list run on as after a flick.
  Touch::Handle({.kind = Kind::TouchMove});
  Touch::Handle({.kind = Kind::TouchUp});
  Pass(1);
  EXPECT_EQ(list->Offset(), left);
}

}  // namespace
