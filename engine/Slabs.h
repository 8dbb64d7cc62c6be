#pragma once
// Memory for thousands of small things that are made in one go and mostly end together, as a JSON tree does.
//
// While a `Slabs` lives, its thread cuts blocks from slabs, side by side; at other times each block is on its own. A
// slab is freed with the last of its blocks, so one that is kept keeps its neighbours' room too.

#include <cstddef>

class Slabs {
 public:
  Slabs();
  ~Slabs();
  Slabs(const Slabs&) = delete;
  Slabs& operator=(const Slabs&) = delete;

  static void* Take(size_t size);   // aligned like a pointer
  static void Return(void* block);  // on any thread

 private:
  struct Slab;
  void Leave();

  Slabs* const outer;
  Slab* slab = nullptr;
  size_t used = 0;  // bytes of it
  int taken = 0;    // blocks
};
