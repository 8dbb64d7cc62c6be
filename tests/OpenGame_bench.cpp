/*
 * Runs the whole game inside the benchmark's process, beside a practice server and on a manually
 * stepped clock. The constructor sets these up and plays a first second. From then on Frame moves
 * the clock, the server and the game in that order, and waiting, running and entering are built on
 * it. BeginBusyBattle hands its match over through RecModel before it opens the battle screen.
 */
#include <thread>

#include "app/SceneManager.h"
#include "combat/rules/TestMatch.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/stage/BattleAssets.h"
#include "core/PerPlayer.h"
#include "dev/QuickEntry.h"
#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "model/player/BaseUser.h"
#include "practice/LocalPractice.h"
#include "resources/AssetBundleManager.h"
#include "tests/OpenGame.h"

double Now() {
  timespec time{};
  clock_gettime(CLOCK_MONOTONIC, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

// Sorts its own copy. With an even count the upper of the two middle values is taken: 1, 2, 3, 4
// gives 3.
double Middle(std::vector<double> values) {
  std::ranges::sort(values);
  return values.empty() ? 0 : values[values.size() / 2];
}

OpenGame::OpenGame(const std::string& first, const Window::Options& window) {
  Clock::UseManual();
  Files::SetDataFolder(kBenchFolder);
  practice = std::make_unique<LocalPractice>();
  Application::Open(window);
  manager = &World::Root().NewChild("SceneManager").Add<SceneManager>();
  manager->m_FirstSceneName = first;
  Run(1);
}

// The members outlive this body, so the practice server is still there while the session ends and
// the game closes.
OpenGame::~OpenGame() {
  PlayerSession::End();
  Application::Close();
  MainQueue::Clear();
}

double OpenGame::Frame(double seconds) {
  Clock::Step(seconds);
  if (!mayRest) Application::KeepAwake();
  const double start = Now();
  practice->Step();
  Application::Frame();
  return Now() - start;
}

void OpenGame::WaitAFrame() {
  // Frame runs first. If it took 5 ms, the sleep is about 11.7 ms; if it took 20, the duration is
  // negative and there is no sleep.
  std::this_thread::sleep_for(std::chrono::duration<double, std::milli>(1000 / 60.0 - Frame()));
}

void OpenGame::Run(double seconds) {
  for (double passed = 0; passed < seconds; passed += 1 / 60.0) Frame();
}

void OpenGame::GoHome() {
  bool isIn = false;
  EnterAs("Bench", [&] { isIn = true; });
  while (!isIn) Frame();
  manager->Screen("Home");
  Run(2);
}

void OpenGame::BeginBusyBattle(int number) {
  const auto crew = [](int firstHero) {
    constexpr int kHeroes = 30;
    const std::string sweep = "[" + test::Effect(2, 1, R"("calculation":6,"operator":"percent","value":100)") + "]";
    JsonNode team = JsonNode::NewList();
    for (int place = 1; place <= kPlaces; ++place) {
      const test::Hero hero{.place = place, .hp = 9'000'000, .fullMana = true, .skills = sweep};
      // Ids wrap within 1 to 30: firstHero 26 gives 27, 28, 29, 30, 1, 2. Battle 0 sets heroes 1
      // to 6 against 7 to 12.
      team.Add(hero.Json().Set("char_id", (firstHero + place - 1) % kHeroes + 1));
    }
    return team;
  };
  const auto match = std::make_shared<MatchItem>();
  match->ParseData(test::Match(crew(0), {crew(6 + number)}));
  RecModel::Instance().SetMatch(match);
  RecModel::Instance().automatch = true;
  BaseUser::Instance().level = std::max(10, BaseUser::Instance().level);
  const std::vector<std::string> grounds = Files::List(Files::Asset("resources/CombatBG"), "*.png");
  const std::string file = number == 0 ? "bg14.png" : grounds[number % grounds.size()];
  // A background left from an earlier battle would end the wait below at once.
  AssetBundleManager::Instance().combatBackground = nullptr;  // which is the last thing that loading sets
  manager->Run(LoadBattleAssets({match->myTeam, match->enemys[0]}, file.substr(0, file.rfind('.'))));
  while (!AssetBundleManager::Instance().combatBackground) WaitAFrame();
  manager->AddScreen("CombatScene");
}
