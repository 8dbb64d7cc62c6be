// What replies cost the main thread. The socket thread has parsed them; here they find their callers.

#include <benchmark/benchmark.h>

#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "net/GameClient.h"
#include "net/ScriptedGame.h"

namespace {

void ThousandReplies(benchmark::State& state) {
  Clock::UseManual();
  // Declared before the client, and so destroyed after it: the transports refer to this game.
  ScriptedGame game;
  GameClient client;
  client._host = "gate";
  client.token = "token";
  client.makeTransport = [&] { return std::make_unique<LocalTransport>(game); };
  client.Connect();
  MainQueue::Drain();

  JsonNode heroes = JsonNode::NewList();
  // Adds heroes until the written list has at least 2000 bytes, so that each reply carries a body
  // of some size.
  for (int i = 0; heroes.Write().size() < 2000; ++i)
    heroes.Add({{"char_id", i}, {"level", i * 7}, {"name", "Thuyền trưởng"}});
  game.routes["a.b.heroes"] = [&](const auto&) { return JsonNode{{"code", 200}, {"heroes", heroes}}; };

  int answered = 0;
  for (auto _ : state) {
    state.PauseTiming();
    // The game records each request with its body; without this the record would grow from round
    // to round.
    game.asked.clear();
    for (int i = 0; i < 1000; ++i)
      client.request("a.b.heroes", [&](const JsonNode& body) { answered += body["code"].Int() == 200; });
    // Making the requests stays off the clock, and only the draining of the queue is measured.
    state.ResumeTiming();
    MainQueue::Drain();
  }
  // A missing reply would make the run look faster than it is, so the count must match exactly.
  if (answered != state.iterations() * 1000) state.SkipWithError("not every request was answered");
}
BENCHMARK(ThousandReplies)->Unit(benchmark::kMillisecond);

}  // namespace
