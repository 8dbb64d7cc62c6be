#pragma once
// Pictures of letters, made at the size in which the window shows them, on pages that are added as they fill up.

#include <cstdint>

namespace graphics {
class Surface;
}

class GlyphAtlas {
 public:
  // Letters are made from pictures four times as large: sizes, outlines and places count in quarter pixels.
  static constexpr int kParts = 4;
  static constexpr int kSteps = 2;  // places within a pixel that have a picture of their own

  struct Key {
    char32_t letter;
    uint16_t size;    // quarter pixels
    uint8_t outline;  // quarter pixels
    uint8_t step;     // to the right, in halves of a pixel
    uint8_t weight;   // hundreds
    bool operator==(const Key&) const = default;
  };
  struct Entry {
    int16_t left = 0, top = 0;  // pixels from the pen on the base line, y downwards
    int16_t width = 0, height = 0;
    uint8_t page = 0;
    float u0 = 0, v0 = 0, u1 = 0, v1 = 0;
  };

  // None for a letter without a picture, or when even a new atlas has no room. An atlas that is full begins anew,
  // which moves the generation of all text on.
  static const Entry* Find(const Key& key);
  static const graphics::Surface* Page(int page);
  static void Upload();   // new letters, all at once; before a frame is drawn
  static bool HasTime();  // whether this frame may still make letters that can wait for a later one
};
