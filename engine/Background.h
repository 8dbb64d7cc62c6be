#pragma once
// Threads for slow work. One is for files: unpacking, digests, saving; its jobs run one after another, in order.

#include "engine/MainQueue.h"

class Background {
 public:
  static void Run(Action job);  // from any thread; results go back with OnMain
  static void Finish();         // returns when all that was given so far is done; not from a job

  static void RunBeside(Action job);  // on one of a few further threads, in no order: for pictures
};
