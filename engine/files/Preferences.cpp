/*
 * Keeps the preferences as one JSON object in memory and writes it in the background, while
 * protected values are read from their file and written back with every call. Getters and setters
 * go through Values, which loads the object again when the data folder has changed. A change marks
 * the object as unsaved and queues one SaveNow, which copies the text under the lock and writes it
 * without.
 */
#include "engine/files/Preferences.h"

#include <mutex>

#include "engine/Background.h"
#include "engine/JsonNode.h"
#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Saving.h"

namespace {

// The result is an object in every case. A file that is missing, damaged or above 16 MiB gives an
// empty one.
JsonNode ReadValues(const std::string& path) {
  const std::optional<std::string> text = Saving::Read(path, 16 << 20);
  if (!text) return JsonNode::NewObject();
  JsonNode values = JsonNode::Parse(*text);
  if (values.IsObject()) return values;
  LogWarning("{} is damaged and counts as empty", path);
  return JsonNode::NewObject();
}

std::mutex valuesLock;
JsonNode values;
std::string valuesPath;  // where they came from; another data folder has others
bool saveWaits = false;

void SaveNow(const std::string& path) {
  std::string text;
  {
    const std::lock_guard guard(valuesLock);
    // Nothing is left to do when the folder has changed meanwhile: Values has then written the old
    // values itself.
    if (!saveWaits || path != valuesPath) return;
    saveWaits = false;
    text = values.Write();
  }
  // Outside the lock, so that a getter in the middle of a frame doesn't wait for the disk.
  Saving::Write(path, text);
}

// Call with the lock held.
JsonNode& Values() {
  std::string path = Files::Own("preferences.json");
  if (path != valuesPath) {
    // The last chance for these changes, since the queued SaveNow will find another path and
    // return.
    if (saveWaits) Saving::Write(valuesPath, values.Write());
    saveWaits = false;
    values = ReadValues(path);
    valuesPath = std::move(path);
  }
  return values;
}

// A slider that is dragged changes a value with every frame, so one save takes all changes up to its start.
void Change(std::string_view key, const JsonNode* value) {
  const std::lock_guard guard(valuesLock);
  JsonNode& all = Values();
  // Setting an equal value or removing a missing one causes no write.
  if (value ? all.Has(key) && all[key] == *value : !all.Has(key)) return;
  if (value) all.Set(key, *value);
  else all.Remove(key);
  // Only the change that turns the flag on queues a save. Thirty changes before it starts give one
  // write with the last value.
  if (!std::exchange(saveWaits, true)) Background::Run([path = valuesPath] { SaveNow(path); });
}

void Set(std::string_view key, const JsonNode& value) { Change(key, &value); }

JsonNode Get(std::string_view key) {
  const std::lock_guard guard(valuesLock);
  return Values()[key];
}

std::string ProtectedPath() { return Files::Own("protected.json"); }

}  // namespace

bool Preferences::Has(std::string_view key) {
  const std::lock_guard guard(valuesLock);
  return Values().Has(key);
}
int Preferences::GetInt(std::string_view key, int missing) { return Get(key).Int(missing); }
float Preferences::GetFloat(std::string_view key, float missing) { return Get(key).Float(missing); }
std::string Preferences::GetText(std::string_view key, std::string_view missing) { return Get(key).Text(missing); }

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, value); }
void Preferences::Remove(std::string_view key) { Change(key, nullptr); }

// Each unsaved change already has its job in the queue, so finishing the queue is enough.
void Preferences::Save() { Background::Finish(); }

std::string ProtectedStorage::Get(std::string_view key) { return ReadValues(ProtectedPath())[key].Text(); }

void ProtectedStorage::Set(std::string_view key, std::string_view value) {
  Saving::Write(ProtectedPath(), ReadValues(ProtectedPath()).Set(key, value).Write());
}

void ProtectedStorage::Delete(std::string_view key) {
  JsonNode all = ReadValues(ProtectedPath());
  if (!all.Has(key)) return;
  all.Remove(key);
  Saving::Write(ProtectedPath(), all.Write());
}
