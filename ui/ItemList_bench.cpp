// A list of 5,000 heroes and things that scrolls: what a frame costs, without drawing.

#include <benchmark/benchmark.h>

#include "engine/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/widgets/RecycleList.h"
#include "model/tables/DataManager.h"
#include "ui/cells/ShowItems.h"

namespace {

// Measures what one frame costs while a five-column RecycleList scrolls by 40 units at a time. The
// tables are read, the things cloned and the list filled before the timed loop, so only the
// scroll, the clock's step and World::Frame are counted.
void ScrollItemList(benchmark::State& state) {
  Clock::UseManual();
  Application::Open({.noDrawing = true});
  DataManager& tables = DataManager::Instance();
  if (!tables.ReadResourceDataDB()) return state.SkipWithError("no tables");
  std::vector<ItemPtr> things;
  // The size is checked only between whole rounds of both tables, so the list may end somewhat
  // above 5,000.
  while (things.size() < 5000) {
    for (const auto& hero : *tables.Characters) things.push_back(hero->Clone());
    for (const auto& gem : *tables.Gems) things.push_back(gem->Clone());
  }
  auto& list = World::Root().NewChild("list").Add<RecycleList>();
  list.size = {580, 800};
  list.row = "ItemCell";
  list.perLine = 5;
  list.itemSize = 156;
  ShowItems(list, things, {});
  float at = 0;
  for (auto _ : state) {
    // The remainder brings the offset back near the start once it passes the range, so the list
    // keeps moving however many iterations are run.
    at = std::fmod(at + 40, list.Range());
    list.SetOffset(at);
    Clock::Step(1 / 60.0);
    World::Frame();
  }
  state.counters["cells"] = static_cast<double>(list.Rows().size());
  World::Clear();
  Application::Close();
}
BENCHMARK(ScrollItemList)->Unit(benchmark::kMicrosecond);

}  // namespace
