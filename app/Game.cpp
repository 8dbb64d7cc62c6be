#include "app/Game.h"

#include "app/SceneManager.h"
#include "dev/QuickEntry.h"
#include "dev/Robot.h"
#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/scene/Application.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Button.h"
#include "practice/Console.h"
#include "practice/LocalPractice.h"
#include "practice/PracticeHost.h"
#include "resources/HomeEntry.h"

namespace {

const Setting gate("gate-host", "", "the game's gate server; none for practice");
const Setting archives("practice-archives", "", "folders of the game's data that practice offers to download: g,h,i");
const Setting tricks("practice-tricks", "", "what goes wrong in practice: break /archive/h, damage /archive/i");

// Without an operator the game plays with itself.
std::unique_ptr<PracticeHost> StartPractice() {
  auto practice = std::make_unique<PracticeHost>(PracticeOptions{.file = Files::Data("practice.json")});
  if (!practice->IsOpen()) return practice;
  practice->Do([](PracticeServer& server) {
    if (!archives().empty()) server.Offer(archives());
    if (!tricks().empty() && !server.mischief.Plan(tricks())) LogWarning("practice knows no such trick: {}", tricks());
  });
  UsePracticeServer(practice->Address());
  return practice;
}

}  // namespace

int Game::Play(const Options& options) {
  const std::unique_ptr<PracticeHost> practice = gate().empty() ? StartPractice() : nullptr;

  Application::Open(options.window);
  CheckLayouts();
  if (!options.window.offscreen) Audio::Start();
  Button::sounded.Add(
      nullptr, [](const std::string& name) { Audio::Play(name); }, "sounds");
  auto& manager = World::Root().NewChild("SceneManager").Add<SceneManager>();
  if (options.as.empty()) {
    manager.m_FirstSceneName = options.first.empty() ? "StartScene" : options.first;
  } else {
    const std::string scene = options.first.empty() ? "Home" : options.first;
    World::Root().NewChild("QuickEntry").Add<Component>().After(0, [=] {
      EnterAs(options.as, [=] { ScreenManager::Instance()->Screen(scene); });
    });
  }
  HomeEntry::FakeHomeScene = options.scene;
  if (!options.robot.empty()) {
    auto& robot = World::Root().NewChild("Robot").Add<Robot>(options.robot);
    if (practice) robot.server = [&](const std::string& line) { return RunCommand(*practice, line); };
  }
  const int exitCode = Application::Run();
  Application::Close();
  Audio::End();
  return exitCode;
}
