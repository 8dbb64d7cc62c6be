// A long session: three rounds through every screen and popup that has a layout, then a hundred battles. It tells
// what memory stays, and which screen is the slowest to open and to draw. "./bench --tour 1920x1080" lists them all.
// What a battle leaves behind doesn't depend on the window, so only the small one has them.

#include <benchmark/benchmark.h>
#include <unistd.h>

#include <fstream>

#include "app/SceneManager.h"
#include "combat/stage/StageCamera.h"
#include "engine/JsonNode.h"
#include "engine/Yardsticks.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "model/player/BaseUser.h"
#include "net/GameClient.h"
#include "practice/LocalPractice.h"
#include "resources/AssetBundleManager.h"
#include "tests/OpenGame.h"
#include "tests/Possessions.h"

namespace {

constexpr int kRounds = 3, kBattles = 100;
constexpr std::string_view kSmall = "640x960", kLarge = "1920x1080";
constexpr double kSlowOpening = 33;  // ms
constexpr double kStep = 0.05;       // seconds a frame: motions need fewer of them
constexpr int kOpeningFrames = 8, kStandingFrames = 3;
// What follows in the first seconds still belongs to the opening: the driver's buffers grow, and the harbour fair
// builds the booths that aren't in sight.
constexpr int kSettlingFrames = 24;
constexpr double kSettlingStep = 0.1;  // seconds
constexpr double kMegabyte = 1 << 20;

struct Visits {
  std::vector<double> openings, frames;  // ms: the longest frame of each opening, and frames once it stands
  double fillings = 0;                   // how many times a frame fills the window
  double pixels = 0;                     // MB of all pictures meanwhile
  bool isBattle = false;
};

class Tour {
 public:
  explicit Tour(const Window::Options& window) : game("", window) { Enter(); }

  void Round() {
    for (const char* kind : {"Screen", "Popup"}) {
      for (const std::string& name : Layout::Names(kind)) Visit(name);
    }
  }

  void Fight(int number) {
    game.BeginBusyBattle(number);
    AwaitOpening();
    for (int frame = 0; frame < 8; ++frame) game.Frame(0.25);
    Leave("CombatScene");
  }

  // Resident MB, once the game has come to rest at home.
  double Memory() {
    game.mayRest = true;
    for (int frame = 0; frame < 120; ++frame) game.Frame(0.1);
    game.mayRest = false;
    double size = 0, residentPages = 0;
    std::ifstream("/proc/self/statm") >> size >> residentPages;
    return residentPages * getpagesize() / kMegabyte;
  }

  std::map<std::string, Visits> screens;

 private:
  void Enter() {
    game.GoHome();
    PracticeServer& server = game.practice->server;
    if (!std::exchange(isRich, true)) Enrich(server, *server.FindByName("Bench"));
    BaseUser::Instance().UpdateData({});
    game.Run(0.2);
  }

  double AwaitOpening() {
    double longest = 0;
    for (int frame = 0; frame < 1000 && game.manager->IsBusy(); ++frame) longest = std::max(longest, game.Frame(kStep));
    return longest;
  }

  // At least one frame. Models are handed out in the order in which they were asked for, a missing one too.
  double AwaitPictures() {
    bool areModelsThere = false;
    AssetBundleManager::Instance().LoadGameObjectByLoader({.callback = [&](const auto&) { areModelsThere = true; }});
    double longest = 0;
    while (!areModelsThere || Texture::IsAnyAwaited()) longest = std::max(longest, game.Frame(kStep));
    return longest;
  }

  void Visit(const std::string& name) {
    Visits& visits = screens[name];
    const double start = Now();
    if (Layout::Kind(name) == "Popup") game.manager->PopUp(name);
    else if (name != "Home") game.manager->AddScreen(name);
    double longest = Now() - start;
    longest += game.Frame(kStep);  // in the game, the press is part of a frame
    longest = std::max(longest, AwaitOpening());
    for (int frame = 0; frame < kOpeningFrames; ++frame) longest = std::max(longest, AwaitPictures());
    for (int frame = 0; !isOnce && visits.openings.empty() && frame < kSettlingFrames; ++frame)
      longest = std::max(longest, game.Frame(kSettlingStep));
    visits.openings.push_back(longest);
    for (int frame = 0; frame < kStandingFrames; ++frame) visits.frames.push_back(game.Frame(kStep));

    const Object* shown = game.manager->GetRoot(game.manager->TopScene());
    visits.isBattle |= shown && shown->GetBelow<StageCamera>();
    if (visits.openings.size() == 1) visits.fillings = Fillings();
    visits.pixels = static_cast<double>(Texture::BytesHeld()) / kMegabyte;
    Leave(name);
  }

  static double Fillings() {
    Window& window = Application::GetWindow();
    Painter& painter = window.BeginFrame({});
    World::Draw(painter);
    return painter.Count().pixels / (window.pixels.x * window.pixels.y);
  }

