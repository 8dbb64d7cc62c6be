#pragma once
// A picture as its file holds it: checked and measured, but not yet unpacked.

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace graphics {
class Coverage;
class TextureMemory;
}  // namespace graphics

// Rows of red, green, blue and alpha, without gaps.
struct Pixels {
  int width = 0, height = 0;
  std::shared_ptr<uint8_t[]> rgba;
  // Once they are ready to be drawn.
  std::shared_ptr<const graphics::Coverage> coverage = {};
  std::shared_ptr<graphics::TextureMemory> memory = {};

  static Pixels Copy(int width, int height, const uint8_t* rgba);
};

class PackedPicture {
 public:
  // None, and a line in the log, when it is no whole PNG or JPEG picture of a size that can be drawn.
  static std::optional<PackedPicture> FromFile(std::string bytes, std::string_view name);
  static std::optional<PackedPicture> FromPixels(int width, int height, std::string rgba);
  static PackedPicture Placeholder();

  Pixels Unpack() const;  // on any thread; the placeholder's when it turns out to be damaged

  int width = 0, height = 0;

 private:
  const char* type = nullptr;  // as SDL_image names it; none for bare pixels
  std::string bytes;
};
