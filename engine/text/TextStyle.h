#pragma once
// How a text looks, and a text laid out to be drawn.

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Geometry.h"

enum class TextAlign : uint8_t { Left, Centre, Right };

// What happens to a text that is longer than its place.
enum class TextFit : uint8_t {
  Shrink,  // one line (and those the text breaks itself); smaller letters, down to 14 units, then shortened with "…"
  Wrap,    // further lines; if the place is too low, shrinks as well
  Cut,     // one line, shortened with "…"
  Free,    // the widget grows with its text
};

constexpr float kSmallestLetters = 14;  // units

struct TextStyle {
  int weight = 700;  // 600, 700 or 800
  float size = 20;
  Color color;
  Color colorBottom;  // of a vertical gradient
  bool hasGradient = false;
  Color outline{0.106f, 0.137f, 0.2f, 1};
  float outlineWidth = 0;  // design units; 0 for none
  Vec2 shadow;             // offset; 0,0 for none
  float lineHeight = 1.2f;
  bool operator==(const TextStyle&) const = default;
};

// Letters with their places, ready to draw. Made again only when text, style or place change, or when the window's
// size does: then IsCurrent() is false, and a block that isn't current doesn't show.
struct TextBlock {
  struct Glyph {
    Rect place;  // from the top left corner of the block: x to the right, y upwards (so below it is negative)
    float u0, v0, u1, v1;
    uint32_t top, bottom;  // colours, 0xrrggbbaa
    int letter;            // its number in the text that shows
    uint8_t layer;         // 0 shadow and outline, 1 fill
    uint8_t page;          // of the glyph atlas
  };
  std::vector<Glyph> glyphs;  // in the order of drawing; none in a window without drawing
  Vec2 size;                  // as wide as the longest line; lines are aligned within it
  Rect ink;                   // what the glyphs cover, from the same corner
  float letterSize = 0;       // of the style, or less where the text had to shrink
  float scale = 1;            // pixels a unit, for which the letters were made
  int lines = 0;
  int letters = 0;           // that show, spaces too
  bool isShortened = false;  // some of the text doesn't show
  uint32_t generation = 0;   // of the glyph atlas it was made for

  bool IsCurrent() const;
};

// Inline marks: [RRGGBB], [RRGGBBAA], [-], [b], [/b], [s], [/s]; what is no mark shows as it stands, and marks may
// stay open. `markup` off shows every letter, for what other players typed. A `place` of 0 wide or high has no limit
// that way: TextFit::Wrap with a height of 0 gives a column that grows. What will be drawn enlarged needs letters that
// are as much larger, or they blur; the size and places of the block remain the same.
TextBlock LayOutText(std::string_view text, const TextStyle& style, Vec2 place, TextFit fit, TextAlign align,
                     bool markup, float enlarged = 1);
std::string StripMarkup(std::string_view text);
uint32_t GlyphGeneration();  // of the present glyph atlas: a block made for an earlier one must be laid out again
