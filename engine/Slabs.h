#pragma once
// Memory for thousands of small things that are made in one go and mostly end together, as a JSON tree does.
//
// While a `Slabs` object lives, its thread takes blocks out of large slabs; at other times each block is allocated on
// its own. A slab is freed with the last of its blocks, so one block that is kept holds the memory of the whole slab.

#include <cstddef>

class Slabs {
 public:
  // Usual slabs hold 4 KB. For many megabytes, huge ones of 2 MB are far quicker to come by (HugePages.h).
  enum class Size { Usual, Huge };

  explicit Slabs(Size size = Size::Usual);
  ~Slabs();
  Slabs(const Slabs&) = delete;
  Slabs& operator=(const Slabs&) = delete;

  static void* Take(size_t size);   // aligned like a pointer
  static void Return(void* block);  // on any thread

 private:
  struct Slab;
  void Leave();

  Slabs* const outer;
  const size_t room;  // bytes of each slab
  Slab* slab = nullptr;
  size_t used = 0;  // bytes of it
  int taken = 0;    // blocks
};
