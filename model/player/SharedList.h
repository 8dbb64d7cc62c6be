#pragma once
// A list that never changes once it is made, so that copies can share it. Hundreds of owned heroes use the lists of
// their template in this way.

#include <memory>
#include <utility>
#include <vector>

template <class T>
class SharedList {
 public:
  SharedList() = default;
  SharedList(std::vector<T> made) {
    if (!made.empty()) values = std::make_shared<const std::vector<T>>(std::move(made));
  }

  auto begin() const { return All().begin(); }
  auto end() const { return All().end(); }
  size_t size() const { return All().size(); }
  bool empty() const { return !values; }
  const T& operator[](size_t index) const { return All()[index]; }
  const T& back() const { return All().back(); }

 private:
  const std::vector<T>& All() const {
    static const std::vector<T> none;
    return values ? *values : none;
  }
  std::shared_ptr<const std::vector<T>> values;
};
