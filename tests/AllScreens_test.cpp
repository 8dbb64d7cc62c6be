// Opens every screen there is, in four shapes of window, and looks for what a player would find broken.

#include <set>

#include "core/ScreenManager.h"
#include "dev/Inspect.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "tests/ScreenTest.h"

namespace {

class AllScreensTest : public ScreenTest, public testing::WithParamInterface<std::pair<int, int>> {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Application::GetWindow().Resize(GetParam().first, GetParam().second);
    World::SetSize(Application::GetWindow().DesignSize());
    Enter();
  }
  void TearDown() override {
    Application::GetWindow().Resize(640, 960);
    World::SetSize({640, 960});
    ScreenTest::TearDown();
  }
};

TEST_P(AllScreensTest, HoldTogether) {
  Layout::ClearErrors();
  std::set<std::string> shown;
  Screens().onSceneShown.Add(&Screens(), [&](const std::string& name) { shown.insert(name); });
  for (const char* kind : {"Screen", "Popup"}) {
    for (const std::string& name : Layout::Names(kind)) {
      SCOPED_TRACE(name);
      name == "EmptyScene" ? Start(name) : Open(name);
      EXPECT_TRUE(shown.contains(name)) << "does not open";
      std::vector<std::string> faults;
      // Some go on to another screen, or close, as soon as they have nothing to do.
      if (const Object* root = Screens().GetRoot(name)) faults = Untidy(*root, false);
      for (const std::string& fault : faults) ADD_FAILURE() << fault;
      Screens().DestroyCurrentStack();
      Screens().CloseAllPopUp();
      Run(0.1);
      for (const std::string& error : TakeErrors())  // a battle is opened without its record
        EXPECT_TRUE(error.ends_with("a side has no fighters")) << error;
    }
  }
  CheckLayouts([](const Object& built) {
    for (const std::string& fault : DeadParts(built)) ADD_FAILURE() << built.name << ": " << fault;
  });
  for (const std::string& error : Layout::Errors()) ADD_FAILURE() << error;
}

INSTANTIATE_TEST_SUITE_P(Windows, AllScreensTest,
                         testing::Values(std::pair(640, 960), std::pair(1024, 768), std::pair(1280, 720),
                                         std::pair(720, 1600)),
                         [](const auto& info) { return fmt::format("{}x{}", info.param.first, info.param.second); });

}  // namespace
