/*
 * Cuts and flattens typed text in one pass that holds white space back until another letter
 * follows.
 */
#include "engine/text/PlayerWords.h"

#include <algorithm>

#include "engine/text/Utf8.h"

std::string Folded(std::string_view text, size_t letters, int breaks) {
  std::string folded;
  char gap = 0;  // the white space that has been passed since the last letter
  for (size_t count = 0; !text.empty();) {
    const char32_t letter = TakeCodePoint(text);
    if (letter == '\n' && breaks > 0) gap = '\n';
    if (letter <= ' ' || (letter >= 0x7f && letter < 0xa0)) {
      if (!gap) gap = ' ';
      continue;
    }
    // Checked only at a letter, so trailing blanks bring no ellipsis: with 2 letters, "ab  " gives
    // "ab" and "ab c" gives "ab…".
    if (count >= letters) return folded + "…";
    if (gap && count > 0) {
      folded += gap;
      breaks -= gap == '\n';
      ++count;
    }
    gap = 0;
    AppendCodePoint(folded, letter);
    ++count;
  }
  return folded;
}

std::string PlayerWords(std::string_view text, size_t letters) {
  std::string words = Folded(text, letters);
  std::ranges::replace(words, '[', '(');
  std::ranges::replace(words, ']', ')');
  return words;
}
