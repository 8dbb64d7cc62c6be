/*
 * Turns keys, touches and the words of an input method into edits of a TextEdit, and draws the
 * result as lines with selection, underline and caret. One field at most has the keys, and the
 * static functions pass their input on to it. Edits go through Change, which drops the laid out
 * lines when the text differs; LayOut, often by way of Corner, builds them again before a place is
 * looked up or drawn. Places count letters from the start of the text, and y grows upwards, so
 * lower lines have a smaller y.
 */
#include "engine/widgets/TextInput.h"

#include "engine/Clock.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Window.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/Utf8.h"

namespace {

Ref<TextInput> focused;

constexpr float kMargin = 14, kUnderline = 2;
constexpr double kDoublePress = 0.35;  // seconds
constexpr Color kSelection{0.3f, 0.6f, 1, 0.45f};

bool IsTall(const TextInput& field) { return field.size.y > 4 * field.style.size; }  // takes lines, not one

TextBlock LayOutPlain(std::string_view text, const TextStyle& style) {
  return LayOutText(text, style, {}, TextFit::Free, TextAlign::Left, false);
}

}  // namespace

Signal<bool> TextInput::keyboardWanted;

void TextInput::OnCreate() {
  if (style == TextStyle{}) style = Theme::GetText("input");
  if (hintStyle == TextStyle{}) hintStyle = Theme::GetText("input_hint");
}

void TextInput::SetText(std::string_view newText) {
  // Reset even when the text stays the same, or the next composed word would take the place of
  // letters that were set here.
  composed = 0;
  if (GetText() != newText) Change([&] { edit.Set(newText); });
}

void TextInput::Change(const std::function<void()>& change) {
  // Comparing the whole text keeps `changed` quiet for edits without effect, such as Backspace at
  // the start. The lines are dropped before the signal, so a handler that needs a layout gets one
  // of the new text.
  const std::string before = GetText();
  change();
  if (GetText() == before) return;
  lines.clear();
  const SourceScope scope(*this);
  changed();
}

bool TextInput::IsSelected() const { return focused.Get() == this; }

void TextInput::Select() {
  if (IsSelected()) return;
  // Must come before `focused` is set: Unselect does nothing for a field that no longer has the
  // keys, and the old one would never send selected(false).
  if (focused) focused->Unselect();
  focused = this;
  keyboardWanted(true);
  const SourceScope scope(*this);
  selected(true);
}

void TextInput::Unselect() {
  if (!IsSelected()) return;
  composed = 0;
  focused = nullptr;
  keyboardWanted(false);
  const SourceScope scope(*this);
  selected(false);
}

void TextInput::OnPress(Vec2 world) {
  const int before = edit.Caret();
  OnDrag(world, {});
  // OnDrag has stretched the selection to the pressed place; moving there once more without
  // selecting drops it.
  edit.MoveTo(edit.Caret());
  const bool isDouble = Clock::Real() - std::exchange(pressedAt, Clock::Real()) < kDoublePress;
  // The second press counts only in a field that had the keys already and when it hits the same
  // place, which is why Select comes after this line.
  if (isDouble && IsSelected() && edit.Caret() == before) isPassword ? edit.SelectAll() : edit.SelectWord();
  Select();
}

void TextInput::OnDrag(Vec2 world, Vec2) {
  // Corner also lays out the lines that PlaceAt reads, so it has to be called first.
  const Vec2 point = GetObject().WorldTransform().Inverse().Apply(world) - Corner();
  edit.MoveTo(PlaceAt(point), true);
  movedAt = Clock::Real();
}

void TextInput::FocusOnly(const Widget* touched) {
  if (focused && focused.Get() != touched) focused->Unselect();
}

bool TextInput::SelectUpTo(Vec2 world) {
  if (!focused) return false;
  focused->OnDrag(world, {});
  return true;
}

// --- Keys ---

void TextInput::Insert(std::string_view typed) {
  std::string plain = RepairUtf8(typed);  // a clipboard may hold anything
  // Folded before control characters go, so that words on two lines don't run together:
  // "một\r\ndầu\n" becomes "một dầu". A tab alone doesn't lead here and is just dropped below.
  if (!IsTall(*this) && plain.find('\n') != plain.npos) plain = Folded(plain, SIZE_MAX);
  // As unsigned, the bytes of letters beyond ASCII lie above the blank and stay.
  std::erase_if(plain, [this](unsigned char c) { return c < ' ' && !(c == '\n' && IsTall(*this)); });
  // Inserting nothing would still erase the selection, so text that has been filtered away ends
  // here.
  if (!plain.empty()) Change([&] { edit.Insert(plain, maxLength); });
}

// The word that an input method has shown so far; its next one, or the finished text, takes its place.
void TextInput::SelectComposed() {
  if (composed == 0) return;
  const int end = edit.Caret();
  // The first move sets the fixed end of the selection before the word, the second stretches it to
  // the caret; the next insert then replaces just this word.
  edit.MoveTo(end - std::exchange(composed, 0));
  edit.MoveTo(end, true);
}

