#pragma once
// The server keeps everything as JSON. What its routes do with records and lists again and again.

#include <cstdint>
#include <initializer_list>
#include <string_view>

#include "engine/JsonNode.h"
#include "model/items/GiftItemType.h"

// The first entry of a list with that number under `key`; none when there is none.
JsonNode RowWith(const JsonNode& list, std::string_view key, int number);
bool HasRow(const JsonNode& list, const JsonNode& row);  // Compares by identity, not by value.
void DropRow(JsonNode list, JsonNode row);               // Also goes by identity.
JsonNode ListWith(JsonNode row);                         // A new list of that one row.
JsonNode WithFirst(JsonNode row, const JsonNode& list);  // A new list with `row` before the rows of `list`.

// A member of a record, empty at first. Handles are shared, so changes to it stay.
JsonNode ObjectIn(JsonNode record, std::string_view key);
JsonNode ListIn(JsonNode record, std::string_view key);
int Increase(JsonNode record, std::string_view key, int by = 1);  // returns the new number
JsonNode Merge(JsonNode record, const JsonNode& more);            // sets all members of `more`; returns the record
// A new record with copies of those members that there are.
JsonNode Picked(const JsonNode& record, std::initializer_list<const char*> keys);

JsonNode GiftRecord(GiftItemType type, int number, int id = 0);
void AddGift(JsonNode gifts, const JsonNode& gift);  // Adds to a list; amounts of the same thing are summed.

// The reply to a request that no game sends, where the route has no result for it.
JsonNode BadRequest();

// The server's time, which every route goes by. It follows the machine's clock, but never backwards: when that clock
// is set back, the server's time goes on from where it stood, and is ahead until that clock comes past it.
int64_t UtcSeconds();
int64_t UtcMilliseconds();
int64_t TimeAhead();  // of the machine's clock, in milliseconds
// Takes the time at which a world was saved, when it is opened again, and how far it was ahead then.
void ResumeTime(int64_t seconds, int64_t ahead);
