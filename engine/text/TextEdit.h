#pragma once
// A text while it is typed: its letters, the caret between them, and what is selected.

#include <string>
#include <string_view>
#include <vector>

class TextEdit {
 public:
  void Set(std::string_view newText);  // the caret goes to its end
  const std::string& Text() const { return text; }

  // Places lie between letters, as a reader counts them: from 0 to Length.
  int Length() const { return static_cast<int>(starts.size()) - 1; }
  std::string_view Between(int from, int to) const;
  int Caret() const { return caret; }
  int From() const { return std::min(caret, anchor); }  // of the selection
  int To() const { return std::max(caret, anchor); }
  bool HasSelection() const { return caret != anchor; }

  void MoveTo(int place, bool selects = false);
  int Neighbour(int way, bool byWord) const;  // of the caret, to the left (-1) or to the right (1)
  void SelectAll();
  void SelectWord();  // at the caret

  // In place of the selection; what goes beyond `most` letters is dropped. 0 is no limit.
  void Insert(std::string_view typed, int most = 0);
  void Erase(int way, bool byWord);  // the selection, or else up to the neighbour

 private:
  bool IsBlank(int letter) const { return static_cast<unsigned char>(text[starts[letter]]) <= ' '; }

  std::string text;
  std::vector<size_t> starts{0};  // of each letter, and the end
  int caret = 0, anchor = 0;
};
