// The whole game, offscreen: how soon it shows something, and what a frame costs.

#include <SDL2/SDL_events.h>
#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <ctime>

#include "app/SceneManager.h"
#include "core/NotificationCenter.h"
#include "dev/Hand.h"
#include "engine/Clock.h"
#include "engine/drawing/Painter.h"
#include "engine/files/Files.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/widgets/RecycleList.h"
#include "resources/AssetBundleManager.h"
#include "tests/OpenGame.h"

namespace {

// Sorts its own copy and picks by whole-number division: of 600 times the one at index 570, of 300
// the one at 285. The index stays below the size, and an empty list gives 0.
double Percentile95(std::vector<double> times) {
  std::ranges::sort(times);
  return times.empty() ? 0 : times[times.size() * 95 / 100];
}

// The program itself, from its start to the end of a script.
struct Program {
  // Zero also means not seen yet, which lets RunProgram note each moment only once.
  double firstFrame = 0, scriptEnd = 0;  // ms after the process began
  double longestFrame = 0;               // ms
  double memory = 0, lastMemory = 0;     // MB: at the most, and at the end
};
// Plays a script in a separate process and reads the results from what it writes to its error
// stream. Gives an all-zero result if the path or the pipe can't be had, and throws if the game
// ends badly.
Program RunProgram(const std::string& play, std::vector<const char*> options) {
  // readlink adds no closing zero, so the array starts out zeroed and its last byte is kept free.
  char path[4096] = {};
  if (readlink("/proc/self/exe", path, sizeof path - 1) < 0) return {};
  // The game is looked for in the folder of this benchmark: /a/b/bench leads to /a/b/gullwake.
  const std::string program = std::string(path).substr(0, std::string_view(path).rfind('/')) + "/gullwake";
  const std::string script = kBenchFolder + ".txt";
  Files::Write(script, play);
  // The list holds bare pointers, so program, script and the folder's name must outlive the call
  // of execv. The caller's options come after these.
  options.insert(options.begin(), {program.c_str(), "--offscreen", "--every-frame", "--data", kBenchFolder.c_str(),
                                   "--robot", script.c_str()});
  // execv finds the end of the arguments by this null.
  options.push_back(nullptr);
  int line[2];
  if (pipe(line) != 0) return {};
  const double start = Now();
  const pid_t child = fork();
  if (child == 0) {
    dup2(line[1], STDERR_FILENO);
    execv(program.c_str(), const_cast<char* const*>(options.data()));
    // Reached only if the program could not be started. The parent then sees a status other than 0
    // and throws.
    _exit(127);
  }
  // As long as the parent holds a writing end of its own, read would never report the end and the
  // loop below would hang.
  close(line[1]);
  Program result;
  std::string log;
  char bytes[4096];
  for (ssize_t size; (size = read(line[0], bytes, sizeof bytes)) > 0;) {
    log.append(bytes, static_cast<size_t>(size));
    // Searches the whole log, not just the new bytes, because the words may be split between two
    // reads. The time is that of their arrival here.
    if (result.firstFrame == 0 && log.find("first frame") != log.npos) result.firstFrame = Now() - start;
    if (result.scriptEnd == 0 && log.find("lines played") != log.npos) result.scriptEnd = Now() - start;
  }
  close(line[0]);
  int status = 0;
  waitpid(child, &status, 0);
  if (status != 0) throw std::runtime_error("the game failed: " + log);
  // Reads the number behind the first place where the words stand; stod stops at whatever follows
  // it.
  const auto after = [&log](std::string_view words) { return std::stod(log.substr(log.find(words) + words.size())); };
  result.longestFrame = after("longest frame ");
  result.memory = after("at most ");
  result.lastMemory = after("memory ");
  return result;
}

Program RunGallery() {
  return RunProgram("wait GalleryScene 10\ntap listTab\nsleep 0.5\ntap heroesTab\nsleep 0.5\n",
                    {"--first", "GalleryScene"});
}

void StartToFirstFrame(benchmark::State& state) {
  // The benchmark library wants seconds, while the program's times are in milliseconds.
  for (auto _ : state) state.SetIterationTime(RunProgram("sleep 0.1\n", {}).firstFrame / 1e3);
}
BENCHMARK(StartToFirstFrame)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);

void GalleryMemory(benchmark::State& state) {
  for (auto _ : state) state.counters["MB"] = RunGallery().memory;
}
BENCHMARK(GalleryMemory)->Iterations(1);

