/*
 * Memory is made and touched on one thread and handed over inside a call of posix_memalign on
 * another. The constructor sizes the block, an Offer puts it into a slot of its thread, and
 * posix_memalign asks Take before it allocates as usual. A block that was taken belongs to the
 * caller, and the destructor frees what nobody took. Try finds out whether the constructor makes
 * blocks at all.
 */
#include "engine/drawing/TextureMemory.h"

#include <malloc.h>
#include <sys/mman.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdint>
#include <cstdlib>
#include <utility>

#if defined(__GLIBC__) && !defined(GULLWAKE_SANITIZED)
#define ANSWERS_DRIVER 1
#else
#define ANSWERS_DRIVER 0
#endif

namespace graphics {
namespace {

constexpr size_t kPage = 4096;
constexpr size_t kRound = 16;  // pixels: the driver makes the sides of a texture a multiple of that, or of less

std::atomic<bool> doesDriverTake = ANSWERS_DRIVER;
thread_local TextureMemory* offered = nullptr;

// The system provides ordinary pages one by one, as each is first touched. Huge pages of 2 MB come many times as fast.
void* Allocate(size_t alignment, size_t size) {
  constexpr size_t kHugePage = 2 << 20;
  // The part that huge pages can fill: 4 MB of a request for 5 MB, and none below 2 MB.
  const size_t huge = size / kHugePage * kHugePage;
  void* block = memalign(huge ? std::max(alignment, kHugePage) : alignment, size);
  if (block && huge) madvise(block, huge, MADV_HUGEPAGE);
  return block;
}

size_t RoundUp(int pixels) { return (static_cast<size_t>(pixels) + kRound - 1) / kRound * kRound; }

}  // namespace

TextureMemory::TextureMemory(int width, int height) {
  if (!doesDriverTake) return;
  size = RoundUp(width) * RoundUp(height) * 4;
  block = Allocate(kPage, size);
  if (!block) return;
  // One write a page makes the system provide it now; volatile keeps the compiler from removing
  // the writes.
  for (size_t at = 0; at < size; at += kPage) static_cast<volatile uint8_t*>(block)[at] = 0;
}

TextureMemory::~TextureMemory() { std::free(block); }

TextureMemory::Offer::Offer(TextureMemory* memory) { offered = memory; }
TextureMemory::Offer::~Offer() { offered = nullptr; }

void* TextureMemory::Take(size_t alignment, size_t wanted) {
  // For a block of 16384 bytes, requests from 8192 to 16384 fit, so a small one doesn't use up a
  // large block.
  if (!offered || alignment > kPage || wanted > offered->size || wanted < offered->size / 2) return nullptr;
  return std::exchange(offered->block, nullptr);
}

bool TextureMemory::Try(void (*makeTexture)(int width, int height)) {
  constexpr int kSide = 64;
  // Has to come before the block is made: a constructor that is switched off leaves null, which
  // would look like a block that was taken.
  doesDriverTake = ANSWERS_DRIVER;
  TextureMemory memory(kSide, kSide);
  const Offer offer(&memory);
  makeTexture(kSide, kSide);
  doesDriverTake = ANSWERS_DRIVER && !memory.block;
  return doesDriverTake || !ANSWERS_DRIVER;
}

}  // namespace graphics

#if ANSWERS_DRIVER
extern "C" int posix_memalign(void** block, size_t alignment, size_t size) noexcept {
  if (alignment < sizeof(void*) || (alignment & (alignment - 1))) return EINVAL;
  void* made = graphics::TextureMemory::Take(alignment, size);
  if (!made) made = graphics::Allocate(alignment, size);
  if (!made) return ENOMEM;
  *block = made;
  return 0;
}
#endif
