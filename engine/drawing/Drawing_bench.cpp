// Frames drawn without a display, each waited for to its last pixel. "p95" is what 95 of 100 frames stay below, in
// milliseconds; 60 frames a second leave 16.7.

#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/Clock.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ParticleView.h"
#include "engine/widgets/PuppetView.h"

namespace {

// Seconds the clock moves on for a frame, however long that frame really took.
constexpr double kFrame = 1 / 60.0;

// The game without a display, until the end of a benchmark.
struct Game {
  Game() {
    Clock::UseManual();
    Application::Open({.offscreen = true});
  }
  ~Game() { Application::Close(); }

  // Drawing calls may just queue work. Reading a single pixel back makes the renderer finish what
  // came before it, so the time spent drawing falls inside the measurement.
  static void Finish() {
    uint32_t pixel = 0;
    const SDL_Rect corner{0, 0, 1, 1};
    SDL_RenderReadPixels(graphics::Renderer(), &corner, SDL_PIXELFORMAT_ABGR8888, &pixel, 4);
  }
};

// Runs frames and notes how long each took.
class Frames {
 public:
  // The clock is read again only after Finish, so a frame counts with its pixels and not just with
  // the calls that asked for them.
  template <class Work>
  void Time(Work work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    Game::Finish();
    times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
  }
  // Sorts in place and takes the entry that 95 of 100 lie before: with 400 times that is index
  // 380. The index stays below the size, even with a single entry.
  double Percentile95() {
    if (times.empty()) return 0;
    std::sort(times.begin(), times.end());
    return times[times.size() * 95 / 100];
  }

 private:
  std::vector<double> times;
};

void ShowFrame() {
  Clock::Step(kFrame);
  Application::KeepAwake();
  Application::Frame();
}

constexpr int kColumns = 20, kRows = 50;
constexpr Vec2 kCell{32, 19.2f};

// Centre of a cell, counted row by row from the top left, with the origin in the middle and y
// upwards: cell 0 lies at (-304, 470.4), cell 999 at (304, -470.4).
Vec2 CellPlace(int i) { return {(i % kColumns + 0.5f) * kCell.x - 320, 480 - (i / kColumns + 0.5f) * kCell.y}; }

// The same rectangles, each given to SDL by itself: nine for a button, one for a letter, two with its outline.
void DrawWithSdlAlone(SDL_Texture* atlas) {
  SDL_Renderer* renderer = graphics::Renderer();
  SDL_RenderClear(renderer);
  const auto draw = [&](int x, int y, int w, int h, SDL_FRect to) {
    const SDL_Rect from{x, y, w, h};
    SDL_RenderCopyF(renderer, atlas, &from, &to);
  };
  for (int i = 0; i < kColumns * kRows; ++i) {
    const float x = (i % kColumns) * kCell.x, y = (i / kColumns) * kCell.y;
    if (i % 2) {
      const float across[] = {x, x + 9, x + 23, x + kCell.x}, down[] = {y, y + 7, y + 12, y + kCell.y};
      for (int part = 0; part < 9; ++part) {
        const int column = part % 3, row = part / 3;
        draw(100 + column * 20, 100 + row * 20, 20, 20,
             {across[column], down[row], across[column + 1] - across[column], down[row + 1] - down[row]});
      }
    }
    // Ten letters for a button and five for a label. The second five fall on the places of the
    // first, as an outline does.
    for (int letter = 0; letter < 5 * (i % 2 + 1); ++letter)
      draw(300, 20 * letter, 11, 15, {x + 2 + letter % 5 * 5, y + 2, 11, 15});
  }
  SDL_RenderPresent(renderer);
}

void ThousandLabelsAndButtons(benchmark::State& state) {
  Game game;
  std::vector<Label*> labels;
  std::vector<Button*> buttons;
  for (int i = 0; i < kColumns * kRows; ++i) {
    Object& object = World::Root().NewChild();
    object.position = CellPlace(i);
    if (i % 2) {
      buttons.push_back(&object.Add<Button>());
      buttons.back()->size = kCell;
      buttons.back()->SetStyle("gold");
    } else {
      labels.push_back(&object.Add<Label>());
      labels.back()->size = kCell;
    }
  }
  Frames ours, sdl;
  // The number keeps five digits, so the amount of letters is the same in each frame. A frame adds
  // 7 a thousand times, so 90'000 can grow to 97'000 at most, which then falls back to 17'000.
  int number = 10'000;
  const auto change = [&] {
    for (Label* label : labels) label->SetText(std::to_string(number += 7));
    for (Button* button : buttons) button->SetText(std::to_string(number += 7));
    if (number > 90'000) number -= 80'000;
    ShowFrame();
  };
  // Frames that aren't timed, so that buffers which grow with use have their size before the first
  // measurement.
  for (int i = 0; i < 60; ++i) change();
  SDL_Texture* atlas = Sprites::Get("btn_gold").texture->OnGraphicsSide()->texture;
  for (auto _ : state) {
    ours.Time(change);
    // The comparison runs between the frames, but outside the library's own timing. Its times are
    // kept in `sdl`.
    state.PauseTiming();
    sdl.Time([&] { DrawWithSdlAlone(atlas); });
    state.ResumeTiming();
  }
  state.counters["p95"] = ours.Percentile95();
  state.counters["p95 SDL alone"] = sdl.Percentile95();
}
BENCHMARK(ThousandLabelsAndButtons)->Unit(benchmark::kMillisecond)->Iterations(400);

void TwelveHeroesFight(benchmark::State& state) {
  Game game;
  ParticleStyle sparks;
  sparks.sprite = "glow";
  sparks.burst = 30;
  sparks.rate = 40;
  sparks.isGlowing = true;
  for (int i = 0; i < 12; ++i) {
    Object& place = World::Root().NewChild();
    // Three rows of four, from (-230, 160) to (220, -220). The two right columns are mirrored by a
    // negative scale.
    place.position = {-230 + i % 4 * 150.0f, 160 - i / 4 * 190.0f};
    place.scale.x = i % 4 < 2 ? 1 : -1;
    auto& hero = place.Add<PuppetView>();
    hero.Show(PuppetModel::Load(Files::Asset(fmt::format("data/h/{}", i + 1))), "Attack");
    if (!hero.GetPuppet()) return state.SkipWithError("the heroes are missing");
    // Each hero starts a little further into the attack, the last by 0.77, so that the twelve
    // don't move in step.
    hero.GetPuppet()->Advance(static_cast<float>(i) * 0.07f);
    Object& effect = place.NewChild();
    effect.position = {50, 60};
    effect.Add<ParticleView>().SetStyle(sparks);
  }
  Frames frames;
  for (int i = 0; i < 60; ++i) ShowFrame();
  for (auto _ : state) frames.Time(ShowFrame);
  state.counters["p95"] = frames.Percentile95();
}
BENCHMARK(TwelveHeroesFight)->Unit(benchmark::kMillisecond)->Iterations(400);

}  // namespace
