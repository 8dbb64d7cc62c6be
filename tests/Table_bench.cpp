// All benchmarks in one table, each figure beside what it is to reach. ./bench builds and runs it.
//
// The limits are those of one machine. Elsewhere each time has a yardstick, plain work that is measured in the same run
// (engine/Yardsticks.h): where that takes twice as long, the time may too, and the table says so behind its limit.
// Limits of memory leave room for Debian 13, where the same game takes some 10 MB more than on Debian 12.

#include <benchmark/benchmark.h>

#include <cstdio>

#include "engine/Yardsticks.h"
#include "engine/scene/Application.h"
#include "tests/OpenGame.h"

namespace {

// Tells how much slower this machine is than that of the limits. It is never below 1, so a faster
// machine doesn't tighten a limit. With a usual time of 1.6 ms, a measured 3.2 gives 2 and a limit
// of 16.7 ms becomes 33.4; a measured 0.8 gives 1. Each call measures again.
struct Yardstick {
  double (*time)();
  double usual;  // ms, on the machine of the limits

  double Slowness() const { return std::max(1.0, time() / usual); }
};
// They stand outside any function because the rows below keep their addresses, which must be
// constant. kPlainWork serves the times whose row names no yardstick.
constexpr Yardstick kFillings{FillingTime, 1.6}, kEmptyWindows{EmptyWindowTime, 100}, kPlainWork{PlainWorkTime, 5};

// One figure of one benchmark. Several rows may share a benchmark and pick different counters of
// the same run; they are printed in the order of the array.
struct Row {
  std::string_view benchmark;  // its name, or how it begins
  std::string_view counter;    // or its time, when empty
  std::string_view what;
  // Applied before the limit is compared, so the limit is in the printed unit: a share of 0.2 with
  // scale 100 is shown as 20 and held against 22 %.
  double scale;  // from the measured number to the unit
  double limit;  // 0 for none: a figure to compare with
  std::string_view unit;
  // Read only when the unit is "ms" or "us" and there is a limit.
  const Yardstick* yardstick = nullptr;  // of a time; otherwise plain work
};

// Times arrive in the unit that the benchmark reports in.
constexpr Row rows[] = {
    {"StartToFirstFrame", "", "start of the process to first frame, offscreen", 1, 250, "ms", &kEmptyWindows},
    {"ThousandLabelsAndButtons", "p95", "1,000 labels and buttons, all changed and drawn, 95th percentile", 1, 16.7,
     "ms", &kFillings},
    {"ThousandLabelsAndButtons", "p95 SDL alone", "... the same rectangles with SDL alone", 1, 0, "ms"},
    {"TwelveHeroesFight", "p95", "12 puppets fighting, with effects, 95th percentile", 1, 12, "ms", &kFillings},
    {"ListFlung", "p95", "a list of 5,000 rows flung from end to end, 95th percentile", 1, 16.7, "ms", &kFillings},
    {"ListFlung", "rows", "... rows alive beyond those seen", 1, 2, ""},
    {"ReadTexts", "ms", "all JSON from the start to the story's map", 1, 0, "ms"},
    {"ReadTexts", "of RapidJSON", "... beside the time of RapidJSON", 1, 2.5, "x"},
    {"GalleryMemory", "MB", "peak memory of the gallery", 1, 210, "MB"},
    {"IdleFrame", "", "an idle frame of the framework", 1, 0.2, "ms"},
    {"KeptScreenOpens", "", "opening a kept screen", 1, 0.4, "ms"},
    {"NotifyHundred", "", "a notification to 100 observers", 1, 3, "us"},
    {"HomeFrame", "p95", "a frame of the home screen, 95th percentile", 1, 16.7, "ms", &kFillings},
    {"BossHallUnderPushes", "frame", "the boss's hall, 20 pushes a second: tenth minute to second", 1, 1.25, "x"},
    {"BossHallUnderPushes", "MB", "... memory that they add after the second minute", 1, 0.25, "MB"},
    {"HomePressToScreen", "", "from a press at home to a screen that is loaded for it", 1, 100, "ms"},
    {"FairSwiped", "longest", "longest frame of a first swipe through the harbour fair", 1, 33, "ms", &kFillings},
    {"ChatReopens", "longest", "longest frame with which a chat of 10,000 lines reopens", 1, 33, "ms", &kFillings},
    {"WayHome", "", "start to home with a stored token, past server list and notices", 1, 500, "ms", &kEmptyWindows},
    {"WayHome", "longest", "... longest frame on the way", 1, 33, "ms", &kFillings},
    {"WayHome", "MB back", "... peak memory", 1, 220, "MB"},
    {"WayHome", "MB new", "... peak memory of somebody who registers", 1, 210, "MB"},
    {"WayHome", "MB guided", "... memory at home after the guided battle", 1, 200, "MB"},
    {"WayHome", "MB guided, most", "... peak memory on that way", 1, 0, "MB"},
    {"WayHome", "MB entered", "memory at home: on entering", 1, 190, "MB"},
    {"WholeGuide", "MB", "... after the whole guide", 1, 225, "MB"},
    {"LongSession/small", "screens", "a tour through every screen at 640x960: screens", 1, 0, ""},
    {"LongSession/small", "MB screens", "... memory at home after three rounds", 1, 225, "MB"},
    {"LongSession/small", "MB battles", "... and after 100 battles more", 1, 235, "MB"},
    {"LongSession/small", "opening", "... longest frame with which a screen opens", 1, 33, "ms", &kFillings},
    {"LongSession/small", "first opening", "... when it opens for the first time", 1, 33, "ms", &kFillings},
    {"LongSession/small", "frame", "... a frame of the slowest screen that is no battle", 1, 12, "ms", &kFillings},
    {"LongSession/large", "MB screens", "the same at 1920x1080: memory at home after three rounds", 1, 270, "MB"},
    {"LongSession/large", "opening", "... longest frame with which a screen opens", 1, 33, "ms", &kFillings},
    {"LongSession/large", "first opening", "... when it opens for the first time", 1, 33, "ms", &kFillings},
    {"LongSession/large", "frame", "... a frame of the slowest screen that is no battle", 1, 12, "ms", &kFillings},
    {"HomeAtRest/small", "awake", "processor time at home, of one core", 1, 0, "%"},
    {"HomeAtRest/small", "resting", "... the share of that which it takes when left alone", 100, 22, "%"},
    {"HomeAtRest/small", "minimised", "... minimised, of one core", 1, 2, "%"},
    {"HomeAtRest/large", "awake", "the same at 1920x1080: processor time at home, of one core", 1, 0, "%"},
    {"HomeAtRest/large", "resting", "... the share of that which it takes when left alone", 100, 22, "%"},
    {"Entry", "", "from connect to admitted on loopback", 1e-3, 0, "ms"},
    {"SocketPingPong", "", "... one raw round trip", 1, 0, "us"},
    {"ThousandReplies", "", "1,000 replies of 2 KB, main-thread time", 1, 10, "ms"},
    {"ReadTables/1", "", "all tables deciphered, parsed and built", 1, 4, "ms"},
    {"ReadTables/10", "", "... at ten times the size", 1, 60, "ms"},
    {"ApplyDelta", "", "a delta of 100 entries", 1, 0.6, "ms"},
    {"StatsAndForce", "", "stats and force of 500 heroes", 1, 0.6, "ms"},
    {"OrderHeroes", "", "the ordered list of 500 heroes", 1, 0.2, "ms"},
    {"Unpack", "", "20 MB of new resources checked and unpacked", 1, 0, "ms"},
    {"Unpack", "of unzip", "... beside the time of unzip", 1, 2, "x"},
    {"Unpack", "wait", "... longest wait of the main thread", 1, 8, "ms"},
    {"HundredPortraits/1", "", "100 portraits read and drawn", 1, 120, "ms", &kFillings},
    {"HundredPortraits/0", "", "... from the second time on", 1, 5, "ms", &kFillings},
    {"HeroModel", "", "a hero's model ready", 1, 1, "ms"},
    {"FightBattle", "", "a battle of five against five, three waves", 1, 1000, "us"},
    {"ReportBattle", "report", "... its report, beside the time of the fight", 1, 0.9, "x"},
    {"ReportBattle", "text", "... that report as text for the server", 1, 0, "x"},
    {"ReadMatchOnly", "", "... reading its match alone", 1, 0, "us"},
    {"BattleFrame", "p95", "a battle's busiest frames: 12 fighters, skills on all, 95th percentile", 1, 16.7, "ms",
     &kFillings},
    {"BattleFrame", "p95 own", "... without the graphics driver", 1, 8, "ms"},
    {"BattleOpens", "", "from a match's arrival to its stage", 1, 300, "ms"},
    {"CatchUpYear", "", "the practice server catches up a year", 1, 100, "ms"},
    {"ScrollItemList", "", "a frame of scrolling 5,000 things, without drawing", 1, 0, "us"},
};

// Why a benchmark was given up; empty when it wasn't. Since Debian 13 the library has another name for it.
template <class Run>
std::string WhyGivenUp(const Run& run) {
  // Decided while compiling, by which member the library's Run has. This has to be a template: in
  // a plain function both branches would have to compile, and the one with the missing member
  // wouldn't.
  if constexpr (requires { run.skip_message; }) return run.skip_message;
  else return run.error_message;
}

// The library hands over the runs of each benchmark as they finish, and the rows are printed at
// once. What fails or exceeds its limit gathers in `missed`, from which main makes the exit code.
class Table : public benchmark::BenchmarkReporter {
 public:
  bool ReportContext(const Context&) override {
    // The widths follow those in Print: 5 for the minutes and seconds, 72 for the text, 11 for a
    // value of 7 with a blank and a unit of 3, and 7 for the limit.
    fmt::print("{:5}  {:72} {:>11} {:>7}\n", "after", "", "measured", "limit");
    // With false the library would run no benchmark.
    return true;
  }
  void ReportRuns(const std::vector<Run>& runs) override {
    for (const Run& run : runs) {
      const std::string name = run.benchmark_name();
      // A benchmark that was given up has no figures to compare, so it counts as missed as a
      // whole, even with --once.
      if (const std::string why = WhyGivenUp(run); !why.empty()) {
        std::printf("%-72s failed: %s\n", name.c_str(), why.c_str());
        missed.push_back(name);
        continue;
      }
      bool isKnown = false;
      for (const Row& row : rows) {
        // The name must end where the row's does, or go on with a slash. "ReadTables/1" thus takes
        // "ReadTables/1" and whatever the library adds behind a further slash, but not
        // "ReadTables/10", where a 0 follows.
        if (!name.starts_with(row.benchmark) ||
            (name.size() > row.benchmark.size() && name[row.benchmark.size()] != '/'))
          continue;
        isKnown = true;
        const auto counter = run.counters.find(std::string(row.counter));
        Print(row, (row.counter.empty()             ? run.GetAdjustedRealTime()
                    : counter == run.counters.end() ? 0
                                                    : counter->second.value) *
                       row.scale);
      }
      if (!run.report_label.empty()) std::printf("    %s\n", run.report_label.c_str());
      // A benchmark without a row still shows its time, under its own name and in its own unit,
      // but has no limit to miss.
      if (!isKnown)
        std::printf("%-72s %8.3g %s\n", name.c_str(), run.GetAdjustedRealTime(),
                    benchmark::GetTimeUnitString(run.time_unit));
    }
    // Shows each result while the next benchmark runs, also when the output goes to a pipe or a
    // file.
    std::fflush(stdout);
  }
  std::vector<std::string> missed;

