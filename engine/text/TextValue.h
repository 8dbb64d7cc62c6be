#pragma once
// Numbers, dates and texts as a text shows them.

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/DateTime.h"

class TextValue {
 public:
  template <std::integral T>
  TextValue(T value) : kind(Kind::Whole), whole(static_cast<int64_t>(value)) {}
  TextValue(float value) : kind(Kind::Real), digits(7), real(value) {}
  TextValue(double value) : kind(Kind::Real), digits(15), real(value) {}
  template <std::convertible_to<std::string_view> T>
  TextValue(const T& value) : kind(Kind::Text), text(std::string_view(value)) {}
  TextValue(const DateTime& value) : kind(Kind::Date), date(value) {}

  // "D2", "00", "0.00", "0.##", "#,##0", "F0", "N0", "0.0%", "dd/MM/yyyy". Halves are rounded away from zero.
  // Without a format a number shows its digits, at most 7 of a float, and no zeros at the end.
  std::string Format(std::string_view format = {}) const;

 private:
  enum class Kind : uint8_t { Whole, Real, Text, Date };
  Kind kind;
  uint8_t digits = 19;  // that mean something
  int64_t whole = 0;
  double real = 0;
  std::string_view text;
  DateTime date;
};

// Fills {0}, {1:D2}, ...; a placeholder without a value stays visible.
std::string FillText(std::string_view pattern, std::initializer_list<TextValue> values);
