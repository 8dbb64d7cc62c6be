/*
 * Splits text into rows of cells in one pass, with a single flag for being inside quotes. A quote
 * opens a quoted part only while the cell is still empty; later in a plain cell it is an ordinary
 * character.
 */
#include "engine/files/Csv.h"

#include "engine/text/Utf8.h"

std::vector<std::vector<std::string>> ParseCsv(std::string_view text) {
  std::vector<std::vector<std::string>> rows;
  std::vector<std::string> row;
  std::string cell;
  bool quoted = false;

  const auto endRow = [&] {
    // A blank line has neither cells nor text and is dropped, while "," already holds one cell and
    // becomes a row of two empty ones.
    if (!row.empty() || !cell.empty()) {
      row.push_back(std::move(cell));
      rows.push_back(std::move(row));
    }
    row.clear();
    cell.clear();
  };

  text = WithoutByteOrderMark(text);
  for (size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    const char next = i + 1 < text.size() ? text[i + 1] : '\0';
    if (quoted && c == '"') {
      if (next == '"') cell += text[i++];
      else quoted = false;
    } else if (c == '\r' && next == '\n') {
      continue;
    } else if (c == '\\' && next == 'n') {
      cell += '\n';
      ++i;
    } else if (quoted) {
      cell += c == '\r' ? '\n' : c;
    } else if (c == '"' && cell.empty()) {
      quoted = true;
    } else if (c == ',') {
      row.push_back(std::move(cell));
      cell.clear();
    } else if (c == '\n' || c == '\r') {
      endRow();
    } else {
      cell += c;
    }
  }
  endRow();
  return rows;
}
