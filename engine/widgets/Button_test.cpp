#include "engine/widgets/Button.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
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
    Pass(0.03);
  }
  Pass(1);
  EXPECT_FLOAT_EQ(button.GetObject().scale.y, 1);
}

TEST_F(ButtonTest, AToggleThatGoesOffMayChangeTheTree) {
  Object& tabs = World::Root().NewChild("tabs");
  std::vector<Toggle*> toggles;
  for (const char* name : {"bag", "shop"}) {
    toggles.push_back(&tabs.NewChild(name).Add<Toggle>());
    toggles.back()->group = "tab";
  }
  toggles[0]->Set(true);
  toggles[0]->changed.Add(&tabs, [&](bool) {
    for (int i = 0; i < 50; ++i) tabs.NewChild("row");
  });
  toggles[1]->Set(true);
  EXPECT_FALSE(toggles[0]->IsOn());
  EXPECT_EQ(tabs.Children().size(), 52u);
}

}  // namespace
