#include "engine/widgets/Label.h"

#include "engine/drawing/Painter.h"
#include "engine/scene/Object.h"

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

std::string Label::ShownText() const { return markup ? StripMarkup(text) : text; }

const TextBlock& Label::Block() {
  if (isLaidOut && laidOutSize == size && block.generation == GlyphGeneration()) return block;
  const Vec2 place = fit == TextFit::Free ? Vec2{} : size;
  block = LayOutText(text, style, place, fit, align, markup);
  if (fit == TextFit::Free) size = block.size;
  laidOutSize = size;
  isLaidOut = true;
  return block;
}

Vec2 Label::PrintedSize() { return Block().size; }
bool Label::IsCut() { return Block().isShortened; }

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

void Label::Draw(Painter& painter) {
  if (text.empty()) return;
  const TextBlock& laidOut = Block();
  const Rect place = Place();
  const float free = place.Width() - laidOut.size.x;
  const float x = place.left + (align == TextAlign::Left ? 0 : align == TextAlign::Right ? free : free / 2);
  const float y = place.top - (place.Height() - laidOut.size.y) * (1 - alignY);
  painter.Draw(laidOut, {x, y}, color, typed < 0 ? -1 : static_cast<int>(typed));
}
