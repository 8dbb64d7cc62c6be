/*
 * Writes small files and keeps in memory whatever the disk refuses. Write and Retry both go
 * through WriteOrKeep, which moves a path into or out of the unsaved map, and Read looks there
 * before it goes to the disk. Where both locks are needed, the writing lock is taken first.
 */
#include "engine/files/Saving.h"

#include <atomic>
#include <mutex>
#include <set>

#include "engine/Log.h"
#include "engine/files/Files.h"

namespace {

std::mutex writingLock;  // one write at a time, so that an older one never lands on a newer
std::mutex unsavedLock;  // never held while the disk works: readers don't wait for it
std::map<std::string, std::string> unsaved;
std::set<std::string> spared;
// Atomic, so that the game can ask often without taking a lock.
std::atomic<bool> isBehind = false;

// Call with the writing lock held.
void WriteOrKeep(const std::string& path, std::string bytes) {
  // A spared file isn't touched. Its new bytes stay in the map, where Read finds them for the rest
  // of the run.
  const bool isWritten = !Saving::IsSpared(path) && Files::WritePrivate(path, bytes);
  const std::lock_guard guard(unsavedLock);
  if (isWritten) unsaved.erase(path);
  else unsaved[path] = std::move(bytes);
  isBehind = !unsaved.empty() || !spared.empty();
}

}  // namespace

void Saving::Write(const std::string& path, std::string bytes) {
  const std::lock_guard writing(writingLock);
  WriteOrKeep(path, std::move(bytes));
}

std::optional<std::string> Saving::Read(const std::string& path, size_t limit) {
  {
    const std::lock_guard guard(unsavedLock);
    // Kept bytes are newer than the file, so they win.
    if (const auto kept = unsaved.find(path); kept != unsaved.end()) return kept->second;
  }
  std::optional<std::string> bytes = Files::Read(path, limit);
  // A file that simply doesn't exist isn't spared, or it could never be made.
  if (!bytes && Files::MayHoldData(path)) Spare(path);
  return bytes;
}

void Saving::Spare(const std::string& path) {
  const std::lock_guard guard(unsavedLock);
  if (spared.insert(path).second) LogError("{} can't be read, and nothing is saved there in this run", path);
  isBehind = true;
}

bool Saving::IsSpared(const std::string& path) {
  const std::lock_guard guard(unsavedLock);
  return spared.contains(path);
}

bool Saving::IsBehind() { return isBehind; }

bool Saving::HasSpared() {
  const std::lock_guard guard(unsavedLock);
  return !spared.empty();
}

void Saving::Retry() {
  const std::lock_guard writing(writingLock);
  // Loops over a copy, because WriteOrKeep erases from the map. Copying needs no second lock: the
  // map changes only under the writing lock, held here.
  for (auto& [path, bytes] : std::map(unsaved)) WriteOrKeep(path, std::move(bytes));
}
