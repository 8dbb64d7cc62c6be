// The JSON that the game reads from its start to the story's map.

#include <benchmark/benchmark.h>
#include <rapidjson/document.h>

#include "engine/files/Files.h"
#include "model/tables/DataFiles.h"
#include "practice/PracticeServer.h"
#include "tests/OpenGame.h"

namespace {

// Its own files, the tables, and the server's replies: some 150 texts, most of them short.
std::vector<std::string> TextsToTheMap() {
  std::vector<std::string> texts;
  for (const char* folder : {"theme", "plain", "plain/practice", "backgrounds/home"}) {
    for (const std::string& file : Files::List(Files::Asset(folder), "*.json"))
      texts.push_back(Files::Read(Files::Asset(fmt::format("{}/{}", folder, file))).value());
  }
  for (const char* table : {"1", "2", "3", "4", "5", "6", "7"})
    texts.push_back(DataFiles::ReadBuiltInTable(table).Write());
  PracticeServer server;
  // The replies are written out to text at once, so nothing returned here depends on the server,
  // which ends with this function.
  Account& player = server.NewPlayer();
  for (const char* route : {"userHandler.selectionUserCharacter", "userHandler.getUserInfo", "newsHandler.getNews",
                            "pageUserMailHandler.getUserMail", "mapHandler.getAllMap"})
    texts.push_back(server.Handle(player, fmt::format("area.{}", route)).Write());
  texts.insert(texts.end(), 50, R"({"timestamp":"1798364106104"})");  // heartbeats and the like
  return texts;
}

void ReadTexts(benchmark::State& state) {
  const std::vector<std::string> texts = TextsToTheMap();
  std::vector<double> ours, theirs;
  for (auto _ : state) {
    const double start = Now();
    // Both parsers read the same texts in each iteration, and DoNotOptimize takes a value from
    // each result, so the compiler can't drop the parsing. The results are temporaries: freeing
    // them is part of the measured time.
    for (const std::string& text : texts) benchmark::DoNotOptimize(JsonNode::Parse(text).Size());
    const double middle = Now();
    for (const std::string& text : texts) benchmark::DoNotOptimize(rapidjson::Document().Parse(text.c_str()).IsArray());
    ours.push_back(middle - start);
    theirs.push_back(Now() - middle);
  }
  // The fastest iteration counts, for each parser on its own, so a disturbed pass doesn't reach
  // the figures. The two may come from different iterations.
  state.counters["ms"] = std::ranges::min(ours);
  // Below 1, JsonNode is the faster one: 0.5 means half of RapidJSON's time.
  state.counters["of RapidJSON"] = std::ranges::min(ours) / std::ranges::min(theirs);
}
BENCHMARK(ReadTexts)->Iterations(200);

}  // namespace
