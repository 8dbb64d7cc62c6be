/*
 * Turns a text with inline marks into rectangles that show pictures from the glyph atlas.
 * ReadLetters resolves the marks, so that each letter carries its own weight, colours and advance;
 * Fit then chooses size and lines, Balance may even them out, and SetLines walks a pen over them
 * and has Setter place the pictures. Widths are kept in em until the pen moves, so lines can be
 * tried at several sizes without measuring the letters again. Setter shares two static buffers
 * between texts, so one layout must end before another begins.
 */
#include "engine/text/TextStyle.h"

#include "engine/drawing/Graphics.h"
#include "engine/text/Fonts.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/Utf8.h"

namespace {

constexpr char32_t kEllipsis = U'…';
// Wider than a text gets, yet finite, so that it can be divided by a letter size like a real
// width.
constexpr float kNoLimit = 1e9f;

// Red goes in first and so ends in the highest byte, alpha in the lowest. Parts outside 0 to 1 are
// clamped and the rest is rounded: 1, 0.5, 0, 1 gives 0xff8000ff.
uint32_t Pack(const Color& color) {
  uint32_t packed = 0;
  for (const float part : {color.r, color.g, color.b, color.a}) {
    packed = packed << 8 | static_cast<uint32_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
  }
  return packed;
}

// What an inline mark changes.
struct Mark {
  enum Kind { None, Color, EndColor, Bold, EndBold, Strike, EndStrike } kind = None;
  size_t length = 0;
  uint32_t color = 0;
};

// Looks at the very front of the text. A length of 0 means that no mark stands there, and both
// callers then take the bracket as a plain character.
Mark ReadMark(std::string_view text) {
  if (!text.starts_with('[')) return {};
  static constexpr std::pair<std::string_view, Mark::Kind> kWords[] = {{"[-]", Mark::EndColor},
                                                                       {"[b]", Mark::Bold},
                                                                       {"[/b]", Mark::EndBold},
                                                                       {"[s]", Mark::Strike},
                                                                       {"[/s]", Mark::EndStrike}};
  for (const auto& [word, kind] : kWords) {
    if (text.starts_with(word)) return {kind, word.size()};
  }
  // Nine characters are enough for eight digits and the bracket behind them. Without a bracket
  // among them the result is npos, which is neither 6 nor 8.
  const size_t digits = text.substr(1, 9).find(']');
  if (digits != 6 && digits != 8) return {};
  uint32_t color = 0;
  for (const char c : text.substr(1, digits)) {
    // Setting this bit makes A to F small. Digits are compared by `c` itself, because the bit
    // would also turn some control characters into digits.
    const char lower = static_cast<char>(c | 0x20);
    if (c >= '0' && c <= '9') color = color << 4 | static_cast<uint32_t>(c - '0');
    else if (lower >= 'a' && lower <= 'f') color = color << 4 | static_cast<uint32_t>(lower - 'a' + 10);
    else return {};
  }
  // Six digits get full alpha: [ff0000] becomes 0xff0000ff, with a length of 8 for the digits and
  // both brackets.
  return {Mark::Color, digits + 2, digits == 6 ? color << 8 | 0xff : color};
}

// One character that takes part in the layout, with all marks already applied. Multiply advance
// and kerning by the letter size to get units.
struct Letter {
  char32_t code;
  float advance;  // em
  float kerning;  // em, from the letter before; none at the start of a line
  uint32_t top, bottom;
  uint8_t weight;  // hundreds
  bool isStruck;
};

// Pairs with a space or of two different weights stand without kerning; both letters must come
// from the same weight for the font to know the pair.
float KerningOf(const Letter& before, const Letter& letter) {
  if (before.code == ' ' || letter.code == ' ' || before.weight != letter.weight) return 0;
  return fonts::Kerning(letter.weight * 100, before.code, letter.code);
}

std::vector<Letter> ReadLetters(std::string_view text, const TextStyle& style, bool markup) {
  // Only letters with separate marks need to be joined; nearly no text has any. Their UTF-8 starts with these bytes.
  std::string joined;
  // `text` now looks into `joined`, which therefore has to live as long as the loop below.
  if (text.find('\xcc') != text.npos || text.find('\xcd') != text.npos) text = joined = ToNfc(text);

  const uint32_t plainTop = Pack(style.color), plainBottom = style.hasGradient ? Pack(style.colorBottom) : plainTop;
  // Rounds to the nearest hundred and keeps to the three weights: 650 becomes 7, 400 becomes 6.
  const auto weight = static_cast<uint8_t>(std::clamp((style.weight + 50) / 100, 6, 8));
  // A stack, so that [-] returns to the colour before. Bold and strike are mere flags: one end
  // mark ends them, however often they were begun.
  std::vector<uint32_t> colors;
  bool isBold = false, isStruck = false;
  std::vector<Letter> letters;
  // A code point takes at least one byte, so this room is enough.
  letters.reserve(text.size());
  while (!text.empty()) {
    const Mark mark = markup && text.front() == '[' ? ReadMark(text) : Mark{};
    text.remove_prefix(mark.length);
    switch (mark.kind) {
      case Mark::Color:
        colors.push_back(mark.color);
        continue;
      case Mark::EndColor:
        if (!colors.empty()) colors.pop_back();
        continue;
      case Mark::Bold:
        isBold = true;
        continue;
      case Mark::EndBold:
        isBold = false;
        continue;
      case Mark::Strike:
        isStruck = true;
        continue;
      case Mark::EndStrike:
        isStruck = false;
        continue;
      case Mark::None:
        break;
    }
    // TakeCodePoint shortens `text`; the loop relies on that to come to its end.
    Letter letter{TakeCodePoint(text), 0, 0, plainTop, plainBottom, isBold ? uint8_t{8} : weight, isStruck};
    if (letter.code == '\t') letter.code = ' ';
    // A line end stays in the list with no width, since BreakLines needs to see it. Invisible
    // characters are dropped here, so kerning joins the letters on both sides of them.
    if (letter.code != '\n') {
      if (!fonts::IsVisible(letter.code)) continue;
      letter.advance = fonts::Advance(letter.weight * 100, letter.code);
      if (!letters.empty() && letters.back().code != '\n') letter.kerning = KerningOf(letters.back(), letter);
    }
    // A marked colour replaces both ends of the gradient, so such a letter has one plain colour.
    if (!colors.empty()) letter.top = letter.bottom = colors.back();
    letters.push_back(letter);
  }
  return letters;
}

// The letters from `first` up to, but without, `end`. Spaces and line ends at which the text was
// broken belong to no line.
struct Line {
  size_t first = 0, end = 0;
  float width = 0;  // em
  bool hasEllipsis = false;
};

// Breaks at line ends of the text, and at spaces where a line grows wider than `widest`; a word that is wider still
// breaks anywhere. Stops after `most` lines: false when some of the text was left.
bool BreakLines(const std::vector<Letter>& letters, float widest, size_t most, std::vector<Line>& lines) {
  // Even an empty text gives one empty line, and a line end at the very end of the text opens
  // another. When the result is false, exactly `most` lines are there.
  lines.clear();
  Line line;
  std::optional<Line> atSpace;  // the line up to its last space
  size_t afterSpace = 0;
  // The finished line must be stored first: it may be a reference to `line` or to the content of
  // `atSpace`, and both are overwritten next. A remembered space would belong to the old line, so
  // it is forgotten.
  const auto finish = [&](const Line& finished, size_t next) {
    lines.push_back(finished);
    line = {next, next, 0};
    atSpace.reset();
    return next;
  };
  for (size_t i = 0; i < letters.size();) {
    if (lines.size() == most) return false;
    const Letter& letter = letters[i];
    if (letter.code == '\n') {
      i = finish(line, i + 1);
      continue;
    }
    // The first letter of a line has nothing before it, so its kerning doesn't count.
    const float width = line.width + letter.advance + (i == line.first ? 0 : letter.kerning);
    if (letter.code == ' ') {
      // In a run of spaces the line before the first one is kept while `afterSpace` moves on, so a
      // break swallows the whole run.
      if (!atSpace || afterSpace != i) atSpace = line;
      afterSpace = i + 1;
      if (width > widest) {  // hangs over the edge, where nobody sees it
        line.end = ++i;
        continue;
      }
    } else if (width > widest && i > line.first) {
      // With letters and spaces of 1 em and `widest` 3, "ab cd" reaches 4 at the c. It goes back
      // to "ab" with a width of 2, and reading starts again at the c. The check for `line.first`
      // lets each line take at least one letter; without it a place narrower than a letter would
      // never be done.
      i = atSpace ? finish(*atSpace, afterSpace) : finish(line, i);
      continue;
    }
    line.width = width;
    line.end = ++i;
  }
  // The last line still has to be stored, and here there is no room for it.
  if (lines.size() == most) return false;
  lines.push_back(line);
  return true;
}

// Takes letters off the end until the ellipsis fits, and spaces too, so that it follows a word.
// With letters and ellipsis of 1 em and `widest` 5, a line of six keeps four. If nothing fits, the
// ellipsis stands alone, however narrow the place.
void Shorten(const std::vector<Letter>& letters, float widest, Line& line) {
  const float ellipsis = line.end > line.first ? fonts::Advance(letters[line.first].weight * 100, kEllipsis) : 0;
  while (line.end > line.first && (line.width + ellipsis > widest || letters[line.end - 1].code == ' ')) {
    const Letter& last = letters[--line.end];
    // The first letter's kerning was never added, so it isn't taken off either.
    line.width -= last.advance + (line.end == line.first ? 0 : last.kerning);
  }
  line.width += ellipsis;
  line.hasEllipsis = true;
}

// The size of the letters and the lines they stand in.
struct Fitted {
  float size;
  std::vector<Line> lines;
  bool isShortened = false;
};

// Rounds down, so that what fitted before still fits: 17.8 becomes 17.5.
float HalfStepBelow(float size) { return std::floor(size * 2) / 2; }  // so that few sizes are drawn into the atlas

// The first line needs one letter size and each further one `lineHeight` more. A height of 50 at
// size 20 and line height 1.2 gives 1.5 / 1.2 + 1.01 = 2.26, so two lines. The extra 0.01 makes up
// for rounding. The result is at least 1, so callers may use the last line.
size_t LinesWithin(float height, const TextStyle& style, float size) {
  if (height <= 0) return SIZE_MAX;
  return static_cast<size_t>(std::max((height / size - 1) / style.lineHeight + 1.01f, 1.0f));
}

Fitted Wrap(const std::vector<Letter>& letters, const TextStyle& style, float widest, float height) {
  Fitted fitted{style.size, {}};
  // A style that is smaller than the limit from the start keeps its size and isn't enlarged.
  const float smallest = std::min(style.size, kSmallestLetters);
  while (!BreakLines(letters, widest / fitted.size, LinesWithin(height, style, fitted.size), fitted.lines)) {
    // The sizes go down by 1 and end exactly on `smallest`, so comparing for equality is enough:
    // 15.5, 14.5, 14.
    if (fitted.size == smallest) {
      fitted.isShortened = true;
      Shorten(letters, widest / fitted.size, fitted.lines.back());
      break;
    }
    fitted.size = std::max(fitted.size - 1, smallest);
  }
  return fitted;
}

Fitted Fit(std::vector<Letter>& letters, const TextStyle& style, Vec2 place, TextFit fit) {
  // The small surplus keeps a text that is exactly as wide as its place from being cut by
  // rounding.
  const float widest = place.x > 0 ? place.x + 0.01f : kNoLimit;
  if (fit == TextFit::Wrap) return Wrap(letters, style, widest, place.y);
  if (fit == TextFit::Cut) {
    for (Letter& letter : letters) {
      // The letter after a line end has no kerning, just as after a space, so the advance is all
      // that has to be filled in.
      if (letter.code == '\n') letter.code = ' ', letter.advance = fonts::Advance(letter.weight * 100, ' ');
    }
  }
  Fitted fitted{style.size, {}};
  BreakLines(letters, kNoLimit, SIZE_MAX, fitted.lines);
  if (fit == TextFit::Free) return fitted;
  if (fit == TextFit::Shrink) {
    float most = 0;
    for (const Line& line : fitted.lines) most = std::max(most, line.width);
    // The width is in em, so dividing gives the size at which the widest line fits: 120 units for
    // 8 em allow 15. For 10 em it would be 12, which is raised to 14 below, and the line is then
    // shortened.
    float fitting = most > 0 ? widest / most : style.size;
    const float rows = 1 + static_cast<float>(fitted.lines.size() - 1) * style.lineHeight;
    // A single line isn't made smaller for the height of its place.
    if (fitted.lines.size() > 1 && place.y > 0) fitting = std::min(fitting, place.y / rows);
    if (fitting < style.size) fitted.size = std::max(HalfStepBelow(fitting), std::min(style.size, kSmallestLetters));
    const size_t shown = LinesWithin(place.y, style, fitted.size);
    // Happens when the smallest size is still too high for all lines; the last one that stays gets
    // the ellipsis, even if it fits by itself.
    if (fitted.lines.size() > shown) {
      fitted.lines.resize(shown);
      fitted.isShortened = true;
      Shorten(letters, widest / fitted.size, fitted.lines.back());
    }
  }
  for (Line& line : fitted.lines) {
    // A line that already has its ellipsis must not get a second one.
    if (line.width * fitted.size <= widest || line.hasEllipsis) continue;
    Shorten(letters, widest / fitted.size, line);
    fitted.isShortened = true;
  }
  return fitted;
}

// Lines of about the same width, so that no word stands alone on the last one. Longer texts keep their full width.
void Balance(const std::vector<Letter>& letters, std::vector<Line>& lines) {
  constexpr size_t kMostLines = 4;
  constexpr float kStep = 0.25f;  // em
  if (lines.size() < 2 || lines.size() > kMostLines) return;
  float longest = 0, sum = 0;
  for (const Line& line : lines) {
    longest = std::max(longest, line.width);
    sum += line.width;
  }
  // At a space or a line end at least one letter is left out between two lines. If the next begins
  // right where this one ended, a word was cut.
  const auto splitsWord = [](const Line& line, const Line& next) { return next.first == line.end; };
  std::vector<Line> even;
  // Starts from the average, the narrowest width that could do, and widens until the text needs no
  // more lines than before. Lines of 10 and 2 em are tried at 6, 6.25 and so on. If nothing below
  // the longest line works, the lines stay as they are.
  for (float widest = sum / static_cast<float>(lines.size()); widest < longest; widest += kStep) {
    if (!BreakLines(letters, widest, lines.size(), even)) continue;
    if (std::ranges::adjacent_find(even, splitsWord) != even.end()) continue;
    lines = even;
    return;
  }
}

// Puts the pictures of letters where they belong.
class Setter {
 public:
  Setter(const TextStyle& textStyle, float size, TextBlock& textBlock)
      : style(textStyle), block(textBlock), scale(textBlock.scale) {
    constexpr float kLargest = 500;
    // Whole numbers, because they are part of the atlas key: sizes that round to the same number
    // share their pictures.
    parts = static_cast<uint16_t>(std::clamp(size * scale, 2.0f, kLargest) * GlyphAtlas::kParts + 0.5f);
    outline = static_cast<uint8_t>(std::min(style.outlineWidth * scale * GlyphAtlas::kParts + 0.5f, 255.0f));
    em = size;
  }

