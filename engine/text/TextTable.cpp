/*
 * Keeps one map of texts for the whole program behind a shared lock: readers may look up side by
 * side, while Load and Clear hold it alone.
 */
#include "engine/text/TextTable.h"

#include <shared_mutex>

#include "engine/files/Csv.h"

namespace {

// Lets a string_view be looked up without making a string of it first.
struct KeyHash : std::hash<std::string_view> {
  using is_transparent = void;
};
using Texts = std::unordered_map<std::string, std::string, KeyHash, std::equal_to<>>;

Texts texts;
std::shared_mutex textsLock;  // replies are read, and their messages looked up, on the network thread too

}  // namespace

bool TextTable::Load(std::string_view csv, std::string_view column) {
  auto rows = ParseCsv(csv);
  if (rows.empty()) return false;
  const auto found = std::ranges::find(rows[0].begin() + 1, rows[0].end(), column);
  if (found == rows[0].end()) return false;
  const auto index = static_cast<size_t>(found - rows[0].begin());

  // Filled before the lock is taken, so readers wait just for the move.
  Texts loaded;
  loaded.reserve(rows.size());
  for (auto& row : std::span(rows).subspan(1)) {
    // Of a repeated key the last text stays; rows too short for the column are left out.
    if (!row[0].empty() && index < row.size()) loaded.insert_or_assign(std::move(row[0]), std::move(row[index]));
  }
  const std::lock_guard guard(textsLock);
  texts = std::move(loaded);
  return true;
}

void TextTable::Clear() {
  const std::lock_guard guard(textsLock);
  texts.clear();
}

bool TextTable::Has(std::string_view key) {
  const std::shared_lock guard(textsLock);
  return texts.contains(key);
}

// Returns a copy, as the table may be replaced once the lock is released.
std::string TextTable::Get(std::string_view key) {
  const std::shared_lock guard(textsLock);
  const auto found = texts.find(key);
  return found == texts.end() ? std::string(key) : found->second;
}
