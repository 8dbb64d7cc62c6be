#pragma once
// One thread for slow work with files: unpacking, digests, saving. Jobs run one after another, in order.

#include "engine/MainQueue.h"

class Background {
 public:
  static void Run(Action job);  // from any thread; results go back with OnMain
  static void Finish();         // returns when all that was given so far is done; not from a job
};
