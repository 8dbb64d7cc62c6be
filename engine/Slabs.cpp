#include "engine/Slabs.h"

#include <atomic>
#include <cstdlib>
#include <new>

#include "engine/HugePages.h"

namespace {

constexpr size_t kUsualRoom = 4000;  // bytes
#ifdef GULLWAKE_SANITIZED
constexpr bool kSharesSlabs = false;  // sanitizers have to see each block on its own
#else
constexpr bool kSharesSlabs = true;
#endif

thread_local Slabs* current = nullptr;

}  // namespace

// Its blocks stand right behind it.
struct Slabs::Slab {
  // Blocks taken less blocks returned. Those taken are only added at the end, so it stays below 1 until then.
  std::atomic<int64_t> balance = 0;

  static Slab* Make(size_t room) {
    void* memory = HugePages::Allocate(alignof(Slab), sizeof(Slab) + room);
    if (!memory) throw std::bad_alloc();
    return new (memory) Slab;
  }
  std::byte* Blocks() { return reinterpret_cast<std::byte*>(this + 1); }
  void Count(int blocks) {
    if ((balance += blocks) == 0) std::free(this);
  }
};

Slabs::Slabs(Size size)
    : outer(std::exchange(current, this)), room(size == Size::Huge ? HugePages::kSize - sizeof(Slab) : kUsualRoom) {}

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
  if (!kSharesSlabs || !current || size > current->room / 4) return new (operator new(size)) Slab*(nullptr) + 1;

  Slabs& own = *current;
  if (own.used + size > own.room) own.Leave();
  if (!own.slab) own.slab = Slab::Make(own.room);
  ++own.taken;
  return new (own.slab->Blocks() + std::exchange(own.used, own.used + size)) Slab*(own.slab) + 1;
}

void Slabs::Return(void* block) {
  Slab** address = static_cast<Slab**>(block) - 1;
  if (*address) (*address)->Count(-1);
  else operator delete(address);
}
