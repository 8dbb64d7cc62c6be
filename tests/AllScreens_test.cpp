// Opens every screen there is, and looks for what a player would find broken: in four shapes of window, and at the
// third visit.

#include <regex>
#include <set>

#include "core/ScreenManager.h"
#include "dev/Inspect.h"
#include "engine/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"
#include "net/GameClient.h"
#include "practice/LocalPractice.h"
#include "tests/Possessions.h"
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

// What a player reads, but for the time, and for the news and the guests who go by.
void ReadBelow(const Object& object, std::string& texts) {
  static const std::regex time(R"(\d+(:\d\d)+|\d+ (giây|phút))");
  if (!object.IsActive() || object.name == "movingNewsText" || object.name == "guestName") return;
  if (const Label* label = object.Get<Label>(); label && !label->ShownText().empty())
    texts += std::regex_replace(label->ShownText(), time, "(time)") + "\n";
  for (const auto& child : object.Children()) ReadBelow(*child, texts);
}

class EveryVisitTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Console("jump boss end 60");  // In its hall, the others' blows change all figures.
    Enter();
    Enrich(practice->server, *player);
    Reload();
    Start("EmptyScene");
    practice->server.mischief.carriedOut = [this](const std::string& route, const JsonNode& body) {
      if (route == "area.pageUserMailHandler.getUserMail") return;  // It is asked for with each letter that comes.
      // News that crosses a reading has it asked again.
      const auto isRepeat = [&](const auto& request) { return request->route == route && request->timesOutdated > 0; };
      if (std::ranges::any_of(GameClient::Instance().Pending(), isRepeat)) return;
      JsonNode asked = JsonNode::Parse(body.Write());
      asked.Remove("timestamp");
      carriedOut.push_back(route + " " + asked.Write());
    };
  }

  std::string Visit(const std::string& name) {
    Open(name);
    Run(2);
    std::string texts;
    if (const Object* root = Screens().GetRoot(name)) ReadBelow(*root, texts);
    Screens().CloseAllPopUp();
    if (Top() != "EmptyScene") Screens().BackToScreen();
    Run();
    return texts;
  }
};

TEST_F(EveryVisitTest, IsLikeTheFirst) {
  // They end the login, destroy all other screens, or wait for a real download.
  const std::set<std::string> beforeTheGame = {"StartScene", "UpdateUIScene", "DownloadScene", "ServerListScene"};
  Visit("Home");  // whose first arrival destroys all other screens too
  for (const char* kind : {"Screen", "Popup"}) {
    for (const std::string& name : Layout::Names(kind)) {
      if (beforeTheGame.contains(name)) continue;
      const std::string first = Visit(name);
      Visit(name);
      EXPECT_EQ(Visit(name), first) << name;
      TakeErrors();
    }
  }
  // What the clock asks for belongs to the stores: each asks once, and nobody hears of a refusal.
  for (const bool isRefused : {false, true}) {
    if (isRefused) practice->server.mischief.Plan({.kind = Mischief::Kind::Refuse, .times = -1});
    carriedOut.clear();
    for (int minute = 0; minute < 60; ++minute) {
      Clock::Step(59);
      Run(1);
    }
    for (const std::string& request : std::set(carriedOut.begin(), carriedOut.end()))
      EXPECT_EQ(TimesCarriedOut(request), 1) << request;
    EXPECT_EQ(Top(), "EmptyScene");
  }
}

}  // namespace
