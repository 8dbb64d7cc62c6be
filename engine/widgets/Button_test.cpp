/*
 * Tests buttons and toggles on a live object tree, with drawing off and a clock that is moved by
 * hand. The tests call the press handlers directly, send touches through a loaded layout, or set
 * toggles from code, and then look at size, counts and children. The fixture opens the application
 * before each test and closes it afterwards.
 */
#include "engine/widgets/Button.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Window.h"
#include "engine/scene/World.h"

namespace {

class ButtonTest : public testing::Test {
 protected:
  void SetUp() override {
    Clock::UseManual();
    Application::Open({.noDrawing = true});
  }
  void TearDown() override { Application::Close(); }

  static void Pass(double seconds) {
    // The clock moves first, so that the frame sees the time that has passed.
    Clock::Step(seconds);
    World::Frame();
  }
};

TEST_F(ButtonTest, QuickTapsLeaveItsSizeAsItWas) {
  auto& button = World::Root().NewChild("more").Add<Button>();
  for (int tap = 0; tap < 5; ++tap) {
    button.OnPress({});
    Pass(0.03);
    button.OnRelease(true);
    // A quarter of the 0.12 seconds that OnRelease gives to growing back, so the next press comes
    // in the middle of it.
    Pass(0.03);
  }
  // Long enough for the last growing back to end.
  Pass(1);
  EXPECT_FLOAT_EQ(button.GetObject().scale.y, 1);
}

class Harbour : public Component {
 public:
  void Bind(Binder& b) override {
    b.Handle("Sail", [this](Widget&) { ++voyages; });
  }
  int voyages = 0;
};
REGISTER_LAYOUT(Harbour);

TEST_F(ButtonTest, ItsCaptionIsPressedWithItAndItsTemplatesFrameIsNot) {
  Layout::Load(R"(<Template name="Round" size="84,84">
    <Button size="64,64" click="$click"><Widget size="100,20" at="0,-40" touch="true"/></Button></Template>
    <Template name="Harbour"><Round click="Sail"/></Template>)",
               "harbour.xml");
  const auto& harbour = *Layout::Create("Harbour", World::Root()).Get<Harbour>();
  int heard = 0;
  Button::sounded.Add(&harbour, [&](const std::string&) { ++heard; });
  // The first point is on the caption, which reaches from -50 to 50 across and from -50 to -30 in
  // height, though outside the button's own 32 units. The second is inside the template's frame of
  // 42 units but on neither, so both counts must stay at 1.
  for (const Vec2 point : {Vec2{45, -45}, {40, 40}}) {
    for (const auto kind : {InputEvent::Kind::TouchDown, InputEvent::Kind::TouchUp})
      Touch::Handle({.kind = kind, .point = point});
    EXPECT_EQ(harbour.voyages, 1);
    EXPECT_EQ(heard, 1);
  }
}

TEST_F(ButtonTest, AToggleThatGoesOffMayChangeTheTree) {
  Object& tabs = World::Root().NewChild("tabs");
  std::vector<Toggle*> toggles;
  for (const char* name : {"bag", "shop"}) {
    toggles.push_back(&tabs.NewChild(name).Add<Toggle>());
    toggles.back()->group = "tab";
  }
  toggles[0]->Set(true);
  // Added once the first toggle is on, so it runs a single time, when the second puts it off. Its
  // 50 rows and the two toggles make 52.
  toggles[0]->changed.Add(&tabs, [&](bool) {
    for (int i = 0; i < 50; ++i) tabs.NewChild("row");
  });
  toggles[1]->Set(true);
  EXPECT_FALSE(toggles[0]->IsOn());
  EXPECT_EQ(tabs.Children().size(), 52u);
}

}  // namespace
