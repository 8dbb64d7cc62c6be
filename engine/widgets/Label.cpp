#include "engine/widgets/Label.h"

#include "engine/drawing/Painter.h"
#include "engine/scene/Object.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/PlayerWords.h"

namespace {

float ScaleOf(const Transform& transform) { return Vec2{transform.yx, transform.yy}.Length(); }

// A label without markup shows what other players typed, so it also bounds what that can do to a screen.
std::string Bounded(std::string_view text, TextFit fit) {
  constexpr size_t kLettersOfALine = 200, kLettersOfAPage = 1500;
  constexpr int kBreaksOfAPage = 16;
  return fit == TextFit::Wrap ? Folded(text, kLettersOfAPage, kBreaksOfAPage) : Folded(text, kLettersOfALine);
}

}  // namespace

void Label::SetText(std::string_view newText) {
  if (newText == text) return;
  text = newText;
  isLaidOut = false;
}

void Label::SetStyle(const TextStyle& newStyle) {
  if (newStyle == style) return;
  style = newStyle;
  isLaidOut = false;
}

std::string Label::ShownText() const { return markup ? StripMarkup(text) : Bounded(text, fit); }

const TextBlock& Label::Block() {
  if (isLaidOut && laidOutSize == size && block.generation == GlyphGeneration()) return block;
  const Vec2 place = fit == TextFit::Free ? Vec2{} : size;
  block = LayOutText(markup ? text : Bounded(text, fit), style, place, fit, align, markup, enlarged);
  if (fit == TextFit::Free) size = block.size;
  laidOutSize = size;
  isLaidOut = true;
  return block;
}

Vec2 Label::PrintedSize() { return Block().size; }
bool Label::IsCut() { return Block().isShortened; }

float Label::Zoom(const Transform& toWindow) {
  constexpr float kMost = 1.7f;  // what is smaller still is on its way into or out of sight
  const TextBlock& laidOut = Block();
  const float letters = laidOut.letterSize * ScaleOf(toWindow);
  if (letters >= kSmallestLetters || letters <= 0 || laidOut.size.x <= 0) return 1;
  const float room = std::min(size.x / laidOut.size.x, laidOut.lines > 1 ? size.y / laidOut.size.y : kMost);
  return std::clamp(std::min(kSmallestLetters / letters, room), 1.0f, kMost);
}

float Label::LetterSize(const Transform& toWindow) { return Block().letterSize * ScaleOf(toWindow) * Zoom(toWindow); }

void Label::Type(float lettersPerSecond, std::function<void()> ended) {
  typed = 0;
  typeRate = lettersPerSecond;
  typeEnded = std::move(ended);
  EveryFrame();
}

void Label::ShowAll() {
  if (typed < 0) return;
  typed = -1;
  EveryFrame(false);
  if (typeEnded) std::exchange(typeEnded, {})();
}

void Label::OnFrame(float seconds) {
  if (typed < 0) return;
  typed += seconds * typeRate;
  if (typed >= static_cast<float>(Block().letters)) ShowAll();
}

// On an object that is scaled, the letters are made for the size in which they show. While that changes from frame to
// frame, as on a button that springs, or while many others are being made, the former ones are stretched.
void Label::SharpenFor(float scale) {
  constexpr float kLeast = 0.5f, kMost = 3;
  const bool isAtRest = scale == std::exchange(lastScale, scale);
  if (!isAtRest || std::abs(scale - enlarged) < 1e-3f || scale < kLeast || scale > kMost) return;
  if (!GlyphAtlas::HasTime()) return;
  enlarged = scale;
  isLaidOut = false;
}

void Label::Draw(Painter& painter) {
  if (text.empty()) return;
  const Rect place = Place();
  const float zoom = Zoom(painter.transform);
  SharpenFor(ScaleOf(painter.transform) * zoom);
  const TextBlock& laidOut = Block();
  const Vec2 free = place.Size() - laidOut.size * zoom;
  const float x = place.left + (align == TextAlign::Left ? 0 : align == TextAlign::Right ? free.x : free.x / 2);
  const float y = place.top - free.y * (1 - alignY);
  const Transform outer = painter.transform;
  painter.transform = Transform{.xx = zoom, .yy = zoom, .origin = {x, y}}.Then(outer);
  painter.Draw(laidOut, {}, color, typed < 0 ? -1 : static_cast<int>(typed));
  painter.transform = outer;
}
