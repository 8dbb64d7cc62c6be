// Battles a second, from the match to the record that is handed in. We want 1,000.

#include <benchmark/benchmark.h>

#include "combat/rules/Battle.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/TestMatch.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"

namespace {

std::shared_ptr<MatchItem> ReadMatch(const JsonNode& data) {
  auto match = std::make_shared<MatchItem>();
  match->ParseData(data);
  return match;
}

// Five against five, three waves, about forty turns; the record is kept, and written where `writes` says so.
void FightBattle(benchmark::State& state, bool writes) {
  const JsonNode data = test::LongMatch();
  uint64_t seed = 0;
  int64_t turns = 0;
  for (auto _ : state) {
    RecModel record;
    record.SetMatch(ReadMatch(data));
    EmptyStage stage;
    Battle battle(record, stage, ++seed);
    stage.Play(battle);
    turns += battle.turnCount;
    if (writes) benchmark::DoNotOptimize(battle.FinishBody());
  }
  state.counters["turns"] = benchmark::Counter(static_cast<double>(turns), benchmark::Counter::kAvgIterations);
  state.SetItemsProcessed(state.iterations());
}
BENCHMARK_CAPTURE(FightBattle, Fought, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FightBattle, FoughtAndWritten, true)->Unit(benchmark::kMicrosecond);

void ReadMatchOnly(benchmark::State& state) {
  const JsonNode data = test::LongMatch();
  for (auto _ : state) benchmark::DoNotOptimize(ReadMatch(data));
}
BENCHMARK(ReadMatchOnly)->Unit(benchmark::kMicrosecond);

}  // namespace
