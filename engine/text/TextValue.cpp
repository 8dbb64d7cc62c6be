/*
 * Writes numbers, dates and texts by a format, and fills them into patterns. TextValue::Format
 * passes texts and dates on directly; a number becomes a Decimal, a string of digits with a
 * decimal point, which Write rounds and prints. How it prints comes from a NumberStyle, read
 * either from a short name such as "N0" or from a drawn format such as "#,##0.0". FillText finds
 * the places in a pattern and calls Format for each.
 */
#include "engine/text/TextValue.h"

#include <charconv>

namespace {

// A number as decimal digits: 0.DIGITS times ten to the power of `point`. Rounding works on what a player would read,
// so that 2.675 becomes 2.68 although its binary form is a little less.
struct Decimal {
  std::string digits;
  int point = 0;
  bool negative = false;

  // Subtracting as unsigned gives the right amount even for INT64_MIN, which can't be negated as
  // int64_t. 123 becomes "123" with `point` 3.
  static Decimal Of(int64_t value) {
    Decimal number;
    number.negative = value < 0;
    number.digits =
        fmt::format("{}", number.negative ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value));
    number.point = static_cast<int>(number.digits.size());
    return number;
  }

  // Scientific notation gives exactly `precision` digits: 61.7 with four is "6.170e+01", so "6170"
  // and a `point` of 2.
  static Decimal Of(double value, int precision) {
    const std::string text = fmt::format("{:.{}e}", std::abs(value), precision - 1);
    const size_t mark = text.find('e');
    Decimal number;
    number.negative = value < 0;
    for (const char c : text.substr(0, mark)) {
      if (c != '.') number.digits += c;
    }
    number.point = std::atoi(text.c_str() + mark + 1) + 1;
    return number;
  }

  // Half goes up, away from zero. 2.675 to two places keeps 3 of "2675"; the 5 behind them makes
  // "268". For 9.999 all nines turn to zeros, a 1 goes in front and `point` moves: 10.00. With a
  // negative `keep` the number is too small to count and no digits remain.
  void Round(int decimals) {
    const int keep = point + decimals;
    if (keep >= static_cast<int>(digits.size())) return;
    const bool up = keep >= 0 && digits[static_cast<size_t>(keep)] >= '5';
    digits.resize(static_cast<size_t>(std::max(keep, 0)));
    if (!up) return;
    size_t at = digits.size();
    while (at > 0 && digits[at - 1] == '9') digits[--at] = '0';
    if (at > 0) {
      ++digits[at - 1];
    } else {
      digits.insert(digits.begin(), '1');
      ++point;
    }
  }

  // Places beyond the stored digits read as 0, on both sides, so callers needn't check; -1 is the
  // last digit before the point.
  char Digit(int fromPoint) const {  // 0 is the first one behind the point
    const int at = point + fromPoint;
    return at >= 0 && at < static_cast<int>(digits.size()) ? digits[static_cast<size_t>(at)] : '0';
  }

  bool IsZero() const { return digits.find_first_not_of('0') == digits.npos; }
};

struct NumberStyle {
  int wholeDigits = 1;  // at least
  int decimals = 0;     // at most
  int minDecimals = 0;
  bool groups = false;
};

std::string Write(Decimal number, const NumberStyle& style) {
  // Comes first, because rounding may add a digit in front or leave zero, which gets no minus.
  number.Round(style.decimals);
  std::string text = number.negative && !number.IsZero() ? "-" : "";
  int whole = std::max(number.point, 0);
  while (whole > 0 && number.Digit(-whole) == '0') --whole;
  for (int left = std::max(whole, style.wholeDigits); left > 0; --left) {
    text += number.Digit(-left);
    // A comma goes where the digits still to come are a multiple of three: in 1234567 after the 1
    // and after the 4.
    if (style.groups && left > 1 && left % 3 == 1) text += ',';
  }
  int decimals = style.decimals;
  while (decimals > style.minDecimals && number.Digit(decimals - 1) == '0') --decimals;
  if (decimals > 0) text += '.';
  for (int i = 0; i < decimals; ++i) text += number.Digit(i);
  return text;
}

