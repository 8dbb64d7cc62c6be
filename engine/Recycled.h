#pragma once
// Small blocks of memory that come and go by the thousand, as those of JSON trees do. Each thread keeps some that were
// returned for its next tree, which is far quicker than malloc once that has to sort them.

#include <cstddef>

void* TakeBlock(size_t size);
void ReturnBlock(void* block, size_t size);  // on any thread, with the size that it was taken with

// As a base class.
struct RecycledObject {
  static void* operator new(size_t size) { return TakeBlock(size); }
  static void operator delete(void* block, size_t size) { ReturnBlock(block, size); }
};

// As the allocator of a container.
template <class T>
struct Recycled {
  using value_type = T;
  Recycled() = default;
  template <class U>
  Recycled(const Recycled<U>&) {}
  T* allocate(size_t count) { return static_cast<T*>(TakeBlock(count * sizeof(T))); }
  void deallocate(T* block, size_t count) { ReturnBlock(block, count * sizeof(T)); }
  bool operator==(const Recycled&) const = default;
};
