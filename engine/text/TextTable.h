#pragma once
// The texts that a player reads, by key: Text("ui_dong_y"), Text("msg_x", 5, name).
// A missing key shows itself, so that it is seen.

#include <string>
#include <string_view>

#include "engine/text/TextValue.h"

class TextTable {
 public:
  // Replaces all texts. The first row names the columns, the first column holds the keys.
  // False, and nothing changes, when the file has no such column.
  static bool Load(std::string_view csv, std::string_view column = "English");
  static void Clear();
  static bool Has(std::string_view key);
  static std::string Get(std::string_view key);
};

inline std::string Text(std::string_view key) { return TextTable::Get(key); }
template <class... Values>
requires(sizeof...(Values) > 0) std::string Text(std::string_view key, const Values&... values) {
  return FillText(TextTable::Get(key), {TextValue(values)...});
}
