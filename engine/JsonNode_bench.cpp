/*
 * Times parsing the sample table and releasing its tree; the text is made once, outside the timed
 * loop.
 */
#include <benchmark/benchmark.h>

#include "engine/JsonNode.h"
#include "engine/Yardsticks.h"

namespace {

void ParseTable(benchmark::State& state) {
  const std::string text = SampleTable();
  for (auto _ : state) benchmark::DoNotOptimize(JsonNode::Parse(text).Size());
}
BENCHMARK(ParseTable)->Unit(benchmark::kMillisecond);

}  // namespace
