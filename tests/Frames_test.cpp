// How often a real window draws while the game is played, left alone or minimised; and that maps and popups are shown
// only once their pictures are loaded.

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Puppet.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "engine/widgets/Widget.h"
#include "resources/AssetBundleManager.h"

namespace {

// Stands in the world like any other widget, so each picture drawn raises the count by one.
struct Counter : Widget {
  void Draw(Painter&) override { ++pictures; }
  int pictures = 0;
};

class FramesTest : public testing::Test {
 protected:
  // The clock must be manual before frames are run, as the tests decide how much time passes. A
  // window left open by another test is closed first, so that each test starts with a fresh one.
  FramesTest() {
    Clock::UseManual();
    if (Application::HasWindow()) Application::Close();
    Application::Open({.width = 64, .height = 96, .offscreen = true});
    counter = &World::Root().NewChild().Add<Counter>();
  }
  ~FramesTest() override {
    Application::Close();
    // Tasks still queued could refer to locals of a test that is over.
    MainQueue::Clear();
  }

  // Pictures are unpacked in real time, so there is no telling in how many frames.
  static void RunUntil(const std::function<bool()>& isDone) {
    while (!isDone()) {
      Clock::Step(1 / 60.0);
      Application::Frame();
    }
  }

  // Runs six frames, a tenth of a second in all, and tells how many of them were drawn: 6 is full
  // speed, 3 every other frame, 0 none.
  int PicturesOfSixFrames() {
    counter->pictures = 0;
    for (int frame = 0; frame < 6; ++frame) {
      Clock::Step(1 / 60.0);
      Application::Frame();
    }
    return counter->pictures;
  }

  // Only queues the event; the next frames handle it. The second argument counts for window events
  // alone.
  static void Send(SDL_EventType type, SDL_WindowEventID what = SDL_WINDOWEVENT_NONE) {
    SDL_Event event{};
    event.type = type;
    if (type == SDL_WINDOWEVENT) event.window.event = what;
    SDL_PushEvent(&event);
  }

  Counter* counter;
};

TEST_F(FramesTest, LeftAloneItRestsUntilSomethingHappens) {
  MoveTo(counter->GetObject(), {0, 9}, 1).BackAndForth();  // what never ends is no reason to stay awake
  RotateTo(counter->GetObject(), 90, 1000);                // nor is what creeps
  EXPECT_EQ(PicturesOfSixFrames(), 6);
  // Moves the clock without running a frame, so the game finds itself left alone for five seconds
  // at once.
  Clock::Step(5);
  EXPECT_EQ(PicturesOfSixFrames(), 3);
  Clock::Step(30);
  EXPECT_EQ(PicturesOfSixFrames(), 2);
  Send(SDL_MOUSEMOTION);
  EXPECT_EQ(PicturesOfSixFrames(), 6);
  Clock::Step(60);
  // After the longest wait the rate depends on the machine: one picture in three with a graphics
  // card, one in six without.
  EXPECT_EQ(PicturesOfSixFrames(), graphics::HasCard() ? 2 : 1);
  // A short fade that comes to an end does bring back full speed, unlike the two movements above.
  FadeTo(counter->GetObject(), 0.5f, 1);
  EXPECT_EQ(PicturesOfSixFrames(), 6);
}

TEST_F(FramesTest, MinimisedItDrawsNothingAndGameTimeStandsButAnswersArrive) {
  std::vector<bool> told;
  Application::paused.Add(counter, [&](bool isPaused) { told.push_back(isPaused); });
  // Nothing was minimised before this, so it must not be reported: the list at the end holds one
  // true and one false, no false in front.
  Send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);  // from being maximised
  Send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MINIMIZED);
  bool hasArrived = false;
  // Posted while minimised; it has to run although no picture is drawn and the game clock stands.
  MainQueue::Post([&] { hasArrived = true; });
  const double before = Clock::Game();
  EXPECT_EQ(PicturesOfSixFrames(), 0);
  EXPECT_EQ(Clock::Game(), before);
  EXPECT_TRUE(hasArrived);
  Send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);
  EXPECT_EQ(PicturesOfSixFrames(), 6);
  EXPECT_GT(Clock::Game(), before);
  EXPECT_EQ(told, (std::vector{true, false}));
}

TEST_F(FramesTest, AMapIsHandedOverWhenItCanBeDrawn) {
  // Empty means not called back yet, which ends the wait below only when a value arrives. A
  // missing map gives false and fails the test.
  std::optional<bool> wasReady;
  AssetBundleManager::Instance().LoadGameObjectByLoader(
      {.filelPath = Files::Asset("data/m/map2"),
       .callback = [&](const auto& map) { wasReady = map && map->Atlas().IsReady(); },
       .fillsScreen = true});
  RunUntil([&] { return wasReady.has_value(); });
  EXPECT_TRUE(*wasReady);
}

TEST_F(FramesTest, APopupOpensWithItsPicturesAlsoAfterTheyHaveLeft) {
  auto& screens = World::Root().NewChild().Add<ScreenManager>();
  const auto show = [&](const char* popup) {
    bool wereThere = false;
    // Asked inside the callback, at the moment the popup is handed over. Asking later would also
    // pass for pictures that came too late.
    screens.PopUp(popup, ScreenData(), [&](auto&) { wereThere = Texture::Follow([&] { Texture::Wake(popup); })(); });
    RunUntil([&] { return !screens.IsBusy(); });
    EXPECT_TRUE(wereThere) << popup;
    const size_t held = Texture::BytesHeld();
    screens.CloseAllPopUp();
    // Ninety frames, or one and a half seconds of game time, in which the closed popup's pictures
    // can be let go. The difference returned is what they held.
    RunUntil([frames = 0]() mutable { return ++frames > 90; });
    return held - Texture::BytesHeld();
  };
  Layout::Load(R"(<Popup name="ThreeRooms" class="EmptyScene"><Backdrop picture="hold" size="9,9"/>
      <Backdrop picture="forge" size="9,9"/><Backdrop picture="armoury" size="9,9"/></Popup>)",
               "rooms.xml");
  screens.Screen("EmptyScene");
  EXPECT_GT(show("ThreeRooms"), 5u << 20);
  // The second showing starts after the first has given up more than 5 MB, so its pictures have to
  // be loaded again before it opens.
  EXPECT_GT(show("ThreeRooms"), 5u << 20);
}

}  // namespace