void TextInput::Compose(std::string_view word) {
  // An empty word with nothing composed must not touch what the player has selected.
  if (composed == 0 && word.empty()) return;
  SelectComposed();
  Change([&] {
    const int from = edit.From();
    edit.Insert(word, maxLength);
    // Measured from the caret and not from the word, as the limit may cut it: with 8 letters of
    // 10, "abcd" goes from 8 to 10 and 2 are composed.
    composed = edit.Caret() - from;
  });
}

bool TextInput::MoveByKey(const InputEvent& key) {
  // LineOf finds no line in an empty list, and `line` refers into it, so the layout must be
  // current here and stay untouched until the end.
  LayOut();
  const Line& line = lines[LineOf(edit.Caret())];
  const bool leavesSelection = edit.HasSelection() && !key.shift;
  const auto linesDown = [this](float count) {
    return PlaceAt(PointOf(edit.Caret()) - Vec2{0, (count + 0.5f) * LineHeight()});
  };
  int place = 0;
  if (key.text == "Left") place = leavesSelection ? edit.From() : edit.Neighbour(-1, key.control);
  else if (key.text == "Right") place = leavesSelection ? edit.To() : edit.Neighbour(1, key.control);
  else if (key.text == "Home") place = key.control ? 0 : line.first;
  else if (key.text == "End") place = key.control ? edit.Length() : line.Last();
  else if (key.text == "Up") place = linesDown(-1);
  else if (key.text == "Down") place = linesDown(1);
  else return false;
  edit.MoveTo(place, key.shift);
  return true;
}

bool TextInput::EditByKey(const InputEvent& key) {
  if (key.text == "Backspace" || key.text == "Delete") {
    Change([&] { edit.Erase(key.text == "Delete" ? 1 : -1, key.control); });
  } else if (key.control && key.text == "A") {
    edit.SelectAll();
  } else if (key.control && (key.text == "C" || key.text == "X")) {
    // The key counts as taken, but a password never reaches the clipboard.
    if (isPassword || !edit.HasSelection()) return true;
    Application::GetWindow().SetClipboard(std::string(edit.Between(edit.From(), edit.To())));
    // An empty insert replaces the selection with nothing.
    if (key.text == "X") Change([this] { edit.Insert(""); });
  } else {
    return false;
  }
  return true;
}

bool TextInput::HandleKey(const InputEvent& event) {
  // A reference of its own, because handlers of the signals below may move the keys to another
  // field or destroy this one.
  const Ref<TextInput> field = focused;
  if (!field) return false;
  field->movedAt = Clock::Real();
  if (event.kind == InputEvent::Kind::Composing) {
    field->Compose(event.text);
  } else if (event.kind == InputEvent::Kind::Text) {
    // The finished text takes the place of the composed word instead of following it.
    field->SelectComposed();
    field->Insert(event.text);
  } else if (event.text == "Return" && IsTall(*field)) {
    field->Insert("\n");
  } else if (event.text == "Return") {
    if (event.isRepeat) return true;  // what it has sent is gone, and the field may be empty
    const SourceScope scope(*field);
    field->submitted();
    if (field) field->Unselect();
  } else if (event.text == "Tab") {
    field->passed(event.shift ? -1 : 1);
  } else if (event.text == "Back") {
    field->Unselect();
  } else {
    return field->MoveByKey(event) || field->EditByKey(event);
  }
  return true;
}

// --- Lines ---

std::string TextInput::Shown(int from, int to) const {
  if (!isPassword) return std::string(edit.Between(from, to));
  std::string dots;
  // One dot for each letter, so places in the edges are the same as in the real text.
  for (int i = from; i < to; ++i) dots += "•";
  return dots;
}

// A line that is broken at a blank or a line break leaves that letter out; the next one begins behind it.
TextInput::Line TextInput::LayOutLine(int first, float width) const {
  // Blanks at the end of a text have no width of their own, so each measure ends with a stroke.
  const float stroke = LayOutPlain("|", style).size.x;
  Line line{first, {0}};
  int lastBlank = -1;
  for (int letter = first; letter < edit.Length() && edit.Between(letter, letter + 1) != "\n"; ++letter) {
    if (edit.Between(letter, letter + 1) == " ") lastBlank = letter;
    // Measures from the start of the line each time, so the edges agree with the block that is
    // drawn. The work grows with the square of the line's length.
    const float edge = LayOutPlain(Shown(first, letter + 1) + "|", style).size.x - stroke;
    // The first letter stays even if it is too wide; otherwise a narrow field would make LayOut
    // add empty lines without end.
    if (edge > width && letter > first && IsTall(*this)) {
      // Goes back to the last blank: with first 0 and a blank at 3, four edges stay, Last() is 3,
      // and letters 0 to 2 are shown. Without a blank the word is cut before this letter.
      if (lastBlank >= 0) line.edges.resize(lastBlank - first + 1);
      break;
    }
    line.edges.push_back(edge);
  }
  line.block = LayOutPlain(Shown(first, line.Last()), style);
  return line;
}

