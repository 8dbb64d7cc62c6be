/*
 * Times plain SDL and standard library work with the performance counter and takes the middle of
 * several runs, so that a few slow ones don't shift the result. The three measured times sit in
 * function-local statics, so later calls return the first result. The empty window is timed by
 * child processes of this same program, whose printed number is read back through a pipe.
 */
#include <SDL2/SDL.h>

#include <filesystem>
#include <map>

#include "engine/Yardsticks.h"
#include "engine/drawing/Graphics.h"
#include "engine/scene/Window.h"

namespace {

double Now() { return static_cast<double>(SDL_GetPerformanceCounter()) * 1e3 / SDL_GetPerformanceFrequency(); }

double MiddleOf(size_t count, const std::function<double()>& measure) {
  std::vector<double> values(count);
  std::ranges::generate(values, measure);
  std::ranges::sort(values);
  // With 5 values this is index 2, the third smallest. The count must be at least 1.
  return values[count / 2];
}

double MiddleTime(size_t count, const std::function<void()>& work) {
  return MiddleOf(count, [&] {
    const double start = Now();
    work();
    return Now() - start;
  });
}

// Reading a pixel back makes SDL carry out the drawing it has queued; without it only the queueing
// would be timed.
void AwaitPixels(SDL_Renderer* renderer) {
  uint32_t pixel = 0;
  const SDL_Rect corner{0, 0, 1, 1};
  SDL_RenderReadPixels(renderer, &corner, SDL_PIXELFORMAT_ABGR8888, &pixel, sizeof pixel);
}

}  // namespace

double FillingTime() {
  static const double time = [] {
    constexpr int kSide = 800;
    const auto window = Window::Open({.offscreen = true});
    const auto picture = graphics::Surface::Make(kSide, kSide, std::vector<uint8_t>(kSide * kSide * 4, 128).data());
    return MiddleTime(301, [&] {
      SDL_RenderCopy(graphics::Renderer(), picture->texture, nullptr, nullptr);
      AwaitPixels(graphics::Renderer());
    });
  }();
  return time;
}

double EmptyWindowTime() {
  static const double time = MiddleOf(5, [] { return std::stod(OutputOfOwnProcess("--empty-window")); });
  return time;
}

int ShowEmptyWindow() {
  const double start = Now();
  const auto window = Window::Open({.offscreen = true});
  SDL_RenderClear(graphics::Renderer());
  AwaitPixels(graphics::Renderer());
  fmt::print("{}\n", Now() - start);
  return 0;
}

double PlainWorkTime() {
  static const double time = MiddleTime(21, [] {
    std::map<std::string, int> words;
    // The factor scatters the keys, so they don't arrive sorted: 126 gives 997794, 127 gives 5710.
    // The largest product, about 158 million, still fits an int.
    for (int i = 0; i < 20'000; ++i) words[std::to_string(i * 7919 % 1'000'003)] = i;
  });
  return time;
}

std::string OutputOfOwnProcess(const std::string& options) {
  // Resolved here, because in the shell that popen starts the same link would name the shell.
  const std::string program = std::filesystem::read_symlink("/proc/self/exe");
  FILE* process = popen(fmt::format("'{}' {} 2>/dev/null", program, options).c_str(), "r");
  std::string output;
  for (char part[4096]; process && std::fgets(part, sizeof part, process); output += part) {
    if (part[0] == kProgress) std::fputs(part, stdout), std::fflush(stdout);
  }
  if (!process || pclose(process) != 0) throw std::runtime_error(fmt::format("{} {} failed", program, options));
  return output;
}
