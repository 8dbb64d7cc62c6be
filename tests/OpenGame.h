#pragma once
// What the benchmarks of the whole game share.

#include <unistd.h>

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Window.h"

class LocalPractice;
class SceneManager;

inline bool isOnce = false;  // --once: it only matters that each benchmark still works

// Each user has one: nobody could write in what another has left behind.
inline const std::string kBenchFolder = fmt::format("/tmp/gullwake-bench-{}", getuid());

double Now();  // ms
double Middle(std::vector<double> values);

// The game with a practice server in the same process, until the end of a benchmark.
class OpenGame {
 public:
  explicit OpenGame(const std::string& first, const Window::Options& window = {.offscreen = true});
  ~OpenGame();
  double Frame(double seconds = 1 / 60.0);  // of game time; gives the ms that it took
  void WaitAFrame();  // one that lasts a sixtieth of a second at least, in which other threads get on
  void Run(double seconds);
  void GoHome();
  // Six against six who all cast on all, twice each: 72 numbers a turn. Each number has other heroes and its ground.
  void BeginBusyBattle(int number = 0);

  std::unique_ptr<LocalPractice> practice;
  SceneManager* manager;
  bool mayRest = false;  // otherwise every frame is drawn
};

int PrintTour(std::string_view size);  // --tour 640x960: a line for each screen, then the figures of the table
