#include "engine/Recycled.h"

namespace {

constexpr size_t kStep = 16, kLargest = 512;  // bytes
#ifdef GULLWAKE_SANITIZED
constexpr size_t kMostKept = 0;  // sanitizers have to see each block go
#else
constexpr size_t kMostKept = 1 << 20;
#endif

struct Spare {
  Spare* next;
};

// Without a destructor, so that trees which end after their thread's own things still find it: with no room.
struct Shelf {
  Spare* bySize[kLargest / kStep + 1];
  size_t room;
};
thread_local Shelf shelf;

struct Keeper {
  Keeper() { shelf.room = kMostKept; }
  ~Keeper() {
    shelf.room = 0;
    for (Spare*& first : shelf.bySize) {
      while (first) ::operator delete(std::exchange(first, first->next));
    }
  }
};

size_t StepsOf(size_t size) { return (size + kStep - 1) / kStep; }

}  // namespace

void* TakeBlock(size_t size) {
  if (size > kLargest) return ::operator new(size);
  Spare*& first = shelf.bySize[StepsOf(size)];
  if (first) {
    shelf.room += StepsOf(size) * kStep;
    return std::exchange(first, first->next);
  }
  thread_local Keeper keeper;
  return ::operator new(StepsOf(size) * kStep);
}

void ReturnBlock(void* block, size_t size) {
  const size_t steps = StepsOf(size);
  if (size > kLargest || shelf.room < steps * kStep) return ::operator delete(block);
  shelf.room -= steps * kStep;
  shelf.bySize[steps] = new (block) Spare{shelf.bySize[steps]};
}