  // The pen's place on the base line, in units from the corner of the block.
  void Set(const Letter& letter, Vec2 pen) {
    // Counts spaces and letters without a picture too, so the number is the letter's position
    // among those that show.
    const int number = block.letters++;
    // Comes before spaces are left out, so that the line runs on between struck words.
    if (letter.isStruck) Strike(letter, pen, number);
    if (letter.code == ' ') return;
    constexpr int kSteps = GlyphAtlas::kSteps;
    const int steps = static_cast<int>(std::floor(pen.x * scale * kSteps + 0.5f));
    // Division in C++ rounds towards zero, but the pixel to the left is needed. If kSteps were 4,
    // -1 step would give pixel -1 and a remainder of 3, so the remainder is never negative.
    const int x = steps >= 0 ? steps / kSteps : -((-steps + kSteps - 1) / kSteps);
    GlyphAtlas::Key key{letter.code, parts, outline, static_cast<uint8_t>(steps - x * kSteps), letter.weight};
    // The pen counts upwards and pixels count downwards. Only x keeps parts of a pixel; base lines
    // stand on whole pixels.
    const Vec2 pixel{static_cast<float>(x), std::round(-pen.y * scale)};
    const bool hasShadow = style.shadow != Vec2{};
    // Shadow and outline use the same picture, outlined if the style has an outline, and the same
    // colour. The key is then set back for the fill.
    if (outline || hasShadow) {
      if (const GlyphAtlas::Entry* entry = GlyphAtlas::Find(key)) {
        const uint32_t color = Pack(style.outline);
        if (hasShadow)
          Add(below, *entry, pixel + Vec2{style.shadow.x, -style.shadow.y} * scale, color, color, number, 0);
        if (outline) Add(around, *entry, pixel, color, color, number, 0);
      }
      key.outline = 0;
    }
    if (const GlyphAtlas::Entry* entry = GlyphAtlas::Find(key)) {
      Add(block.glyphs, *entry, pixel, letter.top, letter.bottom, number, 1);
    }
  }

