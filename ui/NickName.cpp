/*
 * Checks a chosen name letter by letter and shows a notice if it is empty or holds another
 * character.
 */
#include "ui/NickName.h"

#include "core/Notice.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"

namespace {

// Letters of both alphabets, digits, and ",._".
bool IsNameLetter(char32_t c) {
  static const std::u32string vietnamese = U"áàảạãăắằẳẵặâấầẩẫậéèẻẽẹêếềểễệíìỉĩịóòỏõọôốồổỗộơớờởỡợúùủũụưứừửữựýỳỷỹỵđ";
  return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || c == ',' || c == '.' || c == '_' ||
         vietnamese.find(c) != vietnamese.npos;
}

}  // namespace

bool CheckNickName(std::string_view name) {
  // Composing comes first, because the list holds whole letters: an "a" with a separate accent
  // becomes "á". Folding lets capitals match too.
  std::string folded = FoldCase(ToNfc(name));
  std::string_view rest = folded;
  bool isValid = !rest.empty();
  while (isValid && !rest.empty()) isValid = IsNameLetter(TakeCodePoint(rest));
  if (!isValid) ShowNoticePopup(Text("rename_team_contains_invalid_word"));
  return isValid;
}
