#pragma once
// Bytes as text and back: Base64, gzip, percent-encoding. Decoding damaged data gives none.

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

std::string EncodeBase64(std::string_view bytes);
std::optional<std::string> DecodeBase64(std::string_view text);  // white space in it is skipped

// Unpacking stops at this many bytes, so that a small file can't fill the memory.
inline constexpr size_t kUnpackLimit = 64 << 20;

std::string Gzip(std::string_view bytes);
std::optional<std::string> Gunzip(std::string_view packed, size_t limit = kUnpackLimit);
std::optional<std::string> InflateRaw(std::string_view packed, size_t limit = kUnpackLimit);  // no header, no checksum

// All but letters, digits and "-_.~" becomes %XX, as a value in a query needs it.
std::string PercentEncode(std::string_view text);
std::string PercentDecode(std::string_view text);  // a "%" without two digits stays
