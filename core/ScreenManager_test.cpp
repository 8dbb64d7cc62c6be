/*
 * Drives a ScreenManager with a hand-stepped clock and checks the order in which screens and
 * manager report. The Noted screens and the manager's listeners write into one shared journal,
 * which After clears, fills by running an action and a second of frames, and returns. Requests
 * inside one After compete with each other, while separate calls let the first settle before the
 * next begins. Later steps of a test often build on the stacks that earlier ones left.
 */
#include "core/ScreenManager.h"

#include <gtest/gtest.h>

#include "core/PerPlayer.h"
#include "core/TimeManager.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Window.h"
#include "engine/scene/World.h"
#include "engine/widgets/Image.h"

namespace {

std::string journal;  // what happened, in order

// An entry looks like "A.show " and ends in a space, which After trims from the last one.
void Write(std::string_view scene, std::string_view what) { journal += fmt::format("{}.{} ", scene, what); }

// One class serves many layouts; SceneName tells their entries apart. Data with text shows in
// brackets, as in "A.set(x)".
class Noted : public ScreenController {
 public:
  void OnEnableFS() override { Write(SceneName(), "enable"); }
  void OnSet(const ScreenData& data) override {
    Write(SceneName(), data.IsNone() ? "set" : "set(" + data.Text() + ")");
  }
  void OnShow() override { Write(SceneName(), "show"); }
  void OnHide() override { Write(SceneName(), "hide"); }
  void OnFocus(bool isFocus) override { Write(SceneName(), isFocus ? "focus" : "blur"); }
  void OnKeyBack() override { Write(SceneName(), "back"); }
};
REGISTER_LAYOUT(Noted);

// Throws when it is set and when it is hidden, and writes nothing to the journal itself.
class Faulty : public ScreenController {
 public:
  void OnSet(const ScreenData&) override { throw std::runtime_error("no such hero"); }
  void OnHide() override { throw std::runtime_error("nothing to save"); }
};
REGISTER_LAYOUT(Faulty);

class ScreenManagerTest : public testing::Test {
 protected:
  // Builds a new manager for each test. With the loading scene's name emptied, the overlay stays
  // out of the way until the overlay's own test names one. The two listeners write into the same
  // journal as the hooks, so their order relative to the hooks is checked too.
  void SetUp() override {
    Clock::UseManual();
    for (const char* name : {"A", "A2", "A3", "B", "Loading"})
      Layout::Load(fmt::format("<Screen name='{}' class='Noted'/>", name), name);
    for (const char* name : {"P", "Q"}) Layout::Load(fmt::format("<Popup name='{}' class='Noted'/>", name), name);
    Layout::Load("<Popup name='Lifeless'/>", "Lifeless");  // without a class
    manager = &World::Root().NewChild("Manager").Add<ScreenManager>();
    manager->m_LoadingSceneName.clear();
    manager->m_HomeSceneName = "A";
    manager->onSceneFocus.Add(manager, [](const std::string& name) { Write(name, "top"); });
    manager->onScreenStartChange.Add(manager, [](const std::string& name) { Write(name, "starts"); });
  }
  void TearDown() override { World::Clear(); }

  // Steps of 0.02 s make about 50 frames a second, and Run(0.02f) is exactly one frame.
  void Run(float seconds = 1) {
    for (float t = 0; t < seconds; t += 0.02f) {
      Clock::Step(0.02);
      World::Frame();
      Touch::EndFrame();
    }
  }
  // Also expects the manager to be idle after that second, so a request that hangs fails here
  // whatever else the test checks. The journal keeps its text afterwards and can still be
  // searched.
  std::string After(const std::function<void()>& act) {
    journal.clear();
    act();
    Run();
    EXPECT_FALSE(manager->IsBusy());
    if (!journal.empty()) journal.pop_back();
    return journal;
  }
  // Keeps the pointer and not the text, so it needs a literal or something else that outlives the
  // screen.
  static ScreenCallBackDelegate Tell(const char* what) {
    return [what](ScreenController& screen) { Write(screen.SceneName(), what); };
  }

