/*
 * Lays out arbitrary bytes in each fit, with and without marks, and checks size, line count and
 * width; a single window without drawing serves all inputs, and Free is excused from the width.
 */
#include "engine/Fuzz.h"
#include "engine/scene/Window.h"
#include "engine/text/TextStyle.h"

FUZZ_TARGET(input) {
  static const auto window = Window::Open({.noDrawing = true});
  constexpr Vec2 kPlace{120, 50};
  TextStyle style;
  for (const bool markup : {true, false}) {
    for (const TextFit fit : {TextFit::Shrink, TextFit::Wrap, TextFit::Cut, TextFit::Free}) {
      const TextBlock block = LayOutText(input, style, kPlace, fit, TextAlign::Left, markup);
      Require(block.size.x >= 0 && block.lines >= 1, "a text has a size");
      Require(fit == TextFit::Free || block.size.x <= kPlace.x + 0.1f, "a text stays within its place");
    }
  }
  Require(StripMarkup(input).size() <= input.size(), "a text without its marks isn't longer");
}
