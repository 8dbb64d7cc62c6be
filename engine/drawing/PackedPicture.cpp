/*
 * Checks pictures before they are unpacked, so that damaged or oversized ones are refused early.
 * FromFile reads type and size from the header, compares the size with the limits, and only then
 * tests whether the data is whole; the bytes are kept as they came. FromPixels keeps bare pixels
 * and leaves `type` null, by which Unpack knows to copy instead of decode. Unpack gives a
 * placeholder when decoding fails.
 */
#include "engine/drawing/PackedPicture.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>
#include <zlib.h>

#include "engine/Log.h"
#include "engine/drawing/Graphics.h"

namespace {

constexpr int kLargestSide = 8192;
// At four bytes each, this is 32 MiB for a picture.
constexpr int64_t kMostPixels = 4096 * 2048;  // a small file can hold any number of them, and each takes memory

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SurfacePtr = std::unique_ptr<SDL_Surface, FreeSurface>;

struct Header {
  const char* type = nullptr;  // as SDL_image names it; none when it is neither PNG nor JPEG
  int64_t width = 0, height = 0;
};

// Big-endian, as both formats store these numbers: the bytes 1 and 2 give 258. The caller makes
// sure that the range lies within `bytes`.
int64_t Number(std::string_view bytes, size_t at, size_t length) {
  int64_t value = 0;
  for (size_t i = at; i < at + length; ++i) value = value << 8 | static_cast<uint8_t>(bytes[i]);
  return value;
}

// Read before anything is decoded: a small file can claim to hold more pixels than there is memory.
Header ReadHeader(std::string_view bytes) {
  using namespace std::string_view_literals;
  // Eight bytes of signature, four of length and four of type come before width and height, which
  // end at byte 24.
  if (bytes.starts_with("\x89PNG\r\n\x1a\n"sv) && bytes.size() >= 24) {
    return {"PNG", Number(bytes, 16, 4), Number(bytes, 20, 4)};
  }
  if (!bytes.starts_with("\xff\xd8"sv)) return {};
  // Nine bytes reach from a marker to the end of the width: marker 2, length 2, depth 1, height 2,
  // width 2.
  for (size_t at = 2; at + 9 <= bytes.size();) {
    if (bytes[at] != '\xff') return {};
    const int marker = static_cast<uint8_t>(bytes[at + 1]);
    if (marker == 0xff) {  // filling
      ++at;
      continue;
    }
    // The three exceptions lie in the range of the frame markers but begin tables or are reserved.
    const bool isFrame = marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
    if (isFrame) return {"JPG", Number(bytes, at + 7, 2), Number(bytes, at + 5, 2)};
    // The length counts its own two bytes but not the marker.
    at += 2 + Number(bytes, at + 2, 2);
  }
  return {};
}

// Each chunk of a PNG carries its sum, which is far quicker to check than the picture is to unpack.
bool IsWholePng(std::string_view bytes) {
  constexpr size_t kSignature = 8, kAround = 12;
  for (size_t at = kSignature; at + kAround <= bytes.size();) {
    const auto length = static_cast<size_t>(Number(bytes, at, 4));
    // Subtracting can't wrap here, since the loop has made sure that `at + kAround` fits.
    if (length > bytes.size() - at - kAround) return false;
    // The sum covers the four bytes of type as well as the data, but not the length.
    const auto sum = crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data() + at + 4), length + 4);
    if (static_cast<int64_t>(sum) != Number(bytes, at + 8 + length, 4)) return false;
    if (bytes.substr(at + 4, 4) == "IEND") return true;
    at += length + kAround;
  }
  return false;
}

bool CanBeDrawn(int64_t width, int64_t height) {
  const int largest = std::min(kLargestSide, graphics::LargestTexture());
  return width >= 1 && height >= 1 && width <= largest && height <= largest && width * height <= kMostPixels;
}

