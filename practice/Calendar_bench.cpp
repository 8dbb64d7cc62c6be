// What a world that was closed for long has to do before it answers again.

#include <benchmark/benchmark.h>

#include "model/story/GateItem.h"
#include "practice/Calendar.h"
#include "practice/Console.h"
#include "practice/Gates.h"
#include "practice/PracticeServer.h"

namespace {

void CatchUpYear(benchmark::State& state) {
  for (auto _ : state) {
    state.PauseTiming();
    PracticeServer server;
    Account& a = server.NewPlayer();
    server.Handle(a, "area.userHandler.selectionUserCharacter");
    a.user.Set("level", 40).Set("team_name", "Ann");
    WinFirstGates(a, kTowerActivity, 12, 3);
    server.Handle(a, "area.pagePKHandler.getPK");
    RunCommand(server, "guild Ann 1");
    // The world was left a year ago; moving the clock instead would move it for every other benchmark too.
    server.Part("calendar").Set("seen", UtcSeconds() - 365 * kDay);
    state.ResumeTiming();
    CatchUp(server);
  }
}
BENCHMARK(CatchUpYear)->Unit(benchmark::kMillisecond)->Iterations(3);

}  // namespace
