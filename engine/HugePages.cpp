/*
 * Allocates memory and asks for huge pages on its whole multiples of 2 MB: for 5 MB, on the first
 * 4.
 */
#include "engine/HugePages.h"

#include <malloc.h>
#include <sys/mman.h>

void* HugePages::Allocate(size_t alignment, size_t size) {
  const size_t huge = size / kSize * kSize;
  void* block = memalign(huge ? std::max(alignment, kSize) : alignment, size);
  if (block && huge) madvise(block, huge, MADV_HUGEPAGE);
  return block;
}
