#include "engine/Slabs.h"

#include <atomic>
#include <new>

namespace {

constexpr size_t kSlabSize = 4000;  // bytes
#ifdef GULLWAKE_SANITIZED
constexpr size_t kLargestBlock = 0;  // sanitizers have to see each block on its own
#else
constexpr size_t kLargestBlock = kSlabSize / 4;
#endif

thread_local Slabs* current = nullptr;

}  // namespace

struct Slabs::Slab {
  // Blocks taken less blocks returned. Those taken are only added at the end, so it stays below 1 until then.
  std::atomic<int> balance = 0;
  alignas(Slab*) std::byte bytes[kSlabSize];

  void Count(int blocks) {
    if ((balance += blocks) == 0) delete this;
  }
};

Slabs::Slabs() : outer(std::exchange(current, this)) {}

Slabs::~Slabs() {
  Leave();
  current = outer;
}

void Slabs::Leave() {
  if (slab) slab->Count(taken);
  used = taken = 0;
  slab = nullptr;
}

// Before each block stands the address of its slab, or none.
void* Slabs::Take(size_t size) {
  constexpr size_t kAddress = sizeof(Slab*);
  size = kAddress + (size + kAddress - 1) / kAddress * kAddress;
  if (!current || size > kLargestBlock) return new (operator new(size)) Slab*(nullptr) + 1;

  Slabs& own = *current;
  if (own.used + size > kSlabSize) own.Leave();
  if (!own.slab) own.slab = new Slab;
  ++own.taken;
  return new (own.slab->bytes + std::exchange(own.used, own.used + size)) Slab*(own.slab) + 1;
}

void Slabs::Return(void* block) {
  Slab** address = static_cast<Slab**>(block) - 1;
  if (*address) (*address)->Count(-1);
  else operator delete(address);
}