  ScreenManager* manager = nullptr;
};

// The steps form one story and can't be reordered: each starts from the stacks the previous one
// left. A scene opened for the first time as "screen above" is set before it is enabled; when A2
// comes again, enable comes first.
TEST_F(ScreenManagerTest, HooksComeInOrder) {
  const struct {
    const char* name;
    std::function<void()> act;
    const char* expected;
  } steps[] = {
      {"root screen", [&] { manager->Screen("A", "x", Tell("on"), Tell("off")); },
       "A.starts A.on A.set(x) A.focus A.show A.top A.enable"},
      {"screen above", [&] { manager->AddScreen("A2", {}, Tell("on"), Tell("off")); },
       "A2.on A.blur A2.set A2.enable A.off A2.focus A2.show A2.top"},
      {"popup", [&] { manager->PopUp("P", {}, Tell("on"), Tell("off")); },
       "P.on P.set P.enable P.focus P.show P.top A2.blur"},
      {"popup above popup", [&] { manager->PopUp("Q"); }, "Q.set Q.enable Q.focus Q.show Q.top P.blur"},
      {"close popup", [&] { manager->Close(false, [] { Write("Q", "closed"); }); },
       "Q.blur Q.hide P.focus P.top Q.closed"},
      {"close next popup", [&] { manager->Close(); }, "P.blur P.hide P.off A2.focus A2.top"},
      {"back to the screen below", [&] { manager->Close(); }, "A2.blur A2.hide A.enable A2.off A.focus A.top"},
      {"nothing left to close", [&] { manager->Close(); }, ""},
      {"a kept screen again", [&] { manager->AddScreen("A2", "y"); },
       "A2.enable A.blur A2.set(y) A2.focus A2.show A2.top"},
      {"another root", [&] { manager->Screen("B"); }, "B.starts A2.blur A2.hide B.set B.focus B.show B.top B.enable"},
      {"the first stack as it was left", [&] { manager->Screen("A"); },
       "A.starts B.blur B.hide A2.enable A2.focus A2.show A2.top"},
      {"another root over a popup",
       [&] {
         // Both requests are made at once, yet P opens completely before B starts. The change of
         // root then takes away the popup first and the screen under it next.
         manager->PopUp("P");
         manager->Screen("B");
       },
       "P.enable P.set P.focus P.show P.top A2.blur B.starts P.blur P.hide A2.blur A2.hide B.enable B.set B.focus "
       "B.show B.top"},
      {"the back key", [&] { Touch::Handle({.kind = InputEvent::Kind::Key, .text = "Back"}); }, "B.back"},
  };
  // Expectations don't stop the loop, so a broken step may make later ones fail too; look at the
  // first failure.
  for (const auto& step : steps) EXPECT_EQ(After(step.act), step.expected) << step.name;
}

TEST_F(ScreenManagerTest, RequestsWaitForTheirTurn) {
  After([&] { manager->Screen("A"); });
  After([&] {
    manager->PopUp("P", "first");
    manager->PopUp("P", "second");  // waits until the first is gone, and lets others go on
    manager->AddScreen("A2");
  });
  EXPECT_EQ(manager->TopScene(), "P");
  // A2 was added beneath the open popup, so the second P, still waiting, did not hold it up.
  EXPECT_TRUE(manager->IsSceneInAnyStack("A2"));
  // Closing the first P lets the second one open with its own data. A2 gets the focus in between.
  EXPECT_EQ(After([&] { manager->Close(); }),
            "P.blur P.hide A2.focus A2.top P.enable P.set(second) P.focus P.show P.top A2.blur");
  EXPECT_EQ(After([&] {
              manager->Close();
              manager->PopUp("Q");
            }),
            "P.blur P.hide A2.focus A2.top Q.set Q.enable Q.focus Q.show Q.top A2.blur");
}

// P is set and enabled but has no focus, show or top entry. It still gets blur and hide, and A
// regains the focus without having been blurred.
TEST_F(ScreenManagerTest, APopupClosedWhileItOpensNeverGetsTheFocus) {
  After([&] { manager->Screen("A"); });
  EXPECT_EQ(After([&] {
              manager->PopUp("P");
              Run(0.1f);
              manager->CloseAllPopUp();
            }),
            "P.set P.enable P.blur P.hide A.focus A.top");
}

// Or a second press would ask for another popup, whose data replaces that of the first.
TEST_F(ScreenManagerTest, NothingCanBePressedUntilWhatWasAskedForStands) {
  After([&] { manager->Screen("A"); });
  // Done in this order on the same stack: A2, then P over it, then Q in place of P, and at last Q
  // is closed.
  const std::pair<const char*, std::function<void()>> requests[] = {
      {"a screen", [&] { manager->AddScreen("A2"); }},
      {"a popup", [&] { manager->PopUp("P"); }},
      {"another popup after it", [&] { manager->CloseScene("P", true, [&] { manager->PopUp("Q"); }); }},
      {"the way back", [&] { manager->Close(); }},
  };
  for (const auto& [name, request] : requests) {
    request();
    int frames = 0;
    for (; manager->IsBusy(); ++frames) {
      // Ends the test if the manager stays busy, where the loop would otherwise run for ever.
      ASSERT_LT(frames, 50) << name;
      const Widget* hit = Touch::At({0, 0});
      // The touch must land on something that belongs to no screen, as a shield does. Hitting
      // nothing fails as well.
      EXPECT_TRUE(hit && !hit->GetObject().GetAbove<ScreenController>()) << name << ", frame " << frames;
      Run(0.02f);
    }
    // Makes sure that the loop above really looked at several frames.
    EXPECT_GT(frames, 1) << name;
  }
}

TEST_F(ScreenManagerTest, GoingHomeAlwaysArrivesAndCallsBack) {
  // After the first entry each one starts from home, where the round before it ended. In the last,
  // A2 still covers A in the stack that B leaves behind, so going home has to uncover A too.
  const std::pair<const char*, std::function<void()>> places[] = {
      {"nowhere yet", [] {}},
      {"at home", [] {}},
      {"one screen above home", [&] { manager->AddScreen("A2"); }},
      {"two and a popup", [&] { manager->AddScreen("A2"), manager->AddScreen("A3"), manager->PopUp("P"); }},
      {"another root", [&] { manager->Screen("B"); }},
      {"another root, and home was left covered", [&] { manager->AddScreen("A2"), manager->Screen("B"); }},
  };
  for (const auto& [name, go] : places) {
    After(go);
    // Collecting the names in a list catches a callback that comes twice as well as one that
    // doesn't come.
    std::vector<std::string> calledOn;
    After([&] { manager->GoHome([&] { calledOn.push_back(manager->TopScene()); }); });
    EXPECT_EQ(calledOn, std::vector<std::string>{"A"}) << name;
    EXPECT_TRUE(manager->IsSceneActive("A")) << name;
    EXPECT_FALSE(Application::IsQuitting()) << name;
  }
}

TEST_F(ScreenManagerTest, AScreenThatIsJustClosingCanBeGoneTo) {
  After([&] { manager->Screen("A"); });
  After([&] { manager->AddScreen("A2"); });
  // Both calls fall into one action, so A2 is still on its way out when it is asked for again.
  After([&] {
    manager->Close();
    manager->GotoScene("A2");
  });
  EXPECT_EQ(manager->TopScene(), "A2");
  EXPECT_TRUE(manager->IsSceneActive("A2"));
}

TEST_F(ScreenManagerTest, RefusalsLeaveTheWayFree) {
  After([&] { manager->AddScreen("A2"); });  // above nothing
  EXPECT_EQ(manager->TopScene(), "");
  After([&] { manager->Screen("A"); });
  // Unknown names, a popup without a class and a screen that is already there are mixed with good
  // requests. A3 on top shows that none of them blocked the queue, and A at the bottom that the
  // failed root didn't replace the stack.
  After([&] {
    manager->Screen("Nowhere");
    manager->AddScreen("Nowhere");
    manager->PopUp("Nowhere");
    manager->PopUp("Lifeless");
    manager->AddScreen("A2");
    manager->AddScreen("A2");
    manager->AddScreen("A3");
  });
  EXPECT_EQ(manager->TopScene(), "A3");
  EXPECT_EQ(manager->StackScreenBottom(), "A");
}

TEST_F(ScreenManagerTest, AFaultyScreenOpensAndCloses) {
  // The layout names no class, but one is registered under the popup's own name; Lifeless has no
  // such class.
  Layout::Load("<Popup name='Faulty'/>", "Faulty");
  // This listener throws for A as well, so the manager has to get past a fault in a listener and
  // in a hook.
  manager->onSceneShown.Add(manager, [](const std::string&) { throw std::runtime_error("no such guide"); });
  After([&] { manager->Screen("A"); });
  After([&] { manager->PopUp("Faulty"); });
  EXPECT_EQ(manager->TopScene(), "Faulty");
  // Faulty writes nothing, so only A's return shows, and it must come although OnHide throws.
  EXPECT_EQ(After([&] { manager->Close(); }), "A.focus A.top");
}

TEST_F(ScreenManagerTest, ALogoutDropsWhatStillWaits) {
  After([&] { manager->Screen("A"); });
  // When the session ends, the second P and A2 are still to come. Both are dropped, while B, asked
  // for afterwards, opens.
  After([&] {
    manager->PopUp("P", "first");
    manager->PopUp("P", "second");
    manager->AddScreen("A2");
    PlayerSession::End();
    manager->Screen("B");
  });
  EXPECT_EQ(manager->TopScene(), "B");
  EXPECT_EQ(journal.find("second"), journal.npos);
  EXPECT_EQ(manager->GetController("A2"), nullptr);
}

TEST_F(ScreenManagerTest, TheLoadingOverlayShowsOnlyWhenItTakesLong) {
  // SetUp emptied this name. The short run gives the manager frames in which to create the
  // overlay.
  manager->m_LoadingSceneName = "Loading";
  Run(0.1f);
  const Object* overlay = manager->GetObject().Child("LoadingTop");
  ASSERT_TRUE(overlay);
  const auto after = [&](float seconds) {
    Run(seconds);
    return overlay->IsShown();
  };
  // Hidden before its delay is over, it must not appear later either, which the further second
  // checks.
  const int quick = manager->ShowLoading();
  EXPECT_FALSE(after(0.2f));
  manager->HideLoading(quick);
  EXPECT_FALSE(after(1));

  const int first = manager->ShowLoading(), second = manager->ShowLoading();
  EXPECT_TRUE(after(1));
  // The second call with the same number must not count against the other loading.
  for (int i = 0; i < 2; ++i) manager->HideLoading(first);  // once too often
  EXPECT_TRUE(after(0.1f));
  manager->HideLoading(second);
  EXPECT_FALSE(after(0.1f));

  // With no delay the overlay shows within the call, before any frame. HideLoading without a
  // number ends both loadings at once.
  for (int i = 0; i < 2; ++i) manager->ShowLoading(nullptr, 0);
  EXPECT_TRUE(overlay->IsShown());
  manager->HideLoading();
  EXPECT_FALSE(overlay->IsShown());
}

TEST_F(ScreenManagerTest, APopupLiesAboveAnyStackAndKeepsItsShade) {
  After([&] { manager->Screen("A"); });
  // Twelve screens above A make the stack deep enough to test that its layers stay below those of
  // a popup.
  for (int depth = 0; depth < 12; ++depth) {
    const std::string name = fmt::format("Deep{}", depth);
    Layout::Load(fmt::format("<Screen name='{}' class='Noted'/>", name), name);
    After([&] { manager->AddScreen(name); });
  }
  // P has a transparent shade and Q the default one. After P closes beneath Q, the shade's alpha
  // tells whose settings remained.
  After([&] { manager->PopUp("P", Color{0, 0, 0, 0}); });
  After([&] { manager->PopUp("Q"); });
  After([&] { manager->CloseScene("P"); });
  EXPECT_EQ(World::Layers().back(), manager->GetRoot("Q"));
  const auto* shade = dynamic_cast<const Image*>(Touch::At({0, 0}));
  ASSERT_TRUE(shade);
  EXPECT_EQ(shade->color.a, manager->m_DefaultShieldColor.a);
}

TEST_F(ScreenManagerTest, WhatThrowsIsNamedAndTheGameGoesOn) {
  // Static, so that the listener can use it without a capture.
  static std::string errors;
  SetLogListener([](LogLevel, std::string_view line) { errors += fmt::format("{}\n", line); });
  After([&] { manager->Screen("A"); });
  ScreenController& screen = *manager->GetController("A");
  auto& button = screen.GetObject().NewChild("button").Add<Image>();
  button.size = {100, 100};
  button.isTouchable = true;
  button.clicked.Add(&screen, [] { throw std::runtime_error("click"); });
  Touch::Handle({.kind = InputEvent::Kind::TouchDown});
  Touch::Handle({.kind = InputEvent::Kind::TouchUp});
  // This call falls due during the second that After runs below, while the click and the tick have
  // failed before it.
  screen.After(0.1f, [] { throw std::runtime_error("call"); });
  TimeManager::Instance().InvokeMethod([] { throw std::runtime_error("tick"); }, 0, "heart");
  TimeManager::Instance().Update();
  After([&] { manager->PopUp("P"); });
  SetLogListener(nullptr);
  // Each line names its source: widget and object, controller and scene, or the name given to
  // InvokeMethod.
  for (const char* line : {"Image 'button' failed: click", "Noted 'A' failed: call", "'heart' failed: tick"}) {
    EXPECT_NE(errors.find(line), errors.npos) << errors;
  }
  EXPECT_EQ(manager->TopScene(), "P");
}

TEST_F(ScreenManagerTest, AScreenClosesItself) {
  After([&] { manager->Screen("A"); });
  After([&] {
    manager->AddScreen("A2");
    manager->PopUp("P");
  });
  // A is enabled as the screen now beneath P, but gets no focus while P is in front.
  EXPECT_EQ(After([&] { manager->CloseScene("A2"); }), "A2.blur A2.hide A.enable");  // the popup stays in front
  After([&] { manager->CloseScene("A"); });  // the first screen of a stack never closes
  EXPECT_EQ(After([&] { manager->Close(); }), "P.blur P.hide A.focus A.top");
  After([&] {
    manager->PopUp("P");
    manager->PopUp("Q");
  });
  // The popup must close itself and not whatever is on top.
  After([&] { manager->GetController("P")->OnCloseBtnTapped(); });  // lies under Q
  EXPECT_EQ(manager->TopScene(), "Q");
  EXPECT_FALSE(manager->IsSceneActive("P"));
  After([&] { manager->GetController("Q")->OnCloseBtnTapped(); });
  EXPECT_EQ(manager->TopScene(), "A");
}

}  // namespace
