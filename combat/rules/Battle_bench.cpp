// Battles a second, from the match to the record that is handed in. We want 1,000.

#include <benchmark/benchmark.h>

#include <chrono>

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

struct Fought {
  Fought(const JsonNode& match, uint64_t seed) {
    record.SetMatch(ReadMatch(match));
    stage.Play(battle.emplace(record, stage, seed));
  }
  RecModel record;
  EmptyStage stage;
  std::optional<Battle> battle;
};

// Five against five, three waves, about forty turns.
void FightBattle(benchmark::State& state) {
  const JsonNode data = test::LongMatch();
  uint64_t seed = 0;
  int64_t turns = 0;
  for (auto _ : state) {
    const Fought fought(data, ++seed);
    turns += fought.battle->turnCount;
  }
  state.counters["turns"] = benchmark::Counter(static_cast<double>(turns), benchmark::Counter::kAvgIterations);
  state.SetItemsProcessed(state.iterations());
}
BENCHMARK(FightBattle)->Unit(benchmark::kMicrosecond);

// Each step as a share of the fight before it: that holds on a slow machine too.
void ReportBattle(benchmark::State& state) {
  const JsonNode data = test::LongMatch();
  uint64_t seed = 0;
  double fighting = 0, reporting = 0, writing = 0;
  auto last = std::chrono::steady_clock::now();
  const auto lap = [&last] {
    const auto before = std::exchange(last, std::chrono::steady_clock::now());
    return std::chrono::duration<double>(last - before).count();
  };
  for (auto _ : state) {
    const Fought fought(data, ++seed);
    fighting += lap();
    {
      const JsonNode report = fought.battle->FinishBody();
      reporting += lap();
      benchmark::DoNotOptimize(report.WriteForServer());
      writing += lap();
    }
    reporting += lap();  // freeing it counts too
  }
  state.counters["report"] = reporting / fighting;
  state.counters["text"] = writing / fighting;
}
BENCHMARK(ReportBattle);

void ReadMatchOnly(benchmark::State& state) {
  const JsonNode data = test::LongMatch();
  for (auto _ : state) benchmark::DoNotOptimize(ReadMatch(data));
}
BENCHMARK(ReadMatchOnly)->Unit(benchmark::kMicrosecond);

}  // namespace
