// Without a graphics card, the driver takes the memory of a picture with posix_memalign and clears it at once, inside
// the frame. Page by page that takes a virtual machine up to 40 ms for one background, and in huge pages a third.
// Neither SDL nor the driver can be asked for those, so the program answers that call itself.

#include <algorithm>
#include <cerrno>

#if defined(__GLIBC__) && !defined(GULLWAKE_SANITIZED)

#include <malloc.h>
#include <sys/mman.h>

extern "C" int posix_memalign(void** block, size_t alignment, size_t size) noexcept {
  constexpr size_t kHugePage = 2 << 20;
  if (alignment < sizeof(void*) || (alignment & (alignment - 1))) return EINVAL;
  const size_t inHugePages = size / kHugePage * kHugePage;
  void* made = memalign(inHugePages ? std::max(alignment, kHugePage) : alignment, size);
  if (!made) return ENOMEM;
  if (inHugePages) madvise(made, inHugePages, MADV_HUGEPAGE);
  *block = made;
  return 0;
}

#endif
