#include <benchmark/benchmark.h>

#include "engine/JsonNode.h"

namespace {

// Rows like those of the data files, until there are 3 MB.
std::string Table() {
  std::string text = "[";
  for (int i = 0; text.size() < 3'000'000; ++i) {
    text += fmt::format(
        R"({}{{"char_id":{},"name":"Thuyền trưởng {}","color":{},"attribute":{{"hp":{},"attack":{},"crit":{}.5}},"skills":[1,2,3]}})",
        i ? "," : "", i, i, i % 6, i * 13, i * 7, i % 40);
  }
  return text + "]";
}

void ParseTable(benchmark::State& state) {
  const std::string text = Table();
  for (auto _ : state) benchmark::DoNotOptimize(JsonNode::Parse(text).Size());
}
BENCHMARK(ParseTable)->Unit(benchmark::kMillisecond);

}  // namespace
