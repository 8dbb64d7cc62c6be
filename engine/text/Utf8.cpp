/*
 * Walks UTF-8 text one code point at a time, and builds checking, repair, splitting into letters,
 * measuring and trimming on that one step. Decode judges the bytes at the start of a view, and
 * TakeCodePoint turns its answer into progress, so that loops end on damaged text too. Normalising
 * and case folding go through Map, which hands whole texts to utf8proc, and the comparisons that
 * ignore case compare folded copies. Nothing is kept between calls. The views that Letters and
 * Trim return point into the caller's text and are valid only as long as it is.
 */
#include "engine/text/Utf8.h"

#include <utf8proc.h>

#include <charconv>

namespace {

constexpr char32_t kReplacement = 0xFFFD;

// The code point at the start and its length; length 0 where the text is damaged.
std::pair<char32_t, size_t> Decode(std::string_view text) {
  // The text must not be empty, as its first byte is read unasked. The loops here call only while
  // something is left.
  const auto first = static_cast<uint8_t>(text[0]);
  if (first < 0x80) return {first, 1};
  utf8proc_int32_t codePoint = 0;
  // No code point is longer than 4 bytes, so no more are offered. Bad bytes, or a sequence cut off
  // by the end of the text, give a negative length.
  const auto length = utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(text.data()),
                                       static_cast<utf8proc_ssize_t>(std::min<size_t>(text.size(), 4)), &codePoint);
  if (length <= 0) return {kReplacement, 0};
  return {static_cast<char32_t>(codePoint), static_cast<size_t>(length)};
}

std::string Map(std::string_view text, int options) {
  // Plain ASCII has no marks to join and is returned as it is. Folding must still run on it, to
  // turn "A" into "a".
  if (std::ranges::all_of(text, [](char c) { return static_cast<uint8_t>(c) < 0x80; }) &&
      !(options & UTF8PROC_CASEFOLD)) {
    return std::string(text);
  }
  // utf8proc_map refuses a text with damaged bytes as a whole, so they are replaced first.
  const std::string sound = IsUtf8(text) ? std::string(text) : RepairUtf8(text);
  utf8proc_uint8_t* mapped = nullptr;
  const auto size =
      utf8proc_map(reinterpret_cast<const utf8proc_uint8_t*>(sound.data()), static_cast<utf8proc_ssize_t>(sound.size()),
                   &mapped, static_cast<utf8proc_option_t>(UTF8PROC_STABLE | UTF8PROC_COMPOSE | options));
  // utf8proc allocates the result with malloc and leaves freeing it to the caller. On failure the
  // pointer stays null and nothing is freed.
  const std::unique_ptr<utf8proc_uint8_t, decltype(&std::free)> owner(mapped, std::free);
  return size < 0 ? sound : std::string(reinterpret_cast<const char*>(mapped), static_cast<size_t>(size));
}

// Two to four numbers; none for anything else.
std::vector<int> ReadVersion(std::string_view text) {
  std::vector<int> numbers;
  for (;;) {
    const size_t end = std::min(text.find('.'), text.size());
    int number = -1;
    const auto [stop, error] = std::from_chars(text.data(), text.data() + end, number);
    // A part must be digits to its end: "10b" stops early, an empty part as in "1..2" or a number
    // too large for int is an error, and "-1" is refused by its sign.
    if (error != std::errc() || stop != text.data() + end || number < 0) return {};
    numbers.push_back(number);
    if (end == text.size()) break;
    text.remove_prefix(end + 1);
  }
  return numbers.size() >= 2 && numbers.size() <= 4 ? numbers : std::vector<int>{};
}

}  // namespace

bool IsUtf8(std::string_view text) {
  while (!text.empty()) {
    const size_t length = Decode(text).second;
    if (length == 0) return false;
    text.remove_prefix(length);
  }
  return true;
}

