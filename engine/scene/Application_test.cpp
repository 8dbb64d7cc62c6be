// How many frames become pictures: awake, at rest and minimised.

#include "engine/scene/Application.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "engine/widgets/Widget.h"

namespace {

// Counts how often the world is drawn, since World::Draw() reaches the widget once for each
// picture.
struct Counter : Widget {
  void Draw(Painter&) override { ++pictures; }
  int pictures = 0;
};

class ApplicationTest : public testing::Test {
 protected:
  ApplicationTest() {
    Clock::UseManual();
    // Application keeps its window in static state, so one left open by another test is closed
    // before a new one opens.
    if (Application::HasWindow()) Application::Close();
    Application::Open({.width = 64, .height = 96, .offscreen = true});
    counter = &World::Root().NewChild().Add<Counter>();
  }
  ~ApplicationTest() override { Application::Close(); }

  // Six divides evenly by one, two and three frames a picture, so the counts are exactly 6, 3 and
  // 2. The six steps take only 0.1 seconds.
  int PicturesOfSixFrames() {
    counter->pictures = 0;
    for (int frame = 0; frame < 6; ++frame) {
      Clock::Step(1 / 60.0);
      Application::Frame();
    }
    return counter->pictures;
  }

  static void Send(SDL_EventType type, SDL_WindowEventID what = SDL_WINDOWEVENT_NONE) {
    SDL_Event event{};
    event.type = type;
    if (type == SDL_WINDOWEVENT) event.window.event = what;
    SDL_PushEvent(&event);
  }

  Counter* counter;
};

TEST_F(ApplicationTest, LeftAloneItRestsUntilSomethingHappens) {
  MoveTo(counter->GetObject(), {0, 9}, 1).BackAndForth();  // what never ends is no reason to stay awake
  EXPECT_EQ(PicturesOfSixFrames(), 6);
  // Opening keeps it awake for 4 seconds, and the second pace lasts until 4 * 3.5 = 14. At some
  // 5.1 seconds every second frame is drawn.
  Clock::Step(5);
  EXPECT_EQ(PicturesOfSixFrames(), 3);
  Clock::Step(60);
  EXPECT_EQ(PicturesOfSixFrames(), 2);
  // Frame() handles input before it decides whether to draw, so the very first of the six is a
  // picture again.
  Send(SDL_MOUSEMOTION);
  EXPECT_EQ(PicturesOfSixFrames(), 6);
  Clock::Step(60);
  EXPECT_EQ(PicturesOfSixFrames(), 2);
  FadeTo(counter->GetObject(), 0.5f, 1);
  EXPECT_EQ(PicturesOfSixFrames(), 6);
}

TEST_F(ApplicationTest, MinimisedItDrawsNothingAndGameTimeStandsButAnswersArrive) {
  std::vector<bool> told;
  Application::paused.Add(counter, [&](bool isPaused) { told.push_back(isPaused); });
  // It isn't paused yet, so this changes nothing and must not show up in `told`.
  Send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);  // from being maximised
  Send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MINIMIZED);
  bool hasArrived = false;
  MainQueue::Post([&] { hasArrived = true; });
  const double before = Clock::Game();
  // The first frame takes both window events before it decides about drawing, so not even that one
  // becomes a picture.
  EXPECT_EQ(PicturesOfSixFrames(), 0);
  EXPECT_EQ(Clock::Game(), before);
  EXPECT_TRUE(hasArrived);
  Send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);
  // Coming back is input too and keeps the game awake, so all six are drawn.
  EXPECT_EQ(PicturesOfSixFrames(), 6);
  EXPECT_GT(Clock::Game(), before);
  EXPECT_EQ(told, (std::vector{true, false}));
}

}  // namespace