  // Some screens go on to others by themselves, and some end the session.
  void Leave(const std::string& name) {
    for (int tries = 0; tries < 20 && (game.manager->IsBusy() || game.manager->TopScene() != "Home"); ++tries) {
      game.manager->CloseAllPopUp();
      game.manager->RemoveLeftBehind(name);
      if (game.manager->StackScreenBottom() == "Home") game.manager->Close(true);
      else game.manager->Screen("Home");
      game.Frame(kStep);
      AwaitOpening();
    }
    game.manager->HideLoading();
    if (!GameClient::Instance().connected() || BaseUser::Instance().name.empty()) Enter();
    if (game.manager->TopScene() != "Home") throw std::runtime_error("the tour finds no way home from " + name);
  }

  OpenGame game;
  bool isRich = false;
};

JsonNode TourOfOwnProcess(std::string_view size, bool isBrief) {
  const std::string output = OutputOfOwnProcess(fmt::format("--tour {}{}", size, isBrief ? " --once" : ""));
  return JsonNode::Parse(output.substr(output.rfind("\n{")));
}

// A process opens each screen for the first time only once. If one seems slow, two more processes tell whether it is,
// or was only disturbed.
void LongSession(benchmark::State& state, std::string_view size) {
  for (auto _ : state) {
    const JsonNode tour = TourOfOwnProcess(size, isOnce);
    for (const auto& [name, value] : tour["figures"].Members()) state.counters[name.Text()] = value.Double();
    std::map<std::string, std::vector<double>> firstOpenings;
    const auto slowestOf = [&](const JsonNode& more) {
      for (const auto& [name, value] : more["firstOpenings"].Members())
        firstOpenings[name.Text()].push_back(value.Double());
      std::pair<double, std::string> slowest;
      for (const auto& [name, times] : firstOpenings) slowest = std::max(slowest, {Middle(times), name});
      return slowest;
    };
    auto slowest = slowestOf(tour);
    if (slowest.first > kSlowOpening && !isOnce) {
      slowestOf(TourOfOwnProcess(size, true));
      slowest = slowestOf(TourOfOwnProcess(size, true));
    }
    state.counters["first opening"] = slowest.first;
    state.SetLabel(
        fmt::format("the slowest to open for the first time: {}; {}", slowest.second, tour["slowest"].Text()));
  }
}
BENCHMARK_CAPTURE(LongSession, small, kSmall)->Iterations(1);
BENCHMARK_CAPTURE(LongSession, large, kLarge)->Iterations(1);

}  // namespace

int PrintTour(std::string_view size) {
  Window::Options window{.offscreen = true};
  if (std::sscanf(std::string(size).c_str(), "%dx%d", &window.width, &window.height) != 2) return 2;
  Tour tour(window);
  JsonNode figures = {{"MB entered", tour.Memory()}};
  const int rounds = isOnce ? 1 : kRounds, battles = isOnce ? 2 : size == kSmall ? kBattles : 0;
  const auto tell = [&](const std::string& what) {
    fmt::print("{} {}: {}\n", kProgress, size, what);
    std::fflush(stdout);
  };
  for (int round = 1; round <= rounds; ++round) {
    tell(fmt::format("round {} of {} through all screens", round, rounds));
    tour.Round();
  }
  figures.Set("MB screens", tour.Memory());
  if (battles > 0) tell(fmt::format("{} battles", battles));
  for (int battle = 1; battle <= battles; ++battle) tour.Fight(battle);
  if (battles > 0) figures.Set("MB battles", tour.Memory());

  std::pair<double, std::string> opening, frame;
  JsonNode firstOpenings;
  fmt::print("{:32}{:>16}{:>12}{:>10}{:>10}{:>16}\n", "", "first opens, ms", "opens, ms", "frame, ms", "fillings",
             "all pixels, MB");
  for (const auto& [name, visits] : tour.screens) {
    fmt::print("{:32}{:16.1f}{:12.1f}{:10.1f}{:10.1f}{:16.0f}\n", name, visits.openings.front(),
               Middle(visits.openings), Middle(visits.frames), visits.fillings, visits.pixels);
    firstOpenings.Set(name, visits.openings.front());
    opening = std::max(opening, {Middle(visits.openings), name});
    if (!visits.isBattle) frame = std::max(frame, {Middle(visits.frames), name});
  }
  figures.Set("screens", static_cast<int>(tour.screens.size()));
  figures.Set("opening", opening.first).Set("frame", frame.first);
  const std::string slowest = fmt::format("later: {}; to draw: {}", opening.second, frame.second);
  fmt::print("{}\n", JsonNode({{"figures", figures}, {"slowest", slowest}, {"firstOpenings", firstOpenings}}).Write());
  return 0;
}
