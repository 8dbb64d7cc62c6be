#pragma once
// The game's request frame: four bytes of id, one of length, the route, the body. It travels as text, each byte as the
// character of that code.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Protocol {

// None when the route is too long.
std::optional<std::string> encode(int32_t id, std::string_view route, std::string_view body, bool compress);

std::string Zip(std::string_view text);  // gzip, then Base64
std::optional<std::string> UnZip(std::string_view text);

inline constexpr std::string_view kCompressed = "__datacompress__";  // the only member of a compressed body

}  // namespace Protocol
