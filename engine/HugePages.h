#pragma once
// Memory for what is large. The system provides ordinary pages one by one, as each is first touched, and in a virtual
// machine that can take longer than the work that needs them. Huge pages of 2 MB come many times as fast.

#include <cstddef>

class HugePages {
 public:
  static constexpr size_t kSize = 2 << 20;

  // None when there is no memory; freed by std::free. What is smaller than a huge page gets ordinary ones.
  static void* Allocate(size_t alignment, size_t size);
};
