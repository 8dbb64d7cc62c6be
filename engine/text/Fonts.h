#pragma once
// The font files: how wide letters are, and their pictures. Behind TextStyle.h; sizes in em are parts of the font size.

#include <cstdint>
#include <vector>

namespace fonts {

float Advance(int weight, char32_t letter);                 // in em
float Kerning(int weight, char32_t letter, char32_t next);  // in em, added between the two
float CapitalHeight(int weight);                            // in em
bool IsVisible(char32_t letter);                            // otherwise it takes no place and has no picture

// The picture of a letter, as opacity: `left` and `top` say where its corner lies from the pen on the base line, y
// upwards. An outline is drawn around the letter, filled inside.
struct Picture {
  int width = 0, height = 0, left = 0, top = 0;
  std::vector<uint8_t> opacity;
};
Picture Rasterise(int weight, int pixels, int outline, char32_t letter);

}  // namespace fonts