// "D2", "F0", "N0": a letter and a count.
std::optional<NumberStyle> NamedStyle(std::string_view format) {
  // Stays -1 when the letter stands alone: F and N then take two decimals, D one digit.
  int count = -1;
  const auto [end, error] = std::from_chars(format.data() + 1, format.data() + format.size(), count);
  // Anything but a whole number behind the letter makes this no named style, and Format goes on to
  // read it as a drawn one.
  if (format.size() > 1 && (error != std::errc() || end != format.data() + format.size())) return std::nullopt;
  // Keeps a format from asking for endless zeros.
  count = std::min(count, 30);
  switch (format[0]) {
    case 'D':
    case 'd':
      return NumberStyle{std::max(count, 1)};
    case 'F':
    case 'f':
      count = count < 0 ? 2 : count;
      return NumberStyle{1, count, count};
    case 'N':
    case 'n':
      count = count < 0 ? 2 : count;
      return NumberStyle{1, count, count, true};
    default:
      return std::nullopt;
  }
}

// "0.0%", "#,##0": digits as drawn, with other text around them.
std::string WriteDrawn(Decimal number, std::string_view format) {
  const size_t first = format.find_first_of("0#.");
  // Without a place for digits the format itself is the result, and the number doesn't show.
  if (first == format.npos) return std::string(format);
  const size_t last = format.find_last_of("0#.");
  const std::string_view drawn = format.substr(first, last - first + 1);
  const std::string_view whole = drawn.substr(0, drawn.find('.'));
  // The limit keeps the start within the string when there is no point.
  const std::string_view decimals = drawn.substr(std::min(whole.size() + 1, drawn.size()));
  // Moving the point multiplies by a hundred without any rounding: 0.1234 with "0.0%" becomes
  // 12.3%.
  if (format.find('%') != format.npos) number.point += 2;
  // Each 0 is a digit that must show; a # behind the point merely allows one.
  const NumberStyle style{static_cast<int>(std::ranges::count(whole, '0')), static_cast<int>(decimals.size()),
                          static_cast<int>(std::ranges::count(decimals, '0')), whole.find(',') != whole.npos};
  return fmt::format("{}{}{}", format.substr(0, first), Write(std::move(number), style), format.substr(last + 1));
}

}  // namespace

std::string TextValue::Format(std::string_view format) const {
  if (kind == Kind::Text) return std::string(text);
  if (kind == Kind::Date) return format.empty() ? date.Format() : date.Format(format);
  if (kind == Kind::Whole && format.empty()) return fmt::format("{}", whole);
  // Infinity and NaN have no digits that Decimal could take.
  if (kind == Kind::Real && !std::isfinite(real)) return fmt::format("{}", real);

  // A whole number keeps all its digits, however many there are.
  const bool isWhole = kind == Kind::Real && std::abs(real) < 1e15 && real == std::trunc(real);
  // Below 1e15 the cast to int64_t can't overflow, and 16777216.f shows all eight digits whatever
  // `digits` says.
  Decimal number = kind == Kind::Whole ? Decimal::Of(whole)
                   : isWhole           ? Decimal::Of(static_cast<int64_t>(real))
                                       : Decimal::Of(real, digits);
  if (format.empty()) return Write(std::move(number), {1, 30});
  if (const auto style = NamedStyle(format)) return Write(std::move(number), *style);
  return WriteDrawn(std::move(number), format);
}

std::string FillText(std::string_view pattern, std::initializer_list<TextValue> values) {
  std::string result;
  for (size_t i = 0; i < pattern.size(); ++i) {
    const size_t end = pattern[i] == '{' ? pattern.find('}', i) : pattern.npos;
    if (end == pattern.npos) {
      result += pattern[i];
      continue;
    }
    const std::string_view inside = pattern.substr(i + 1, end - i - 1);
    size_t index = 0;
    const auto [stop, error] = std::from_chars(inside.data(), inside.data() + inside.size(), index);
    const std::string_view rest = inside.substr(static_cast<size_t>(stop - inside.data()));
    // No place to fill: the bracket alone is copied and reading goes on right behind it, so in "{x
    // {0}}" the inner place is still found.
    if (error != std::errc() || index >= values.size() || !(rest.empty() || rest.starts_with(':'))) {
      result += pattern[i];
      continue;
    }
    // Goes straight to the result, so brackets within a value aren't filled again.
    result += values.begin()[index].Format(rest.empty() ? rest : rest.substr(1));
    i = end;
  }
  return result;
}
