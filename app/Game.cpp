#include "app/Game.h"

#include <cstdlib>
#include <future>

#include "app/SceneManager.h"
#include "core/Notice.h"
#include "dev/QuickEntry.h"
#include "dev/Robot.h"
#include "dev/TrialScene.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Saving.h"
#include "engine/files/Settings.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "practice/Console.h"
#include "practice/LocalPractice.h"
#include "practice/PracticeHost.h"
#include "resources/HomeEntry.h"
#include "resources/Popups.h"
#include "ui/Backdrop.h"

namespace {

const Setting gate("gate-host", "", "the game's gate server; none for practice");
const Setting webApi("web-api", "", "the operator's web API: https://host");
const Setting accountApi("account-api", "", "the web API for accounts: https://host");
const Setting shared("practice", "",
                     "a gullwake-practice to play on, in place of the game's own: http://127.0.0.1:7010");
const Setting archives("practice-archives", "", "folders of the game's data that practice offers to download: g,h,i");
const Setting guide("practice-guide", "on",
                    "off: new players of practice begin past intro and guide, with five heroes");
const Setting tricks("practice-tricks", "", "what goes wrong in practice: break /archive/h, damage /archive/i");

// An operator's server has three addresses. With some of them only, nobody could log in.
void NameMissingAddresses() {
  const std::pair<const char*, const Setting&> addresses[] = {
      {"gate-host", gate}, {"web-api", webApi}, {"account-api", accountApi}};
  const auto isMissing = [](const auto& address) { return address.second().empty(); };
  if (std::ranges::all_of(addresses, isMissing)) return;
  for (const auto& address : addresses) {
    if (isMissing(address)) LogWarning("An operator's server needs the setting {} as well", address.first);
  }
}

// Without an operator's server, the game brings the practice server.
std::unique_ptr<PracticeHost> StartPractice() {
  const std::string world = Files::Own("practice.json"), older = Files::DataPath("practice.json");
  if (!Files::Exists(world) && Files::Exists(older)) Files::Move(older, world);  // downloads could overwrite it there
  auto practice = std::make_unique<PracticeHost>(PracticeOptions{.file = world, .guides = guide.IsOn()});
  if (!practice->IsOpen()) return practice;
  practice->Do([](PracticeServer& server) {
    if (!archives().empty()) server.Offer(archives());
    if (!tricks().empty() && !server.mischief.Plan(tricks())) LogWarning("practice knows no such trick: {}", tricks());
  });
  return practice;
}

// Told at the login, where the player would else only learn that the right password is wrong.
void TellOfDamage(PracticeHost& practice, SceneManager& manager) {
  bool isDamaged = false;
  practice.Do([&](const PracticeServer& server) { isDamaged = !server.damagedWorld.empty(); });
  if (!isDamaged) return;
  const auto tell = [&manager](const std::string& scene) {
    if (scene != "LoginVersion2Scene") return;
    ShowAlertPopup("", Text("app_world_damaged", Files::Own("")));
    manager.onSceneShown.Remove(&manager, "damage");
  };
  manager.onSceneShown.Add(&manager, tell, "damage");
}

// When the desktop's session ends, the library that talks to the display ends the program in the middle of a frame.
// Other threads still work then, so all is saved, and nothing is torn down.
class SavedAtExit {
 public:
  explicit SavedAtExit(const std::unique_ptr<PracticeHost>& practice) {
    open = &practice;
    thread_local const Ending ending;  // ends before all that is static, which saving needs
  }
  SavedAtExit(const SavedAtExit&) = delete;
  ~SavedAtExit() { open = nullptr; }

 private:
  struct Ending {
    ~Ending() {
      if (!open) return;
      if (*open && (*open)->IsOpen()) (*open)->Do([](PracticeServer& server) { server.Save(); });
      Preferences::Save();
      std::_Exit(EXIT_FAILURE);
    }
  };
  static inline const std::unique_ptr<PracticeHost>* open = nullptr;  // none while no game is being played
};

// The pictures of the start screen, and those that the home screen needs right after it.
void NameFirstPictures() {
  for (const char* sprite : {"white", "logo", "icon_sword"}) Sprites::Get(sprite);
  Backdrop::ReadAhead("sea");
}

// Two games that use one folder would overwrite each other's progress.
int SayOpenAlready(const Window::Options& window) {
  LogError("Gullwake is open already, with the data in {}. For a second game beside it: --data DIR", Files::Own(""));
  if (window.offscreen) return 1;
  Application::Open(window);
  World::Root().NewChild("SceneManager").Add<SceneManager>().After(0, [] {
    ShowNoticeConfirmPopup(Text("app_open_already"), [] { Application::Quit(); });
  });
  Application::Run();
  Application::Close();
  return 1;
}

}  // namespace

int Game::Play(const Options& options) {
  if (!options.robot.empty() && !Files::Read(options.robot))
    throw std::runtime_error("there is no script " + options.robot);
  if (!Files::HoldDataFolder()) return SayOpenAlready(options.window);

  NameMissingAddresses();
  if (!shared().empty()) UsePracticeServer(shared());
  std::unique_ptr<PracticeHost> practice;
  const SavedAtExit savedAtExit(practice);
  auto starting = std::async(std::launch::async, [] { return gate().empty() ? StartPractice() : nullptr; });
  Application::Open(options.window, NameFirstPictures);
  practice = starting.get();
  if (practice && practice->IsOpen()) UsePracticeServer(practice->Address());
  CheckLayouts();
  for (const std::string& name : {options.first, options.scene}) {
    if (name.empty() || Layout::Has(name)) continue;
    LogError("there is no screen '{}' in this build", name);
    Application::Close();
    return 2;
  }
  if (!options.window.offscreen) {
    Audio::Start();
    // Each run is to have other battle grounds and sparks.
    Random::ForShow() = Random(static_cast<uint64_t>(Clock::UtcMilliseconds()));
  }
  Button::sounded.Add(
      nullptr, [](const std::string& name) { Audio::Play(name); }, "sounds");
  auto& manager = World::Root().NewChild("SceneManager").Add<SceneManager>();
  if (options.as.empty()) {
    manager.m_FirstSceneName = options.first.empty() ? "StartScene" : options.first;
  } else {
    const std::string scene = options.first.empty() ? "Home" : WayIntoScene(options.first);
    World::Root().NewChild("QuickEntry").Add<Component>().After(0, [=] {
      EnterAs(options.as, [=] { ScreenManager::Instance()->Screen(scene); });
    });
  }
  if (practice && practice->IsOpen()) TellOfDamage(*practice, manager);
  HomeEntry::FakeHomeScene = WayIntoScene(options.scene);
  if (!options.robot.empty()) {
    auto& robot = World::Root().NewChild("Robot").Add<Robot>(options.robot);
    if (practice) robot.server = [&](const std::string& line) { return RunCommand(*practice, line).text; };
  }
  const int exitCode = Application::Run();
  // Saved already now, in case a screen fails while it ends.
  if (practice && practice->IsOpen()) practice->Do([](PracticeServer& server) { server.Save(); });
  Application::Close();
  Audio::End();
  practice = nullptr;
  Saving::Retry();
  if (Saving::IsBehind()) LogError("what has changed could not be saved in {}", Files::Own(""));
  return exitCode;
}