 private:
  void Print(const Row& row, double value) {
    const double seconds = (Now() - start) / 1e3;
    // Both parts are rounded down. Otherwise 119.6 s would appear as 2:60 instead of 1:59.
    fmt::print("{:2.0f}:{:02.0f}  {:72} {:7.4g} {:3}", std::floor(seconds / 60), std::floor(std::fmod(seconds, 60)),
               row.what, value, row.unit);
    const bool isTime = row.unit == "ms" || row.unit == "us";
    // Measuring a yardstick takes time itself, so it is done only for a time that has a limit.
    // Memory, shares and ratios keep their limits on every machine.
    const double slowness = row.limit > 0 && isTime ? (row.yardstick ? *row.yardstick : kPlainWork).Slowness() : 1;
    if (row.limit > 0) fmt::print(" {:7.4g}", row.limit);
    if (slowness > 1) fmt::print(" x {:.2g} on this machine", slowness);
    // A value that equals the limit still passes. With a limit of 1000 us and a slowness of 1.5,
    // 1400 passes and 1600 is missed. With --once no figure can miss, as such brief runs say
    // little about speed.
    if (row.limit > 0 && value > row.limit * slowness && !isOnce) {
      fmt::print("   MISSED");
      // The benchmark is named too, because a text that begins with "..." means little away from
      // the row above it.
      missed.push_back(fmt::format("{} ({})", row.what, row.benchmark));
    }
    fmt::print("\n");
  }