  void Finish() {
    // Shadows of all letters come first, then all outlines, then the fill, so that no outline
    // covers the letter beside it.
    below.insert(below.end(), around.begin(), around.end());
    if (!below.empty()) {
      below.insert(below.end(), block.glyphs.begin(), block.glyphs.end());
      // A copy instead of a move, since `below` is to keep its room for the next text.
      block.glyphs = below;
    }
    below.clear();
    around.clear();
    const auto before = [](const TextBlock::Glyph& a, const TextBlock::Glyph& b) {
      return a.layer != b.layer ? a.layer < b.layer : a.page < b.page;
    };
    // Glyphs of one page end up together within their layer. The sort has to be stable, or
    // outlines could come before shadows.
    if (!std::is_sorted(block.glyphs.begin(), block.glyphs.end(), before)) {
      std::stable_sort(block.glyphs.begin(), block.glyphs.end(), before);
    }
    // Starts from a real glyph; an empty rectangle would draw the corner of the block into the
    // ink.
    if (!block.glyphs.empty()) block.ink = block.glyphs[0].place;
    for (const TextBlock::Glyph& glyph : block.glyphs) block.ink.Include(glyph.place);
  }

 private:
  void Add(std::vector<TextBlock::Glyph>& layer, const GlyphAtlas::Entry& entry, Vec2 pixel, uint32_t top,
           uint32_t bottom, int number, uint8_t layerNumber) {
    // Back from pixels to units, with y turned upwards again: at scale 2, a picture 20 pixels high
    // whose upper edge is at pixel 24 reaches from -22 to -12.
    const float unit = 1 / scale, left = pixel.x + entry.left, up = pixel.y + entry.top;
    layer.push_back({{left * unit, -(up + entry.height) * unit, (left + entry.width) * unit, -up * unit},
                     entry.u0,
                     entry.v0,
                     entry.u1,
                     entry.v1,
                     top,
                     bottom,
                     number,
                     layerNumber,
                     entry.page});
  }

