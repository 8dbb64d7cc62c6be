#pragma once
// Plain work of the libraries below the engine, by which the benchmarks tell a slow machine from a slow game. Each
// is measured once in a run, in milliseconds, and not while a window is open.

#include <string>

double FillingTime();      // SDL alone draws one picture over a window of 640 by 960
double EmptyWindowTime();  // SDL alone, in a new process, opens a window and shows it empty
double PlainWorkTime();    // a map of 20,000 short texts is built and freed

// What needs a process of its own is done by the benchmarks' program once more, with an option. Lines that begin with
// this sign tell how far it is, and are printed at once.
constexpr char kProgress = '#';
std::string OutputOfOwnProcess(const std::string& options);
int ShowEmptyWindow();  // --empty-window: prints how long it took