  const double start = Now();
};

}  // namespace

int main(int count, char** arguments) {
  Application::SetUpMemory();
  // Counts only as the last argument. Anywhere else it stays among the options, and the library
  // refuses it below.
  isOnce = count > 1 && arguments[count - 1] == std::string_view("--once");
  const std::string_view option = count > 1 ? arguments[1] : "";
  // This option and the next must come first. Each makes the process do that one thing and end,
  // before the library sees an option it doesn't know.
  if (option == "--empty-window") return ShowEmptyWindow();
  if (option == "--tour") return PrintTour(count > 2 ? arguments[2] : "640x960");
  // The robots play the whole guide anyway, and the second tour differs from the first in its size only.
  std::string briefly = "--benchmark_min_time=0.001", notAll = "--benchmark_filter=-WholeGuide|LongSession/large";
  // isOnce counts as 1 here and drops the last argument, which is not the library's.
  std::vector<char*> options(arguments, arguments + count - isOnce);
  // They go behind the program's name and before the caller's options, so that a filter given by
  // the caller comes later and wins. "bench --once" becomes three entries: the name and these two.
  // The list holds bare pointers, so both strings must live on while it is read.
  if (isOnce) options.insert(options.begin() + 1, {briefly.data(), notAll.data()});
  count = static_cast<int>(options.size());
  benchmark::Initialize(&count, options.data());
  if (benchmark::ReportUnrecognizedArguments(count, options.data())) return 2;
  Table table;
  if (benchmark::RunSpecifiedBenchmarks(&table) == 0) return 2;  // a mistyped filter is no success
  for (const std::string& figure : table.missed) std::printf("Missed its limit: %s\n", figure.c_str());
  // 0 when all is reached, 1 when something was missed or given up, and 2 above when nothing could
  // be run as asked.
  return table.missed.empty() ? 0 : 1;
}