const std::string kRegister = R"(wait LoginVersion2Scene
tap registerBtn
wait RegisterScene
type accountInput bench@example.com
type passwordInput secret1
type confirmInput secret1
tap registerBtn
wait ServerListScene
tap enterGameBtn
)";
// Lets things settle at the end, so that lastMemory is not taken in the middle of loading.
constexpr const char* kRest = "sleep 6\n";
// Left out when the guide is switched off, since the script would then wait for scenes that don't
// come.
constexpr const char* kSkipIntro = "wait IntroScene\ntap SkipBtn\nwait IntroCombatScene\ntap SkipBtn\n";
constexpr const char* kNameCaptain = "wait CreateCharacter\ntype capName Bench\ntap goBtn\nuntil Home follow\n";
constexpr const char* kComeBack =
    "wait ServerListScene\ntap enterGameBtn\nwait ThongBaoScene\ntap goOnBtn\nwait Home\n";

// By the ways that players take: as somebody new, with and without the guided battle, and with the token that this has
// left. Times are the middle ones of five starts.
void WayHome(benchmark::State& state) {
  const std::string rest = kRest;
  for (auto _ : state) {
    // Without the folder the player is unknown. The script lies beside it, not in it, and is
    // written anew for each run.
    Files::Delete(kBenchFolder);
    const Program guided = RunProgram(kRegister + kSkipIntro + kNameCaptain + rest, {});
    state.counters["MB guided"] = guided.lastMemory;
    state.counters["MB guided, most"] = guided.memory;
    Files::Delete(kBenchFolder);
    state.counters["MB new"] = RunProgram(kRegister + kNameCaptain + rest, {"--set", "practice-guide=off"}).memory;
    // The folder is kept from here on: this run and the five below come back as the player that
    // the run before has registered.
    const Program entered = RunProgram(kComeBack + rest, {});
    state.counters["MB back"] = entered.memory;
    state.counters["MB entered"] = entered.lastMemory;
    std::vector<double> wholeWays(5), longestFrames(5);
    for (size_t start = 0; start < wholeWays.size(); ++start) {
      // No rest at the end, so scriptEnd is the moment when Home is reached.
      const Program back = RunProgram(kComeBack, {});
      wholeWays[start] = back.scriptEnd;
      longestFrames[start] = back.longestFrame;
    }
    // Taken apart from the middle of the whole ways, so the two may come from different starts.
    state.counters["longest"] = Middle(longestFrames);
    state.SetIterationTime(Middle(wholeWays) / 1e3);
  }
}
BENCHMARK(WayHome)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

void WholeGuide(benchmark::State& state) {
  const std::string script = Files::Read(Files::Asset("layouts/tests/robot/first-voyage.txt")).value();
  for (auto _ : state) {
    Files::Delete(kBenchFolder);
    state.counters["MB"] = RunProgram(script + kRest, {}).lastMemory;
  }
}
BENCHMARK(WholeGuide)->Iterations(1);

void IdleFrame(benchmark::State& state) {
  OpenGame game("GalleryScene", {.noDrawing = true});
  for (auto _ : state) game.Frame();
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMillisecond);

void KeptScreenOpens(benchmark::State& state) {
  OpenGame game("GalleryScene", {.noDrawing = true});
  ScreenManager& manager = *game.manager;
  manager.AddScreen("Home");
  game.Run(2);
  // Home has now been built and closed once, so the loop times only how it comes back.
  manager.Close(true);
  game.Run(1);
  for (auto _ : state) {
    manager.AddScreen("Home");
    game.Frame();
    // Closing and settling are not part of what is measured. Only AddScreen and the one frame
    // after it are.
    state.PauseTiming();
    game.Run(0.5);
    manager.Close(true);
    game.Run(0.5);
    state.ResumeTiming();
  }
}
BENCHMARK(KeptScreenOpens)->Unit(benchmark::kMillisecond)->Iterations(20);

void NotifyHundred(benchmark::State& state) {
  struct Observer : Referable {};
  std::vector<std::unique_ptr<Observer>> observers;
  int heard = 0;
  for (int i = 0; i < 100; ++i) {
    // Held by pointer, so that each observer keeps its address while the vector grows.
    observers.push_back(std::make_unique<Observer>());
    NotificationCenter::AddObserver(observers.back().get(), "Bench", [&](const Notification&) { ++heard; });
  }
  for (auto _ : state) NotificationCenter::PostNotification(nullptr, "Bench");
  benchmark::DoNotOptimize(heard);
}
BENCHMARK(NotifyHundred)->Unit(benchmark::kMicrosecond);

void ListFlung(benchmark::State& state) {
  OpenGame game("GalleryScene");
  World::Root().Find("list")->SetActive(true);
  auto* list = World::Root().Find("rows")->Get<RecycleList>();
  // Rows needed to fill the height, a started one counted whole: 500 high with rows of 120 gives
  // 5.
  const auto seen = static_cast<size_t>(std::ceil(list->size.y / list->itemSize));
  std::vector<double> times;
  size_t most = 0;
  // A 300th of the way each frame, so 600 iterations fling through the list about twice, starting
  // over at the top.
  const float step = list->Range() / 300;
  for (auto _ : state) {
    const float next = list->Offset() + step;
    list->SetOffset(next > list->Range() ? 0 : next);
    times.push_back(game.Frame());
    most = std::max(most, list->Content().Children().size());
  }
  state.counters["p95"] = Percentile95(std::move(times));
  // How many rows exist beyond those that fit. It would grow with the list if rows were not
  // reused.
  state.counters["rows"] = static_cast<double>(most - seen);
}
BENCHMARK(ListFlung)->Unit(benchmark::kMillisecond)->Iterations(600);

