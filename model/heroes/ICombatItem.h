#pragma once
// The records of a battle read themselves from the server's JSON and write themselves back. For a record that is never
// sent, GetData returns none.

#include <concepts>

#include "engine/JsonNode.h"

template <class T>
concept ICombatItem = requires(T item, const T& written, const JsonNode& data) {
  item.ParseData(data);
  { written.GetData() } -> std::same_as<JsonNode>;
};