std::string RepairUtf8(std::string_view text) {
  std::string result;
  // Only a first guess: a damaged byte becomes three bytes, so "a" and a stray 0xFF grow from two
  // bytes to four.
  result.reserve(text.size());
  while (!text.empty()) AppendCodePoint(result, TakeCodePoint(text));
  return result;
}

char32_t TakeCodePoint(std::string_view& rest) {
  const auto [codePoint, length] = Decode(rest);
  // A damaged place has length 0. Stepping over one byte all the same is what lets the loops end.
  rest.remove_prefix(std::max<size_t>(length, 1));
  return codePoint;
}

void AppendCodePoint(std::string& text, char32_t codePoint) {
  utf8proc_uint8_t buffer[4];
  const auto length = utf8proc_encode_char(static_cast<utf8proc_int32_t>(codePoint), buffer);
  text.append(reinterpret_cast<const char*>(buffer), static_cast<size_t>(length));
}

std::vector<std::string_view> Letters(std::string_view text) {
  std::vector<std::string_view> letters;
  size_t start = 0;
  // Carried from pair to pair, because two neighbours alone do not tell where flags and joined
  // emoji end.
  utf8proc_int32_t state = 0;
  char32_t previous = 0;
  for (std::string_view rest = text; !rest.empty();) {
    const size_t at = text.size() - rest.size();
    const char32_t next = TakeCodePoint(rest);
    // A break before `next` closes the letter that began at `start`. With "e", a combining accent
    // of two bytes and "x", the break comes at byte 3, and "x" is added after the loop.
    if (at > 0 && utf8proc_grapheme_break_stateful(static_cast<utf8proc_int32_t>(previous),
                                                   static_cast<utf8proc_int32_t>(next), &state)) {
      letters.push_back(text.substr(start, at - start));
      start = at;
    }
    previous = next;
  }
  if (start < text.size()) letters.push_back(text.substr(start));
  return letters;
}

// Code points above U+FFFF take two units in UTF-16, so "a" and an emoji such as U+1F600 count 3.
size_t Utf16Length(std::string_view text) {
  size_t length = 0;
  while (!text.empty()) length += TakeCodePoint(text) > 0xFFFF ? 2 : 1;
  return length;
}

std::string ToNfc(std::string_view text) { return Map(text, 0); }
std::string FoldCase(std::string_view text) { return Map(text, UTF8PROC_CASEFOLD); }
bool EqualsIgnoreCase(std::string_view a, std::string_view b) { return FoldCase(a) == FoldCase(b); }
bool ContainsIgnoreCase(std::string_view text, std::string_view part) {
  return FoldCase(text).find(FoldCase(part)) != std::string::npos;
}

std::string_view Trim(std::string_view text) {
  const auto isSpace = [](char32_t c) {
    return c == ' ' || (c >= '\t' && c <= '\r') || c == 0x85 || c == 0xA0 || c == 0x3000 ||
           (c >= 0x2000 && c <= 0x200A) || c == 0x2028 || c == 0x2029 || c == 0x202F || c == 0x205F || c == 0x1680;
  };
  // These values stand for "nothing found", and a text of white space alone keeps them and gives
  // an empty view. For "  a b " they become 2 and 5, as the space inside is skipped without ending
  // anything.
  size_t start = text.size(), end = 0;
  for (std::string_view rest = text; !rest.empty();) {
    const size_t at = text.size() - rest.size();
    if (isSpace(TakeCodePoint(rest))) continue;
    start = std::min(start, at);
    end = text.size() - rest.size();
  }
  return start < end ? text.substr(start, end - start) : std::string_view();
}

int CompareVersions(std::string_view a, std::string_view b) {
  const std::vector<int> left = ReadVersion(a), right = ReadVersion(b);
  if (left.empty() || right.empty()) return 0;
  // Vectors compare number by number, so 9 comes before 10, and a version that is the beginning of
  // a longer one comes before it.
  return left < right ? -1 : left > right ? 1 : 0;
}