void TextInput::LayOut() {
  const float width = size.x - 2 * kMargin;
  // A new width or a new generation of glyphs makes the lines stale, just as a changed text does.
  if (!lines.empty() && lines.front().block.generation == GlyphGeneration() && width == laidOutWidth) return;
  laidOutWidth = width;
  lines = {LayOutLine(0, width)};
  while (lines.back().Last() < edit.Length()) {
    const int end = lines.back().Last();
    const std::string_view next = edit.Between(end, end + 1);
    // A line break at the very end still gets an empty line for the caret: "a\n" gives lines that
    // begin at 0 and 2. After a cut word no letter is skipped.
    lines.push_back(LayOutLine(next == " " || next == "\n" ? end + 1 : end, width));
  }
}

int TextInput::LineOf(int place) const {
  // Takes the line before the first one that begins behind `place`. Where a word is cut, the end
  // of one line is the start of the next, and the later line wins.
  return static_cast<int>(std::ranges::upper_bound(lines, place, {}, &Line::first) - lines.begin()) - 1;
}

Vec2 TextInput::PointOf(int place) const {
  const int number = LineOf(place);
  return {lines[number].edges[place - lines[number].first], -static_cast<float>(number) * LineHeight()};
}

int TextInput::PlaceAt(Vec2 point) const {
  // Points above or below the text fall to the first or last line.
  const Line& line =
      lines[std::clamp(static_cast<int>(-point.y / LineHeight()), 0, static_cast<int>(lines.size()) - 1)];
  const auto nearest = std::ranges::min_element(line.edges, {}, [&](float edge) { return std::abs(edge - point.x); });
  return line.first + static_cast<int>(nearest - line.edges.begin());
}

Vec2 TextInput::Corner() {
  LayOut();
  const Rect inner = Place().Grown(-kMargin);
  const Vec2 caret = PointOf(edit.Caret());
  // As little as it takes to show the stretch from `from` to `to`, and never beyond the text's end.
  const auto follow = [](float now, float from, float to, float room, float length) {
    // With room 100, a caret at the end of a text of 130 scrolls from 0 to 30; moved back to 20,
    // it scrolls to 20. A text shorter than the room gives 0.
    return std::max(0.0f, std::min({std::max(now, to - room), from, length - room}));
  };
  if (IsTall(*this)) {
    scrolled.y = follow(scrolled.y, -caret.y, LineHeight() - caret.y, inner.Height(),
                        static_cast<float>(lines.size()) * LineHeight());
    return {inner.left, inner.top + scrolled.y};
  }
  scrolled.x = follow(scrolled.x, caret.x, caret.x, inner.Width(), lines.front().edges.back());
  return {inner.left - scrolled.x, inner.Centre().y + LineHeight() / 2};
}

void TextInput::Draw(Painter& painter) {
  const Rect place = Place();
  painter.Draw(Sprites::Get(IsSelected() ? backSelected : back), place, color);
  painter.PushClip({place.left + kMargin - 4, place.bottom + 4, place.right - kMargin + 4, place.top - 4});
  // Also brings laidOutWidth up to date, which the hint is laid out with.
  const Vec2 corner = Corner();
  if (GetText().empty()) {
    if (hint != laidOutHint || hintBlock.generation != GlyphGeneration()) {
      laidOutHint = hint;
      hintBlock = LayOutText(hint, hintStyle, {laidOutWidth, 0}, IsTall(*this) ? TextFit::Wrap : TextFit::Shrink,
                             TextAlign::Left, false);
    }
    painter.Draw(hintBlock, corner, color);
  }
  const auto placeAt = [&](int letter, float from, float to, float height) {
    const Vec2 top = corner + PointOf(letter);
    return Rect{top.x + from, top.y - LineHeight(), top.x + to, top.y - LineHeight() + height};
  };
  for (const Line& line : lines) {
    const auto mark = [&](int from, int to, float height, Color ink) {
      from = std::max(from, line.first);
      to = std::min(to, line.Last());
      // Lines outside of the stretch end here, and so does the underline while nothing is
      // composed.
      if (from >= to) return;
      painter.Fill(placeAt(from, 0, line.edges[to - line.first] - line.edges[from - line.first], height), ink);
    };
    // Drawn before the letters so that it lies beneath them.
    if (IsSelected()) mark(edit.From(), edit.To(), LineHeight(), kSelection);
    mark(edit.Caret() - composed, edit.Caret(), kUnderline, style.color);
    painter.Draw(line.block, corner + PointOf(line.first), color);
  }
  if (IsSelected()) {
    const Rect caret = placeAt(edit.Caret(), -2.5f, -0.5f, LineHeight());  // between two letters
    Application::GetWindow().ShowCaret(GetObject().WorldTransform().Bounds(caret));
    // Shown for the first half of each second since the last move.
    if (std::fmod(Clock::Real() - movedAt, 1.0) < 0.5) painter.Fill(caret, style.color);
  }
  painter.PopClip();
}