SurfacePtr Decode(std::string_view bytes, const char* type) {
  [[maybe_unused]] static const int started = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
  // Surfaces of all threads share their format, under a lock of SDL's that ThreadSanitizer can't see. So formats are
  // told apart by their addresses, without a look inside.
  static const SDL_PixelFormat* const rgba = SDL_AllocFormat(SDL_PIXELFORMAT_ABGR8888);
  // Reads from `bytes` without a copy, so they must last until it returns; the 1 has the reader
  // closed, also on failure.
  SurfacePtr read(IMG_LoadTyped_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, type));
  if (read && read->format != rgba) {
    read.reset(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_ABGR8888, 0));
  }
  return read;
}

}  // namespace

Pixels Pixels::Copy(int width, int height, const uint8_t* rgba) {
  const size_t size = static_cast<size_t>(width) * height * 4;
  Pixels pixels{width, height, std::make_shared_for_overwrite<uint8_t[]>(size)};
  std::copy_n(rgba, size, pixels.rgba.get());
  return pixels;
}

std::optional<PackedPicture> PackedPicture::FromFile(std::string bytes, std::string_view name) {
  const Header header = ReadHeader(bytes);
  if (!header.type) {
    LogWarning("{}: neither a PNG nor a JPEG picture", name);
    return std::nullopt;
  }
  if (!CanBeDrawn(header.width, header.height)) {
    LogWarning("{}: a picture of {} by {} pixels is refused, 4096 by 2048 are the most", name, header.width,
               header.height);
    return std::nullopt;
  }
  // A JPEG has no such sums, so it is decoded once here and the result thrown away.
  if (bytes.starts_with('\x89') ? !IsWholePng(bytes) : !Decode(bytes, header.type)) {
    LogWarning("{}: a damaged picture", name);
    return std::nullopt;
  }
  PackedPicture picture;
  picture.width = static_cast<int>(header.width);
  picture.height = static_cast<int>(header.height);
  picture.type = header.type;
  picture.bytes = std::move(bytes);
  return picture;
}

std::optional<PackedPicture> PackedPicture::FromPixels(int width, int height, std::string rgba) {
  if (!CanBeDrawn(width, height) || rgba.size() != static_cast<size_t>(width) * height * 4) {
    LogWarning("{} bytes are no picture of {} by {} pixels", rgba.size(), width, height);
    return std::nullopt;
  }
  PackedPicture picture;
  picture.width = width;
  picture.height = height;
  picture.bytes = std::move(rgba);
  return picture;
}

// A dark cell with a lighter diamond.
PackedPicture PackedPicture::Placeholder() {
  constexpr int kSide = 96;
  constexpr float kHalf = kSide / 2.0f, kRound = 16, kEdge = 5;
  std::string rgba;
  for (int y = 0; y < kSide; ++y) {
    for (int x = 0; x < kSide; ++x) {
      const float fromX = std::abs(x + 0.5f - kHalf), fromY = std::abs(y + 0.5f - kHalf);
      // 0 away from the corners; in a corner, the distance from the centre of its rounding, which
      // lies 16 pixels in from both sides.
      const float corner = std::hypot(std::max(fromX - kHalf + kRound, 0.0f), std::max(fromY - kHalf + kRound, 0.0f));
      const bool isEdge = std::max({fromX, fromY, corner + kHalf - kRound}) > kHalf - kEdge;
      const uint32_t color = isEdge ? 0x1b2333 : fromX + fromY < kHalf / 2 ? 0x46618f : 0x22314f;
      for (const int shift : {16, 8, 0}) rgba += static_cast<char>(color >> shift);
      rgba += static_cast<char>(static_cast<int>(std::clamp(kRound - corner, 0.0f, 1.0f) * 255));
    }
  }
  return *FromPixels(kSide, kSide, std::move(rgba));
}

Pixels PackedPicture::Unpack() const {
  if (!type) return Pixels::Copy(width, height, reinterpret_cast<const uint8_t*>(bytes.data()));
  const std::shared_ptr<SDL_Surface> read = Decode(bytes, type);
  // The pointer to the pixels shares ownership of the whole surface, which is freed with the last
  // copy of it.
  if (read) return {read->w, read->h, {read, static_cast<uint8_t*>(read->pixels)}};
  LogWarning("a damaged picture: {}", SDL_GetError());
  return Placeholder().Unpack();
}
