#pragma once
// The texts that a player reads, by key: Text("ui_dong_y"), Text("msg_x", 5, name).
// A missing key shows itself, so that it is seen.

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/DateTime.h"

class TextTable {
 public:
  // Replaces all texts. The first row names the columns, the first column holds the keys.
  // False, and nothing changes, when the file has no such column.
  static bool Load(std::string_view csv, std::string_view column = "English");
  static void Clear();
  static bool Has(std::string_view key);
  static std::string Get(std::string_view key);
};

// A value for a placeholder.
class TextValue {
 public:
  template <std::integral T>
  TextValue(T value) : kind(Kind::Whole), whole(static_cast<int64_t>(value)) {}
  TextValue(float value);  // with the digits that a float has, not those of the double beside it
  TextValue(double value) : kind(Kind::Real), real(value) {}
  template <std::convertible_to<std::string_view> T>
  TextValue(const T& value) : kind(Kind::Text), text(std::string_view(value)) {}
  TextValue(const DateTime& value) : kind(Kind::Date), date(value) {}

  // "D2", "00", "0.00", "0.##", "F0", "N0", "0.0%", "dd/MM/yyyy"; no format gives the plain value.
  std::string Format(std::string_view format = {}) const;

 private:
  enum class Kind { Whole, Real, Text, Date };
  Kind kind;
  int64_t whole = 0;
  double real = 0;
  std::string_view text;
  DateTime date;
};

// Fills {0}, {1:D2}, ...; "{{" is a brace. A placeholder without a value stays visible.
std::string FillText(std::string_view pattern, std::initializer_list<TextValue> values);

inline std::string Text(std::string_view key) { return TextTable::Get(key); }
template <class... Values>
  requires(sizeof...(Values) > 0)
std::string Text(std::string_view key, const Values&... values) {
  return FillText(TextTable::Get(key), {TextValue(values)...});
}
