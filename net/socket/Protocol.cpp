/*
 * Builds the game's request frame as text and packs or opens compressed bodies.
 */
#include "net/socket/Protocol.h"

#include "engine/files/Codec.h"

namespace {

constexpr size_t kLongestRoute = 255;

// Writes a value from 128 on as the two UTF-8 bytes of that character: 200 becomes c3 88.
void AddByte(std::string& text, unsigned byte) {
  byte &= 0xff;
  if (byte < 0x80) {
    text += static_cast<char>(byte);
  } else {
    text += static_cast<char>(0xc0 | (byte >> 6));
    text += static_cast<char>(0x80 | (byte & 0x3f));
  }
}

}  // namespace

std::optional<std::string> Protocol::encode(int32_t id, std::string_view route, std::string_view body, bool compress) {
  // The length has to fit the single byte written for it below.
  if (route.size() > kLongestRoute) return std::nullopt;
  std::string frame;
  frame.reserve(route.size() + body.size() + 16);
  // Highest byte first: 300 gives 0, 0, 1, 44. The unsigned cast keeps the sign of a negative id
  // out of the shift.
  for (const int shift : {24, 16, 8, 0}) AddByte(frame, static_cast<uint32_t>(id) >> shift);
  AddByte(frame, static_cast<unsigned>(route.size()));
  frame += route;
  if (compress) {
    frame += fmt::format("{{\"{}\":\"{}\"}}", kCompressed, Zip(body));
  } else {
    frame += body;
  }
  return frame;
}

std::string Protocol::Zip(std::string_view text) { return EncodeBase64(Gzip(text)); }

std::optional<std::string> Protocol::UnZip(std::string_view text) {
  const auto bytes = DecodeBase64(text);
  return bytes ? Gunzip(*bytes) : std::nullopt;
}
