/*
 * Turns bytes into Base64, gzip and percent-encoded text and back. Gunzip and InflateRaw share one
 * loop that unpacks through a fixed buffer and differ only in the wrapping they tell zlib to
 * expect. Base64 and gzip answer damaged input with none, whereas percent-decoding has no failure
 * and copies what it can't decode.
 */
#include "engine/files/Codec.h"

#include <zlib.h>

namespace {

constexpr char kBase64[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// Maps a byte to its 6-bit value, or to -1 outside the alphabet. The index is cast to unsigned
// because char may be negative.
constexpr std::array<int8_t, 256> kBase64Values = [] {
  std::array<int8_t, 256> values{};
  values.fill(-1);
  for (int i = 0; i < 64; ++i) values[static_cast<uint8_t>(kBase64[i])] = static_cast<int8_t>(i);
  return values;
}();

int HexDigit(char c) {
  if (c >= '0' && c <= '9') return c - '0';
  if (c >= 'a' && c <= 'f') return c - 'a' + 10;
  if (c >= 'A' && c <= 'F') return c - 'A' + 10;
  return -1;
}

// zlib's window sizes: what kind of wrapping stands around the packed data.
constexpr int kGzipWrapping = 15 + 16;
constexpr int kNoWrapping = -15;

// Unpacks in pieces of up to 32 KiB until the stream ends. Input that breaks off early, or is
// empty, leaves inflate without progress; it then returns Z_BUF_ERROR, which counts as damage like
// any other state but the two accepted ones.
std::optional<std::string> Inflate(std::string_view packed, size_t limit, int wrapping) {
  z_stream stream{};
  if (packed.size() > UINT32_MAX || inflateInit2(&stream, wrapping) != Z_OK) return std::nullopt;
  const std::unique_ptr<z_stream, decltype(&inflateEnd)> closer(&stream, inflateEnd);
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
  stream.avail_in = static_cast<uInt>(packed.size());

  std::string result;
  std::array<char, 32768> buffer;
  for (;;) {
    stream.next_out = reinterpret_cast<Bytef*>(buffer.data());
    stream.avail_out = buffer.size();
    const int state = inflate(&stream, Z_NO_FLUSH);
    if (state != Z_OK && state != Z_STREAM_END) return std::nullopt;
    const size_t got = buffer.size() - stream.avail_out;
    // Checked before appending, so the result never outgrows the limit, which covers all joined
    // streams together.
    if (result.size() + got > limit) return std::nullopt;
    result.append(buffer.data(), got);
    if (state == Z_OK) continue;
    // A gzip file may be several streams, one after another.
    if (wrapping != kGzipWrapping || stream.avail_in == 0) return result;
    // The reset keeps the place in the input, so the next round starts at the following stream.
    // Bytes there that are no gzip header make inflate fail, and the whole result is dropped.
    if (inflateReset(&stream) != Z_OK) return std::nullopt;
  }
}

}  // namespace

std::string EncodeBase64(std::string_view bytes) {
  std::string text;
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (size_t i = 0; i < bytes.size(); i += 3) {
    const size_t left = bytes.size() - i;
    const uint32_t group = static_cast<uint8_t>(bytes[i]) << 16 |
                           (left > 1 ? static_cast<uint8_t>(bytes[i + 1]) << 8 : 0) |
                           (left > 2 ? static_cast<uint8_t>(bytes[i + 2]) : 0);
    text += kBase64[group >> 18];
    text += kBase64[group >> 12 & 63];
    text += left > 1 ? kBase64[group >> 6 & 63] : '=';
    text += left > 2 ? kBase64[group & 63] : '=';
  }
  return text;
}

std::optional<std::string> DecodeBase64(std::string_view text) {
  std::string bytes;
  bytes.reserve(text.size() / 4 * 3);
  uint32_t group = 0;
  int digits = 0, fill = 0;
  for (const char c : text) {
    if (c == ' ' || c == '\n' || c == '\r' || c == '\t') continue;
    const int value = kBase64Values[static_cast<uint8_t>(c)];
    // "=" may only stand in the third and fourth place of a group. After a full group the count is
    // back at 0, so "Zm9v=" falls through and is refused, as "=" has no value.
    if (c == '=' && digits + fill >= 2 && digits + fill < 4) {
      ++fill;
      continue;
    }
    // Nothing but fill and white space may follow a fill, so two joined texts such as "Zg==Zg=="
    // are refused.
    if (value < 0 || fill > 0) return std::nullopt;
    group = group << 6 | static_cast<uint32_t>(value);
    if (++digits < 4) continue;
    bytes += {static_cast<char>(group >> 16), static_cast<char>(group >> 8), static_cast<char>(group)};
    group = 0;
    digits = 0;
  }
  if (digits + fill != 0 && digits + fill != 4) return std::nullopt;
  // Two digits carry 12 bits and three carry 18; the lowest 4 or 2 are surplus. For "Zg==" the
  // group is 25 * 64 + 32 = 1632, and 1632 >> 4 is 102, the letter "f".
  if (digits >= 2) bytes += static_cast<char>(group >> (digits == 2 ? 4 : 10));
  if (digits == 3) bytes += static_cast<char>(group >> 2);
  return bytes;
}

std::string Gzip(std::string_view bytes) {
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGzipWrapping, 8, Z_DEFAULT_STRATEGY) != Z_OK) return {};
  const std::unique_ptr<z_stream, decltype(&deflateEnd)> closer(&stream, deflateEnd);
  // deflateBound gives the largest possible size, so a single deflate call with Z_FINISH can
  // complete the stream.
  std::string packed(deflateBound(&stream, bytes.size()), '\0');
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
  stream.avail_in = static_cast<uInt>(bytes.size());
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = static_cast<uInt>(packed.size());
  if (deflate(&stream, Z_FINISH) != Z_STREAM_END) return {};
  packed.resize(stream.total_out);
  return packed;
}

std::optional<std::string> Gunzip(std::string_view packed, size_t limit) {
  return Inflate(packed, limit, kGzipWrapping);
}
std::optional<std::string> InflateRaw(std::string_view packed, size_t limit) {
  return Inflate(packed, limit, kNoWrapping);
}

std::string PercentEncode(std::string_view text) {
  std::string result;
  for (const char c : text) {
    const bool plain = (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '-' ||
                       c == '_' || c == '.' || c == '~';
    if (plain) result += c;
    else fmt::format_to(std::back_inserter(result), "%{:02X}", static_cast<uint8_t>(c));
  }
  return result;
}

std::string PercentDecode(std::string_view text) {
  std::string result;
  for (size_t i = 0; i < text.size(); ++i) {
    // Both digits must lie within the text: in "%4" the second is missing, so the "%" is copied as
    // it stands and the "4" follows as a plain character.
    const int high = text[i] == '%' && i + 2 < text.size() ? HexDigit(text[i + 1]) : -1;
    const int low = high >= 0 ? HexDigit(text[i + 2]) : -1;
    if (low < 0) {
      result += text[i];
      continue;
    }
    result += static_cast<char>(high << 4 | low);
    i += 2;
  }
  return result;
}
