#pragma once
// Pictures of the data folder can be enciphered. Those begin with "SAM"; all others are what they are. Every Texture is
// read through this.

#include <optional>
#include <string>
#include <string_view>

class ImageCipher {
 public:
  static std::optional<std::string> RFSam(std::string_view tagged);  // the picture in a tagged file; none when damaged
  static std::string Tagged(std::string_view picture);               // the other way round
};
