// The hall of the world's boss on a crowded server.

#include <benchmark/benchmark.h>
#include <malloc.h>

#include "app/SceneManager.h"
#include "model/rivals/BossTGService.h"
#include "practice/Console.h"
#include "practice/LocalPractice.h"
#include "tests/OpenGame.h"

namespace {

// Twenty pushes a second for ten minutes of game time, one for each frame. The last minute is set beside the second.
void BossHallUnderPushes(benchmark::State& state) {
  constexpr int kPushesAMinute = 20 * 60, kBlow = 100;
  // Three minutes are the fewest that work: two are played before the loop below, which has to run
  // at least once to set lastFrame.
  const int minutes = isOnce ? 3 : 10;
  OpenGame game("", {.width = 320, .height = 480, .offscreen = true, .drawsEvery = 20});
  game.GoHome();
  PracticeServer& server = game.practice->server;
  RunCommand(server, "jump boss 600");
  game.manager->AddScreen("BossTGScene");
  game.Run(3);
  JsonNode boss = server.Part("world_boss");
  boss.Remove("captains");
  Account& player = *server.FindByName("Bench");

  const auto playMinute = [&] {
    std::vector<double> times;
    for (int i = 0; i < kPushesAMinute; ++i) {
      // Odd turns send an empty ranking update, even ones take 100 from the boss. So 1,200 pushes
      // cost it 60,000 a minute.
      if (i % 2) player.Push("update_boss_top", JsonNode::NewObject());
      else player.Push("onglobalboss", {{"boss", {{"curr_hp", Increase(boss, "hp", -kBlow)}}}});
      times.push_back(game.Frame(60.0 / kPushesAMinute));
    }
    return Middle(std::move(times));
  };
  const auto heap = [] { return static_cast<double>(mallinfo2().uordblks) / (1 << 20); };
  for (auto _ : state) {
    // Played but not measured, so that what is loaded only once does not count in the minute used
    // as the yardstick.
    playMinute();
    const double firstFrame = playMinute();
    const double firstHeap = heap();
    double lastFrame = 0;
    // Two minutes are over already. With ten in all this runs eight times, and only the last
    // result is kept.
    for (int minute = 3; minute <= minutes; ++minute) lastFrame = playMinute();
    state.counters["frame"] = lastFrame / firstFrame;
    state.counters["MB"] = heap() - firstHeap;
  }
  // Gives the last push time to reach the model before the two are compared.
  game.Run(1);
  const bool hasHeard = BossTGService::Instance().bossInfo.info.boss.curr_hp == boss["hp"].Int();
  if (game.manager->TopScene() != "BossTGScene" || !hasHeard) state.SkipWithError("the hall has missed pushes");
}
BENCHMARK(BossHallUnderPushes)->Iterations(1);

}  // namespace
