// A chat that has gone on for hours.

#include <benchmark/benchmark.h>

#include "app/SceneManager.h"
#include "engine/scene/Application.h"
#include "features/chat/ChatService.h"
#include "tests/OpenGame.h"

namespace {

// Closed and opened again: as it was, with new lines, and in a window of another width.
void ChatReopens(benchmark::State& state) {
  constexpr int kLines = 10'000;
  OpenGame game("");
  game.GoHome();
  ManagerChat& lines = ChatService::Instance().manager;
  int count = 0;
  const auto hear = [&](int more) {
    for (const int end = count + more; count < end; ++count) {
      const std::string text = fmt::format("{}: ai đi đánh boss cùng tôi, còn thiếu một người nữa thôi", count);
      lines.AddData({.room_type = TypeGroup::WORLD, .message = {text, "Muối", 1e15 + count, 9001 + count % 50}});
    }
  };
  ChatService::Instance().LoadRoom(TypeGroup::WORLD, 0);  // its history would take the place of what was heard before
  game.Run(0.1);
  hear(kLines);
  double longest = 0;
  int width = 640;
  for (auto _ : state) {
    game.manager->AddScreen("ChatScene");
    for (int frame = 0; frame < 60; ++frame) longest = std::max(longest, game.Frame());
    if (game.manager->TopScene() != "ChatScene") return state.SkipWithError("it doesn't open");
    game.manager->Close(true);
    hear(100);
    Application::GetWindow().Resize(width ^= 64, 960);
    game.Run(1);
  }
  state.counters["longest"] = longest;
}
BENCHMARK(ChatReopens)->Unit(benchmark::kMillisecond)->Iterations(6);

}  // namespace
