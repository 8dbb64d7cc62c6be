#pragma once
// Templates by their id, in the order of their file.

#include <memory>
#include <unordered_map>
#include <vector>

#include "model/tables/DataFault.h"

template <class T>
class TableOf {
 public:
  // Of two entries with one id the later counts, in the place of the earlier.
  T* Add(std::unique_ptr<T> entry) {
    const int id = entry->ItemIDInt();
    if (id < 1) {
      ReportDataFault("an entry of a table has the id {}", id);
      return nullptr;
    }
    const auto [place, isNew] = places.emplace(id, entries.size());
    if (isNew) return entries.emplace_back(std::move(entry)).get();
    ReportDataFault("two entries of a table have the id {}", id);
    return (entries[place->second] = std::move(entry)).get();
  }
  const T* Find(int id) const {
    const auto place = places.find(id);
    return place == places.end() ? nullptr : entries[place->second].get();
  }

  auto begin() const { return entries.begin(); }
  auto end() const { return entries.end(); }
  size_t size() const { return entries.size(); }
  bool empty() const { return entries.empty(); }

 private:
  std::vector<std::unique_ptr<T>> entries;
  std::unordered_map<int, size_t> places;
};
