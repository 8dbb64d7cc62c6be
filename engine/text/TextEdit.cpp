/*
 * Edits UTF-8 text by whole letters. Set rebuilds the byte offsets in starts, and every change of
 * the text goes through it; the caret and the anchor are indexes into starts, and the selection
 * lies between them.
 */
#include "engine/text/TextEdit.h"

#include "engine/text/Utf8.h"

void TextEdit::Set(std::string_view newText) {
  text = newText;
  starts = {0};
  for (const std::string_view letter : Letters(text)) starts.push_back(starts.back() + letter.size());
  MoveTo(Length());
}

std::string_view TextEdit::Between(int from, int to) const {
  return std::string_view(text).substr(starts[from], starts[to] - starts[from]);
}

void TextEdit::MoveTo(int place, bool selects) {
  caret = std::clamp(place, 0, Length());
  if (!selects) anchor = caret;
}

int TextEdit::Neighbour(int way, bool byWord) const {
  if (!byWord) return std::clamp(caret + way, 0, Length());
  int place = caret;
  // Passes the blanks first, then the word: in "ab  cd", from 4 to the left, it goes over the
  // blanks to 2 and on to 0.
  for (const bool blank : {true, false}) {
    while (way < 0 ? place > 0 && IsBlank(place - 1) == blank : place < Length() && IsBlank(place) == blank)
      place += way;
  }
  return place;
}

void TextEdit::SelectAll() {
  anchor = 0;
  caret = Length();
}

void TextEdit::SelectWord() {
  anchor = caret;
  while (anchor > 0 && !IsBlank(anchor - 1)) --anchor;
  while (caret < Length() && !IsBlank(caret)) ++caret;
}

void TextEdit::Insert(std::string_view typed, int most) {
  const std::string after(Between(To(), Length()));
  std::string before(Between(0, From()));
  const size_t kept = before.size();
  before += typed;
  // Counted together with what stands before: a mark that is typed on its own joins the last letter.
  const std::vector<std::string_view> letters = Letters(before);
  const auto room = static_cast<size_t>(std::max(0, most - (Length() - To())));
  if (most > 0 && letters.size() > room) {
    // Never cuts what stood before the caret. With most 5, "xyz" typed in the middle of "abcd"
    // gives "abxcd".
    before.resize(std::max(kept, static_cast<size_t>(letters[room].data() - before.data())));
  }
  Set(before + after);
  // The typed end may fall inside a letter once the rest joins on; the caret then goes behind that
  // letter.
  MoveTo(static_cast<int>(std::ranges::lower_bound(starts, before.size()) - starts.begin()));
}

void TextEdit::Erase(int way, bool byWord) {
  if (!HasSelection()) MoveTo(Neighbour(way, byWord), true);
  Insert("");
}
