#include "practice/Records.h"

#include <algorithm>
#include <atomic>

#include "engine/Clock.h"

JsonNode RowWith(const JsonNode& list, std::string_view key, int number) {
  for (const JsonNode& row : list.Items()) {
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
  gifts.Add(gift.Clone());
}

JsonNode BadRequest() { return {{"code", 500}}; }

namespace {

std::atomic<int64_t> latest{0};  // the last time that was returned, in milliseconds
std::atomic<int64_t> ahead{0};   // how far the server's time is ahead of the machine's clock, in milliseconds

}  // namespace

int64_t UtcMilliseconds() {
  const int64_t machine = Clock::UtcMilliseconds();
  if (machine + ahead < latest) ahead = latest - machine;
  return latest = machine + ahead;
}

int64_t UtcSeconds() { return UtcMilliseconds() / 1000; }

void ResumeTime(int64_t seconds) {
  latest = seconds * 1000;
  ahead = 0;
}
