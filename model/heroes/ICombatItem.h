#pragma once
// What the records of a battle have in common: they read themselves from the server's JSON and write themselves back.
// A record that is never written gives none.

#include <concepts>

#include "engine/JsonNode.h"

template <class T>
concept ICombatItem = requires(T item, const T& written, const JsonNode& data) {
  item.ParseData(data);
  { written.GetData() } -> std::same_as<JsonNode>;
};
