#pragma once
// Texts in UTF-8 as players write and compare them.

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

bool IsUtf8(std::string_view text);
std::string RepairUtf8(std::string_view text);  // each damaged place becomes U+FFFD

char32_t TakeCodePoint(std::string_view& rest);  // and moves on; U+FFFD for a damaged place
void AppendCodePoint(std::string& text, char32_t codePoint);
std::vector<std::string_view> Letters(std::string_view text);  // each with its marks, as a reader counts them
size_t Utf16Length(std::string_view text);                     // how the server counts the length of names and messages

std::string ToNfc(std::string_view text);     // letters and their marks joined: "e" + "^" -> "ê"
std::string FoldCase(std::string_view text);  // equal for texts that differ only in case or in how marks are stored
bool EqualsIgnoreCase(std::string_view a, std::string_view b);
bool ContainsIgnoreCase(std::string_view text, std::string_view part);

// What some editors write first into each file. It belongs to no word.
inline std::string_view WithoutByteOrderMark(std::string_view text) {
  return text.substr(text.starts_with("\xEF\xBB\xBF") ? 3 : 0);
}

std::string_view Trim(std::string_view text);  // without white space at both ends

// Below 0 when `a` is the older one: "1.9" < "1.10" < "1.10.0". 0 also when one of them is no version of 2 to 4
// numbers.
int CompareVersions(std::string_view a, std::string_view b);
