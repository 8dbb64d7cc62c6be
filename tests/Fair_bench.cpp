// The harbour fair, swiped through for the first time.

#include <benchmark/benchmark.h>

#include "app/SceneManager.h"
#include "dev/Hand.h"
#include "engine/scene/Object.h"
#include "model/player/BaseUser.h"
#include "practice/Console.h"
#include "practice/LocalPractice.h"
#include "tests/OpenGame.h"
#include "ui/scroll/ScrollViewControl.h"

namespace {

void FairSwiped(benchmark::State& state) {
  constexpr int kFramesOnAPage = 30;
  OpenGame game("");
  game.GoHome();
  RunCommand(game.practice->server, "level Bench 20");
  BaseUser::Instance().UpdateData({});
  game.manager->AddScreen("KyNgoScene");
  while (!Hand::IsOnTop("KyNgoScene")) game.Frame();
  auto& pager = *Hand::Find("scrollContentControl")->Get<ScrollViewControl>();
  // The worst single frame over all pages; an average would hide a hitch at one of them.
  double longest = 0;
  for (auto _ : state) {
    // Starts at 1, because the scene was opened before the timing began.
    for (int page = 1; page < pager.Count(); ++page) {
      pager.SetIndex(page);
      // Thirty frames a page also catch work that comes some frames after the swipe.
      for (int frame = 0; frame < kFramesOnAPage; ++frame) longest = std::max(longest, game.Frame());
    }
  }
  state.counters["longest"] = longest;
}
// Once only: a second round would find pages that have been shown before.
BENCHMARK(FairSwiped)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
