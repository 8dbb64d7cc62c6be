/*
 * Builds and edits the JSON records in which the server keeps its state, and tells the time that
 * goes with them. A JsonNode is a handle to shared data, so helpers that take a record by value
 * still change the caller's, while Picked and AddGift clone what they take in. The clock half
 * keeps its state in a few variables under one mutex: UtcMilliseconds moves them on, TimeAhead
 * reads what the last such call left, and ResumeTime sets the time from a saved world.
 */
#include "practice/Records.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "engine/Clock.h"

JsonNode RowWith(const JsonNode& list, std::string_view key, int number) {
  for (const JsonNode& row : list.Items()) {
    // A row without the key is passed over, even when the number sought is 0.
    if (row.Has(key) && row[key].Int() == number) return row;
  }
  return {};
}

bool HasRow(const JsonNode& list, const JsonNode& row) {
  return std::ranges::any_of(list.Items(), [&](const JsonNode& other) { return other.IsSame(row); });
}

void DropRow(JsonNode list, JsonNode row) {
  for (size_t i = 0; i < list.Size(); ++i) {
    if (list[i].IsSame(row)) list.Remove(i);
  }
}

JsonNode ListWith(JsonNode row) { return JsonNode::NewList().Add(std::move(row)); }

JsonNode WithFirst(JsonNode row, const JsonNode& list) {
  JsonNode longer = ListWith(std::move(row));
  for (const JsonNode& other : list.Items()) longer.Add(other);
  return longer;
}

JsonNode ObjectIn(JsonNode record, std::string_view key) {
  if (!record[key].IsObject()) record.Set(key, JsonNode::NewObject());
  return record[key];
}

JsonNode ListIn(JsonNode record, std::string_view key) {
  if (!record[key].IsList()) record.Set(key, JsonNode::NewList());
  return record[key];
}

int Increase(JsonNode record, std::string_view key, int by) {
  const int number = record[key].Int() + by;
  record.Set(key, number);
  return number;
}

JsonNode Merge(JsonNode record, const JsonNode& more) {
  for (const auto& [key, value] : more.Members()) record.Set(key.View(), value);
  return record;
}

JsonNode Picked(const JsonNode& record, std::initializer_list<const char*> keys) {
  JsonNode picked = JsonNode::NewObject();
  for (const char* key : keys) {
    if (record.Has(key)) picked.Set(key, record[key].Clone());
  }
  return picked;
}

JsonNode GiftRecord(GiftItemType type, int number, int id) {
  return {{"type", static_cast<int>(type)}, {"id", id}, {"number", number}};
}

void AddGift(JsonNode gifts, const JsonNode& gift) {
  for (const JsonNode& known : gifts.Items()) {
    if (known["type"].Int() != gift["type"].Int() || known["id"].Int() != gift["id"].Int()) continue;
    Increase(known, "number", gift["number"].Int());
    return;
  }
  // The clone keeps later sums out of the caller's gift: 5 and then 3 of one thing make 8 here,
  // and the first gift still says 5.
  gifts.Add(gift.Clone());
}

JsonNode BadRequest() { return {{"code", 500}}; }

namespace {

std::mutex telling;
int64_t latest = 0;  // the last time that was returned, in milliseconds
int64_t ahead = 0;   // what the machine's clock lacked of it
int64_t ranFor = 0;  // how long this process had run then, which nobody can set

int64_t SinceLatest() {
  const auto running = static_cast<int64_t>(Clock::Real() * 1000);
  return std::max<int64_t>(0, running - std::exchange(ranFor, running));
}

}  // namespace

int64_t UtcMilliseconds() {
  const std::scoped_lock lock(telling);
  const int64_t machine = Clock::UtcMilliseconds();
  // If the machine's clock is set back, the process's own running time carries `latest` on
  // instead.
  latest = std::max(machine, latest + SinceLatest());
  ahead = latest - machine;
  return latest;
}

int64_t UtcSeconds() { return UtcMilliseconds() / 1000; }

int64_t TimeAhead() {
  const std::scoped_lock lock(telling);
  return ahead;
}

void ResumeTime(int64_t seconds, int64_t wasAhead) {
  constexpr int64_t kWeek = 7 * 86'400'000;
  const std::scoped_lock lock(telling);
  // Called only to reset its mark, so that the next UtcMilliseconds doesn't add the time the
  // process ran before this.
  SinceLatest();
  latest = seconds * 1000;
  // While the machine's clock is behind, its progress tells what has passed. More than a week doesn't count, because
  // that clock may have been years behind before.
  const int64_t machine = Clock::UtcMilliseconds();
  // Saved at 1,000 s while 300 s ahead, the machine stood at 700 s; if it now says 760 s, 60 s
  // have passed and the time becomes 1,060 s.
  if (machine < latest) latest += std::clamp<int64_t>(machine - (latest - wasAhead), 0, kWeek);
}