  // The bar is a glyph whose texture corners are all the same white point, so the letter's colours
  // show unchanged. It is at least one pixel thick: at scale 1 and size 10, half of it would be
  // 0.35 and is raised to 0.5.
  void Strike(const Letter& letter, Vec2 pen, int number) {
    const graphics::Surface* page = GlyphAtlas::Page(0);
    if (!page) return;
    const float middle = pen.y + em * 0.24f, half = std::max(em * 0.035f, 0.5f / scale);
    block.glyphs.push_back({{pen.x, middle - half, pen.x + letter.advance * em, middle + half},
                            page->whiteU,
                            page->whiteV,
                            page->whiteU,
                            page->whiteV,
                            letter.top,
                            letter.bottom,
                            number,
                            1,
                            0});
  }

  const TextStyle& style;
  TextBlock& block;
  const float scale;
  float em;
  uint16_t parts;
  uint8_t outline;
  // Kept from text to text for their room.
  inline static std::vector<TextBlock::Glyph> below, around;
};

void SetLines(const std::vector<Letter>& letters, const Fitted& fitted, const TextStyle& style, TextAlign align,
              TextBlock& block) {
  Setter setter(style, fitted.size, block);
  const float height = style.lineHeight * fitted.size;
  // Capitals stand in the middle of their line.
  const float baseLine = height / 2 + fonts::CapitalHeight(style.weight) * fitted.size / 2;
  for (size_t row = 0; row < fitted.lines.size(); ++row) {
    const Line& line = fitted.lines[row];
    // The block is as wide as its longest line, so that one has no room left and starts at 0 in
    // any alignment.
    const float room = block.size.x - line.width * fitted.size;
    Vec2 pen{align == TextAlign::Left     ? 0
             : align == TextAlign::Centre ? room / 2
                                          : room,
             -(static_cast<float>(row) * height + baseLine)};
    for (size_t i = line.first; i < line.end; ++i) {
      // Must add up the same way as BreakLines does, or the letters wouldn't end where the
      // measured line ends.
      if (i > line.first) pen.x += letters[i].kerning * fitted.size;
      setter.Set(letters[i], pen);
      pen.x += letters[i].advance * fitted.size;
    }
    if (line.hasEllipsis && line.first < letters.size()) {
      // Takes weight, colours and strike from the last letter that stayed, or from the first one
      // dropped if none did. An empty line behind the end of the text has neither, hence the check
      // above.
      Letter ellipsis = letters[line.end > line.first ? line.end - 1 : line.first];
      ellipsis.code = kEllipsis;
      setter.Set(ellipsis, pen);
    }
  }
  setter.Finish();
}

}  // namespace