void HomeFrame(benchmark::State& state) {
  OpenGame game("");
  game.GoHome();
  std::vector<double> times;
  for (auto _ : state) times.push_back(game.Frame());
  state.counters["p95"] = Percentile95(std::move(times));
}
BENCHMARK(HomeFrame)->Unit(benchmark::kMillisecond)->Iterations(300);

// From a press at home to the first frame of a screen that has to be loaded.
void HomePressToScreen(benchmark::State& state) {
  OpenGame game("");
  game.GoHome();
  for (auto _ : state) {
    const double start = Now();
    Hand::Tap("UserProfileBtn");
    do game.WaitAFrame();
    while (!game.manager->IsSceneActive("SettingScene") && Now() - start < 5000);
    // One frame more, so that the time includes the first one with the screen active.
    game.WaitAFrame();
    state.SetIterationTime((Now() - start) / 1e3);
    game.Run(1);
    game.manager->Close(true);
    game.Run(1);
    // A closed screen would be kept and open faster the next time; destroyed, it has to be loaded
    // again for each press.
    game.manager->DestroyInactiveScenes({"MenuScene"});
    game.Run(0.1);
  }
}
BENCHMARK(HomePressToScreen)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(10);

void BattleFrame(benchmark::State& state) {
  OpenGame game("");
  game.GoHome();
  game.BeginBusyBattle();
  game.Run(2);
  std::vector<double> whole, own;
  Painter painter;
  for (auto _ : state) whole.push_back(game.Frame());
  // Plays as many frames again, now by hand: clock, world and drawing into a painter of its own,
  // without the rest of what game.Frame does. The gap between the two results is the cost of that
  // rest.
  for (size_t frame = 0; frame < whole.size(); ++frame) {
    const double start = Now();
    Clock::Step(1 / 60.0);
    World::Frame();
    painter.Begin({640, 960});
    World::Draw(painter);
    own.push_back(Now() - start);
  }
  state.counters["p95"] = Percentile95(std::move(whole));
  state.counters["p95 own"] = Percentile95(std::move(own));
}
BENCHMARK(BattleFrame)->Unit(benchmark::kMillisecond)->Iterations(600);

void BattleOpens(benchmark::State& state) {
  OpenGame game("");
  game.GoHome();
  for (auto _ : state) {
    // Otherwise only the first battle would have to load its heroes.
    AssetBundleManager::Instance().ClearHeroCache();
    const double start = Now();
    game.BeginBusyBattle();
    while (!game.manager->IsSceneActive("CombatScene")) game.WaitAFrame();
    state.SetIterationTime((Now() - start) / 1e3);
    game.Run(1);
    game.manager->Close(true);
    game.Run(1);
  }
}
BENCHMARK(BattleOpens)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

// Processor time of all threads for a second at home, as a share of one core.
void HomeAtRest(benchmark::State& state, int width, int height) {
  OpenGame game("", {.width = width, .height = height, .offscreen = true});
  game.GoHome();
  // Gives percent of one core per second of game time: 300 frames for 5 seconds that use 1.5
  // seconds of processor time make 30. Several busy threads can bring it above 100.
  const auto load = [&](int seconds, int framesASecond) {
    const std::clock_t start = std::clock();
    for (int frame = 0; frame < seconds * framesASecond; ++frame) game.Frame(1.0 / framesASecond);
    return 100.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / seconds;
  };
  for (auto _ : state) {
    const double awake = state.counters["awake"] = load(5, 60);
    game.mayRest = true;
    // 65 seconds of game time without input, enough to pass the minute after which the fewest
    // pictures are drawn.
    for (int step = 0; step < 650; ++step) game.Frame(0.1);
    // A share of the awake load, so 0.25 means a quarter of it; the other two counters are
    // percentages.
    state.counters["resting"] = load(20, 60) / awake;
    // Comes last, as nothing restores the window afterwards.
    SDL_Event minimise{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}};
    SDL_PushEvent(&minimise);
    state.counters["minimised"] = load(3, 10);
  }
}
BENCHMARK_CAPTURE(HomeAtRest, small, 640, 960)->Iterations(1);
BENCHMARK_CAPTURE(HomeAtRest, large, 1920, 1080)->Iterations(1);

}  // namespace