TextBlock LayOutText(std::string_view text, const TextStyle& style, Vec2 place, TextFit fit, TextAlign align,
                     bool markup, float enlarged) {
  std::vector<Letter> letters = ReadLetters(text, style, markup);
  Fitted fitted = Fit(letters, style, place, fit);
  // Changes neither the size nor adds lines, so the text still fits its place.
  if (fit == TextFit::Wrap && align == TextAlign::Centre && !fitted.isShortened) Balance(letters, fitted.lines);
  TextBlock block;
  block.scale = graphics::Scale() * enlarged;
  block.lines = static_cast<int>(fitted.lines.size());
  block.letterSize = fitted.size;
  block.isShortened = fitted.isShortened;
  for (const Line& line : fitted.lines) block.size.x = std::max(block.size.x, line.width * fitted.size);
  block.size.y = static_cast<float>(block.lines) * style.lineHeight * fitted.size;
  if (!graphics::Renderer()) {
    // No Setter runs here to count the letters, so the lines give their number.
    for (const Line& line : fitted.lines) block.letters += static_cast<int>(line.end - line.first) + line.hasEllipsis;
    block.generation = GlyphGeneration();
    return block;
  }
  // Letters that no longer fit into the atlas begin a new one, and those set before are gone: once more then.
  for (int attempt = 0; attempt < 2; ++attempt) {
    // Read before the letters are set, so that a change meanwhile shows. If the second round
    // changes it again, the block keeps the older number and IsCurrent() is false.
    block.generation = GlyphGeneration();
    // Setter adds to both, so the remains of a first round have to go.
    block.glyphs.clear();
    block.letters = 0;
    SetLines(letters, fitted, style, align, block);
    if (block.generation == GlyphGeneration()) break;
  }
  return block;
}

std::string StripMarkup(std::string_view text) {
  std::string plain;
  while (!text.empty()) {
    const size_t length = ReadMark(text).length;
    if (length == 0) plain += text.front();
    // Without a mark one byte is copied and passed over, so the loop moves on in either case.
    text.remove_prefix(std::max<size_t>(length, 1));
  }
  return plain;
}

uint32_t GlyphGeneration() { return graphics::TextGeneration(); }

bool TextBlock::IsCurrent() const { return generation == GlyphGeneration(); }
